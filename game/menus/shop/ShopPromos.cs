namespace Bravura.Game;

/// <summary>Days on which single packs of the shop hold more coins.</summary>
public class ShopPromos
{
    public List<ShopPromoData> PromoItems = [];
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

    /// <summary>Judged by the server's date; while that is unknown, no offer is open.</summary>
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
