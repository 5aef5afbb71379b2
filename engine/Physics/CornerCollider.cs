using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Vector2 = System.Numerics.Vector2;

namespace Bravura.Engine;

/// <summary>Half a square, cut along a diagonal: what is left lies around one of its corners, right (1) or left (-1), upper (1) or lower (-1).</summary>
public sealed class CornerCollider(float side, int right, int up) : Collider
{
    readonly Vector2 corner = new(right, up);
    float half;

    internal Vector2 Half => new(half);
    private protected override Vector2 Extent => new(half);
    private protected override void Scaled(Vector2 scale) => half = MathF.Max(side * MathF.Max(scale.X, scale.Y) / 2, 0.001f);

    public override (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var place = Place;
            Vector2 a = place.ToWorld(corner * half), b = place.ToWorld(corner * new Vector2(half, -half)),
                c = place.ToWorld(corner * new Vector2(-half, half));
            return (Vector2.Min(a, Vector2.Min(b, c)), Vector2.Max(a, Vector2.Max(b, c)));
        }
    }

    public override Vector2 ClosestPoint(Vector2 point)
    {
        var place = Place;
        var local = place.ToLocal(point);
        float beyond = Math.Min(0, Vector2.Dot(local, corner)); // negative on the empty side of the cut
        var inside = Vector2.Clamp(local - corner * beyond / 2, -Half, Half);
        return inside == local ? point : place.ToWorld(inside);
    }

    /// <summary>Does the box reach over the cut, onto the solid half?</summary>
    internal bool IsCrossedBy(Frame box, Vector2 half)
    {
        var towards = box.TurnedBack(Place.Turned(corner));
        return Vector2.Dot(box.At - Place.At, Place.Turned(corner)) + Vector2.Dot(Vector2.Abs(towards), half) >= 0;
    }

    private protected override Shape NewShape() => new PolygonShape(new Vertices([new(1, 1), new(-1, 1), new(1, -1)]), 1);

    private protected override void Fill(Shape shape)
    {
        var (triangle, place) = ((PolygonShape)shape, Placement);
        // Counter-clockwise, from the right angle on
        Vector2 next = corner * (corner.X == corner.Y ? new Vector2(-half, half) : new Vector2(half, -half)), last = -next;
        triangle.Vertices = new Vertices([place.ToWorld(corner * half).ToLib(), place.ToWorld(next).ToLib(), place.ToWorld(last).ToLib()]);
    }
}
