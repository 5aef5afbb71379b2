using SkiaSharp;

namespace Bravura.Engine;

/// <summary>
/// A sheet of pixels that the graphics card mirrors: a page of pictures, a sheet of letters.
/// Draw into <see cref="Pixels"/> (premultiplied), then tell which part changed. Main thread only.
/// </summary>
public sealed class Texture : IDisposable
{
    static readonly List<Texture?> all = [];

    /// <summary>One white pixel, for plain colours.</summary>
    public static readonly Texture White = MakeWhite();

    public ushort Id { get; }
    public SKBitmap Pixels { get; }
    public int Width => Pixels.Width;
    public int Height => Pixels.Height;
    /// <summary>Repeats beyond its edges.</summary>
    public bool Repeat { get; }

    /// <summary>What the graphics card has not seen yet.</summary>
    internal readonly List<SKRectI> Unseen = [];

    public Texture(int width, int height, bool repeat = false)
    {
        Pixels = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);
        Repeat = repeat;
        int free = all.IndexOf(null);
        if (free < 0)
        {
            free = all.Count;
            all.Add(null);
        }
        all[free] = this;
        Id = (ushort)free;
        Changed();
    }

    public void Changed() => Changed(SKRectI.Create(Width, Height));
    public void Changed(SKRectI part)
    {
        if (Unseen.Count == 32) // many small uploads take longer than a large one
        {
            foreach (var other in Unseen) part = SKRectI.Union(part, other);
            Unseen.Clear();
        }
        Unseen.Add(part);
    }

    /// <summary>All by their id; empty where one was disposed.</summary>
    internal static IReadOnlyList<Texture?> All => all;

    public void Dispose()
    {
        if (all[Id] != this) return;
        all[Id] = null;
        Pixels.Dispose();
    }

    static Texture MakeWhite()
    {
        var white = new Texture(1, 1);
        white.Pixels.Erase(SKColors.White);
        return white;
    }
}

/// <summary>A rectangle of a texture, 0 to 1, V downwards.</summary>
public readonly record struct TextureArea(ushort Texture, float U0, float V0, float U1, float V1)
{
    public static readonly TextureArea White = new(Engine.Texture.White.Id, 0, 0, 1, 1);

    /// <summary>A part of this area by its shares, V downwards.</summary>
    public TextureArea Part(float u0, float v0, float u1, float v1) =>
        new(Texture, U0 + (U1 - U0) * u0, V0 + (V1 - V0) * v0, U0 + (U1 - U0) * u1, V0 + (V1 - V0) * v1);
}
