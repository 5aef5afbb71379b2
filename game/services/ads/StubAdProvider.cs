namespace Bravura.Game;

/// <summary>Shows nothing: every ad has been watched before the call returns.</summary>
public class StubAdProvider(AdsProcessor ads) : IAdProvider
{
    public bool IsRewardedAdReady => true;
    public bool IsForcedAdReady => true;

    public void Initialize() { }
    public void ProcessPersonalAdsSwitch() { }

    public void ShowForcedAd(Action<AdDisplayResult> callback)
    {
        callback(AdDisplayResult.Finished);
        ads.ProcessInterstitialAdComplete();
    }

    public void ShowRewardedAd(Action<AdDisplayResult> callback)
    {
        callback(AdDisplayResult.Finished);
        ads.ProcessRewardedAdComplete();
    }
}
