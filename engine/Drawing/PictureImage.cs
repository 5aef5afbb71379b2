using SkiaSharp;

namespace Bravura.Engine;

/// <summary>
/// One picture, painted into the atlas for each size at which it is seen: so it is always sharp, and the graphics card
/// need not shrink it. The first size is painted at once, further ones in the background while the nearest one serves.
/// </summary>
sealed class PictureImage(Pictures.Layer[] layers, Vector2 size)
{
    const int Sizes = 7, CellSize = 2; // each size is twice as fine as the one before; size 2 suits a cell in a level
    const float Stretch = 1.25f;       // so much enlarged it still looks sharp: enough for the close view of a wreck

    static readonly List<(PictureImage Image, int Size)> missing = [];

    public Vector2 Size => size;
    /// <summary>Its greys take the tint with which it is drawn.</summary>
    public bool TakesColor { get; } = layers.Any(layer => layer.Paint == Paints.Player);

    readonly TextureArea?[] areas = new TextureArea?[Sizes];
    int atlas; // the Atlas.Number for which the areas are valid
    Task<SKBitmap>? painting;
    int painted; // the size on which that task works
    Texture? band;

    /// <summary>Where it lies, for being shown so many pixels wide.</summary>
    public TextureArea Area(float pixelsWide)
    {
        FollowAtlas();
        int wanted = 0;
        while (wanted < Sizes - 1 && Density(wanted) * Stretch < pixelsWide / size.X) wanted++;
        return areas[wanted] ?? Nearest(wanted);
    }

    void FollowAtlas()
    {
        if (atlas == Atlas.Number) return;
        Array.Clear(areas);
        (atlas, painting) = (Atlas.Number, null);
    }

    TextureArea Nearest(int wanted)
    {
        if (painting is { IsCompleted: true })
        {
            areas[painted] = Atlas.Add(painting.Result);
            painting = null;
            if (painted == wanted) return areas[wanted]!.Value;
        }
        for (int away = 1; away < Sizes; away++)
            for (int side = 1; side >= -1; side -= 2)
            {
                int other = wanted + away * side;
                if (other is < 0 or >= Sizes || areas[other] is not { } area) continue;
                if (painting == null) PaintLater(wanted);
                return area;
            }
        if (!missing.Contains((this, wanted))) missing.Add((this, wanted));
        return default;
    }

    void PaintLater(int step)
    {
        painted = step;
        painting = Task.Run(() => Paint(Density(step)));
    }

    /// <summary>Pixels per picture unit.</summary>
    float Density(int step) => Math.Min(Atlas.CellDensity * MathF.Pow(2, step - CellSize), (Atlas.PageSize - 32) / Math.Max(size.X, size.Y));

    /// <summary>Paints on all cores what was seen for the first time; was there anything?</summary>
    public static bool PaintMissing()
    {
        if (missing.Count == 0) return false;
        PaintAll();
        missing.Clear();
        return true;
    }

    static void PaintAll()
    {
        var paintings = new SKBitmap[missing.Count];
        if (missing.Count == 1) PaintOne(0);
        else Parallel.For(0, paintings.Length, PaintOne);
        for (int i = 0; i < paintings.Length; i++)
        {
            var (image, step) = missing[i];
            image.FollowAtlas(); // the atlas may have been emptied since the picture was asked for
            image.areas[step] = Atlas.Add(paintings[i]);
        }

        void PaintOne(int i) => paintings[i] = missing[i].Image.Paint(missing[i].Image.Density(missing[i].Size));
    }

    /// <summary>A texture of its own that repeats, for bands.</summary>
    public Texture Band()
    {
        if (band != null) return band;
        using var one = Paint(Density(CellSize));
        band = new(one.Width, one.Height, repeat: true);
        one.GetPixelSpan().CopyTo(band.Pixels.GetPixelSpan());
        return band;
    }

    /// <summary>The same picture with its greys in a colour.</summary>
    public PictureImage InColor(Color color) =>
        new([.. layers.Select(layer => layer.Paint == Paints.Player ? layer with { Paint = color.Hex } : layer)], size);

    /// <summary>At so many pixels per picture unit.</summary>
    public SKBitmap Paint(float scale)
    {
        int width = Math.Max(1, (int)MathF.Round(size.X * scale)), height = Math.Max(1, (int)MathF.Round(size.Y * scale));
        var painted = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        painted.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(painted);
        canvas.Scale(width / size.X, height / size.Y);
        for (int i = 0; i < layers.Length; i++)
        {
            string svg = File.ReadAllText(Pictures.PathOf(layers[i].File));
            var picture = new VectorPicture(layers[i].Paint is { } paint ? Paints.Swap(svg, paint) : svg);
            canvas.Save();
            if (i > 0)
            {
                // On the face of the first: 62 % of its size, a little higher than the middle, because a button has a lip below.
                float factor = 0.62f * layers[i].Factor * Math.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
                canvas.Translate(size.X / 2, size.Y * (0.5f - 0.045f));
                canvas.Scale(factor);
                canvas.Translate(-picture.Size.X / 2, -picture.Size.Y / 2);
            }
            picture.Draw(canvas);
            canvas.Restore();
        }
        return painted;
    }
}
