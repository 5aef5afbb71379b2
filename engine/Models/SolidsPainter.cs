using System.Runtime.InteropServices;
using SkiaSharp;

namespace Bravura.Engine;

/// <summary>Fills the triangles of solids into a picture as the graphics card would. Skia knows no depth.</summary>
static class SolidsPainter
{
    public static void Paint(Solids solids, SKBitmap picture)
    {
        var depths = new float[picture.Width * picture.Height];
        Array.Fill(depths, 1);
        foreach (var batch in solids.Details.Prepend(solids.Bodies))
        {
            if (Texture.All[batch.Texture] is not { } texture) continue;
            Sheet from = new(texture.Pixels), onto = new(picture);
            var (corners, indices) = (batch.Corners, batch.Indices);
            for (int i = 0; i < indices.Count; i += 3)
                Fill(corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 2]], from, onto, depths, batch.Hides);
        }
    }

    static void Fill(in Corner a, in Corner b, in Corner c, Sheet texture, Sheet picture, float[] depths, bool hides)
    {
        Vector2 atA = picture.PixelOf(a), atB = picture.PixelOf(b), atC = picture.PixelOf(c);
        Vector2 from = Vector2.Min(atA, Vector2.Min(atB, atC)), to = Vector2.Max(atA, Vector2.Max(atB, atC));
        float area = Outlines.Cross(atB - atA, atC - atA);
        if (area == 0) return;
        for (int y = Math.Max(0, (int)from.Y); y < Math.Min(picture.Height, to.Y); y++)
            for (int x = Math.Max(0, (int)from.X); x < Math.Min(picture.Width, to.X); x++)
            {
                var at = new Vector2(x + 0.5f, y + 0.5f);
                Vector2 toA = atA - at, toB = atB - at, toC = atC - at;
                float ofA = Outlines.Cross(toB, toC) / area, ofB = Outlines.Cross(toC, toA) / area, ofC = Outlines.Cross(toA, toB) / area;
                float depth = a.At.Z + (b.At.Z - a.At.Z) * ofB + (c.At.Z - a.At.Z) * ofC;
                int pixel = y * picture.Width + x;
                if (ofA < 0 || ofB < 0 || ofC < 0 || depth > depths[pixel]) continue;
                if (hides) depths[pixel] = depth;

                var seen = texture.Sample(a.UV * ofA + b.UV * ofB + c.UV * ofC);
                var tint = Unpack(a.Tint) * ofA + Unpack(b.Tint) * ofB + Unpack(c.Tint) * ofC;
                seen = Vector4.Lerp(seen, new(seen.W), a.Flash / 255f) * (tint with { W = 1 }) * tint.W;
                seen += Unpack(picture.Pixels[pixel]) * (1 - seen.W);
                picture.Pixels[pixel] = new Color(seen.X, seen.Y, seen.Z, seen.W).Packed;
            }
    }

    static Vector4 Unpack(uint packed) => new Vector4((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), packed >> 24) / 255;

    readonly ref struct Sheet(SKBitmap bitmap)
    {
        public readonly Span<uint> Pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        public readonly int Width = bitmap.Width, Height = bitmap.Height;

        public Vector2 PixelOf(in Corner corner) => new((corner.At.X + 1) / 2 * Width, (1 - corner.At.Y) / 2 * Height);

        public Vector4 Sample(Vector2 uv)
        {
            var at = Vector2.Clamp(uv * new Vector2(Width, Height) - new Vector2(0.5f), default, new(Width - 1.01f, Height - 1.01f));
            int upper = (int)at.Y * Width + (int)at.X;
            return Vector4.Lerp(Between(upper, at.X % 1), Between(upper + Width, at.X % 1), at.Y % 1);
        }

        Vector4 Between(int left, float part) => Vector4.Lerp(Unpack(Pixels[left]), Unpack(Pixels[left + 1]), part);
    }
}
