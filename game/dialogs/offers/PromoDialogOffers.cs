namespace Bravura.Game;

/// <summary>Bundles that are offered on certain days, the most important first.</summary>
public class PromoDialogOffers
{
    public List<PromoDialogOfferData>? PromoDialogOfferDataItems;

    public PromoDialogOfferData? GetActivePromo(bool checkShownThisSession)
    {
        if (PromoDialogOfferDataItems == null) return null;
        foreach (var offer in PromoDialogOfferDataItems)
            if (offer.GetIsActive(checkShownThisSession)) return offer;
        return null;
    }
}

public class PromoDialogOfferData
{
    const int LeastLevelsCompleted = 3;

    public string HeaderLocalizationKey = "", ShopItemId = "";
    /// <summary>The offer lasts from the first number of completed levels up to, but not including, the second.</summary>
    public int LevelsCompletedRequired, LevelsCompletedMax;
    /// <summary>Days since the player's first one, which is 0.</summary>
    public List<int>? DaysPlaying;
    /// <summary>1 to 5, unlike in the shop's promotions.</summary>
    public int CoinPackIndex;

    /// <summary>Judged by the server's date; while that is unknown, no offer is open.</summary>
    public bool GetIsActive(bool checkShownThisSession)
    {
        LevelsCompletedRequired = Math.Max(LevelsCompletedRequired, LeastLevelsCompleted);
        if (checkShownThisSession && PromoDialogController.ShownPromoThisSession) return false;
        if (App.CurrentSessionServerDateTime is not { } today || Profile.DateStartedPlaying is not { } firstDay) return false;
        if (Profile.LevelsCompleted < LevelsCompletedRequired || Profile.LevelsCompleted >= LevelsCompletedMax) return false;
        if (Profile.DoubleCoinsPurchased || !Profile.PrizeTutorialShown || !Profile.ArmorUpgradeTutorialShown) return false;
        if (!Purchaser.Instance.IsInitialized || CoinPackIndex < 1 || CoinPackIndex > GlobalBalance.GoldPacksAmounts.Length) return false;
        return DaysPlaying?.Contains((today.Date - firstDay.Date).Days) == true;
    }
}
