namespace Bravura.Game;

/// <summary>Shrinks what is wider than the window, down from its own size.</summary>
public sealed class ShrinkToWindow : Component
{
    protected override void LateUpdate() => Owner.Scale = MathF.Min(1, Canvas.Size.X / Owner.Need<Rect>().Size.X);
}
