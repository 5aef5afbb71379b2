namespace Bravura.Game;

/// <summary>Lets the player's tank shimmer through the bushes that hide it, so that nobody loses sight of it.</summary>
public class BushGlimpse : Component
{
    const float FullAlpha = 0.3f, FadeSpeed = 2; // alpha per second

    readonly SpriteRenderer glimpse = new() { Layer = SortingLayers.Bushes, Order = 1, Alpha = 0 };
    SpriteRenderer tank = null!;
    float alpha;

    protected override void Created()
    {
        tank = Owner.Need<SpriteRenderer>();
        if (TiltedLook) Remove(); // there the bushes themselves turn see-through
        else Owner.Add(glimpse);
    }

    protected override void LateUpdate()
    {
        alpha = Math.Clamp(alpha + (BushController.PlayerCovered ? FadeSpeed : -FadeSpeed) * Clock.Delta, 0, FullAlpha);
        (glimpse.Sprite, glimpse.Enabled) = (tank.Sprite, tank.Enabled);
        glimpse.Tint = tank.Tint.WithAlpha(tank.Alpha * alpha);
    }
}
