namespace Bravura.Engine;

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
