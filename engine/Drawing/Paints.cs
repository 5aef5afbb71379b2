using System.Globalization;
using System.Text.RegularExpressions;

namespace Bravura.Engine;

/// <summary>The paints of our pictures, three tones each, and how a picture changes from one into another.</summary>
static partial class Paints
{
    record Paint(string Base, string Dark, string Light);

    // The pictures are drawn in these very tones: to change one, replace it in assets/pictures too.
    static readonly Dictionary<string, Paint> paints = new()
    {
        //                      base       dark       light
        ["machinegun"]    = new("#ffb52e", "#d97a1c", "#ffe08f"),
        ["shotgun"]       = new("#a25bf2", "#6f35b5", "#d3aeff"),
        ["minigun"]       = new("#f2609f", "#b02f70", "#ffb3d3"),
        ["homing-rocket"] = new("#eceaf8", "#a8a3cf", "#fff6e0"),
        ["laser"]         = new("#1fc9c9", "#12839a", "#a6f7ea"),
        ["railgun"]       = new("#4a86f0", "#2b4fae", "#a9cbff"),
        ["ricochet"]      = new("#b8754a", "#7d4630", "#e8b58a"),
        ["triple"]        = new("#f7e53b", "#b9a31c", "#fffab0"),
        ["shocker"]       = new("#9fd8ff", "#5a93cf", "#e2f5ff"),
        ["flamethrower"]  = new("#5a4a66", "#33284a", "#ff8a2b"),
        ["orange"]        = new("#ffa02e", "#cf5f14", "#ffd98a"),
        ["coral"]         = new("#ff5d73", "#c93350", "#ffb3bd"),
        ["red"]           = new("#f24c3d", "#b3243c", "#ff9a85"),
        ["green"]         = new("#5ecb3e", "#2c8a3c", "#b6f08a"),
        ["violet"]        = new("#7d6fc0", "#4a3f7d", "#b5a9ee"),
        ["gold"]          = new("#ffc93c", "#d97a1c", "#ffe58a"),
        ["wood"]          = new("#d99447", "#9a5a2c", "#f3bd72"),
        ["metal"]         = new("#9a92b5", "#6a6088", "#d3d8ea"),
        ["yellow"]        = new("#ffd548", "#d97a1c", "#ffe58a"),
        ["faded"]         = new("#4a3f7d", "#2b2145", "#7d6fc0"), // a button that does not work now
        ["cannon"]        = new("#f24c3d", "#b3243c", "#ff9a85"),
        ["suicide"]       = new("#ffd548", "#d97a1c", "#ffe58a"),
    };

    // Only models wear these; in the table above they would be taken for the main paint of pictures.
    static readonly Dictionary<string, Paint> ofModels = new()
    {
        //                    base       dark       light
        ["cream"]       = new("#fff6e0", "#d8c3a0", "#fff6e0"),
        ["ink"]         = new("#2b2145", "#2b2145", "#4a3f7d"),
        ["soot"]        = new("#5a4a66", "#33284a", "#9a92b5"),
        ["iron"]        = new("#6a6088", "#4a3f7d", "#9a92b5"),
        ["chrome"]      = new("#d3d8ea", "#9a92b5", "#f3eef0"),
        ["flame"]       = new("#ff8a2b", "#cf5f14", "#ffd548"),
        ["steel"]       = new("#7683c4", "#465093", "#9fabe4"),
        ["brick"]       = new("#e8935f", "#9c4c3b", "#f8ba8c"),
        ["hard"]        = new("#bd5274", "#5e2547", "#e0839a"),
        ["leaf-summer"] = new("#35a05c", "#1f6b52", "#5cc465"),
        ["leaf-desert"] = new("#b8983c", "#8a6a2a", "#d9c260"),
        ["leaf-winter"] = new("#9cc0de", "#5f86b0", "#f4f9ff"),
    };

    /// <summary>Of a named paint or a free colour; none for an unknown name.</summary>
    public static (Color Dark, Color Base, Color Light)? Tones(string name)
    {
        if (Color.TryParse(name, out var color)) return (Color.Lerp(color, Color.Ink, 0.36f), color, Color.Lerp(color, Color.White, 0.5f));
        var paint = paints.GetValueOrDefault(name) ?? ofModels.GetValueOrDefault(name);
        return paint == null ? null : (Color.Parse(paint.Dark), Color.Parse(paint.Base), Color.Parse(paint.Light));
    }

    /// <summary>A paint that leaves a picture's greys alone: they take the tint with which it is drawn.</summary>
    public const string Player = "player";

    public static bool Knows(string paint) => paint == Player || paints.ContainsKey(paint) || Color.TryParse(paint, out _);

    /// <summary>The picture in another paint: its greys in a colour ("#6DE400"), or its main paint swapped for a named one.</summary>
    public static string Swap(string svg, string paint)
    {
        if (paint == Player) return svg;
        if (Color.TryParse(paint, out var color)) return Greys().Replace(svg, match => InColor(match, color));

        // A picture's main paint is the first in the table above of which it holds both the base and the dark tone.
        var to = paints[paint];
        var from = paints.Values.FirstOrDefault(p => svg.Contains(p.Base) && svg.Contains(p.Dark)) ?? paints.Values.FirstOrDefault(p => svg.Contains(p.Base));
        if (from == null) return svg;
        return AnyColor().Replace(svg, match => match.Value == from.Base ? to.Base : match.Value == from.Dark
            ? to.Dark
            : match.Value == from.Light ? to.Light : match.Value);
    }

    /// <summary>A grey below 0.8 becomes a darker shade of the colour, a lighter one mixes in white, up to a half.</summary>
    static string InColor(Match match, Color color)
    {
        string digits = match.Groups[1].Value;
        float grey = int.Parse(digits.Length == 1 ? digits + digits : digits, NumberStyles.HexNumber) / 255f;
        var painted = grey <= 0.8f ? new Color(color.R * grey / 0.8f, color.G * grey / 0.8f, color.B * grey / 0.8f)
            : Color.Lerp(color, Color.White, (grey - 0.8f) / 0.2f / 2);
        return painted.Hex;
    }

    [GeneratedRegex("#([0-9a-fA-F]{1,2})\\1\\1(?![0-9a-fA-F])")]
    private static partial Regex Greys();

    [GeneratedRegex("#[0-9a-f]{6}")]
    private static partial Regex AnyColor();
}
