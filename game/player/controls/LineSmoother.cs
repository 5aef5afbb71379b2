namespace Bravura.Game;

public static class LineSmoother
{
    /// <summary>Fills a line with a smooth curve through all points, with a point about every <paramref name="segmentSize"/> units.</summary>
    public static void SmoothLine(List<Vector2> points, float segmentSize, List<Vector3> line)
    {
        line.Clear();
        for (int i = 0; i < points.Count; i++)
        {
            line.Add(points[i].AtZ(0));
            if (i == points.Count - 1) break;
            int segments = (int)(Vector2.Distance(points[i], points[i + 1]) / segmentSize);
            for (int s = 1; s < segments; s++)
                line.Add(Between(points[i], Tangent(points, i), points[i + 1], Tangent(points, i + 1), s / (float)segments).AtZ(0));
        }
    }

    /// <summary>The mean of the two segments that meet there.</summary>
    static Vector2 Tangent(List<Vector2> points, int at)
    {
        int before = Math.Max(at - 1, 0), after = Math.Min(at + 1, points.Count - 1);
        return (points[after] - points[before]) / (after - before);
    }

    static Vector2 Between(Vector2 from, Vector2 fromTangent, Vector2 to, Vector2 toTangent, float t)
    {
        float t2 = t * t, t3 = t2 * t;
        return from * (2 * t3 - 3 * t2 + 1) + fromTangent * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + toTangent * (t3 - t2);
    }
}
