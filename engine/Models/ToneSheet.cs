using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>
/// One small texture for all solids. Its first rows are the cross sections of lines, by their width in pixels; then each paint has a
/// row that runs from dark over base to light. Named paints keep theirs; free colours share the last ones.
/// </summary>
static class ToneSheet
{
    public const int Width = 64, WidestLine = 24;
    const int Height = 256, FirstOfColors = 96;

    public static readonly Texture Texture = new(Width, Height);
    static readonly Dictionary<string, int> rows = [];
    static readonly (string? Name, Color Dark, Color Base)[] paints = new (string?, Color, Color)[Height];
    static readonly long[] lastUsed = new long[Height];
    static long uses;
    static int named;

    static ToneSheet()
    {
        for (int wide = 1; wide <= WidestLine; wide++) Pixels(wide).Slice(1, wide).Fill(uint.MaxValue); // clear ends make smooth edges
    }

    public static Color Dark(int row) => paints[row].Dark;
    public static Color Base(int row) => paints[row].Base;
    public static float V(int row) => (row + 0.5f) / Height;

    /// <summary>The row of a named paint, which never changes.</summary>
    public static int NamedRow(string paint) =>
        paint.StartsWith('#') ? throw new FormatException("only the line 'paint' takes a free colour") : Row(paint);

    /// <summary>The row of a named paint, or of a colour such as "#6de400". The row of a colour is valid for this frame only.</summary>
    public static int Row(string paint)
    {
        if (!rows.TryGetValue(paint, out int row)) row = Add(paint);
        lastUsed[row] = ++uses;
        return row;
    }

    static int Add(string paint)
    {
        var (dark, middle, light) = Paints.Tones(paint) ?? throw new FormatException($"there is no paint '{paint}'");
        int row = paint.StartsWith('#') ? LongestUnused() : WidestLine + ++named;
        if (paints[row].Name is { } former) rows.Remove(former);
        (rows[paint], paints[row]) = (row, (paint, dark, middle));
        for (int x = 0; x < Width; x++)
        {
            float tone = (x + 0.5f) / Width;
            Pixels(row)[x] = Color.Lerp(Color.Lerp(dark, middle, (tone - 0.22f) / 0.16f), light, (tone - 0.6f) / 0.12f).Packed;
        }
        Texture.Changed();
        return row;
    }

    static int LongestUnused()
    {
        int oldest = FirstOfColors;
        for (int row = FirstOfColors; row < Height; row++)
            if (lastUsed[row] < lastUsed[oldest]) oldest = row;
        return oldest;
    }

    static Span<uint> Pixels(int row) => MemoryMarshal.Cast<byte, uint>(Texture.Pixels.GetPixelSpan()).Slice(row * Width, Width);
}
