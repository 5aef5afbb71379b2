using static Bravura.Game.MetricsInitializer;

namespace Bravura.Game;

/// <summary>Decides whether an ad may be shown, and shows it. Rewarded ads are asked for by the player; forced ones come between scenes.</summary>
public class AdsProcessor
{
    // The ads profile overwrites these. The first four tell which changes of scene may show an ad.
    public static bool InterstitialAdsAllowedBeforeLevelStart, InterstitialAdsAllowedAfterLevelFinish = true,
        InterstitialAdsAllowedOnLevelRestart, InterstitialAdsAllowedOnLevelExit = true, InterstitialAdsRequireShotgunToShowOnLevelFailed = true;
    public static int InterstitialAdsLevelsCompletedRequired = 3, SkippableAdIntervalSeconds = 215;
    public static int RewadIntervalSeconds = 20, InitialRewadAvailabilitySeconds = 1;
    public static int ReviveRewadLevelsCompletedRequirement = 1, ReviveRewadFailCountRequirement;
    public static int UpgradesMenuAdsInARowAllowed = 300, UpgradesMenuAdsCounter;

    // Remote settings overwrite these. Memory is in megabytes.
    public static int AdmixAdsRamRequired = 1200, AdmixInterstitialsRamRequired, AdnetAdsRamRequired = 1200, AdnetInterstitialsRamRequired;
    public static int AdProviderInitDelaySeconds = 7, InterstitialAdInitDelaySeconds = 55;
    public static bool PreferAdnetIfNonRuRegion, COLLECT_GARBAGE_BEFORE_AD;
    /// <summary>Every ad counts as watched at once.</summary>
    public static bool UseStubProvider;
    public static List<string> NoInterstitialsDeviceModels = [], NoRewardedAdsDeviceModels = [];

    TimeSpan LastTimeFiredInterstitialAd = Clock.Elapsed, LastTimeFiredRewardedAd = Clock.Elapsed, InitTimestamp = Clock.Elapsed;
    bool restoreMusicOnRewadComplete = true;

    public AdSdk Sdk { get; } = new();
    /// <summary>Chosen once, some seconds after the start.</summary>
    public IAdProvider? CurrentAdProvider { get; private set; }
    public bool RewardedAdInProgress { get; private set; }
    public bool InterstitialAdInProgress { get; private set; }

    bool AdInProgress => RewardedAdInProgress || InterstitialAdInProgress;
    static bool IsKnownToBeOutsideRu => App.HandshakeResponse is { country_code: not "RU" };
    static double SecondsSince(TimeSpan moment) => (Clock.Elapsed - moment).TotalSeconds;

    /// <summary>Whether screens offer rewards for ads at all.</summary>
    public bool AdsSystemRequirementsMet =>
        Device.MemoryMegabytes >= AdmixAdsRamRequired || IsKnownToBeOutsideRu && Device.MemoryMegabytes >= AdnetAdsRamRequired;

    public bool CanShowRewardedAd => CurrentAdProvider is { IsRewardedAdReady: true } && !AdInProgress && AdProvider.AreRewardedAllowed
        && SecondsSince(LastTimeFiredRewardedAd) >= RewadIntervalSeconds;

    public bool IsForcedAdReady
    {
        get
        {
            if (CurrentAdProvider is not { IsForcedAdReady: true } || AdInProgress || !AdProvider.AreInterstitialsAllowed) return false;
            if (Profile.isPayingPlayer && !Profile.EnableDM && !DebugFlags.assetCreationMode) return false;
            int reduction = Mode == GameplayMode.SkirmishLevel ? NetplayMultiplayerController.MULTIPLAYER_INTERSTITIAL_REDUCTION : 0;
            return SecondsSince(LastTimeFiredInterstitialAd) >= SkippableAdIntervalSeconds - reduction;
        }
    }

    public void Init()
    {
        InitTimestamp = Clock.Elapsed;
        LastTimeFiredRewardedAd = Clock.Elapsed - TimeSpan.FromSeconds(InitialRewadAvailabilitySeconds);
    }

    /// <summary>Once a frame: a device may qualify only when the server has told its country.</summary>
    public void Update()
    {
        if (CurrentAdProvider != null || !AdsSystemRequirementsMet || SecondsSince(InitTimestamp) <= AdProviderInitDelaySeconds) return;
        bool admix = Device.MemoryMegabytes >= AdmixAdsRamRequired && !(PreferAdnetIfNonRuRegion && IsKnownToBeOutsideRu);
        CurrentAdProvider = UseStubProvider ? new StubAdProvider(this) : admix ? new AdmixAdProvider(this) : new AdnetAdProvider(this);
        CurrentAdProvider.Initialize();
    }

    /// <summary>False if there is none to show; then the callback is never called. Else it is called once, perhaps before this returns.</summary>
    public bool ShowRewardedVideo(Action<AdDisplayResult> callback, bool restoreMusicOnComplete)
    {
        if (!CanShowRewardedAd) return false;
        restoreMusicOnRewadComplete = restoreMusicOnComplete;
        MetricsInitializer.Instance.LogEvent(MetricsEvent.watched_rewarded_ad);
        LastTimeFiredRewardedAd = LastTimeFiredInterstitialAd = Clock.Elapsed;
        Sound.StopAllAudioSources();
        RewardedAdInProgress = true;
        CurrentAdProvider!.ShowRewardedAd(callback);
        return true;
    }

    /// <inheritdoc cref="ShowRewardedVideo"/>
    public bool ShowForcedAd(Action<AdDisplayResult> callback)
    {
        if (!IsForcedAdReady) return false;
        MetricsInitializer.Instance.LogEvent(MetricsEvent.watched_interstitial_ad);
        Sound.StopAllAudioSources();
        InterstitialAdInProgress = true;
        CurrentAdProvider!.ShowForcedAd(callback);
        LastTimeFiredInterstitialAd = Clock.Elapsed;
        Profile.InterstitialsWatched++;
        return true;
    }

    public void ProcessInterstitialAdComplete()
    {
        Sound.RestoreMusic();
        InterstitialAdInProgress = false;
    }

    public void ProcessRewardedAdComplete()
    {
        if (restoreMusicOnRewadComplete) Sound.RestoreMusic();
        RewardedAdInProgress = false;
    }

    /// <summary>Time away from the game brings no forced ad nearer.</summary>
    public void ShiftAdTimers(TimeSpan pauseTimespan)
    {
        if (!AdInProgress) LastTimeFiredInterstitialAd += pauseTimespan;
    }

    public void UpdatePersonalizedAdsSetting() => CurrentAdProvider?.ProcessPersonalAdsSwitch();

    /// <summary>Frees memory before an ad, if the settings ask for it.</summary>
    public static void MakeRoomForAd()
    {
        if (COLLECT_GARBAGE_BEFORE_AD) GC.Collect();
    }
}
