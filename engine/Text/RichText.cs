using System.Globalization;

namespace Bravura.Engine;

/// <summary>How a stretch of text differs from its label. Size 1 is the label's own.</summary>
readonly record struct TextStyle(TextWeight Weight, float Size = 1, Color? Tint = null);

/// <summary>Reads the marks of a rich text: color, b, size, sprite. What is no known mark is text.</summary>
static class RichText
{
    /// <summary>Stands for a picture in the text.</summary>
    public const char Picture = '\ufffc';

    /// <summary>
    /// Fills the characters that are seen, the index of each in the text, the number of its style, and the pictures in their order.
    /// </summary>
    public static void Read(string text, TextStyle style, float labelSize, List<char> letters, List<int> places,
        List<byte> styleOf, List<TextStyle> styles, List<Sprite?> pictures)
    {
        var outer = new Stack<(string Mark, TextStyle Before)>();
        for (int i = 0; i < text.Length; i++)
        {
            int end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end > 0)
            {
                var mark = text.AsSpan(i + 1, end - i - 1);
                if (mark.StartsWith("sprite="))
                {
                    pictures.Add(Sprite.Load(mark[7..].Trim('"').ToString()));
                    Add(Picture, i);
                    i = end;
                    continue;
                }
                if (Open(mark, style, labelSize) is { } inner)
                {
                    outer.Push((mark.ToString().Split('=')[0], style));
                    Use(inner);
                    i = end;
                    continue;
                }
                if (mark.Length > 1 && mark[0] == '/' && outer.Count > 0 && mark[1..].SequenceEqual(outer.Peek().Mark))
                {
                    Use(outer.Pop().Before);
                    i = end;
                    continue;
                }
            }
            Add(text[i], i);
        }

        void Add(char letter, int place)
        {
            letters.Add(letter);
            places.Add(place);
            styleOf.Add((byte)(styles.Count - 1));
        }

        void Use(TextStyle next)
        {
            style = next;
            if (styles.Count < 256) styles.Add(next);
        }
    }

    static TextStyle? Open(ReadOnlySpan<char> mark, TextStyle style, float labelSize)
    {
        if (mark is "b") return style with { Weight = style.Weight == TextWeight.Medium ? TextWeight.Bold : TextWeight.Heavy };
        if (mark.StartsWith("color=") && Color.TryParse(mark[6..].Trim('"').ToString(), out var tint)) return style with { Tint = tint };
        if (mark.StartsWith("size=") && float.TryParse(mark[5..], CultureInfo.InvariantCulture, out float size)) return style with { Size = size / labelSize };
        return null;
    }
}
