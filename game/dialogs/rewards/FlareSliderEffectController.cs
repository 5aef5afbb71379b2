namespace Bravura.Game;

/// <summary>A gleam that sweeps again and again over the button that is its parent, and gives the button a nudge as it passes.</summary>
public class FlareSliderEffectController : Component
{
    public enum SliderActivationMode { RewardedAdReady, AlwaysOn }

    const float baseOffset = -1200, BumpFrom = -50, speed = 900; // canvas units; the speed is per second
    const float bumpAmount = 0.05f, bumpDuration = 0.3f;

    public required Picture SlidingFlareImage;
    public SliderActivationMode _SliderActivationMode;

    float x = 0.3f * baseOffset; // the first gleam comes sooner
    bool bumped;

    /// <summary>To be added to a button. A mask keeps the gleam within the button's face.</summary>
    public static SceneObject New(SliderActivationMode mode = SliderActivationMode.RewardedAdReady)
    {
        var flare = new Picture("ui-flare") { TakesTaps = false, Enabled = false };
        return new("FlareSliderEffect")
        {
            new Rect("all", 0, 2, -16, -16), new Mask(), new FlareSliderEffectController { SlidingFlareImage = flare, _SliderActivationMode = mode },
            new SceneObject("SlidingFlareImage") { new Rect("C", 0, 0, 80, 104), flare },
        };
    }

    protected override void Update()
    {
        x += speed * Clock.UnscaledDelta;
        SlidingFlareImage.Rect.Position = new(x, 0);
        SlidingFlareImage.Enabled = _SliderActivationMode == SliderActivationMode.AlwaysOn || App.AdsProcessor is { CanShowRewardedAd: true };
        if (SlidingFlareImage.Enabled && !bumped && x > BumpFrom)
        {
            bumped = true;
            Tween.KillAll(Owner.Parent!, complete: true);
            Owner.Parent!.PunchScale(new(bumpAmount), bumpDuration).Unscaled();
        }
        if (x > -baseOffset) (x, bumped) = (baseOffset, false);
    }
}
