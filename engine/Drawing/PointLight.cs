namespace Bravura.Engine;

/// <summary>
/// The ground around it takes its colour, and things near it grow lighter in their own paints. It reaches as far as its range, times
/// its object's scale. Only the few that matter most are drawn: see <see cref="Lights"/>.
/// </summary>
public sealed class PointLight(string pool) : Renderer
{
    const float HalfStrength = 1.4f; // the intensity at which it has half of all the strength that a light can have
    const float PoolShare = 0.55f;   // of its reach: farther out it would hardly be seen, and pixels are the cost
    const float Lightness = 0.86f;   // wanted of a pool: one darker than the ground would look like a stain
    const float Palest = 0.5f;       // most white that is mixed in for that, or nothing would be left of a blue
    const float OnWalls = 0.4f;
    const float Sharpness = 3;       // units: all pools share one size of the picture, painted for this width

    readonly Sprite picture = Sprite.Need(pool);

    public Color Color { get; set; } = Color.White;
    public float Intensity { get; set; } = 1;
    public float Range { get; set; } = 2;
    /// <summary>How much of it falls on things. Low for things that glow all the time, or their own colours would be lost.</summary>
    public float Glare { get; set; } = 1;
    /// <summary>A flash. Those never take the place of a lasting light, which would flicker.</summary>
    public bool Brief { get; init; }
    public required ILitWorld World { get; init; }

    // For the frame that is being recorded
    internal Vector3 At;
    internal float Reach, Weight;
    internal float Strength; // 0 to 1; 0 unless it was chosen

    internal float FullStrength => Intensity <= 0 ? 0 : Intensity / (Intensity + HalfStrength);
    internal float PoolRadius => Reach * PoolShare;

    protected internal override void Created() => Lights.Flashes += Brief ? 1 : 0;
    protected internal override void Destroyed() => Lights.Flashes -= Brief ? 1 : 0;

    protected internal override void Activated()
    {
        base.Activated();
        Lights.Running.Add(this);
    }

    protected internal override void Deactivated()
    {
        base.Deactivated();
        Lights.Running.Remove(this);
    }

    /// <summary>The same hue at its brightest, with as much white as it takes to look like light.</summary>
    static Color Luminous(Color paint)
    {
        float brightest = Math.Max(Math.Max(paint.R, paint.G), Math.Max(paint.B, 0.01f));
        var pure = new Color(paint.R / brightest, paint.G / brightest, paint.B / brightest);
        float lightness = 0.3f * pure.R + 0.59f * pure.G + 0.11f * pure.B;
        return lightness >= Lightness ? pure : Color.Lerp(pure, Color.White, Math.Min(Palest, (Lightness - lightness) / (1 - lightness)));
    }

    private protected override void Record(Pass pass, in Look look)
    {
        if (Strength <= 0) return;
        var onGround = Luminous(Color).WithAlpha(Strength);
        var onWalls = Color.White.WithAlpha(Strength * Glare * OnWalls);
        Vector2 from = At.XY() - new Vector2(PoolRadius), to = At.XY() + new Vector2(PoolRadius);
        var area = picture.Area(Sharpness * pass.PixelsPerUnit);
        float cell = World.CellSize;
        Vector2 first = Vector2.Round(from / cell), last = Vector2.Round(to / cell);

        // Row by row, one piece of the picture for as many cells as are alike
        for (int y = (int)first.Y; y <= last.Y; y++)
            for (int x = (int)first.X, end; x <= last.X; x = end)
            {
                var surface = World.SurfaceAt(x, y);
                end = x + 1;
                while (surface <= Surface.Wall && end <= last.X && World.SurfaceAt(end, y) == surface) end++;
                if (surface == Surface.None) continue;
                var low = Vector2.Max(from, new Vector2(x - 0.5f, y - 0.5f) * cell);
                var high = Vector2.Min(to, new Vector2(end - 0.5f, y + 0.5f) * cell);
                if (surface > Surface.Wall)
                {
                    var wall = new Vector2(surface is Surface.WallUpperRight or Surface.WallLowerRight ? 1 : -1,
                        surface is Surface.WallUpperRight or Surface.WallUpperLeft ? 1 : -1);
                    RecordHalf(pass, look with { Tint = onWalls }, area, low, high, new Vector2(x, y) * cell, wall);
                    RecordHalf(pass, look with { Tint = onGround }, area, low, high, new Vector2(x, y) * cell, -wall);
                    continue;
                }
                ref var quad = ref pass.Add(look with { Tint = surface == Surface.Ground ? onGround : onWalls }, 0);
                quad.Place(Matrix4x4.Identity, low.X, low.Y, high.X, high.Y);
                Vector2 lowShare = (low - from) / (to - from), highShare = (high - from) / (to - from);
                quad.Area = area.Part(lowShare.X, 1 - highShare.Y, highShare.X, 1 - lowShare.Y);
            }
    }

    /// <summary>The part of a rectangle that lies on one side of the diagonal through a cell's middle.</summary>
    void RecordHalf(Pass pass, in Look look, in TextureArea area, Vector2 low, Vector2 high, Vector2 middle, Vector2 side)
    {
        ReadOnlySpan<Vector2> rim = [low, new(low.X, high.Y), high, new(high.X, low.Y)];
        Span<Vector2> half = stackalloc Vector2[6];
        int count = 0;
        for (int i = 0; i < rim.Length; i++)
        {
            var (here, next) = (rim[i], rim[(i + 1) % rim.Length]);
            float inside = Vector2.Dot(here - middle, side), nextInside = Vector2.Dot(next - middle, side);
            if (inside >= 0) half[count++] = here;
            if (inside * nextInside < 0) half[count++] = Vector2.Lerp(here, next, inside / (inside - nextInside));
        }
        for (int i = 2; i < count; i += 2)
        {
            ref var patch = ref pass.AddPatch(look, 0);
            patch.Texture = area.Texture;
            patch.A = Corner(half[0], look, area);
            patch.B = Corner(half[i - 1], look, area);
            patch.C = Corner(half[i], look, area);
            patch.D = Corner(half[Math.Min(i + 1, count - 1)], look, area);
        }
    }

    Patch.Vertex Corner(Vector2 at, in Look look, in TextureArea area)
    {
        var share = (at - At.XY()) / (2 * PoolRadius);
        return new(at.AtZ(0), new(float.Lerp(area.U0, area.U1, 0.5f + share.X), float.Lerp(area.V0, area.V1, 0.5f - share.Y)), look.Tint.Packed);
    }
}
