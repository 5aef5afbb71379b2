using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Vector2 = System.Numerics.Vector2;

namespace Bravura.Engine;

public sealed class BoxCollider(float width, float height) : Collider
{
    Vector2 size = new(width, height);
    Vector2 half;

    public BoxCollider(float side) : this(side, side) { }

    public Vector2 Size { get => size; set { if (size == value) return; size = value; Reshape(); } }

    internal Vector2 Half => half;
    private protected override Vector2 Extent => half;
    private protected override void Scaled(Vector2 scale) => half = Vector2.Max(Vector2.Abs(size) * scale / 2, new(0.001f));

    public override (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var place = Place;
            var right = Vector2.Abs(place.Right);
            var reach = new Vector2(right.X * half.X + right.Y * half.Y, right.Y * half.X + right.X * half.Y);
            return (place.At - reach, place.At + reach);
        }
    }

    public override Vector2 ClosestPoint(Vector2 point) => Place.NearestInBox(half, point);

    private protected override Shape NewShape() => new PolygonShape(new Vertices([new(1, -1), new(1, 1), new(-1, 1), new(-1, -1)]), 1);

    private protected override void Fill(Shape shape)
    {
        var (box, place) = ((PolygonShape)shape, Placement);
        var (corners, normals) = (box.Vertices, box.Normals);
        corners[0] = place.ToWorld(new(half.X, -half.Y)).ToLib();
        corners[1] = place.ToWorld(half).ToLib();
        corners[2] = place.ToWorld(new(-half.X, half.Y)).ToLib();
        corners[3] = place.ToWorld(-half).ToLib();
        normals[0] = place.Right.ToLib();
        normals[1] = place.Turned(Vector2.UnitY).ToLib();
        normals[2] = -normals[0];
        normals[3] = -normals[1];
        box.Density = 1; // makes it work out its middle and mass again
    }
}
