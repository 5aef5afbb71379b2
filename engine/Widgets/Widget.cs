namespace Bravura.Engine;

/// <summary>What is seen on the canvas. A disabled one is not drawn and takes no taps; one of alpha 0 still takes them.</summary>
public abstract class Widget : Component
{
    Rect? rect;

    public Color Tint { get; set; } = Color.White;
    public float Alpha { get => Tint.A; set => Tint = Tint.WithAlpha(value); }
    /// <summary>Stops taps from reaching what lies below.</summary>
    public bool TakesTaps { get; set; } = true;
    public Rect Rect => rect ??= Owner.Need<Rect>();

    /// <summary>The part of the object's space that it covers: lower left corner and size.</summary>
    internal virtual (Vector2 Corner, Vector2 Size) Area => (Rect.Corner, Rect.Size);

    /// <summary>Draws it; the tint of the look holds its own and the alpha of all groups.</summary>
    internal virtual void Record(Pass pass, in Matrix4x4 world, Look look, Canvas canvas) { }

    internal bool Covers(Vector2 local) => Rect.Holds(Area, local);
}
