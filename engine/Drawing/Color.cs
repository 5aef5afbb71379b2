using System.Globalization;

namespace Bravura.Engine;

/// <summary>Red, green, blue and alpha, 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(1, 1, 1, 0);
    /// <summary>The game's outline and text shadow, and its light text.</summary>
    public static readonly Color Ink = Parse("#2b2145"), Cream = Parse("#fff6e0");

    /// <summary>One byte each, red lowest, as quads want it.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>"#rrggbb", without alpha.</summary>
    public string Hex => $"#{Packed & 0xff:x2}{Packed >> 8 & 0xff:x2}{Packed >> 16 & 0xff:x2}";

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (text is not ({ Length: 7 } or { Length: 9 }) || text[0] != '#') return false;
        if (!uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        if (text.Length == 7) value = value << 8 | 0xff;
        color = new((value >> 24) / 255f, (value >> 16 & 0xff) / 255f, (value >> 8 & 0xff) / 255f, (value & 0xff) / 255f);
        return true;
    }

    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    public static Color Lerp(Color from, Color to, float part)
    {
        part = Math.Clamp(part, 0, 1);
        return new(from.R + (to.R - from.R) * part, from.G + (to.G - from.G) * part, from.B + (to.B - from.B) * part, from.A + (to.A - from.A) * part);
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
