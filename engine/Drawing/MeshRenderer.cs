using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>Triangles that may change every frame, in the object's space.</summary>
public sealed class MeshRenderer : Renderer
{
    Patch.Vertex[] corners = [];

    public Mesh Mesh { get; set; } = new();
    public Sprite? Sprite { get; set; }

    private protected override void Record(Pass pass, in Look look)
    {
        var points = CollectionsMarshal.AsSpan(Mesh.Points);
        if (points.Length == 0) return;
        var world = Owner.World;
        var area = Sprite?.Area(Mesh.PixelsOfPicture(pass.PixelsPerUnit)) ?? TextureArea.White;
        if (corners.Length < points.Length) corners = new Patch.Vertex[Math.Max(points.Length, corners.Length * 2)]; // many grow a little each frame
        uint plain = look.Tint.Packed;
        for (int i = 0; i < points.Length; i++)
        {
            var uv = i < Mesh.TexturePoints.Count ? Mesh.TexturePoints[i] : default;
            corners[i] = new(Vector3.Transform(points[i], world), new(area.U0 + (area.U1 - area.U0) * uv.X, area.V0 + (area.V1 - area.V0) * uv.Y),
                i < Mesh.Colors.Count ? (Mesh.Colors[i] * look.Tint).Packed : plain);
        }

        var triangles = CollectionsMarshal.AsSpan(Mesh.Triangles);
        for (int i = 0; i + 2 < triangles.Length; i += 3)
        {
            ref var a = ref corners[triangles[i]];
            ref var b = ref corners[triangles[i + 1]];
            ref var c = ref corners[triangles[i + 2]];
            ref var d = ref c;
            // Two triangles that share the edge from a to c are one patch.
            if (i + 5 < triangles.Length && triangles[i + 3] == triangles[i] && triangles[i + 4] == triangles[i + 2])
            {
                d = ref corners[triangles[i + 5]];
                i += 3;
            }
            var from = Vector3.Min(Vector3.Min(a.At, b.At), Vector3.Min(c.At, d.At));
            var to = Vector3.Max(Vector3.Max(a.At, b.At), Vector3.Max(c.At, d.At));
            if (!pass.Sees(((from + to) / 2).XY(), ((to - from) / 2).XY())) continue;
            ref var patch = ref pass.AddPatch(look, world.M43);
            patch.A = a;
            patch.B = b;
            patch.C = c;
            patch.D = d;
            patch.Texture = area.Texture;
        }
    }
}

public sealed class Mesh
{
    public readonly List<Vector3> Points = [];
    /// <summary>0 to 1 over the sprite, y down.</summary>
    public readonly List<Vector2> TexturePoints = [];
    public readonly List<Color> Colors = [];
    public readonly List<int> Triangles = [];

    /// <summary>Adds its corners, clockwise from the upper left, and two triangles.</summary>
    public void AddRectangle(float left, float bottom, float right, float top)
    {
        int first = Points.Count;
        Points.Add(new(left, top, 0));
        Points.Add(new(right, top, 0));
        Points.Add(new(right, bottom, 0));
        Points.Add(new(left, bottom, 0));
        foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) Triangles.Add(first + corner);
    }

    public void Clear()
    {
        Points.Clear();
        TexturePoints.Clear();
        Colors.Clear();
        Triangles.Clear();
    }

    /// <summary>How wide the whole picture would be on the screen, judged by the first triangle.</summary>
    internal float PixelsOfPicture(float pixelsPerUnit)
    {
        if (Triangles.Count < 3 || TexturePoints.Count < 3) return 1;
        float shown = Vector3.Distance(Points[Triangles[0]], Points[Triangles[1]]) + Vector3.Distance(Points[Triangles[1]], Points[Triangles[2]]);
        float taken = Vector2.Distance(TexturePoints[Triangles[0]], TexturePoints[Triangles[1]])
            + Vector2.Distance(TexturePoints[Triangles[1]], TexturePoints[Triangles[2]]);
        return taken < 1e-6f ? 1 : shown / taken * pixelsPerUnit;
    }
}
