using System.Runtime.InteropServices;
using SkiaSharp;

namespace Bravura.Engine;

/// <summary>All shadows of a frame as one coarse picture on the floor. The darkest wins, so two never add up; enlarging makes them soft.</summary>
sealed class ShadowMat
{
    const int Tile = 10; // pixels per world unit. The mat moves by whole units only, or the shadows would shimmer
    const int Columns = 72, Rows = 48, Width = Columns * Tile, Height = Rows * Tile;
    const float Softness = 1.5f; // pixels
    static readonly Vector2 fall = new(0.16f, -0.36f); // for each unit of height

    readonly Texture texture = new(Width, Height);
    readonly bool[] touched = new bool[Columns * Rows];
    Vector2 origin;
    int columns, rows; // in use

    Span<uint> Pixels => MemoryMarshal.Cast<byte, uint>(texture.Pixels.GetPixelSpan());

    /// <summary>Lays it, empty, over a rectangle of the world.</summary>
    public void Begin(Vector2 from, Vector2 to)
    {
        for (int y = 0; y < rows * Tile; y++) Pixels.Slice(y * Width, columns * Tile).Clear();
        Array.Clear(touched);
        origin = new(MathF.Floor(from.X), MathF.Floor(from.Y));
        (columns, rows) = (Math.Min(Columns, (int)(to.X - origin.X) + 1), Math.Min(Rows, (int)(to.Y - origin.Y) + 1));
    }

    /// <summary>Darkens the convex hull around the shadows of these points.</summary>
    public void Add(Vector3[] extremes, in Matrix4x4 world, float strength)
    {
        Span<Vector2> points = stackalloc Vector2[extremes.Length];
        Vector2 from = new(float.MaxValue), to = new(float.MinValue);
        for (int i = 0; i < points.Length; i++)
        {
            var at = Vector3.Transform(extremes[i], world);
            points[i] = (at.XY() + fall * Math.Max(0, -at.Z) - origin) * Tile - new Vector2(0.5f);
            (from, to) = (Vector2.Min(from, points[i]), Vector2.Max(to, points[i]));
        }
        int left = Math.Max(0, (int)(from.X - Softness)), right = Math.Min(columns * Tile - 1, (int)(to.X + Softness) + 1);
        int bottom = Math.Max(0, (int)(from.Y - Softness)), top = Math.Min(rows * Tile - 1, (int)(to.Y + Softness) + 1);
        if (left > right || bottom > top || Vector2.DistanceSquared(from, to) < 1) return;

        Span<Vector3> sides = stackalloc Vector3[points.Length];
        sides = sides[..Wrap(points, sides)];
        var pixels = Pixels;
        for (int y = bottom; y <= top; y++)
            for (int x = left; x <= right; x += 4)
            {
                Vector4 xs = new(x, x + 1, x + 2, x + 3), outside = Vector4.Zero;
                foreach (var side in sides) outside = Vector4.MaxNative(outside, xs * side.X + new Vector4(y * side.Y + side.Z));
                var dark = (Vector4.One - Vector4.MinNative(outside / Softness, Vector4.One)) * (strength * 255);
                for (int i = 0, at = y * Width + x; i < 4 && x + i <= right; i++, at++) pixels[at] = Math.Max(pixels[at], (uint)dark[i] * 0x01010101);
            }
        for (int y = bottom / Tile; y <= top / Tile; y++) touched.AsSpan((y * Columns + left / Tile)..(y * Columns + right / Tile + 1)).Fill(true);
    }

    /// <summary>Finds the sides of the convex hull and returns their number. A place (x, y) lies x * X + y * Y + Z pixels outside of a side.</summary>
    static int Wrap(ReadOnlySpan<Vector2> points, Span<Vector3> sides)
    {
        const float Same = 1e-4f, Straight = 1e-3f;
        int start = 0, count = 0;
        for (int i = 1; i < points.Length; i++)
            if (points[i].X < points[start].X) start = i;
        for (int at = start; count < sides.Length && (count == 0 || Vector2.DistanceSquared(points[at], points[start]) > Same);)
        {
            var (along, next) = (Vector2.Zero, at);
            for (int i = 0; i < points.Length; i++)
            {
                var way = points[i] - points[at];
                float turn = Outlines.Cross(along, way);
                bool fartherOut = turn < -Straight || turn < Straight && Vector2.Dot(along, way) >= along.LengthSquared();
                if (fartherOut && way.LengthSquared() > Same) (along, next) = (way, i);
            }
            var normal = new Vector2(along.Y, -along.X).Unit();
            sides[count++] = new(normal, -Vector2.Dot(normal, points[at]));
            at = next;
        }
        return count;
    }

    /// <summary>After all models: one quad for each tile that has any shadow, over all that lies on the floor.</summary>
    public void Record(Pass pass, Color color)
    {
        texture.Changed(SKRectI.Create(Math.Min(Width, columns * Tile + 1), Math.Min(Height, rows * Tile + 1)));
        int layer = DrawingLayers.LastOnFloor;
        for (int y = 0; y < rows; y++)
            for (int x = 0; x < columns; x++)
            {
                if (!touched[y * Columns + x]) continue;
                ref var quad = ref pass.Add(layer, short.MaxValue, 0);
                quad.Corner = (origin + new Vector2(x, y)).AtZ(0);
                quad.EdgeU = Vector3.UnitX;
                quad.EdgeV = Vector3.UnitY;
                quad.Area = new(texture.Id, (float)x / Columns, (float)y / Rows, (x + 1f) / Columns, (y + 1f) / Rows);
                quad.Tint = color.Packed;
            }
    }
}
