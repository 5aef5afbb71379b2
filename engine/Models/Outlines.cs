namespace Bravura.Engine;

/// <summary>Closed lines in the plane, anticlockwise.</summary>
static class Outlines
{
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Of radius 1, with a flat side at the bottom.</summary>
    public static IEnumerable<Vector2> Circle(int sides) =>
        Enumerable.Range(0, sides).Select(i => Angles.Direction((i + 0.5f) * 360 / sides - 90));

    /// <summary>A rectangle whose corners are arcs of so many steps.</summary>
    public static IEnumerable<Vector2> Box(Vector2 half, float radius, int steps) =>
        from quarter in Enumerable.Range(0, 4)
        from step in Enumerable.Range(0, steps + 1)
        let side = new Vector2(quarter is 0 or 3 ? 1 : -1, quarter < 2 ? 1 : -1)
        select side * (half - new Vector2(radius)) + radius * Angles.Direction((quarter + (float)step / Math.Max(1, steps)) * 90);

    public static bool IsClockwise(Vector2[] outline) => outline.Select((at, i) => Cross(at, outline[(i + 1) % outline.Length])).Sum() < 0;

    /// <summary>Where the edge that begins at this point faces.</summary>
    public static Vector2 Outward(Vector2[] outline, int edge)
    {
        var along = (outline[(edge + 1) % outline.Length] - outline[edge % outline.Length]).Unit();
        return new(along.Y, -along.X);
    }

    /// <summary>The way that a point goes when both its edges go outward by 1.</summary>
    public static Vector2 Mitre(Vector2[] outline, int at)
    {
        var (before, after) = (Outward(outline, at + outline.Length - 1), Outward(outline, at));
        return (before + after) / (1 + Vector2.Dot(before, after));
    }

    /// <summary>Triangles that fill an outline, also a concave one.</summary>
    public static List<int> Fill(Vector2[] outline)
    {
        List<int> left = [.. Enumerable.Range(0, outline.Length)], triangles = [];
        for (int i = 0, tries = 0; left.Count > 2; i++)
        {
            var (a, b, c) = (left[i % left.Count], left[(i + 1) % left.Count], left[(i + 2) % left.Count]);
            if (tries++ > left.Count) throw new FormatException("the outline crosses itself, or has three points in a line");
            if (!LeftOf(a, b, c) || left.Any(point => LeftOf(a, b, point) && LeftOf(b, c, point) && LeftOf(c, a, point))) continue;
            triangles.AddRange([a, b, c]);
            left.Remove(b);
            tries = 0;
        }
        return triangles;

        bool LeftOf(int a, int b, int c) => Cross(outline[b] - outline[a], outline[c] - outline[a]) > 0;
    }
}
