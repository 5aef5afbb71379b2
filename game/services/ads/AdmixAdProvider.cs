using System.Globalization;

namespace Bravura.Game;

/// <summary>Ads of whichever network pays most. Forced ads are loaded much later than rewarded ones; what an ad earns is reported.</summary>
public class AdmixAdProvider(AdsProcessor ads) : AdProvider(ads)
{
    const float Soon = 0.01f, InterstitialRetryDelay = 5, StartRetryDelay = 15; // seconds

    public static string interstitialAdUnitId = "admix-interstitial", rewardedAdUnitId = "admix-rewarded", SdkKey = "";

    public override void Initialize() => After(Soon, () =>
    {
        (Sdk.IsAgeRestrictedUser, Sdk.Key) = (false, SdkKey);
        Sdk.Initialize(ProcessInitialized);
    });

    void ProcessInitialized(bool ready)
    {
        if (!ready)
        {
            After(StartRetryDelay, Initialize);
            return;
        }
        After(AdsProcessor.InterstitialAdInitDelaySeconds + Soon, () => Load(AdFormat.Interstitial));
        After(Soon, () => Load(AdFormat.Rewarded));
    }

    protected override void Load(AdFormat format)
    {
        bool rewarded = format == AdFormat.Rewarded;
        if (!rewarded && Device.MemoryMegabytes < AdsProcessor.AdmixInterstitialsRamRequired) return;
        Sdk.Load(new(format, rewarded ? rewardedAdUnitId : interstitialAdUnitId), error =>
        {
            if (error != null) After(rewarded ? Soon : InterstitialRetryDelay, () => Load(format));
        });
    }

    /// <summary>Straight to the service: the queue of <see cref="MetricsInitializer"/> waits while a level is played.</summary>
    protected override void ProcessRevenuePaid(AdRevenue revenue) => After(Soon, () => MetricsInitializer.Instance.Service.LogEvent("ad_impression",
    [
        new("ad_platform", "Admix"),
        new("ad_source", revenue.NetworkName),
        new("ad_unit_name", revenue.UnitId),
        new("ad_format", revenue.Format.ToString()),
        new("value", revenue.Dollars.ToString(CultureInfo.InvariantCulture)),
        new("currency", "USD"),
    ]));
}
