using System.Text.Json.Serialization;

namespace Bravura.Game;

/// <summary>Days on which single packs of the shop hold more coins.</summary>
public class ShopPromos
{
    public List<ShopPromoData> PromoItems = [];

    /// <summary>The promotions of today. There are none while the shop shows its old cards.</summary>
    public static IEnumerable<ShopPromoData> Current => ShopMenuController.UseNewItemTemplates
        ? ShopMenuController.ShopPromos?.PromoItems.Where(promo => promo is { CoinPackIndex: >= 0 and < 5, Factor: > 1, IsActive: true }) ?? []
        : [];
}

public class ShopPromoData
{
    /// <summary>0 to 4.</summary>
    public int CoinPackIndex;
    public float Multiplier;
    /// <summary>Days since the player's first one, which is 0.</summary>
    public List<int>? DaysPlaying;
    /// <summary>Sunday is 0.</summary>
    public List<int>? Weekdays;
    public int LevelsCompletedRequired;

    [JsonIgnore]
    public int Factor => (int)MathF.Round(Multiplier);

    /// <summary>Judged by the server's date; while that is unknown, no offer is open.</summary>
    [JsonIgnore]
    public bool IsActive
    {
        get
        {
            if (App.CurrentSessionServerDateTime is not { } today || Profile.DateStartedPlaying is not { } firstDay) return false;
            if (Profile.LevelsCompleted < LevelsCompletedRequired) return false;
            return Weekdays?.Contains((int)today.DayOfWeek) == true || DaysPlaying?.Contains((today.Date - firstDay.Date).Days) == true;
        }
    }
}
