namespace Bravura.Game;

// TODO: when ads may come, and who shows them
/// <summary>Decides whether an ad may be shown, and shows it. No network is connected yet: there is never one to show.</summary>
public class AdsProcessor
{
    // Whether a screen passes through the ad scene; the ads profile overwrites these
    public static bool InterstitialAdsAllowedBeforeLevelStart, InterstitialAdsAllowedAfterLevelFinish = true,
        InterstitialAdsAllowedOnLevelRestart, InterstitialAdsAllowedOnLevelExit = true, InterstitialAdsRequireShotgunToShowOnLevelFailed = true;
    public static int InterstitialAdsLevelsCompletedRequired = 3, SkippableAdIntervalSeconds = 215;
    public static int RewadIntervalSeconds = 20, InitialRewadAvailabilitySeconds = 1;
    public static int ReviveRewadLevelsCompletedRequirement = 1, ReviveRewadFailCountRequirement;
    public static int UpgradesMenuAdsInARowAllowed = 300, UpgradesMenuAdsCounter;

    /// <summary>Whether screens offer rewards for ads at all.</summary>
    public bool AdsSystemRequirementsMet => false;
    public bool CanShowRewardedAd => false;
    public bool IsForcedAdReady => false;

    public void Init() { }
    public void Update() { }
    public void ShiftAdTimers(TimeSpan pauseTimespan) { }

    /// <summary>False if there is none to show; then the callback is never called.</summary>
    public bool ShowRewardedVideo(Action<AdDisplayResult> callback, bool restoreMusicOnComplete) => false;
    public bool ShowForcedAd(Action<AdDisplayResult> callback) => false;
}
