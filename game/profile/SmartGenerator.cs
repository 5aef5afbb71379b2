namespace Bravura.Game;

/// <summary>Proposes nicknames: an adjective, a noun and a number.</summary>
public static class SmartGenerator
{
    static string[]? adjs, nouns;

    public static string GenerateName(bool upperCase, bool allinOne)
    {
        adjs ??= Lines("texts/adjectives.txt");
        nouns ??= Lines("texts/nouns.txt");
        string name;
        do
        {
            string adjective = Draw(adjs), noun = Draw(nouns);
            if (upperCase) (adjective, noun) = (Capital(adjective), Capital(noun));
            name = adjective + (allinOne ? "" : " ") + noun;
        }
        while (name.Length is < 3 or > 10);
        return string.Concat(name.Where(c => char.IsAsciiLetter(c) || c == ' ' && !allinOne)) + Dice.Range(100, 999);
    }

    static string[] Lines(string file) => Assets.ReadText(file)!.ToLowerInvariant().Split('\r', '\n');

    /// <summary>A random word. The last line is left out: it is empty, since the files end with a line break.</summary>
    static string Draw(string[] lines)
    {
        string word;
        do word = lines[Dice.Range(0, lines.Length - 1)];
        while (word is "" or " ");
        return word;
    }

    static string Capital(string word) => char.ToUpperInvariant(word[0]) + word[1..];
}
