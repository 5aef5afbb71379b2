namespace Bravura.Game;

/// <summary>Proposes nicknames: an adjective, a noun and a number.</summary>
public static class SmartGenerator
{
    static string[]? adjs, nouns;

    public static string GenerateName(bool upperCase, bool allinOne)
    {
        adjs ??= Assets.ReadLines("texts/adjectives.txt");
        nouns ??= Assets.ReadLines("texts/nouns.txt");
        string name;
        do
        {
            string adjective = Dice.Pick(adjs), noun = Dice.Pick(nouns);
            if (upperCase) (adjective, noun) = (Capital(adjective), Capital(noun));
            name = adjective + (allinOne ? "" : " ") + noun;
        }
        while (name.Length > 10);
        return name + Dice.Range(100, 999);
    }

    static string Capital(string word) => char.ToUpperInvariant(word[0]) + word[1..];
}
