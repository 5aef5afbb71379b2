namespace Bravura.Engine;

/// <summary>Looks at the scene along z. Screen points are pixels from the lower left corner, y up.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> running = [];

    /// <summary>The scene's first running camera.</summary>
    public static Camera? Main => running.Count > 0 ? running[0] : null;

    /// <summary>Half the height of the view in world units.</summary>
    public float OrthoSize { get; set; } = 5;
    public Color Background { get; set; } = Color.Ink;

    /// <summary>Width and height of the view in world units.</summary>
    public Vector2 ViewSize => new(OrthoSize * 2 * Screen.Aspect, OrthoSize * 2);
    public float PixelsPerUnit => Screen.Height / (OrthoSize * 2);

    protected internal override void Activated() => running.Add(this);
    protected internal override void Deactivated() => running.Remove(this);

    public Vector2 WorldToScreen(Vector3 point) => (point.XY() - Owner.Position2D).Rotate(-Owner.Rotation) * PixelsPerUnit + Screen.Size / 2;
    public Vector3 ScreenToWorld(Vector2 point) => (((point - Screen.Size / 2) / PixelsPerUnit).Rotate(Owner.Rotation) + Owner.Position2D).AtZ(0);

    /// <summary>Tells a pass what is seen.</summary>
    internal void See(Pass pass)
    {
        var half = ViewSize / 2;
        var center = Owner.Position2D;
        // The depth is flattened: everything is in view, the order of drawing decides what covers what.
        pass.ViewProjection = Matrix4x4.CreateTranslation(-center.X, -center.Y, 0)
            * Matrix4x4.CreateRotationZ(-Owner.Rotation * Angles.Radians) * Matrix4x4.CreateScale(1 / half.X, 1 / half.Y, 0);
        if (Owner.Rotation != 0) half = new(half.Length());
        (pass.SeenFrom, pass.SeenTo) = (center - half, center + half);
        pass.PixelsPerUnit = PixelsPerUnit;
        pass.Background = Background;
    }
}

/// <summary>The window's drawing area.</summary>
public static class Screen
{
    public static Vector2 Size { get; set; } = new(1280, 720);
    public static float Width => Size.X;
    public static float Height => Size.Y;
    public static float Aspect => Size.X / Size.Y;
    /// <summary>Dots per inch, as if the window were a phone held in two hands.</summary>
    public static float Dpi => Size.Y / 2.48f;
    /// <summary>The part without notches and round corners: left, bottom, width and height in pixels.</summary>
    public static (float X, float Y, float Width, float Height) SafeArea { get => safeArea ?? (0, 0, Width, Height); set => safeArea = value; }
    static (float, float, float, float)? safeArea;
    internal static void Reset() => (Size, safeArea) = (new(1280, 720), null);
}
