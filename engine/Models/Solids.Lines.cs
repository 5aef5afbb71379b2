namespace Bravura.Engine;

public sealed partial class Solids
{
    const float InkWidth = 5.3f, SoftWidth = 2, InkLift = 7, SoftLift = 4.2f; // picture units
    const float ThinnestLine = 1.1f; // pixels

    readonly (int From, int To)[] rim = new (int, int)[2 * Loft.MostPoints];
    readonly Vector3[] outward = new Vector3[Loft.MostPoints]; // of each point on the rim: the weighted sum of its edges' normals; Z sums the weights

    /// <summary>Draws the outline: a band with smooth sides along the edges between seen and unseen faces. It also hides the jagged pixels there.</summary>
    void Outline(Batch batch, Solid solid, bool mirrored, float share, in Coat coat)
    {
        int edges = FindRim(solid, mirrored);
        bool inked = solid.Finish.Inked;
        float wide = Math.Max(ThinnestLine, (inked ? InkWidth : SoftWidth) * pixelsPerUnit * share);
        float inside = inked ? ThinnestLine : (wide + 1) / 2;
        int section = Math.Min((int)(wide + 0.5f), ToneSheet.WidestLine);
        var color = inked ? Color.Ink : Color.Lerp(ToneSheet.Dark(solid.Finish.Row(coat)), Color.White, coat.Flash);
        var inner = new Corner { Tint = color.WithAlpha(coat.Alpha * 1.6f).Packed, UV = new(0.5f / ToneSheet.Width, ToneSheet.V(section)) };
        var outer = inner with { UV = new((section + 1.5f) / ToneSheet.Width, inner.UV.Y) };

        made.AsSpan(0, solid.Points.Length).Fill(-1);
        for (int i = 0; i < edges; i++)
        {
            int from = Across(rim[i].From), to = Across(rim[i].To);
            batch.Indices.AddRange(from, to, to + 1, from, to + 1, from + 1);
        }

        // The first of the two corners that span the band at a point.
        int Across(int point)
        {
            if (made[point] >= 0) return made[point];
            var mean = outward[point].XY() / outward[point].Z;
            var pixel = (mean / Math.Max(mean.LengthSquared(), 0.45f) / halfScreen).AtZ(0);
            var at = Lifted(projected[point], inked ? InkLift : SoftLift);
            batch.Corners.Add(inner with { At = at - pixel * inside });
            batch.Corners.Add(outer with { At = at + pixel * (wide + 1 - inside) });
            return made[point] = batch.Corners.Count - 2;
        }
    }

    /// <summary>Fills <see cref="rim"/> and <see cref="outward"/>, and returns the number of edges in the rim.</summary>
    int FindRim(Solid solid, bool mirrored)
    {
        int count = 0;
        var pixels = mirrored ? -halfScreen : halfScreen;
        outward.AsSpan(0, solid.Points.Length).Clear();
        foreach (var (a, b, left, right) in solid.Edges)
        {
            if (facing[left] == facing[right]) continue;
            var (from, to) = rim[count++] = facing[left] ? (a, b) : (b, a);
            var along = (projected[to] - projected[from]).XY() * pixels;
            float length = along.Length() + 1e-4f, weight = Math.Min(length, 2); // an edge seen from its end has no direction
            var push = new Vector3(along.Y / length, -along.X / length, 1) * weight;
            outward[from] += push;
            outward[to] += push;
        }
        return count;
    }
}
