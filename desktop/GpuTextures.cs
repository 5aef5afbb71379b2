using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Bravura.Desktop;

/// <summary>The graphics card's copies of the engine's textures.</summary>
sealed unsafe class GpuTextures
{
    readonly List<(Texture? Of, uint Id)> mirrored = [];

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
                mirrored[i] = (texture, texture == null ? 0 : GlCalls.CreateTexture(texture.Width, texture.Height, texture.Repeat));
            }
            if (texture == null || texture.Unseen.Count == 0) continue;
            foreach (var part in CollectionsMarshal.AsSpan(texture.Unseen)) Upload(texture, mirrored[i].Id, part);
            texture.Unseen.Clear();
        }
    }

    static void Upload(Texture texture, uint id, SKRectI part)
    {
        uint* first = (uint*)texture.Pixels.GetPixels() + part.Top * texture.Width + part.Left;
        GlCalls.Upload(id, part.Left, part.Top, part.Width, part.Height, first, texture.Width);
    }
}
