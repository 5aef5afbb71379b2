using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>A band through world points.</summary>
public sealed class LineRenderer : Renderer
{
    /// <summary>Two renderers may share one list, so that one line lies on the other.</summary>
    public List<Vector3> Points { get; init; } = [];
    public float StartWidth { get; set; } = 0.1f;
    public float EndWidth { get; set; } = 0.1f;
    public Color StartTint { get; set; } = Color.White;
    public Color EndTint { get; set; } = Color.White;
    /// <summary>Repeated along the line, as high as the line is wide.</summary>
    public Sprite? Sprite { get; set; }
    /// <summary>World units that one repetition takes; null keeps the picture's proportions.</summary>
    public float? PictureLength { get; set; }
    /// <summary>Moves the pictures along the line; 1 is the length of one.</summary>
    public float Scroll { get; set; }

    private protected override void Record(Pass pass, in Look look)
    {
        var points = CollectionsMarshal.AsSpan(Points);
        float length = 0;
        for (int i = 1; i < points.Length; i++) length += Vector2.Distance(points[i - 1].XY(), points[i].XY());
        if (length < 1e-5f) return;

        ushort texture = (Sprite?.Band ?? Texture.White).Id;
        float picture = Sprite == null ? 1 : PictureLength ?? Math.Max(StartWidth, EndWidth) * Sprite.Size.X / Sprite.Size.Y;
        float gone = 0;
        var (left, right) = Ends(points, 0, ahead: true, 0, length, picture, look);
        for (int i = 1; i < points.Length; i++)
        {
            gone += Vector2.Distance(points[i - 1].XY(), points[i].XY());
            var (nextLeft, nextRight) = Ends(points, i, ahead: false, gone, length, picture, look);
            ref var patch = ref pass.AddPatch(look, points[i].Z);
            patch.A = left;
            patch.B = nextLeft;
            patch.C = nextRight;
            patch.D = right;
            patch.Texture = texture;
            (left, right) = Ends(points, i, ahead: true, gone, length, picture, look);
        }
    }

    /// <summary>The two edges of the band at a point, mitred where two parts of the line meet. Where it turns back, each part ends square.</summary>
    /// <param name="ahead">For the part that begins at the point, not for the one that ends there.</param>
    (Patch.Vertex, Patch.Vertex) Ends(ReadOnlySpan<Vector3> points, int at, bool ahead, float gone, float length, float picture, in Look look)
    {
        var point = points[at].XY();
        var before = at > 0 ? (point - points[at - 1].XY()).Unit() : default;
        var after = at < points.Length - 1 ? (points[at + 1].XY() - point).Unit() : default;
        bool square = before == default || after == default || Vector2.Dot(before, after) < -0.2f;
        var along = !square ? (before + after).Unit() : after != default && (ahead || before == default) ? after : before;
        var across = new Vector2(-along.Y, along.X);
        float bend = square ? 1 : Vector2.Dot(along, after);
        float share = gone / length;
        var half = across * (Vectors.Lerp(StartWidth, EndWidth, share) / 2 / bend);
        uint tint = (Color.Lerp(StartTint, EndTint, share) * look.Tint).Packed;
        float u = gone / picture - Scroll;
        return (new((point + half).AtZ(points[at].Z), new(u, 0), tint), new((point - half).AtZ(points[at].Z), new(u, 1), tint));
    }
}
