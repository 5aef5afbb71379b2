namespace Bravura.Game;

/// <summary>The fog over one cell. Once it has gone it never returns.</summary>
public class VisibilityCover : Component
{
    const float FADE_SPEED = 4; // alpha per second

    public Vector2 CachedPosition;
    public IntVector2 Cell;
    /// <summary>Over a secret room: neither the map pickup nor the bomber uncovers it.</summary>
    public bool isSpecialCover;
    public float alpha = 1;
    public bool proceedWithDisappear;

    [Template("Templates/VisibilityCover")]
    static SceneObject Cover() => new("VisibilityCover") { new VisibilityCover() };

    /// <summary>One more frame of fading out; ends itself with the last, unless its cell still counts as hidden.</summary>
    public void Fade()
    {
        alpha = MathF.Max(alpha - FADE_SPEED * Clock.Delta, 0);
        if (alpha == 0 && proceedWithDisappear) Owner.Destroy();
    }
}
