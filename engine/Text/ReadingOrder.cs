namespace Bravura.Engine;

/// <summary>
/// Which way the parts of a text run: the plain cases of the Unicode rules, without embeddings. Levels: 0 rightwards,
/// 1 leftwards (Arabic), 2 rightwards within leftwards (numbers and foreign words). Arabic display forms count as rightwards:
/// they already stand in the order in which they are seen.
/// </summary>
static class ReadingOrder
{
    const byte Open = 255; // a level that is not decided yet

    public static bool RunsLeft(char letter) => letter is >= '\u0590' and <= '\u08ff';

    /// <summary>Fills in the level of each character of one paragraph; false if all is level 0.</summary>
    public static bool Levels(ReadOnlySpan<char> text, Span<byte> levels)
    {
        levels.Clear();
        int first = -1;
        bool any = false;
        foreach (char letter in text)
        {
            bool left = RunsLeft(letter) && char.IsLetter(letter);
            any |= left;
            if (first < 0 && char.IsLetter(letter)) first = left ? 1 : 0;
        }
        if (!any) return false;

        byte basis = (byte)Math.Max(first, 0), rightwards = (byte)(basis == 1 ? 2 : 0), last = basis;
        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (char.IsDigit(letter)) levels[i] = last == 1 ? (byte)2 : rightwards;
            else if (RunsLeft(letter)) last = levels[i] = 1;
            else if (char.IsLetter(letter) || char.IsSurrogate(letter)) last = levels[i] = rightwards;
            else if (letter is '.' or ',' or ':' or '/' && i > 0 && i + 1 < text.Length && char.IsDigit(text[i - 1])
                && char.IsDigit(text[i + 1])) levels[i] = levels[i - 1];
            else levels[i] = Open;
        }

        // Spaces and signs go with their neighbours if these agree, otherwise with the paragraph.
        for (int i = 0; i < text.Length; i++)
        {
            if (levels[i] != Open) continue;
            int end = i;
            while (end < text.Length && levels[end] == Open) end++;
            byte before = i > 0 ? Seen(i - 1, text, levels, basis) : basis, after = end < text.Length ? Seen(end, text, levels, basis) : basis;
            levels[i..end].Fill(before == after ? before : basis);
            i = end - 1;
        }
        return true;
    }

    /// <summary>For signs beside them, numbers in Arabic are like the word before them: "Player #12" stays in one piece.</summary>
    static byte Seen(int at, ReadOnlySpan<char> text, ReadOnlySpan<byte> levels, byte basis)
    {
        if (basis != 1 || !char.IsDigit(text[at])) return levels[at];
        while (at >= 0 && !char.IsLetter(text[at])) at--;
        return at < 0 ? basis : levels[at];
    }

    /// <summary>Turns what runs leftwards around, from the order of reading to the order of seeing.</summary>
    public static void Reorder<T>(Span<T> items, Func<T, byte> level)
    {
        for (byte at = 2; at > 0; at--)
            for (int i = 0; i < items.Length; i++)
            {
                int end = i;
                while (end < items.Length && level(items[end]) >= at) end++;
                items[i..end].Reverse();
                i = Math.Max(i, end - 1);
            }
    }

    /// <summary>Brackets that open in the order of reading close when seen from the other side.</summary>
    public static char Mirrored(char sign)
    {
        const string Pairs = "()[]{}<>«»‹›";
        int at = Pairs.IndexOf(sign);
        return at < 0 ? sign : Pairs[at ^ 1];
    }
}
