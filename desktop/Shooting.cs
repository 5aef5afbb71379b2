using SkiaSharp;

namespace Bravura.Desktop;

/// <summary>Collects the pictures that "--shot" and "--film" ask for, and saves them as one file.</summary>
sealed class Shooting(StartOptions options)
{
    readonly int frames = Math.Max(1, (int)MathF.Round(options.Seconds / Clock.FrameLength));
    readonly List<SKBitmap> pictures = [];
    int done;

    /// <summary>Call after each frame of the game. Is it a moment to be kept?</summary>
    public bool Due() => ++done * options.Film / frames > pictures.Count;

    public void Keep(SKBitmap picture) => pictures.Add(picture);

    public bool Complete => pictures.Count >= options.Film;

    public void Save()
    {
        if (pictures.Count == 1)
        {
            Painter.Save(pictures[0], options.Shot!);
            return;
        }
        // A grid, read like a text, each moment small enough for the whole to be looked at in one go.
        int columns = (int)Math.Ceiling(Math.Sqrt(pictures.Count)), rows = (pictures.Count + columns - 1) / columns;
        const int gap = 4;
        float scale = Math.Min(1, 1920f / columns / pictures[0].Width);
        int width = (int)(pictures[0].Width * scale), height = (int)(pictures[0].Height * scale);
        using var film = new SKBitmap(columns * (width + gap) - gap, rows * (height + gap) - gap);
        using (var canvas = new SKCanvas(film))
        {
            canvas.Clear(SKColors.White);
            for (int i = 0; i < pictures.Count; i++)
            {
                using var picture = SKImage.FromBitmap(pictures[i]);
                var place = SKRect.Create(i % columns * (width + gap), i / columns * (height + gap), width, height);
                canvas.DrawImage(picture, place, new SKSamplingOptions(SKCubicResampler.Mitchell));
            }
        }
        Painter.Save(film, options.Shot!);
    }
}
