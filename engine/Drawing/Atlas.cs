using SkiaSharp;

namespace Bravura.Engine;

/// <summary>Pages full of pictures; those of similar height share a row. Each one's edge is repeated around it, so that neighbours never bleed in.</summary>
static class Atlas
{
    public const int PageSize = 2048;
    const int Gutter = 2;

    sealed class Page
    {
        public readonly Texture Texture = new(PageSize, PageSize);
        public readonly List<(int Top, int Height, int Used)> Rows = [];

        public Page() => Texture.Unseen.Clear(); // or the graphics card would get 16 MB of nothing
    }

    static readonly List<Page> pages = [];
    static readonly PageBudget budget = new(usual: 5); // pages of 16 MB each

    /// <summary>Goes up when all pages are thrown away: no area from before is valid then.</summary>
    public static int Number { get; private set; } = 1;
    /// <summary>About how many pixels of the screen a picture unit covers in a level.</summary>
    public static float CellDensity { get; private set; }

    /// <summary>Throws all pages away if they have become too many, or if a clearly larger or smaller screen needs other sizes. Between frames only.</summary>
    public static void Tidy(bool newScene)
    {
        float density = Screen.Height / (10 * Sprite.UnitsPerWorld); // a level shows 10 units
        if (CellDensity > density * 0.87f && CellDensity < density * 1.15f && !budget.IsSpent(pages.Count, newScene)) return;
        CellDensity = density;
        Number++;
        foreach (var page in pages) page.Texture.Dispose();
        pages.Clear();
        budget.Renew();
    }

    /// <summary>Adds a picture and disposes of it.</summary>
    public static TextureArea Add(SKBitmap picture)
    {
        var (page, left, top) = Reserve(picture.Width + 2 * Gutter, picture.Height + 2 * Gutter);
        left += Gutter;
        top += Gutter;
        Copy(picture, page.Texture.Pixels, left, top);
        page.Texture.Changed(SKRectI.Create(left - Gutter, top - Gutter, picture.Width + 2 * Gutter, picture.Height + 2 * Gutter));
        const float size = PageSize;
        var area = new TextureArea(page.Texture.Id, left / size, top / size, (left + picture.Width) / size, (top + picture.Height) / size);
        picture.Dispose();
        return area;
    }

    static (Page, int Left, int Top) Reserve(int width, int height)
    {
        foreach (var page in pages)
            if (Fit(page, width, height) is { } place) return (page, place.Left, place.Top);
        pages.Add(new());
        var first = Fit(pages[^1], width, height) ?? throw new ArgumentException($"{width}x{height} is larger than a page");
        return (pages[^1], first.Left, first.Top);
    }

    static (int Left, int Top)? Fit(Page page, int width, int height)
    {
        int best = -1;
        for (int i = 0; i < page.Rows.Count; i++)
        {
            var row = page.Rows[i];
            if (row.Height < height || row.Height > height * 5 / 4 + Gutter || row.Used + width > PageSize) continue;
            if (best < 0 || row.Height < page.Rows[best].Height) best = i;
        }
        if (best < 0)
        {
            int top = page.Rows.Count == 0 ? 0 : page.Rows[^1].Top + page.Rows[^1].Height;
            if (top + height > PageSize || width > PageSize) return null;
            best = page.Rows.Count;
            page.Rows.Add((top, height, 0));
        }
        var found = page.Rows[best];
        page.Rows[best] = found with { Used = found.Used + width };
        return (found.Used, found.Top);
    }

    static unsafe void Copy(SKBitmap from, SKBitmap to, int left, int top)
    {
        int stride = to.RowBytes / 4;
        for (int y = -Gutter; y < from.Height + Gutter; y++)
        {
            var source = new ReadOnlySpan<uint>((byte*)from.GetPixels() + Math.Clamp(y, 0, from.Height - 1) * from.RowBytes, from.Width);
            var target = new Span<uint>((uint*)to.GetPixels() + (top + y) * stride + left - Gutter, from.Width + 2 * Gutter);
            target[..Gutter].Fill(source[0]);
            source.CopyTo(target[Gutter..]);
            target[^Gutter..].Fill(source[^1]);
        }
    }
}
