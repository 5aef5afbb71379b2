namespace Bravura.Game;

/// <summary>An upright rectangle, in cells.</summary>
public readonly record struct CellBox(Vector2 From, Vector2 To)
{
    public static readonly CellBox Everything = new(new(float.MinValue), new(float.MaxValue)), Nothing = new(Everything.To, Everything.From);

    public static CellBox Around(Vector2 middle, Vector2 half) => new(middle - half, middle + half);
    public static CellBox Around(Vector2 middle, float half) => Around(middle, new Vector2(half));

    public bool IsEmpty => From.X >= To.X || From.Y >= To.Y;
    public CellBox Within(CellBox other) => new(Vector2.Max(From, other.From), Vector2.Min(To, other.To));
    public CellBox With(CellBox other) => new(Vector2.Min(From, other.From), Vector2.Max(To, other.To));

    /// <summary>Shows a picture that fills it, but only what lies within <paramref name="keep"/>: every pixel costs.</summary>
    public void Draw(Pass pass, int layer, int order, in TextureArea area, CellBox keep, uint tint = uint.MaxValue, bool silhouette = false)
    {
        const float side = GlobalCommons.GRID_SIZE;
        var kept = Within(keep);
        var (low, high) = (kept.From * side, kept.To * side);
        if (kept.IsEmpty || !pass.Sees((low + high) / 2, (high - low) / 2)) return;
        Vector2 first = (kept.From - From) / (To - From), last = (kept.To - From) / (To - From);
        ref var quad = ref pass.Add(layer, order, 0);
        quad.Place(Matrix4x4.Identity, low.X, low.Y, high.X, high.Y);
        (quad.Area, quad.Tint) = (area.Part(first.X, 1 - last.Y, last.X, 1 - first.Y), tint);
        if (silhouette) quad.Flash = byte.MaxValue;
    }
}
