using System.Globalization;

namespace Bravura.Game;

// What the game server and the remote settings tell: the date, days of special offers, the shop's coins, how hard the game is
public partial class GlobalCommons
{
    const int LongestHandshakeRetryDelay = 3600; // seconds

    public static int LEVELSCACHE_WITHRESULT_EXPIRATION_TIMEOUT_MIN = 5, LEVELSCACHE_NORESULT_EXPIRATION_TIMEOUT_MIN = 6;
    public static bool DropDifficultyOnGameLoad = true, UseLegacyDifficultyDrop;

    public HandshakeResponse? HandshakeResponse;
    public int TokenRefreshTimeSeconds = 604800;
    /// <summary>The server's date at the start of this run, as soon as it is known.</summary>
    public DateTime? CurrentSessionServerDateTime;

    public bool InappPromoEnabled;
    public string INAPPPROMO_COIN_PACKS = "360000,900000,2250000,5400000,13500000";
    public string COIN_PACKS = "160000,400000,1000000,2400000,6000000";
    /// <summary>Days since the first play, and weekdays from Sunday 0, on which the shop gives more coins.</summary>
    public List<int> DaysForcePromo = [], WeekdaysForcePromo = [];
    /// <summary>The promotions that the coins of the packs include. One that begins later in this run does not count.</summary>
    public List<ShopPromoData> AppliedShopPromos = [];
    /// <summary>How many pieces of flying cash the player has caught in this run; each has made all packs a little larger.</summary>
    public int CashCaught;

    int[] coinPacks = [.. GlobalBalance.GoldPacksAmounts]; // as last read, without the day's offers
    int currentHandshakeRetryDelay = 5;
    Routine? handshakeRetry;

    public void ProcessHandshakeResults(WebAnswer answer)
    {
        if (HandshakeResponse != null) return;
        if (!answer.Success)
        {
            handshakeRetry?.Stop(); // one timer, however many requests fail
            handshakeRetry = After(currentHandshakeRetryDelay, RetryHandshake, unscaled: true);
            currentHandshakeRetryDelay = Math.Min(currentHandshakeRetryDelay * 5, LongestHandshakeRetryDelay);
            return;
        }
        try
        {
            HandshakeResponse = Json.Read<HandshakeResponse>(answer.Text)!;
            TokenRefreshTimeSeconds = HandshakeResponse.token_ttl;
            CurrentSessionServerDateTime = DateTime.UnixEpoch.AddSeconds(long.Parse(HandshakeResponse.current_ts, CultureInfo.InvariantCulture));
            globalGameStats.DateStartedPlaying ??= CurrentSessionServerDateTime;
            MessagesController.ShowGDPRMessage = HandshakeResponse.is_eu_ip || HandshakeResponse.is_ca_ip || GDPR_FOR_ALL;
            CheckForcedPromoDays();
            MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.CountryCode, HandshakeResponse.country_code);
            LoadLevelMenu.ProcessCommentsRegionSelection(HandshakeResponse.country_code);
        }
        catch (Exception e)
        {
            DebugHelper.Log($"The server's greeting is unreadable: {e.Message}");
        }
    }

    public void RetryHandshake()
    {
        if (HandshakeResponse == null) AsyncRestCaller.GetHandshakeResults(ProcessHandshakeResults);
    }

    /// <summary>Works out the coins in the shop's packs for today.</summary>
    public void CheckForcedPromoDays()
    {
        if (!InappPromoEnabled && CurrentSessionServerDateTime is { } today && globalGameStats.DateStartedPlaying is { } firstDay)
            InappPromoEnabled = WeekdaysForcePromo.Contains((int)today.DayOfWeek) || DaysForcePromo.Contains((today.Date - firstDay.Date).Days);
        UpdateCoinPacks(); // afresh, so that no offer counts twice
        AppliedShopPromos = [.. ShopPromos.Current];
        foreach (var promo in AppliedShopPromos) GlobalBalance.GoldPacksAmounts[promo.CoinPackIndex] *= promo.Factor;
        for (int i = 0; i < CashCaught; i++) GlobalBalance.ApplyGoldPacksMod();
        Stage.First<ShopMenuController>()?.UpdatePacksTexts(); // the server may answer late
    }

    /// <summary>Unreadable packs leave the last good ones.</summary>
    public void UpdateCoinPacks()
    {
        var amounts = (InappPromoEnabled ? INAPPPROMO_COIN_PACKS : COIN_PACKS).Split(',');
        int[] packs = [.. amounts.Select(amount => int.TryParse(amount, CultureInfo.InvariantCulture, out int coins) ? coins : (int?)null).OfType<int>()];
        if (amounts.Length == 5 && packs.Length == 5) coinPacks = packs;
        GlobalBalance.GoldPacksAmounts = [.. coinPacks];
    }

    /// <summary>Makes the game easier for a player who was away for hours or days. Once per start.</summary>
    public void ProcessRemoteConfigLoaded()
    {
        if (timespanSinceLastSave is not { TotalHours: var hours }) return;
        timespanSinceLastSave = null;
        int drop = 0;
        if (UseLegacyDifficultyDrop) drop = hours switch { >= 150 => 6, >= 96 => 5, >= 48 => 4, >= 24 => 3, >= 8 => 2, >= 4 => 1, _ => 0 };
        else if (DropDifficultyOnGameLoad) drop = hours switch { >= 24 => 2, >= 10 => 1, _ => 0 };
        if (drop == 0) return;

        if (globalGameStats.SequentalFailsCount > 0) globalGameStats.SequentalFailsCount += drop;
        globalGameStats.SequentalWinsCount = Math.Max(globalGameStats.SequentalWinsCount - drop, 0);
        globalGameStats.ProgressIndicator -= 1 << drop;
    }

    /// <summary>The level number by which enemies, loot and prices grow.</summary>
    public int SelectedLevelBalanceFactor => gameplayMode switch
    {
        GameplayMode.RegularLevel => Math.Min(SelectedLevel, LevelsContainer.LevelsCount),
        GameplayMode.TutorialLevel => 1,
        GameplayMode.SkirmishLevel => (PlayerBalance.MultiplayerGameBalance ?? new()).LevelBalanceFactor, // it may not have arrived
        _ => GameplayCommons.instance is { NoUpgradesMode: true } ? 12 : globalGameStats.LevelsCompleted + 1,
    };
}
