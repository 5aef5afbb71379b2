namespace Bravura.Engine;

/// <summary>One ring of shock that bends the world, not the display before it. There is only one in the app.</summary>
public static class ScreenWave
{
    /// <summary>Shares of the screen's width and height, from the lower left corner.</summary>
    public static Vector2 Center { get; set; }
    /// <summary>How far the ring has come, in screen heights.</summary>
    public static float Radius { get; set; }
    /// <summary>How far it pushes the picture, in screen heights. 0 switches it off.</summary>
    public static float Amplitude { get; set; }

    public static bool Running => Amplitude > 0;

    internal const float Breadth = 0.09f; // of the ring to each side

    internal static void Reset()
    {
        Center = default;
        Radius = 0;
        Amplitude = 0;
    }
}
