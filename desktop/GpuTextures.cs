using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Bravura.Desktop;

/// <summary>The graphics card's copies of the engine's textures.</summary>
sealed unsafe class GpuTextures
{
    const int HalvedCopies = 3; // pictures lie on a grid of 8 pixels, so their copies down to an eighth do not touch

    readonly List<(Texture? Of, uint Id)> mirrored = [];
    uint[] halved = [], quartered = [];

    public uint this[ushort texture] => mirrored[texture].Id;

    /// <summary>Takes over what has changed since the last frame.</summary>
    public void Update()
    {
        for (int i = 0; i < Texture.All.Count; i++)
        {
            if (i == mirrored.Count) mirrored.Add((null, 0));
            var texture = Texture.All[i];
            if (mirrored[i].Of != texture)
            {
                if (mirrored[i].Id != 0) Rlgl.UnloadTexture(mirrored[i].Id);
                mirrored[i] = (texture, texture == null ? 0 : GlCalls.CreateTexture(texture.Width, texture.Height, texture.Mipmaps ? HalvedCopies : 0, texture.Repeat));
            }
            if (texture == null || texture.Unseen.Count == 0) continue;
            foreach (var part in CollectionsMarshal.AsSpan(texture.Unseen)) Upload(texture, mirrored[i].Id, part);
            texture.Unseen.Clear();
        }
    }

    void Upload(Texture texture, uint id, SKRectI part)
    {
        uint* pixels = (uint*)texture.Pixels.GetPixels() + part.Top * texture.Width + part.Left;
        GlCalls.Upload(id, 0, part.Left, part.Top, part.Width, part.Height, pixels, texture.Width);
        if (!texture.Mipmaps) return;

        if (halved.Length < part.Width * part.Height / 4) (halved, quartered) = (new uint[part.Width * part.Height / 4], new uint[part.Width * part.Height / 16 + 1]);
        fixed (uint* first = halved, second = quartered)
        {
            uint* from = pixels, to = first;
            int length = texture.Width;
            for (int level = 1; level <= HalvedCopies; level++)
            {
                int width = part.Width >> level, height = part.Height >> level;
                Halve(from, length, to, width, height);
                GlCalls.Upload(id, level, part.Left >> level, part.Top >> level, width, height, to, width);
                from = to;
                length = width;
                to = to == first ? second : first;
            }
        }
    }

    /// <summary>Each pixel the mean of four.</summary>
    static void Halve(uint* from, int rowLength, uint* to, int width, int height)
    {
        const uint even = 0x00ff00ff, round = 0x00020002;
        for (int y = 0; y < height; y++)
        {
            uint* upper = from + y * 2 * rowLength, lower = upper + rowLength;
            for (int x = 0; x < width; x++, upper += 2, lower += 2)
            {
                uint redBlue = (upper[0] & even) + (upper[1] & even) + (lower[0] & even) + (lower[1] & even) + round;
                uint greenAlpha = (upper[0] >> 8 & even) + (upper[1] >> 8 & even) + (lower[0] >> 8 & even) + (lower[1] >> 8 & even) + round;
                *to++ = redBlue >> 2 & even | (greenAlpha >> 2 & even) << 8;
            }
        }
    }
}
