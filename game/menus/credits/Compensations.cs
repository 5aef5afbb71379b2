using System.Globalization;
using System.Text.Json;

namespace Bravura.Game;

/// <summary>Gifts and corrections from the game server. Anybody may run a server, so every number is kept within limits.</summary>
public static class Compensations
{
    /// <summary>Whoever has this many coins is given no more: what he earns himself must still fit into the int.</summary>
    public const int MostCoins = 1_000_000_000;
    const int MostProgressIndicator = 1000; // to either side

    public static readonly string[] ItemIds =
        ["coins", "coinpack1", "coinpack2", "coinpack3", "coinpack4", "coinpack5", "doublecoins", "levelscompleted", "setpis", "debug"];

    /// <summary>Grants the server's list in its order and saves. It stops at what it cannot read; what came before stays.</summary>
    /// <returns>How many gifts the player is told of; null if the list could not be read.</returns>
    public static int? Grant(string list)
    {
        int? told = 0;
        DebugHelper.Log($$"""{ "CompensationItems": {{list}}}""");
        try
        {
            foreach (var item in Json.Read<List<CompensationItem?>>(list) ?? [])
            {
                if (Apply(item?.item_id, item?.item_count ?? "") is not { } message) continue;
                App.MessagesController.ShowNews(message);
                told++;
            }
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            DebugHelper.Log($"The compensations are unreadable: {e.Message}");
            told = null;
        }
        App.SaveGame();
        return told;
    }

    /// <summary>Applies one gift or correction. Returns the message for the player, or null if he is not told.</summary>
    static string? Apply(string? id, string count)
    {
        var texts = LocalizationManager.Instance;
        switch (id)
        {
            case "coins":
                int coins = Number(count, 0, Math.Max(MostCoins - Profile.Money, 0));
                Profile.IncreaseMoney(coins);
                return texts.GetYouGotCoinsText(coins);
            case "coinpack1" or "coinpack2" or "coinpack3" or "coinpack4" or "coinpack5" when Profile.Money < MostCoins:
                int pack = id[^1] - '0', amount = Purchaser.GetCoinPackAmountForIndex(pack);
                Purchaser.Instance.FinalizeItemPurchase(Purchaser.GetCoinsPackItemNameWithIndex(pack));
                return $"{Localized("MessageYouHaveReceivedAnItem")}\n{LocalizedText.Join(amount, " ", texts.GetCoinsNumberEnding(amount))}";
            case "doublecoins":
                Purchaser.Instance.FinalizeItemPurchase(Purchaser.PRODUCT_DOUBLE_COINS);
                return $"{Localized("MessageYouHaveReceivedAnItem")}\n{Localized("TankBankNameText")}";
            case "levelscompleted":
                Profile.LevelsCompleted = Number(count, 0, LevelsContainer.LevelsCount);
                return LocalizedText.Join(Localized("LevelsCompletedOverride"), Profile.LevelsCompleted);
            case "setpis":
                if (count.Split(',') is not [var now, var past, ..]) throw new FormatException("setpis needs two numbers");
                (Profile.ProgressIndicator, int ofEachLevel) = (Indicator(now), Indicator(past));
                Profile.CompletedLevelsProgressIndicators = Profile.CompletedLevelsProgressIndicators.ConvertAll(_ => ofEachLevel);
                return null;
            case "debug":
                Profile.EnableDM = true;
                return "debug menu activated";
            default:
                return null;
        }
    }

    static int Indicator(string text) => Number(text, -MostProgressIndicator, MostProgressIndicator);
    static int Number(string text, int least, int most) => (int)Math.Clamp(long.Parse(text, CultureInfo.InvariantCulture), least, most);
}
