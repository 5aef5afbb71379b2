namespace Bravura.Game;

/// <summary>Ads of a single network. It asks for consent first; if any step of its start fails, this run has no ads.</summary>
public class AdnetAdProvider(AdsProcessor ads) : AdProvider(ads)
{
    const int HandleAdLoadFailedRetryDelaySeconds = 10;
    const float INTERSTITIAL_LOAD_DELAY = 1, REWARDED_LOAD_DELAY = 2; // seconds

    public static string InterstitialAdUnitId = "adnet-interstitial", RewardedAdUnitId = "adnet-rewarded";

    public override void Initialize() => Sdk.UpdateConsent(error =>
    {
        if (error != null) DebugHelper.Log($"Consent could not be updated: {error}");
        else Sdk.ShowConsentFormIfRequired(ProcessConsentForm);
    });

    void ProcessConsentForm(AdError? error)
    {
        if (error != null) DebugHelper.Log($"The consent form failed: {error}");
        else if (Sdk.CanRequestAds) After(0.1f, () => Sdk.Initialize(ProcessInitialized));
    }

    void ProcessInitialized(bool adapterReady)
    {
        if (!adapterReady)
        {
            DebugHelper.Log("The ad network is not ready");
            return;
        }
        Load(AdFormat.Interstitial);
        Load(AdFormat.Rewarded);
    }

    protected override void Load(AdFormat format)
    {
        if (format == AdFormat.Rewarded) After(REWARDED_LOAD_DELAY, () => Request(format, RewardedAdUnitId));
        else if (Device.MemoryMegabytes >= AdsProcessor.AdnetInterstitialsRamRequired)
            After(INTERSTITIAL_LOAD_DELAY, () => Request(format, InterstitialAdUnitId));
    }

    void Request(AdFormat format, string unitId)
    {
        var request = new AdRequest(format, unitId);
        if (!Profile.PersonalizedAdsEnabled) request.Extras["npa"] = "1";
        Sdk.Load(request, error =>
        {
            if (error == null) return;
            DebugHelper.Log($"{format} ad failed to load: {error}");
            After(HandleAdLoadFailedRetryDelaySeconds, () => Load(format));
            if (IsInProgress(format)) Complete(format); // not at other times, because it starts the music anew
        });
    }
}
