namespace Bravura.Game;

/// <summary>Shows one thing while a rewarded ad is ready, and another while it is not.</summary>
public class AdReadySign : Component
{
    public required SceneObject Ready, Waiting;

    protected override void Activated() => Update();

    protected override void Update()
    {
        Ready.Active = App.AdsProcessor is { CanShowRewardedAd: true };
        Waiting.Active = !Ready.Active;
    }
}
