namespace Bravura.Game;

/// <summary>Whether a rewarded ad has earned its reward, and what the player is told if it did not simply run to its end.</summary>
public readonly record struct AdVerdict(bool Pays, string? Message)
{
    /// <summary>The first skip in a player's life is forgiven, and remembered.</summary>
    public static AdVerdict Of(AdDisplayResult result)
    {
        if (result == AdDisplayResult.Finished) return new(true, null);
        if (result == AdDisplayResult.Failed) return new(false, Localized("RewadSomethingWrong"));
        if (Profile.RewardedAdSkipWarningShown) return new(false, Localized("RewadDoNotSkip"));
        Profile.RewardedAdSkipWarningShown = true;
        return new(true, $"{Localized("RewadDoNotSkip")}\n{Localized("RewadPretendNotSkip")}");
    }
}
