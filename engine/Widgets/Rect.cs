namespace Bravura.Engine;

/// <summary>
/// Lays an object out on the canvas, 600 units high at every window shape: x right, y up.
/// Anchors are shares of the parent's rectangle, the pivot one of its own; Position is where the pivot stands from the anchor.
/// </summary>
public sealed class Rect : Component
{
    public Rect() { }
    /// <summary>Fixed to one point of the parent ("TL", "T", "TR", "L", "C", "R", "BL", "B", "BR"), or filling it ("all", "top", "bottom", "left", "right").</summary>
    public Rect(string anchor, float x = 0, float y = 0, float width = 0, float height = 0, string? pivot = null) { }

    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    public Vector2 Pivot { get; set; } = new(0.5f);
    public Vector2 Position { get; set; }
    /// <summary>Own size; along stretched anchors, what it exceeds the parent by.</summary>
    public Vector2 SizeDelta { get; set; }
    /// <summary>The size it really has, in canvas units.</summary>
    public Vector2 Size => default;
    /// <summary>Its corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Vector3[] corners) { }
    public bool Contains(Vector2 screenPoint) => false;
    /// <summary>Its middle in pixels of the screen.</summary>
    public Vector2 ScreenPosition => default;
}

/// <summary>What is seen on the canvas. "Disabled" draws nothing and takes no taps; alpha 0 still takes them.</summary>
public abstract class Widget : Component
{
    public Color Tint { get; set; } = Color.White;
    public float Alpha { get => Tint.A; set => Tint = Tint.WithAlpha(value); }
    /// <summary>Stops taps from reaching what lies below.</summary>
    public bool TakesTaps { get; set; } = true;
    public Rect Rect => Owner.Need<Rect>();
}
