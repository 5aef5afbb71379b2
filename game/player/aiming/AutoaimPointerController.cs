namespace Bravura.Game;

/// <summary>The mark over the target of auto-aim. It glides from one target to the next.</summary>
public class AutoaimPointerController : Component
{
    const float fadeTime = 0.15f, bounceScale = 1.2f, AppearingScale = 1.3f;
    const float GlideStart = 15, GlideLoss = 30; // inertia of the mark when the target changes, and how much of it is lost per second

    SpriteRenderer pointerSR = null!;
    float initialScale, multiplicationFactor = 10;
    bool isEnabled;

    protected override void Created()
    {
        pointerSR = Get<SpriteRenderer>()!;
        pointerSR.Alpha = 0;
        initialScale = Owner.Scale *= 1.35f;
    }

    protected override void Update()
    {
        if (!Gameplay.InitComplete || Session != null || Player is not { } tank || Clock.Scale < 0.01f) return;
        if (ShouldShow(tank)) Glide(tank.TankBase.Position2D);
        else if (isEnabled)
        {
            isEnabled = false;
            Tween.KillAll(pointerSR);
            pointerSR.FadeTo(0, fadeTime);
        }
    }

    static bool ShouldShow(PlayersTankController tank)
    {
        bool aims = Device.HasTouchScreen
            ? Gameplay.touchesController.ShootTouchController is { ShowAutoaimCursor: true }
            : Controls.Held(TouchesController.AutoaimKeyCode);
        return aims && tank is { PlayerDead: false, PlayerActive: true, PitfallAnimationController.animationInProgress: false }
            && !Gameplay.levelStateController.GameplayStopped;
    }

    void Glide(Vector2 tank)
    {
        var goal = AutoAimHelper.GetAutoaimVectorOrPosition(getPosition: true)?.XY() ?? tank;
        if (AutoAimHelper.CheckTargetChangedFlag()) multiplicationFactor = GlideStart;
        multiplicationFactor = MathF.Max(0, multiplicationFactor - GlideLoss * Clock.Delta);
        if (isEnabled)
        {
            Owner.Position2D = (goal + Owner.Position2D * multiplicationFactor) / (multiplicationFactor + 1);
            return;
        }
        isEnabled = true;
        Owner.Position2D = tank;
        Tween.KillAll(Owner);
        Tween.KillAll(pointerSR);
        Owner.Scale = initialScale * AppearingScale;
        Owner.ScaleTo(initialScale, fadeTime);
        pointerSR.FadeTo(1, fadeTime);
    }

    public void BouncePointer()
    {
        if (isEnabled && Clock.Scale >= 0.01f) AimPointer.Bounce(Owner, bounceScale, initialScale);
    }
}
