using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Bravura.Engine;

/// <summary>A typeface of the system, for what our own cannot write: Arabic, Japanese, Korean.</summary>
sealed class SystemFace
{
    const int Em = 1000;

    static readonly List<SystemFace> faces = [];
    static readonly Dictionary<int, SystemFace?> byCode = [];
    static readonly Buffer buffer = new();

    readonly Font shaper;
    readonly SKFont outlines;
    readonly Dictionary<(ushort, TextWeight), SystemLetter> letters = [];

    SystemFace(SKTypeface typeface)
    {
        // Table by table: a compressed font file cannot be handed over as a whole.
        var face = new Face((_, tag) => typeface.TryGetTableData(tag, out var table) ? Hold(table) : Blob.Empty) { UnitsPerEm = typeface.UnitsPerEm };
        shaper = new(face);
        shaper.SetScale(Em, Em);
        shaper.SetFunctionsOpenType();
        outlines = new(typeface, Em) { Hinting = SKFontHinting.None };
    }

    static Blob Hold(byte[] table)
    {
        var held = GCHandle.Alloc(table, GCHandleType.Pinned);
        return new(held.AddrOfPinnedObject(), table.Length, MemoryMode.ReadOnly, held.Free);
    }

    /// <summary>One that can write this character; none if the system has none.</summary>
    public static SystemFace? For(int code)
    {
        if (byCode.TryGetValue(code, out var found)) return found;
        found = faces.Find(face => face.Draws(code));
        if (found == null)
        {
            // Round ones look like ours. Without them, whatever the system has.
            var (language, round) = code is >= 0xac00 and < 0xd7b0 or >= 0x1100 and < 0x1200
                ? ("ko", "NanumSquareRound")
                : code is >= 0x600 and < 0x900 ? ("ar", null) : ("ja", "MotoyaLMaru");
            found = Open(round == null ? null : SKFontManager.Default.MatchFamily(round, SKFontStyle.Bold), code)
                ?? Open(SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [language], code), code)
                ?? Open(SKFontManager.Default.MatchCharacter("DejaVu Sans", SKFontStyle.Bold, [language], code), code);
            if (found != null) faces.Add(found);
        }
        return byCode[code] = found;
    }

    static SystemFace? Open(SKTypeface? typeface, int code) =>
        typeface != null && new SystemFace(typeface) is var face && face.Draws(code) ? face : null;

    /// <summary>Letters that are coloured pictures, as in fonts of emoji, have no outline and would be invisible here.</summary>
    bool Draws(int code)
    {
        using var outline = outlines.ContainsGlyph(code) ? outlines.GetGlyphPath(outlines.GetGlyph(code)) : null;
        return outline != null;
    }

    public readonly record struct Shaped(Letter Letter, int At, float Advance, float X, float Y);

    /// <summary>Joins and places the letters of a stretch of text; the result stands in reading order.</summary>
    public void Shape(ReadOnlySpan<char> text, int start, int length, bool leftwards, TextWeight weight, List<Shaped> shaped)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text, start, length);
        buffer.Direction = leftwards ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (int i = 0; i < glyphs.Length; i++)
        {
            int at = leftwards ? glyphs.Length - 1 - i : i;
            shaped.Add(new(Get((ushort)glyphs[at].Codepoint, weight), (int)glyphs[at].Cluster,
                places[at].XAdvance / (float)Em, places[at].XOffset / (float)Em, places[at].YOffset / (float)Em));
        }
    }

    SystemLetter Get(ushort glyph, TextWeight weight)
    {
        if (!letters.TryGetValue((glyph, weight), out var letter)) letters[(glyph, weight)] = letter = new(outlines, glyph, weight);
        return letter;
    }

    sealed class SystemLetter : Letter
    {
        readonly SKPath? outline;
        readonly float growth; // makes it as heavy as our own letters

        public SystemLetter(SKFont font, ushort glyph, TextWeight weight)
        {
            outline = font.GetGlyphPath(glyph);
            if (outline == null || outline.IsEmpty) return;
            growth = weight switch { TextWeight.Medium => 0.01f, TextWeight.Bold => 0.022f, _ => 0.042f } * Em;
            if (font.Typeface.FontWeight < 600) growth += 0.012f * Em;
            growth = MathF.Min(growth, 0.22f * Em * Em / EdgeLength(outline)); // the gaps between many strokes must stay open
            var box = outline.Bounds;
            box.Inflate(growth / 2, growth / 2);
            Bounds = new(box.Left / Em, box.Top / Em, box.Right / Em, box.Bottom / Em);
        }

        static float EdgeLength(SKPath outline)
        {
            using var measure = new SKPathMeasure(outline);
            float length = measure.Length;
            while (measure.NextContour()) length += measure.Length;
            return length;
        }

        public override void Paint(SKCanvas canvas, float size, SKPaint paint)
        {
            if (outline == null) return;
            canvas.Save();
            canvas.Scale(size / Em);
            paint.StrokeWidth = growth;
            paint.Style = growth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            canvas.DrawPath(outline, paint);
            canvas.Restore();
        }
    }
}
