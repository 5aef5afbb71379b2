namespace Bravura.Engine;

/// <summary>A shock ring that bends the picture of the world, but not the interface in front of it. Only one can run at a time.</summary>
public static class ScreenWave
{
    /// <summary>Shares of the screen's width and height, from the lower left corner.</summary>
    public static Vector2 Center { get; set; }
    /// <summary>How far the ring has come, in screen heights.</summary>
    public static float Radius { get; set; }
    /// <summary>How far it pushes the picture, in screen heights. 0 switches it off.</summary>
    public static float Amplitude { get; set; }

    public static bool Running => Amplitude > 0;

    internal const float Breadth = 0.09f; // of the ring to each side, in screen heights

    internal static void Reset()
    {
        Center = default;
        Radius = 0;
        Amplitude = 0;
    }
}
