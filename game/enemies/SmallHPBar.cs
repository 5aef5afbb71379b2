namespace Bravura.Game;

/// <summary>The small bar over something that was hit or selected: it shakes, shrinks to what is left, and fades away.</summary>
public class SmallHPBar
{
    const float DisplayTime = 2, FadeTime = 0.5f; // seconds
    const int ShakeFrames = 10;

    static readonly Vector2 place = new(-0.4f, 0.7f), underlyingPlace = place - new Vector2(0.05f, 0);

    readonly SceneObject bar = Templates.enemyHPBarTemplate.Spawn(), underlying = Templates.enemyHPBarUnderlyingTemplate.Spawn();
    readonly SpriteRenderer barRenderer, underlyingRenderer;
    readonly float fullWidth;
    float targetWidth, widthStep, lastTimeShown = -100;
    int shakeFramesLeft;

    public SmallHPBar(SceneObject owner)
    {
        bar.SetParent(owner);
        underlying.SetParent(owner);
        (barRenderer, underlyingRenderer) = (bar.GetBelow<SpriteRenderer>()!, underlying.GetBelow<SpriteRenderer>()!);
        barRenderer.Enabled = underlyingRenderer.Enabled = false;
        fullWidth = targetWidth = bar.LocalScale.X;
    }

    public bool IsShowing => Clock.PhysicsTime - lastTimeShown < DisplayTime;

    public void Show() => lastTimeShown = Clock.PhysicsTime;

    /// <summary>Shows a hit that left this share of the hit points, 0 to 1. The bar gets no shorter than the share <paramref name="least"/>.</summary>
    public void ShowHit(float left, float least = GlobalCommons.MINIMUM_SMALL_HP_BAR_WIDTH)
    {
        Show();
        shakeFramesLeft = ShakeFrames;
        if (left <= 0) return;
        targetWidth = fullWidth * MathF.Max(left, least);
        widthStep = MathF.Abs(bar.LocalScale.X - targetWidth) / GlobalCommons.SMALL_HP_BAR_SCALE_SPEED_FACTOR;
    }

    /// <summary>Its owner is whole again.</summary>
    public void Refill()
    {
        (targetWidth, lastTimeShown) = (fullWidth, -100);
        bar.LocalScale = bar.LocalScale with { X = fullWidth };
    }

    /// <summary>Once a frame, with the place of its owner.</summary>
    public void Update(Vector2 position, bool visible = true)
    {
        visible &= IsShowing;
        barRenderer.Enabled = underlyingRenderer.Enabled = visible;
        if (!visible) return;
        bar.LocalScale = bar.LocalScale with { X = FMath.MoveFloatStepClamp(bar.LocalScale.X, targetWidth, widthStep) };
        if (shakeFramesLeft > 0)
        {
            float shake = GlobalCommons.HPBarShakeFactor * --shakeFramesLeft;
            position += new Vector2(Dice.Chance(0.5f) ? shake : -shake, Dice.Chance(0.5f) ? shake : -shake);
        }
        bar.Position2D = position + place;
        underlying.Position2D = position + underlyingPlace;
        bar.Rotation = underlying.Rotation = 0; // however its owner turns
        barRenderer.Alpha = underlyingRenderer.Alpha = MathF.Min((lastTimeShown + DisplayTime - Clock.PhysicsTime) / FadeTime, 1);
    }
}
