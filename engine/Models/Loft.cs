namespace Bravura.Engine;

/// <summary>Builds a solid. Every kind of them is one outline, repeated in rings along an axis.</summary>
sealed class Loft(string kind)
{
    public const int MostPoints = 512; // of one solid

    const float Sharp = 0.6f; // cosine; outlines that bend more keep a crease
    const float ShiningBevel = 5;

    readonly record struct Ring(float Scale, float Inset, float At);

    /// <summary>The box that it fills.</summary>
    public Vector3 From, To;
    /// <summary>A prism's outline, a lathe's radii and heights.</summary>
    public readonly List<Vector2> Pairs = [];
    public int Axis = 2, Sides, CornerSteps;
    public float Bevel = kind is "box" or "cylinder" or "prism" ? 4 : 0, Corner, Taper = kind == "cone" ? 0.1f : 1;

    Vector2 middle, half; // across the axis
    Vector2[] prism = [];
    float bevel;

    bool Curved => kind is "ball" or "dome" or "lathe";
    bool LowBevel => bevel > 0 && Axis != 2; // at the lower end too; a solid that stands upright needs none at its foot
    bool Shines => bevel >= ShiningBevel && Axis == 2; // a light line runs round its top

    public Solid Build(Finish finish)
    {
        if (Pairs.Count < (kind == "prism" ? 3 : kind == "lathe" ? 2 : 0)) throw new FormatException($"a {kind} needs more pairs such as 10,20");
        int u = (Axis + 1) % 3, v = (Axis + 2) % 3;
        (middle, half) = (new Vector2(From[u] + To[u], From[v] + To[v]) / 2, new Vector2(To[u] - From[u], To[v] - From[v]) / 2);
        if (kind == "lathe") half = new(Pairs.Max(pair => pair.X));
        if (kind == "prism")
        {
            prism = [.. Pairs.Select(pair => Axis == 1 ? new(pair.Y, pair.X) : pair)];
            if (Outlines.IsClockwise(prism)) Array.Reverse(prism);
            (middle, half) = (prism.Aggregate(Vector2.Add) / prism.Length, new(float.MaxValue));
        }
        bevel = Math.Min(Bevel, Math.Min(Math.Min(half.X, half.Y), To[Axis] - From[Axis]) * 0.45f);

        Vector3[] points =
        [
            .. from ring in Rings()
               from point in Outline(ring.Inset)
               let across = middle + point * ring.Scale
               select Vector3.Zero.WithElement(u, across.X).WithElement(v, across.Y).WithElement(Axis, ring.At),
        ];
        if (points.Length > MostPoints) throw new FormatException($"a solid has at most {MostPoints} points, this one {points.Length}");
        return Skin(finish, points, [.. Outline(0)]);
    }

    /// <summary>Around the middle, moved inwards by the inset.</summary>
    IEnumerable<Vector2> Outline(float inset)
    {
        if (kind == "prism") return prism.Select((point, i) => point - middle - inset * Outlines.Mitre(prism, i));
        var inner = half - new Vector2(inset);
        if (kind == "box")
            return Outlines.Box(inner, CornerSteps == 0 ? 0 : Math.Clamp(Corner - inset * 0.6f, 1, Math.Min(inner.X, inner.Y) - 0.1f), CornerSteps);
        int sides = Sides > 0 ? Sides : Math.Max(half.X, half.Y) switch { <= 14 => 8, <= 20 => 12, <= 30 => 16, _ => 20 };
        return Outlines.Circle(sides).Select(point => point * inner);
    }

    List<Ring> Rings()
    {
        var (low, high) = (From[Axis], To[Axis]);
        List<Ring> rings = kind switch
        {
            "ball" => Arc((low + high) / 2, -50, -10, 24, 50, 74),
            "dome" => Arc(low, 0, 26, 50, 74),
            "lathe" => [.. Pairs.Select(pair => new Ring(Math.Max(pair.X, 0.5f) / half.X, 0, pair.Y))],
            _ => [new(1, 0, LowBevel ? low + bevel : low), new(Taper, 0, high - bevel)],
        };
        if (LowBevel) rings.Insert(0, new(1, bevel, low));
        if (Shines) rings.Add(new(Taper, bevel * 0.7f, high));
        if (bevel > 0) rings.Add(new(Taper, Shines ? bevel + 1 : bevel, high));
        return rings;

        List<Ring> Arc(float centre, params float[] degrees) =>
            [.. degrees.Select(Angles.Direction).Select(way => new Ring(way.X, 0, centre + (high - centre) * way.Y))];
    }

    /// <summary>
    /// Stretches four-cornered faces from each ring to the next, and closes both ends with a lid. Faces share a vertex unless a crease
    /// parts them, and its normal is their weighted mean: lids and large faces weigh most, so they are lit as flat, and the bevel as round.
    /// </summary>
    Solid Skin(Finish finish, Vector3[] points, Vector2[] outline)
    {
        const int Smooth = -1, Cap = -2; // groups of faces that share vertices; at a crease each side is its own group, by its number
        const float SideWeight = 1, TopRimWeight = 20, LidWeight = 10_000;
        const float ShineTone = 0.3f, CapTone = 0.24f, ToneARing = 0.13f; // added to the paint's own
        const float Upright = 2; // how strongly the normals of what is round are bent upwards
        int[] twoTriangles = [0, 1, 2, 0, 2, 3];
        int around = outline.Length, last = points.Length / around - 1; // points lie ring after ring, from the bottom up
        var vertices = new List<(int Point, Vector3 Normal)>();
        var known = new Dictionary<(int Point, int Group), int>();
        var faces = new List<Solid.Face>();
        var leftOf = new Dictionary<(int From, int To), int>(); // the face on the left of an edge

        for (int ring = 0; ring < last; ring++)
            for (int i = 0; i < around; i++)
            {
                int side = i, a = ring * around + i, b = ring * around + (i + 1) % around;
                AddFace([a, b, b + around, a + around], point => Creased(point) ? side : Smooth, OnTop(a) ? TopRimWeight : SideWeight, twoTriangles);
            }
        var lid = Outlines.Fill(outline);
        AddFace([.. Enumerable.Range(last * around, around)], _ => bevel > 0 || Curved ? Smooth : Cap, LidWeight, lid);
        AddFace([.. Enumerable.Range(0, around).Reverse()], _ => LowBevel || kind == "ball" ? Smooth : Cap, LidWeight,
            lid.Select(i => around - 1 - i));

        var edges = from edge in leftOf
                    where edge.Key.From < edge.Key.To
                    select new Solid.Edge(edge.Key.From, edge.Key.To, edge.Value, leftOf[(edge.Key.To, edge.Key.From)]);
        return new(finish, points, [.. vertices.Select(vertex => Lit(vertex.Point, vertex.Normal))], [.. faces], [.. edges]);

        void AddFace(int[] loop, Func<int, int> groupOf, float weight, IEnumerable<int> triangles)
        {
            var area = loop.Select((point, i) => Vector3.Cross(points[point], points[loop[(i + 1) % loop.Length]])).Aggregate(Vector3.Add);
            var normal = Vector3.Normalize(area);
            var own = Array.ConvertAll(loop, point =>
            {
                if (known.TryAdd((point, groupOf(point)), vertices.Count)) vertices.Add((point, default));
                int vertex = known[(point, groupOf(point))];
                vertices[vertex] = (point, vertices[vertex].Normal + normal * (Curved ? 1 : weight * area.LengthSquared()));
                return vertex;
            });
            for (int i = 0; i < loop.Length; i++) leftOf[(loop[i], loop[(i + 1) % loop.Length])] = faces.Count;
            faces.Add(new(new(normal, -Vector3.Dot(normal, points[loop[0]])), [.. triangles.Select(i => own[i])]));
        }

        int RingOf(int point) => point / around;
        bool OnTop(int point) => RingOf(point) >= (Shines ? last - 1 : last);

        bool Creased(int point) =>
            !Curved && !(OnTop(point) && bevel > 0) && !(RingOf(point) == 0 && LowBevel)
            && Vector2.Dot(Outlines.Outward(outline, point + around - 1), Outlines.Outward(outline, point)) < Sharp;

        // Round solids are shaded in rings around a light top, not in stripes.
        Solid.Vertex Lit(int point, Vector3 normal) => kind is "ball" or "dome"
            ? new(point, Vector3.Normalize(normal) + Upright * Vector3.UnitZ, finish.Shift + CapTone - ToneARing * (last - RingOf(point)))
            : new(point, normal, finish.Shift + (Shines && RingOf(point) == last - 1 ? ShineTone : 0));
    }
}
