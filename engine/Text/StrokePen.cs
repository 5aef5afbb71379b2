namespace Bravura.Engine;

/// <summary>Makes the outlines of strokes with round ends. The pen of each spot is half the width of the stroke.</summary>
static class StrokePen
{
    /// <summary>
    /// One or two surfaces, to be filled together (non-zero). The stroke is first made too thin by a margin, then widened by it:
    /// that rounds its corners.
    /// </summary>
    public static IEnumerable<Vector2[]> Outline(Stroke stroke, float margin)
    {
        var (line, back) = (stroke.Line, stroke.Line.Reverse());
        Spot[][] rings = stroke.Closed ? [line, [.. back]] : [[.. line, .. back.Skip(1).SkipLast(1)]]; // open strokes: there and back again
        foreach (var ring in rings)
        {
            var thin = Edge([.. ring.Select(spot => spot with { Pen = Math.Max(spot.Pen - margin, 0.1f) })], round: false);
            yield return Edge([.. thin.Select(point => new Spot(point, margin))], round: true);
        }
    }

    /// <summary>The line drawn by somebody who walks round a ring and holds the pen out to the left.</summary>
    static Vector2[] Edge(Spot[] ring, bool round)
    {
        var edge = new List<Vector2>();
        void Add(Vector2 point)
        {
            if (edge.Count == 0 || Vector2.Distance(edge[^1], point) > 0.2f) edge.Add(point);
        }

        for (int i = 0; i < ring.Length; i++)
        {
            var (at, half, _) = ring[i];
            Vector2 come = at - ring[(i + ring.Length - 1) % ring.Length].At, go = ring[(i + 1) % ring.Length].At - at;
            float step = Math.Max(come.Length(), go.Length());
            (come, go) = (Vector2.Normalize(come), Vector2.Normalize(go));
            Vector2 left1 = new(-come.Y, come.X), left2 = new(-go.Y, go.X);
            float open = 1 + Vector2.Dot(come, go), right = Vector2.Dot(come, left2);

            if (open < 0.001f || round && open < 1.9f && right > 0) // an end, or a corner to be rounded
            {
                float turn = MathF.Acos(Math.Clamp(open - 1, -1, 1));
                int steps = 2 + (int)(turn * 4);
                for (int s = 0; s <= steps; s++) Add(at + half * (left1 * MathF.Cos(turn * s / steps) + come * MathF.Sin(turn * s / steps)));
            }
            else if (open < 0.8f && right > 0) // the tip of a sharp corner is cut off level or upright
            {
                var tip = come - go;
                tip = MathF.Abs(tip.X) > MathF.Abs(tip.Y) ? new(MathF.Sign(tip.X), 0) : new(0, MathF.Sign(tip.Y));
                Add(at + half * (left1 + come * (1 - Vector2.Dot(left1, tip)) / Math.Max(Vector2.Dot(come, tip), 0.05f)));
                Add(at + half * (left2 - go * (1 - Vector2.Dot(left2, tip)) / Math.Max(-Vector2.Dot(go, tip), 0.05f)));
            }
            else
            {
                if (right < 0 && open > 1.7f) half = Math.Min(half, step / 2 * open / -right); // a bend narrower than the pen: stop at its middle
                Add(at + (left1 + left2) * (half / Math.Max(open, 0.1f)));
            }
        }
        return [.. edge];
    }
}
