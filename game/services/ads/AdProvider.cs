namespace Bravura.Game;

/// <summary>What both networks share: an ad is shown, its end is told once, and the next one is loaded. They start and load in their own ways.</summary>
public abstract class AdProvider(AdsProcessor ads) : IAdProvider
{
    protected AdSdk Sdk => ads.Sdk;

    public static bool AreInterstitialsAllowed => !AdsProcessor.NoInterstitialsDeviceModels.Contains(Device.Model);
    public static bool AreRewardedAllowed => !AdsProcessor.NoRewardedAdsDeviceModels.Contains(Device.Model);

    public bool IsRewardedAdReady => Sdk.IsReady(AdFormat.Rewarded);
    public bool IsForcedAdReady => Sdk.IsReady(AdFormat.Interstitial);

    public abstract void Initialize();
    /// <summary>Nothing to do: a provider that needs the setting reads it whenever it requests an ad.</summary>
    public void ProcessPersonalAdsSwitch() { }

    public void ShowForcedAd(Action<AdDisplayResult> callback) => Show(AdFormat.Interstitial, callback);
    public void ShowRewardedAd(Action<AdDisplayResult> callback) => Show(AdFormat.Rewarded, callback);

    protected abstract void Load(AdFormat format);
    protected virtual void ProcessRevenuePaid(AdRevenue revenue) { }

    protected static void After(float seconds, Action action) => App.After(seconds, action, unscaled: true);

    void Show(AdFormat format, Action<AdDisplayResult> callback)
    {
        if (!Sdk.IsReady(format))
        {
            Tell(AdDisplayResult.Failed);
            return;
        }
        bool earned = format == AdFormat.Interstitial;
        Sdk.Show(format, rewarded: () => earned = true, ProcessRevenuePaid, ended: error =>
        {
            if (error != null) DebugHelper.Log($"{format} ad failed to show: {error}");
            Load(format);
            Tell(error != null ? AdDisplayResult.Failed : earned ? AdDisplayResult.Finished : AdDisplayResult.Skipped);
        });

        void Tell(AdDisplayResult result)
        {
            try
            {
                callback(result);
            }
            finally // an exception in the callback must not block all later ads
            {
                Complete(format);
            }
        }
    }

    protected bool IsInProgress(AdFormat format) => format == AdFormat.Rewarded ? ads.RewardedAdInProgress : ads.InterstitialAdInProgress;

    protected void Complete(AdFormat format)
    {
        if (format == AdFormat.Rewarded) ads.ProcessRewardedAdComplete();
        else ads.ProcessInterstitialAdComplete();
    }
}
