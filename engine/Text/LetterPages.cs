using System.Runtime.InteropServices;
using SkiaSharp;

namespace Bravura.Engine;

/// <summary>Where a painted letter lies on its page, and where it stands in pixels from the letter's origin, y down.</summary>
readonly record struct LetterPicture(TextureArea Area, int Left, int Top, int Width, int Height);

/// <summary>Letters painted once for each size in use: white, to be tinted, or the ink behind them.</summary>
static class LetterPages
{
    const int PageSize = 1024;
    public const float InkDrop = 0.07f; // share of the size: the ink is drawn a second time so much lower

    readonly record struct Key(Letter Letter, ushort Size, ushort Ink, byte Phase);

    static readonly Dictionary<Key, LetterPicture> pictures = [];
    static readonly List<Texture> pages = [];
    static readonly PageBudget budget = new(usual: 8); // pages of 4 MB each
    static SKCanvas? canvas;
    static int left, top, rowHeight;
    static readonly SKPaint paint = new() { Color = SKColors.White, IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>Grows when all pictures are forgotten, because the pages were full.</summary>
    public static int Version { get; private set; }

    /// <summary>A letter so many pixels large, moved right by so many quarters of a pixel. With ink, it is the ink alone, without the letter.</summary>
    public static LetterPicture Get(Letter letter, float size, float ink, int phase)
    {
        var key = new Key(letter, (ushort)MathF.Round(size * 8), (ushort)MathF.Round(ink * 1000), (byte)phase);
        if (!pictures.TryGetValue(key, out var picture)) pictures[key] = picture = Paint(letter, size, ink, phase / 4f);
        return picture;
    }

    static LetterPicture Paint(Letter letter, float size, float ink, float shift)
    {
        if (letter.Bounds.IsEmpty) return default;
        if (ink > 0 && letter is not OwnFace.OwnLetter) return Spread(Get(letter, size, 0, (int)(shift * 4)), ink * size, (int)MathF.Round(InkDrop * size));
        float around = ink * size + 1;
        int x = (int)MathF.Floor(letter.Bounds.Left * size - around), y = (int)MathF.Floor(letter.Bounds.Top * size - around);
        int width = (int)MathF.Ceiling(letter.Bounds.Right * size + around + shift) - x;
        int height = (int)MathF.Ceiling(letter.Bounds.Bottom * size + around + (ink > 0 ? InkDrop * size : 0)) - y;
        if (width >= PageSize || height >= PageSize) return default;
        Reserve(width, height);

        canvas!.Save();
        canvas.ClipRect(SKRect.Create(left, top, width, height));
        canvas.Translate(left - x + shift, top - y);
        if (ink > 0 && letter is OwnFace.OwnLetter own)
        {
            own.PaintInk(canvas, size, ink, paint);
            canvas.Translate(0, InkDrop * size);
            own.PaintInk(canvas, size, ink, paint);
        }
        else letter.Paint(canvas, size, paint);
        canvas.Restore();

        return Finish(x, y, width, height);
    }

    /// <summary>Makes a picture of what was just drawn at (left, top), and moves on to the next free place.</summary>
    static LetterPicture Finish(int x, int y, int width, int height)
    {
        var page = pages[^1];
        page.Changed(SKRectI.Create(left, top, width, height));
        const float whole = PageSize;
        var area = new TextureArea(page.Id, left / whole, top / whole, (left + width) / whole, (top + height) / whole);
        left += width + 1;
        return new(area, x, y, width, height);
    }

    /// <summary>
    /// Ink around a painted letter, and once more so many pixels lower. For letters with many strokes this takes a fraction of
    /// the time of drawing them with a wider pen.
    /// </summary>
    static LetterPicture Spread(in LetterPicture letter, float radius, int drop)
    {
        if (letter.Width == 0) return default;
        int reach = (int)MathF.Ceiling(radius), width = letter.Width + 2 * reach, height = letter.Height + 2 * reach + drop;
        if (width >= PageSize || height >= PageSize) return default;
        Reserve(width, height);
        var (from, to) = (Texture.All[letter.Area.Texture]!.Pixels, pages[^1].Pixels);
        int fromLeft = (int)MathF.Round(letter.Area.U0 * PageSize), fromTop = (int)MathF.Round(letter.Area.V0 * PageSize);
        var ink = new byte[width * height];
        for (int y = -reach; y <= reach; y++)
            for (int x = -reach; x <= reach; x++)
            {
                int weight = (int)(Math.Clamp(radius + 0.5f - MathF.Sqrt(x * x + y * y), 0, 1) * 256);
                if (weight == 0) continue;
                for (int row = 0; row < letter.Height; row++)
                {
                    var source = from.GetPixelSpan().Slice((fromTop + row) * from.RowBytes + fromLeft * 4, letter.Width * 4);
                    var target = ink.AsSpan((row + reach + y) * width + reach + x, letter.Width);
                    for (int i = 0; i < target.Length; i++) target[i] = Math.Max(target[i], (byte)(source[i * 4] * weight >> 8));
                }
            }
        for (int y = height - 1; y >= 0; y--)
        {
            var row = MemoryMarshal.Cast<byte, uint>(to.GetPixelSpan().Slice((top + y) * to.RowBytes + left * 4, width * 4));
            for (int x = 0; x < width; x++)
            {
                uint dark = Math.Max(ink[y * width + x], y >= drop ? ink[(y - drop) * width + x] : (byte)0);
                row[x] = dark * 0x01010101;
            }
        }
        return Finish(letter.Left - reach, letter.Top - reach, width, height);
    }

    /// <summary>
    /// Pictures as one, so that they can fade together: where they overlap, the more opaque pixel counts. Their places are in pixels,
    /// y down. Empty if they are too large for a page.
    /// </summary>
    public static LetterPicture Join(ReadOnlySpan<LetterPicture> parts)
    {
        if (parts.Length == 0) return default;
        int x = int.MaxValue, y = int.MaxValue, right = int.MinValue, bottom = int.MinValue;
        foreach (var part in parts)
        {
            (x, y) = (Math.Min(x, part.Left), Math.Min(y, part.Top));
            (right, bottom) = (Math.Max(right, part.Left + part.Width), Math.Max(bottom, part.Top + part.Height));
        }
        if (right - x >= PageSize || bottom - y >= PageSize) return default;
        Reserve(right - x, bottom - y);
        foreach (var part in parts) Darken(part, left + part.Left - x, top + part.Top - y);
        return Finish(x, y, right - x, bottom - y);
    }

    static void Darken(in LetterPicture part, int left, int top)
    {
        var (from, to) = (Texture.All[part.Area.Texture]!.Pixels, pages[^1].Pixels);
        int fromLeft = (int)MathF.Round(part.Area.U0 * PageSize), fromTop = (int)MathF.Round(part.Area.V0 * PageSize);
        for (int row = 0; row < part.Height; row++)
        {
            var source = from.GetPixelSpan().Slice((fromTop + row) * from.RowBytes + fromLeft * 4, part.Width * 4);
            var target = to.GetPixelSpan().Slice((top + row) * to.RowBytes + left * 4, part.Width * 4);
            for (int i = 0; i < source.Length; i++) target[i] = Math.Max(source[i], target[i]);
        }
    }

    /// <summary>Finds room at (left, top): rows from the top, each as high as its highest letter.</summary>
    static void Reserve(int width, int height)
    {
        if (left + width > PageSize)
        {
            left = 0;
            top += rowHeight + 1;
            rowHeight = 0;
        }
        if (canvas == null || top + height > PageSize) NewPage();
        rowHeight = Math.Max(rowHeight, height);
    }

    static void NewPage()
    {
        canvas?.Dispose();
        pages.Add(new(PageSize, PageSize));
        canvas = new(pages[^1].Pixels);
        left = 0;
        top = 0;
        rowHeight = 0;
    }

    /// <summary>Forgets all pictures if they have become too many. Between frames only. Whoever keeps pictures must watch <see cref="Version"/>.</summary>
    public static void Tidy(bool newScene)
    {
        if (!budget.IsSpent(pages.Count, newScene)) return;
        Version++;
        pictures.Clear();
        canvas?.Dispose();
        canvas = null;
        foreach (var page in pages) page.Dispose();
        pages.Clear();
        budget.Renew();
    }
}
