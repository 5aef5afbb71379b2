using System.Text;

namespace Bravura.Game;

/// <summary>Arabic as it is drawn: every letter in the form that joins its neighbours, in the order from left to right.</summary>
public static class ArabicDisplay
{
    const char Hamza = '\u0621', Tatweel = '\u0640', Lam = '\u0644';

    // By letter: alone, after another, before another, between two. Some join backwards only and have two.
    static readonly Dictionary<char, char[]> forms = FindForms();

    // Unicode keeps the drawn forms of a letter in a row; each names its letter.
    static Dictionary<char, char[]> FindForms()
    {
        var found = new Dictionary<char, List<char>>();
        foreach (var (first, last) in ((char, char)[])[('\ufe80', '\ufef4'), ('\ufb56', '\ufb59'), ('\ufb7a', '\ufb7d'), ('\ufb8a', '\ufb95')])
            for (char form = first; form <= last; form++)
            {
                string letter = form.ToString().Normalize(NormalizationForm.FormKC);
                if (letter.Length != 1 || letter[0] == form) continue;
                if (!found.TryGetValue(letter[0], out var its)) found[letter[0]] = its = [];
                its.Add(form);
            }
        return found.ToDictionary(one => one.Key, one => one.Value.ToArray());
    }

    public static string Shape(string text) => string.Join('\n', text.Split('\n').Select(ShapeLine));

    static string ShapeLine(string line)
    {
        if (!line.Any(forms.ContainsKey)) return line;
        char[] drawn = [.. Join(line)];
        Array.Reverse(drawn);
        TurnForeignWordsBack(drawn);
        return new(drawn);
    }

    static List<char> Join(string line)
    {
        var drawn = new List<char>();
        bool joined = false; // does the letter before reach out to the next one?
        for (int i = 0; i < line.Length; i++)
        {
            char letter = line[i];
            if (IsMark(letter))
            {
                drawn.Add(letter);
            }
            else if (!forms.TryGetValue(letter, out var its))
            {
                drawn.Add(letter);
                joined = letter == Tatweel;
            }
            else if (letter == Lam && i + 1 < line.Length && LamWithAlef(line[i + 1]) is { } both)
            {
                drawn.Add((char)(both + (joined ? 1 : 0)));
                joined = false;
                i++;
            }
            else
            {
                bool reachesOut = its.Length >= 4, toNext = reachesOut && LetterFollows(line, i);
                drawn.Add((joined && its.Length > 1, toNext) switch
                {
                    (true, true) => its[3],
                    (true, false) => its[1],
                    (false, true) => its[2],
                    _ => its[0],
                });
                joined = reachesOut;
            }
        }
        return drawn;
    }

    static bool LetterFollows(string line, int i)
    {
        do i++; while (i < line.Length && IsMark(line[i]));
        return i < line.Length && line[i] != Hamza && (forms.ContainsKey(line[i]) || line[i] == Tatweel);
    }

    /// <summary>These two are always drawn as one.</summary>
    static char? LamWithAlef(char alef) => alef switch
    {
        '\u0622' => '\ufef5',
        '\u0623' => '\ufef7',
        '\u0625' => '\ufef9',
        '\u0627' => '\ufefb',
        _ => null,
    };

    /// <summary>Signs over and under letters.</summary>
    static bool IsMark(char c) => c is >= '\u064b' and <= '\u065f' or '\u0670';

    static void TurnForeignWordsBack(char[] drawn)
    {
        for (int start = 0; start < drawn.Length; start++)
        {
            if (!RunsRight(drawn[start])) continue;
            int end = start + 1;
            while (end < drawn.Length && (RunsRight(drawn[end]) || end + 1 < drawn.Length && drawn[end] is '.' or ',' or ':' or '/' or '%' && RunsRight(drawn[end + 1]))) end++;
            Array.Reverse(drawn, start, end - start);
            start = end;
        }
    }

    static bool RunsRight(char c) => char.IsAsciiLetterOrDigit(c) || c is >= '\u00c0' and < '\u0590' or >= '\u0660' and <= '\u0669';
}
