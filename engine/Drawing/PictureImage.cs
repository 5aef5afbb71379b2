using SkiaSharp;

namespace Bravura.Engine;

/// <summary>
/// One picture in the atlas. It is painted when it is first seen, as fine as it is seen then, and again
/// in the background when it is seen much larger.
/// </summary>
sealed class PictureImage(Pictures.Layer[] layers, Vector2 size)
{
    static readonly List<PictureImage> missing = [];

    public Vector2 Size => size;
    /// <summary>Its greys wait for the colour of who draws it.</summary>
    public bool TakesColor { get; } = layers.Any(layer => layer.Paint == Paints.Player);

    TextureArea area;
    float density;  // painted pixels per picture unit; 0 as long as there is nothing
    float wanted;
    Task<SKBitmap>? finer;
    Texture? band;

    /// <summary>Where it lies, for being shown so many pixels wide.</summary>
    public TextureArea Area(float pixelsWide)
    {
        float needed = pixelsWide / size.X;
        if (needed > density * 1.2f && density < Finest) Ask(needed);
        return area;
    }

    float Finest => (Atlas.PageSize - 32) / Math.Max(size.X, size.Y);

    void Ask(float needed)
    {
        // Three or four steps, each twice as fine, the first for a cell in a level: few sizes of the same picture, all of them sharp.
        float step = Screen.Height / (10 * Sprite.UnitsPerWorld);
        while (step * 1.2f < needed) step *= 2;
        step = Math.Min(step, Finest);
        if (density == 0)
        {
            if (wanted == 0) missing.Add(this);
            wanted = Math.Max(wanted, step);
        }
        else if (finer == null) finer = Task.Run(() => Paint(step));
        else if (finer.IsCompleted)
        {
            Take(finer.Result);
            finer = null;
        }
    }

    void Take(SKBitmap painted)
    {
        area = Atlas.Add(painted);
        density = painted.Width / size.X;
        painted.Dispose();
    }

    /// <summary>Paints on all cores what was asked for the first time; was there anything?</summary>
    public static bool PaintMissing() => missing.Count > 0 && PaintAll(); // the second makes garbage

    static bool PaintAll()
    {
        var painted = new SKBitmap[missing.Count];
        if (missing.Count == 1) painted[0] = missing[0].Paint(missing[0].wanted);
        else Parallel.For(0, painted.Length, i => painted[i] = missing[i].Paint(missing[i].wanted));
        for (int i = 0; i < painted.Length; i++) missing[i].Take(painted[i]);
        missing.Clear();
        return true;
    }

    /// <summary>A texture of its own that repeats, for bands.</summary>
    public Texture Band()
    {
        if (band != null) return band;
        using var painted = Paint(Math.Min(Finest, Screen.Height / (10 * Sprite.UnitsPerWorld)));
        band = new(painted.Width, painted.Height, mipmaps: false, repeat: true);
        painted.GetPixelSpan().CopyTo(band.Pixels.GetPixelSpan());
        return band;
    }

    /// <summary>The same picture with its greys in a colour.</summary>
    public PictureImage InColor(Color color)
    {
        string paint = $"#{color.Packed & 0xff:x2}{color.Packed >> 8 & 0xff:x2}{color.Packed >> 16 & 0xff:x2}";
        return new([.. layers.Select(layer => layer.Paint == Paints.Player ? layer with { Paint = paint } : layer)], size);
    }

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

    public static void Forget() => missing.Clear();
}
