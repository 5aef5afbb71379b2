namespace Bravura.Game;

/// <summary>Enlarges a backdrop where the window would show its ends.</summary>
public class GrowToWindow : Component
{
    /// <summary>A square that covers the window however it is turned. Otherwise only the width grows.</summary>
    public bool Turns;

    Vector2 least;

    Rect Rect => field ??= Owner.Need<Rect>();

    protected override void Created() => least = Rect.SizeDelta;

    protected override void LateUpdate()
    {
        var span = Canvas.Size + 2 * Vector2.Abs(Rect.Position);
        var size = Vector2.Max(least, Turns ? new(span.Length()) : new(span.X, 0));
        if (size != Rect.SizeDelta) Rect.SizeDelta = size;
    }
}
