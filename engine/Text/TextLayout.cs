using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>A text broken into lines and placed letter by letter. It needs no window, and makes no garbage once its lists have grown.</summary>
sealed class TextLayout
{
    public const float Ink = 0.11f;               // how far the ink reaches around the letters, as a share of the size
    const float LineHeight = 1.35f, TallLineHeight = 1.5f; // the second where capitals carry two marks
    const float TallLetter = 1.03f, CapitalHeight = 0.7f;
    const float SpriteHeight = 1.2f, SpriteDrop = 0.22f;
    const int SizeSteps = 24;                     // from the full size down to about two fifths
    const float SizeStep = 0.025f;
    const int LongestWord = 10;                   // letters: a line that holds more may end inside a Chinese or Japanese word

    /// <summary>A letter, picture or space in reading order. Lengths are shares of the label's size.</summary>
    struct Piece
    {
        public Letter? Letter;
        public Sprite? Sprite;
        public char Char;
        public int At;                            // in the text
        public byte Level, Style;
        public float Size, Start, End;            // what it covers, from its origin
        public float Next;                        // from its origin to that of the next piece
        public float X, Y;
        public readonly bool IsSpace => Letter == null && Sprite == null;
    }

    struct Line
    {
        public int First, End;                    // pieces, without spaces at the end
        public float Width, Size;
        public int Start;                         // in the text
    }

    /// <summary>A letter or picture at its place: canvas units from the lower left corner of the box.</summary>
    public struct Placed
    {
        public Letter? Letter;
        public Sprite? Sprite;
        public float X, Y, Size;
        public Color? Tint;
    }

    readonly List<char> letters = [];
    readonly List<int> places = [];
    readonly List<byte> styleOf = [];
    readonly List<TextStyle> styles = [];
    readonly List<Sprite?> pictures = [];
    readonly List<Piece> pieces = [], visual = [];
    readonly List<int> paragraphs = [];           // the first piece of each, and the end of the last
    readonly List<int> paragraphStarts = [];      // in the text
    readonly List<SystemFace.Shaped> shaped = [];
    readonly List<Line> lines = [];
    readonly List<float> baselines = [];
    byte[] levels = new byte[64];
    bool turned;                                  // some of it runs leftwards
    float ink, lineHeight, fitted;                // the last: the size at which it fits

    string text = "\0";
    TextWeight weight;
    bool rich;
    float richSize;
    (Vector2 Box, float Size, bool Wrap, bool Shrink, int X, int Y) arranged;
    (float Width, float Size, bool Wrap) measured;
    float measuredHeight;

    public List<Placed> Letters { get; } = [];
    /// <summary>Index of the first character of each line.</summary>
    public List<int> LineStarts { get; } = [];
    /// <summary>Width of the longest line if nothing wraps, as a share of the size.</summary>
    public float NaturalWidth { get; private set; }
    /// <summary>Grows with each change of what is seen.</summary>
    public int Version { get; private set; }

    // --- letters ---

    /// <summary>Finds the letters of a text and how far apart they stand. The size matters only for rich text.</summary>
    public void Read(string text, TextWeight weight, bool outlined, bool rich, float size)
    {
        float ink = outlined ? Ink : 0;
        if (this.text == text && this.weight == weight && this.ink == ink && this.rich == rich && (!rich || richSize == size)) return;
        this.text = text;
        this.weight = weight;
        this.ink = ink;
        this.rich = rich;
        richSize = size;
        (arranged, measured) = (default, default);
        letters.Clear();
        places.Clear();
        styleOf.Clear();
        styles.Clear();
        pictures.Clear();
        styles.Add(new(weight));
        if (rich) RichText.Read(text, styles[0], size, letters, places, styleOf, styles, pictures);
        else letters.AddRange(text.AsSpan());

        pieces.Clear();
        paragraphs.Clear();
        paragraphStarts.Clear();
        turned = false;
        lineHeight = LineHeight;
        var all = CollectionsMarshal.AsSpan(letters);
        if (levels.Length < all.Length) levels = new byte[all.Length * 2];
        for (int start = 0; start <= all.Length;)
        {
            int length = all[start..].IndexOf('\n');
            int end = length < 0 ? all.Length : start + length;
            paragraphs.Add(pieces.Count);
            paragraphStarts.Add(start < all.Length ? PlaceOf(start) : text.Length);
            ReadParagraph(all, start, end);
            start = end + 1;
        }
        paragraphs.Add(pieces.Count);
        Space();
    }

    int PlaceOf(int letter) => rich ? places[letter] : letter;

    void ReadParagraph(ReadOnlySpan<char> all, int start, int end)
    {
        turned |= ReadingOrder.Levels(all[start..end], levels.AsSpan(start, end - start));
        int picture = 0;
        for (int i = 0; i < start; i++)
            if (rich && all[i] == RichText.Picture) picture++;

        for (int i = start; i < end; i++)
        {
            char letter = all[i];
            byte style = rich ? styleOf[i] : (byte)0;
            var look = styles[style];
            var piece = new Piece { Char = letter, At = PlaceOf(i), Level = levels[i], Style = style, Size = look.Size };
            if (char.IsWhiteSpace(letter)) pieces.Add(piece);
            else if (rich && letter == RichText.Picture)
            {
                piece.Sprite = pictures[picture++];
                if (piece.Sprite != null) piece.End = SpriteHeight * look.Size * piece.Sprite.Size.X / piece.Sprite.Size.Y;
                pieces.Add(piece);
            }
            else if (i + 1 < end && IsMark(all[i + 1]) && Composed(letter, all[i + 1]) is { } composed)
            {
                AddOwn(piece, composed);
                i++;
            }
            else if (OwnFace.Knows(letter)) AddOwn(piece, piece.Level == 1 ? ReadingOrder.Mirrored(letter) : letter);
            else if (!IsUnseen(letter)) i = ReadSystemLetters(all, i, end, piece) - 1;
        }
    }

    void AddOwn(Piece piece, char letter)
    {
        var own = OwnFace.Of(styles[piece.Style].Weight).Get(letter);
        piece.Letter = own;
        piece.Start = own.Start * piece.Size;
        piece.End = own.End * piece.Size;
        if (-own.Bounds.Top > TallLetter) lineHeight = TallLineHeight;
        pieces.Add(piece);
    }

    /// <summary>All that one typeface of the system can write in one go. Returns where it ends.</summary>
    int ReadSystemLetters(ReadOnlySpan<char> all, int start, int end, Piece piece)
    {
        int first = CodeAt(all, start);
        var face = SystemFace.For(first);
        if (face == null)
        {
            AddOwn(piece, '□');
            return start + (first > 0xffff ? 2 : 1);
        }
        int at = start;
        while (at < end && levels[at] == piece.Level && (!rich || styleOf[at] == piece.Style))
        {
            int code = CodeAt(all, at);
            if (at > start && !IsMark((char)code) && !IsUnseen((char)code)
                && (char.IsWhiteSpace(all[at]) || code < 0xffff && OwnFace.Knows((char)code) || SystemFace.For(code) != face)) break;
            at += code > 0xffff ? 2 : 1;
        }
        shaped.Clear();
        face.Shape(all, start, at - start, piece.Level == 1, styles[piece.Style].Weight, shaped);
        foreach (var it in shaped)
            pieces.Add(piece with
            {
                Letter = it.Letter,
                At = PlaceOf(it.At),
                Char = all[it.At],
                End = it.Advance * piece.Size,
                X = it.X * piece.Size,
                Y = it.Y * piece.Size,
            });
        return at;
    }

    static int CodeAt(ReadOnlySpan<char> all, int at) =>
        char.IsHighSurrogate(all[at]) && at + 1 < all.Length && char.IsLowSurrogate(all[at + 1]) ? char.ConvertToUtf32(all[at], all[at + 1]) : all[at];

    static bool IsMark(char letter) => letter is >= '\u0300' and < '\u0370' or >= '\u064b' and <= '\u065f' or '\u0670';
    static bool IsUnseen(char letter) => char.IsControl(letter) || letter is
        '\u061c' or >= '\u200b' and <= '\u200f' or >= '\u202a' and <= '\u202e' or >= '\u2060' and <= '\u206f' or '\ufe0f' or '\ufeff';

    /// <summary>A letter and the mark behind it as one letter, if our typeface has it.</summary>
    static char? Composed(char letter, char mark)
    {
        string both = string.Concat(new ReadOnlySpan<char>(in letter), new ReadOnlySpan<char>(in mark)).Normalize();
        return both.Length == 1 && OwnFace.Knows(both[0]) ? both[0] : null;
    }

    // --- spacing ---

    void Space()
    {
        NaturalWidth = 0;
        var all = CollectionsMarshal.AsSpan(pieces);
        for (int paragraph = 0; paragraph + 1 < paragraphs.Count; paragraph++)
        {
            int first = paragraphs[paragraph], end = paragraphs[paragraph + 1];
            float x = 0;
            for (int i = first; i < end; i++)
            {
                NaturalWidth = Math.Max(NaturalWidth, x + all[i].End - all[first].Start);
                all[i].Next = i + 1 < end ? Step(i > first ? all[i - 1].Letter : null, all[i], all[i + 1]) : all[i].End;
                x += all[i].Next;
            }
        }
    }

    /// <summary>From the origin of a piece to that of the next. Across a space, the letter before it counts too.</summary>
    float Step(Letter? before, in Piece piece, in Piece next)
    {
        var face = OwnFace.Of(styles[piece.Style].Weight);
        float gap = face.Gap(ink) * piece.Size;
        if (piece.IsSpace)
        {
            float width = face.Space(ink) * piece.Size * (piece.Char == '\u202f' ? 0.5f : 1);
            if (next.IsSpace) return width;
            if (before is OwnFace.OwnLetter left && next.Letter is OwnFace.OwnLetter right) width += face.WordKern(left, right) * piece.Size;
            return width + gap - next.Start;
        }
        if (next.IsSpace) return piece.End;
        if (piece.Letter is OwnFace.OwnLetter own && next.Letter is OwnFace.OwnLetter other
            && styles[piece.Style].Weight == styles[next.Style].Weight) return face.Distance(own, other) * piece.Size + gap;
        bool system = piece.Letter is not (null or OwnFace.OwnLetter) && next.Letter is not (null or OwnFace.OwnLetter); // these bring their own gap
        return piece.End - next.Start + (system ? 0 : gap);
    }

    // --- lines ---

    /// <summary>
    /// Breaks the text into lines for a box and places the letters in it. Along a side of length 0 the box grows with the text.
    /// </summary>
    public void Arrange(Vector2 box, float size, bool wrap, bool shrink, int alignX, int alignY)
    {
        if (arranged == (box, size, wrap, shrink, alignX, alignY)) return;
        arranged = (box, size, wrap, shrink, alignX, alignY);
        Version++;
        size = fitted = Fit(box, size, wrap, shrink);
        LineStarts.Clear();
        baselines.Clear();
        Letters.Clear();
        float width = box.X > 0 ? box.X : NaturalWidth * size, height = box.Y > 0 ? box.Y : Height * size;
        // The first capitals and the last baseline stand equally far from the middle; at an edge there is room for marks and tails.
        float block = Height - lineHeight * lines[0].Size + CapitalHeight, y = alignY switch
        {
            > 0 => height - (CapitalHeight + 0.15f) * size,
            < 0 => (block - CapitalHeight + 0.25f) * size,
            _ => (height + block * size) / 2 - CapitalHeight * size,
        };
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            if (i > 0) y -= lineHeight * line.Size * size;
            LineStarts.Add(line.Start);
            baselines.Add(y);
            Place(line, (width - line.Width * size) * (alignX + 1) / 2, y, size);
        }
    }

    /// <summary>Height of all lines, as a share of the size.</summary>
    float Height
    {
        get
        {
            float height = 0;
            foreach (var line in lines) height += lineHeight * line.Size;
            return height;
        }
    }

    /// <summary>The height that it needs at that width and full size.</summary>
    public float HeightAt(float width, float size, bool wrap)
    {
        if (measured != (width, size, wrap))
        {
            measured = (width, size, wrap);
            BreakLines(wrap && width > 0 ? width / size : float.MaxValue, cut: true);
            measuredHeight = Height * size;
        }
        return measuredHeight;
    }

    /// <summary>Breaks the lines for the largest size, up to the wanted one, at which all fits without cutting words.</summary>
    float Fit(Vector2 box, float size, bool wrap, bool shrink)
    {
        bool Fits(float size, bool cut)
        {
            bool whole = BreakLines(wrap && box.X > 0 ? box.X / size : float.MaxValue, cut);
            if (box.X > 0)
                foreach (var line in lines) whole &= line.Width * size <= box.X + 0.01f;
            return whole && (box.Y <= 0 || (Height - lineHeight + 1) * size <= box.Y + 0.01f);
        }

        if (Fits(size, cut: !shrink) || !shrink) return size;
        int fits = SizeSteps, tooLarge = 0;
        while (fits - tooLarge > 1)
        {
            int middle = (fits + tooLarge) / 2;
            if (Fits(size * (1 - middle * SizeStep), cut: false)) fits = middle;
            else tooLarge = middle;
        }
        size *= 1 - fits * SizeStep;
        Fits(size, cut: fits == SizeSteps);
        return size;
    }

    /// <summary>False if a word is wider than the line; such a word is cut if asked.</summary>
    bool BreakLines(float width, bool cut)
    {
        lines.Clear();
        bool whole = true;
        var all = CollectionsMarshal.AsSpan(pieces);
        for (int paragraph = 0; paragraph + 1 < paragraphs.Count; paragraph++)
        {
            int first = paragraphs[paragraph], end = paragraphs[paragraph + 1], start = paragraphStarts[paragraph];
            do
            {
                int next = LineEnd(all, first, end, width, cut, ref whole);
                int last = next;
                while (last > first && all[last - 1].IsSpace) last--;
                var line = new Line { First = first, End = last, Start = start, Size = last > first ? 0 : 1 };
                float x = 0;
                for (int i = first; i < last; i++)
                {
                    line.Width = Math.Max(line.Width, x + all[i].End - all[first].Start);
                    line.Size = Math.Max(line.Size, all[i].Size);
                    x += all[i].Next;
                }
                lines.Add(line);
                first = next;
                if (first < end) start = all[first].At;
            } while (first < end);
        }
        return whole;
    }

    static int LineEnd(ReadOnlySpan<Piece> all, int first, int end, float width, bool cut, ref bool whole)
    {
        int lastBreak = 0, inWord = 0;
        float x = 0;
        for (int i = first; i < end; i++)
        {
            if (i > first && BreaksBefore(all, i))
            {
                if (StartsWord(all[i - 1].Char, all[i].Char)) lastBreak = i;
                else inWord = i;
            }
            if (!all[i].IsSpace && i > first && x + all[i].End - all[first].Start > width + 1e-4f)
            {
                if (lastBreak > first) return lastBreak;
                if (inWord - first > LongestWord) return inWord; // Chinese, and Japanese all in hiragana, show no word ends
                whole = false;
                if (cut) return i;
            }
            x += all[i].Next;
        }
        return end;
    }

    static bool BreaksBefore(ReadOnlySpan<Piece> all, int at)
    {
        char before = all[at - 1].Char, letter = all[at].Char;
        if (all[at].IsSpace) return false;
        if (all[at - 1].IsSpace) return before is not ('\u00a0' or '\u202f') && letter is not ('»' or '!' or '?' or ':' or ';')
            && (at < 2 || all[at - 2].Char != '«');
        if (all[at].At == all[at - 1].At) return false;
        if (before is '-' or '–') return at > 1 && char.IsLetter(letter) && !all[at - 2].IsSpace;
        return (BreaksAnywhere(letter) || BreaksAnywhere(before)) && !"、。，．・：；！？」』）】〉》々ー…!?,.:;)%ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ".Contains(letter)
            && !"「『（【〈《(".Contains(before);
    }

    /// <summary>
    /// Japanese writes the ends of words in hiragana: a word begins where other letters follow them, or behind a sign. But a polite お, the
    /// first half of a double verb (撃ち抜く) and a number (3秒) belong to what follows.
    /// </summary>
    static bool StartsWord(char before, char letter)
    {
        var (last, next) = (ScriptOf(before), ScriptOf(letter));
        if (last == Script.None) return true;
        return next != Script.Hiragana && next != last && !"おごきしちみりぎじび".Contains(before) && !char.IsDigit(before);
    }

    enum Script { None, Hiragana, Katakana, Kanji, Other }

    static Script ScriptOf(char letter) => letter switch
    {
        >= '\u3041' and <= '\u309f' => Script.Hiragana,
        >= '\u30a1' and <= '\u30fa' or 'ー' => Script.Katakana,
        >= '\u4e00' and <= '\u9fff' or '々' => Script.Kanji,
        _ => char.IsLetterOrDigit(letter) ? Script.Other : Script.None,
    };

    /// <summary>Japanese has no spaces. Korean has, and breaks there.</summary>
    static bool BreaksAnywhere(char letter) => letter is >= '\u2e80' and < '\uac00' or >= '\uf900' and < '\ufb00' or >= '\uff00' and < '\uffef';

    void Place(in Line line, float x, float y, float size)
    {
        var row = CollectionsMarshal.AsSpan(pieces)[line.First..line.End];
        if (turned)
        {
            visual.Clear();
            visual.AddRange(row);
            row = CollectionsMarshal.AsSpan(visual);
            ReadingOrder.Reorder(row, static piece => piece.Level);
            for (int i = 0; i + 1 < row.Length; i++) row[i].Next = Step(i > 0 ? row[i - 1].Letter : null, row[i], row[i + 1]);
        }
        if (row.Length > 0) x -= row[0].Start * size;
        foreach (ref var piece in row)
        {
            if (piece.Sprite != null) Letters.Add(
                new() { Sprite = piece.Sprite, X = x, Y = y - SpriteDrop * piece.Size * size, Size = SpriteHeight * piece.Size * size });
            else if (piece.Letter != null)
                Letters.Add(new()
                {
                    Letter = piece.Letter, X = x + piece.X * size, Y = y + piece.Y * size,
                    Size = piece.Size * size, Tint = styles[piece.Style].Tint
                });
            x += piece.Next * size;
        }
    }

    /// <summary>The middle of the caret when it stands before a character, from the lower left corner of the box.</summary>
    public Vector2 CaretAt(int index)
    {
        int line = LineAt(index), end = line + 1 < LineStarts.Count ? LineStarts[line + 1] : int.MaxValue;
        float x = Letters.Count == 0 ? arranged.Box.X * (arranged.X + 1) / 2 : 0;
        int placed = 0;
        foreach (var piece in pieces)
        {
            if (piece.At >= end) break;
            if (piece.At < LineStarts[line])
            {
                if (!piece.IsSpace) placed++;
                continue;
            }
            if (piece.IsSpace)
            {
                if (piece.At >= index) break;
                x += piece.Next * fitted;
                continue;
            }
            if (placed >= Letters.Count) break;
            var letter = Letters[placed++];
            x = letter.X + piece.Start * letter.Size;
            if (piece.At >= index) break;
            x = letter.X + piece.End * letter.Size;
        }
        return new(x, baselines[line] + CapitalHeight / 2 * fitted);
    }

    /// <summary>The line that holds a character.</summary>
    public int LineAt(int index)
    {
        int line = LineStarts.Count - 1;
        while (line > 0 && LineStarts[line] > index) line--;
        return line;
    }

    /// <summary>So many lines find room in a box of that height.</summary>
    public int LinesIn(float height, float size) => Math.Max(1, (int)((height / size - 1) / lineHeight) + 1);
}
