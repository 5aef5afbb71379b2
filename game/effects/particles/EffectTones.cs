namespace Bravura.Game;

/// <summary>Colours and light that effects share.</summary>
static class EffectTones
{
    public static readonly Color Red = Color.Parse("#f24c3d"), Orange = Color.Parse("#ffa02e"), Yellow = Color.Parse("#ffd548");
    public static readonly Color Soot = Color.Parse("#5f5672"), Smoke = Color.Parse("#c2b8cb"),
        Violet = Color.Parse("#7d6fc0"), PaleViolet = Color.Parse("#b5a9ee"), PaleGreen = Color.Parse("#b6f08a");

    /// <summary>Lies over a red particle, lightest in the middle, which burns out first.</summary>
    public static Tone[] Fire =>
    [
        new() { Size = [0.82f, 0.8f, 0.76f, 0.7f, 0.6f], Tint = [Orange] },
        new() { Size = [0.66f, 0.6f, 0.5f, 0.35f, 0.2f], Tint = [Yellow] },
        new() { Size = [0.5f, 0.4f, 0.1f, 0, 0], Tint = [Color.Cream] },
    ];

    /// <summary>Alpha of smoke, over its life.</summary>
    public static readonly float[] Thinning = [0.95f, 0.9f, 0.7f, 0.35f, 0];

    /// <summary>Lies over a particle of the colour Soot.</summary>
    public static Tone[] DarkSmoke =>
    [
        new() { Size = [0.84f], Tint = [Color.Parse("#776c8a")], Rise = 0.06f },
        new() { Size = [0.45f, 0.4f, 0.2f], Tint = [Color.Parse("#90859f")], Rise = 0.14f },
    ];

    /// <summary>Lies over a particle of the colour Smoke.</summary>
    public static Tone[] WhiteSmoke =>
    [
        new() { Size = [0.84f], Tint = [Color.Parse("#dcd5e0")], Rise = 0.04f },
        new() { Size = [0.6f, 0.4f, 0.2f], Tint = [Color.Parse("#f3eef0")], Rise = 0.08f },
    ];
}
