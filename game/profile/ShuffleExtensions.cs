namespace Bravura.Game;

/// <summary>Swaps the characters of a text about, always in the same way for texts of one length.</summary>
public static class ShuffleExtensions
{
    public static string Shuffle(string toShuffle)
    {
        var partners = GetShuffleExchanges(toShuffle.Length);
        var text = toShuffle.ToCharArray();
        for (int i = text.Length - 1; i > 0; i--) Swap(text, i, partners[i]);
        return new(text);
    }

    public static string DeShuffle(string shuffled)
    {
        var partners = GetShuffleExchanges(shuffled.Length);
        var text = shuffled.ToCharArray();
        for (int i = 1; i < text.Length; i++) Swap(text, i, partners[i]);
        return new(text);
    }

    /// <summary>With which earlier character each one changes places. Drawn from the last one down.</summary>
    static int[] GetShuffleExchanges(int size)
    {
        var randoms = new StoredRandomVals();
        var partners = new int[size];
        for (int i = size - 1; i > 0; i--) partners[i] = randoms.Next(i + 1);
        return partners;
    }

    static void Swap(char[] text, int a, int b) => (text[a], text[b]) = (text[b], text[a]);
}
