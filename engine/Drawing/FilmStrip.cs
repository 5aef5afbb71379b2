using SkiaSharp;

namespace Bravura.Engine;

/// <summary>Moments of the game side by side in one picture, read like a text.</summary>
public static class FilmStrip
{
    const int Gap = 4, Width = 1920; // pixels: small enough for the whole to be looked at in one go

    public static void Save(IReadOnlyList<SKBitmap> pictures, string file)
    {
        if (pictures.Count == 1)
        {
            Painter.Save(pictures[0], file);
            return;
        }
        int columns = (int)Math.Ceiling(Math.Sqrt(pictures.Count)), rows = (pictures.Count + columns - 1) / columns;
        float scale = Math.Min(1, (float)Width / columns / pictures[0].Width);
        int width = (int)(pictures[0].Width * scale), height = (int)(pictures[0].Height * scale);
        using var film = new SKBitmap(columns * (width + Gap) - Gap, rows * (height + Gap) - Gap);
        using (var canvas = new SKCanvas(film))
        {
            canvas.Clear(SKColors.White);
            for (int i = 0; i < pictures.Count; i++)
            {
                using var picture = SKImage.FromBitmap(pictures[i]);
                var place = SKRect.Create(i % columns * (width + Gap), i / columns * (height + Gap), width, height);
                canvas.DrawImage(picture, place, new SKSamplingOptions(SKCubicResampler.Mitchell));
            }
        }
        Painter.Save(film, file);
    }
}
