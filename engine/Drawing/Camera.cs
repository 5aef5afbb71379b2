namespace Bravura.Engine;

/// <summary>Looks at the scene along z. Screen points are pixels from the lower left corner, y up.</summary>
public sealed class Camera : Component
{
    /// <summary>The scene's first running camera.</summary>
    public static Camera? Main => Stage.First<Camera>();

    /// <summary>Half the height of the view in world units.</summary>
    public float OrthoSize { get; set; } = 5;
    public Color Background { get; set; } = Color.Ink;

    /// <summary>Width and height of the view in world units.</summary>
    public Vector2 ViewSize => new(OrthoSize * 2 * Screen.Aspect, OrthoSize * 2);

    public Vector2 WorldToScreen(Vector3 point) => (point.XY() - Owner.Position2D) * (Screen.Height / (OrthoSize * 2)) + Screen.Size / 2;
    public Vector3 ScreenToWorld(Vector2 point) => ((point - Screen.Size / 2) * (OrthoSize * 2 / Screen.Height) + Owner.Position2D).AtZ(0);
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
