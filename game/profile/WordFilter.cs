using System.Text.RegularExpressions;

namespace Bravura.Game;

/// <summary>
/// Masks what a game for all ages should not show, in everything that players type. Entries are found anywhere, in longer words too,
/// so each must be a sequence of letters that no decent word of any language contains. \b asks for the edge of a word there.
/// </summary>
public static class WordFilter
{
    /// <summary>More entries, from the remote configuration. They may be regular expressions.</summary>
    public static List<string> AdditionalWords = [];

    /// <summary>Any place but between two letters. The usual \b takes digits and underscores for letters, but many names end with some.</summary>
    const string WordEdge = @"(?!(?<=[\p{L}\p{M}])[\p{L}\p{M}])";

    static string[]? filteredWords;
    static readonly Dictionary<string, Regex> patterns = [];

    public static List<string> AllWordsList()
    {
        filteredWords ??= Assets.ReadLines("texts/filtered-words.txt");
        return [.. filteredWords, .. AdditionalWords.Where(entry => entry != "")];
    }

    public static bool ContainsProfanity(string input) => AllWordsList().Any(entry => Masked(input, entry) != input);

    /// <summary>Each find becomes as many "o" as its entry has letters; then the text is cut to its greatest length.</summary>
    public static string ToFamilyFriendlyString(string input, int maxLength) => AllWordsList().Aggregate(input, Masked).CutTo(maxLength);

    static string Masked(string text, string entry)
    {
        if (!patterns.TryGetValue(entry, out var pattern)) patterns[entry] = pattern = Pattern(entry);
        try
        {
            return pattern.Replace(text, new string('o', entry.Replace(@"\b", "").Length));
        }
        catch (RegexMatchTimeoutException)
        {
            return text;
        }
    }

    /// <summary>An entry from the remote settings may be faulty: if it is no valid pattern, or matches every text, it is taken literally.</summary>
    static Regex Pattern(string entry)
    {
        const RegexOptions Options = RegexOptions.IgnoreCase | RegexOptions.CultureInvariant;
        var patience = TimeSpan.FromMilliseconds(50);
        try
        {
            var pattern = new Regex(entry.Replace(@"\b", WordEdge), Options, patience);
            if (!pattern.IsMatch("")) return pattern;
        }
        catch (ArgumentException)
        {
        }
        return new(Regex.Escape(entry), Options, patience);
    }
}
