namespace Bravura.Engine;

/// <summary>A closed body of a model.</summary>
public sealed record Solid(Finish Finish, Vector3[] Points, Solid.Vertex[] Vertices, Solid.Face[] Faces, Solid.Edge[] Edges)
{
    /// <summary>A point with the normal that some of its faces share. At a crease, one point has several vertices.</summary>
    public readonly record struct Vertex(int Point, Vector3 Normal, float Shift);
    /// <summary>Three vertices for each triangle, anticlockwise as seen from outside.</summary>
    public readonly record struct Face(Plane Plane, int[] Triangles);
    /// <summary>From point to point, anticlockwise round its left face.</summary>
    public readonly record struct Edge(int From, int To, int Left, int Right);

    public Solid Moved(Matrix4x4 by) => new(
        Finish,
        [.. Points.Select(point => Vector3.Transform(point, by))],
        [.. Vertices.Select(vertex => vertex with { Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, by)) })],
        [.. Faces.Select(face => face with { Plane = Plane.Transform(face.Plane, by) })],
        by.GetDeterminant() > 0 ? Edges : [.. Edges.Select(edge => edge with { From = edge.To, To = edge.From })]);
}
