using System.Text.RegularExpressions;

namespace Bravura.Game;

/// <summary>Small helpers for everybody.</summary>
public static partial class Extensions
{
    /// <summary>A shared buffer for rays that gather all hits: the next such ray overwrites it.</summary>
    public static readonly RayHit[] commonRaycastResultsHolder = new RayHit[100];

    /// <summary>Darker, and opaque.</summary>
    public static Color Dimmed(this Color color, float dimFactor) => new(color.R * dimFactor, color.G * dimFactor, color.B * dimFactor);

    [GeneratedRegex(@"https?://\S+|www\.\S+|\S+\.\w{2,}|\S+\s+\.\s+\w{2,}", RegexOptions.IgnoreCase)]
    private static partial Regex UrlPattern { get; }

    /// <summary>Whether a comment holds anything like a link, also one with blanks around its dot.</summary>
    public static bool ContainsURL(string comment) => UrlPattern.IsMatch(comment);

    /// <summary>The beginning of the text, at most this long. A letter that takes two characters is never cut in half.</summary>
    public static string CutTo(this string text, int longest) =>
        text.Length <= longest ? text : text[..(char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)];

    public static int CountLines(string text) => text.Length == 0 ? 0 : text.Count(c => c == '\n') + 1;

    public static string RemoveFirstLines(string text, int linesCount) => string.Join('\n', text.ReplaceLineEndings("\n").Split('\n').Skip(linesCount));

    public static bool IsWidescreen => Screen.Aspect > 1.6f;
}
