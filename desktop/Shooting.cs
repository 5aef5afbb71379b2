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

    /// <summary>Writes nothing if the window was closed before the first picture.</summary>
    public void Save()
    {
        if (pictures.Count > 0) FilmStrip.Save(pictures, options.Shot!);
    }
}
