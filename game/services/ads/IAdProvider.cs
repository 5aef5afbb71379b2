namespace Bravura.Game;

/// <summary>Loads and shows ads. Each request to show one is answered exactly once.</summary>
public interface IAdProvider
{
    void Initialize();
    bool IsRewardedAdReady { get; }
    /// <summary>The player has changed whether ads may be chosen for them.</summary>
    void ProcessPersonalAdsSwitch();
    bool IsForcedAdReady { get; }
    void ShowForcedAd(Action<AdDisplayResult> callback);
    void ShowRewardedAd(Action<AdDisplayResult> callback);
}
