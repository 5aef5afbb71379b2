using System.Text;

namespace Bravura.Engine;

/// <summary>
/// Turns Arabic as it is written into what is seen: joined letter forms from left to right, Latin words and numbers as they are.
/// Texts that already are in this form stay as they are.
/// </summary>
public static class ArabicText
{
    const char Lam = '\u0644', Hamza = '\u0621', Stretch = '\u0640';

    /// <summary>Letter -> its forms alone, at the end, at the beginning, in the middle; the last two only if it joins onwards.</summary>
    static readonly Dictionary<char, char[]> forms = ReadForms();

    /// <summary>Unicode knows what each form is a form of, and lists them in this order.</summary>
    static Dictionary<char, char[]> ReadForms()
    {
        var found = new Dictionary<char, List<char>>();
        foreach (var (first, last) in ((int, int)[])[(0xfe80, 0xfef4), (0xfb56, 0xfb59), (0xfb7a, 0xfb7d), (0xfb8a, 0xfb95)])
            for (int code = first; code <= last; code++)
            {
                string letter = ((char)code).ToString().Normalize(NormalizationForm.FormKC);
                if (letter.Length != 1 || letter[0] == code) continue;
                if (!found.TryGetValue(letter[0], out var list)) found[letter[0]] = list = [];
                list.Add((char)code);
            }
        return found.ToDictionary(pair => pair.Key, pair => pair.Value.ToArray());
    }

    public static string ForDisplay(string text)
    {
        foreach (char letter in text)
            if (forms.ContainsKey(letter)) return string.Join('\n', text.Split('\n').Select(Line));
        return text;
    }

    static string Line(string line)
    {
        var levels = new byte[line.Length];
        ReadingOrder.Levels(line, levels);
        var seen = new List<(char Letter, byte Level)>();
        bool joined = false; // does the letter before join onwards?
        for (int i = 0; i < line.Length; i++)
        {
            char letter = line[i];
            if (IsMark(letter)) seen.Add((letter, levels[i]));
            else if (letter == Lam && i + 1 < line.Length && LamAlef(line[i + 1]) is { } pair)
            {
                seen.Add(((char)(pair + (joined ? 1 : 0)), levels[i]));
                joined = false;
                i++;
            }
            else if (forms.TryGetValue(letter, out var form))
            {
                bool joinsOn = form.Length >= 4, next = joinsOn && JoinsBack(line, i + 1), before = joined && form.Length > 1;
                seen.Add((form[(before ? 1 : 0) + (next ? 2 : 0)], levels[i]));
                joined = joinsOn;
            }
            else
            {
                seen.Add((levels[i] == 1 ? ReadingOrder.Mirrored(letter) : letter, levels[i]));
                joined = letter == Stretch;
            }
        }
        var order = seen.ToArray();
        ReadingOrder.Reorder(order.AsSpan(), static it => it.Level);
        KeepMarksBehindLetters(order);
        return string.Concat(order.Select(it => it.Letter));
    }

    static void KeepMarksBehindLetters(Span<(char Letter, byte Level)> order)
    {
        for (int i = 0; i < order.Length; i++)
        {
            int letter = i;
            while (letter < order.Length && IsMark(order[letter].Letter)) letter++;
            if (letter > i && letter < order.Length) order[i..(letter + 1)].Reverse();
            i = letter;
        }
    }

    static bool IsMark(char letter) => letter is >= '\u064b' and <= '\u065f' or '\u0670';

    static bool JoinsBack(string line, int at)
    {
        while (at < line.Length && IsMark(line[at])) at++;
        return at < line.Length && (line[at] == Stretch || line[at] != Hamza && forms.ContainsKey(line[at]));
    }

    /// <summary>Lam and an alef behind it are written as one letter. The result is its form when alone; the joined one is the next character.</summary>
    static int? LamAlef(char alef) => alef switch { '\u0622' => 0xfef5, '\u0623' => 0xfef7, '\u0625' => 0xfef9, '\u0627' => 0xfefb, _ => null };
}
