using LibTransform = nkast.Aether.Physics2D.Common.Transform;

namespace Bravura.Engine;

/// <summary>A place and a turn in the plane. The turn is kept as the direction of the x axis.</summary>
readonly struct Frame(Vector2 at, Vector2 right)
{
    public readonly Vector2 At = at, Right = right;

    public Frame(Vector2 at, float degrees) : this(at, Angles.Direction(degrees)) { }
    public Frame(in LibTransform place) : this(new(place.p.X, place.p.Y), new Vector2(place.q.R, place.q.i)) { }

    public Vector2 Turned(Vector2 v) => new(v.X * Right.X - v.Y * Right.Y, v.X * Right.Y + v.Y * Right.X);
    public Vector2 TurnedBack(Vector2 v) => new(v.X * Right.X + v.Y * Right.Y, v.Y * Right.X - v.X * Right.Y);
    public Vector2 ToWorld(Vector2 local) => At + Turned(local);
    public Vector2 ToLocal(Vector2 point) => TurnedBack(point - At);

    /// <summary>The point nearest to a point in a box that stands here; the point itself if it lies inside.</summary>
    public Vector2 NearestInBox(Vector2 half, Vector2 point)
    {
        var local = ToLocal(point);
        var inside = Vector2.Clamp(local, -half, half);
        return inside == local ? point : ToWorld(inside);
    }

    public static bool BoxesMeet(in Frame a, Vector2 halfA, in Frame b, Vector2 halfB) => !AreParted(a, halfA, b, halfB) && !AreParted(b, halfB, a, halfA);

    /// <summary>Does a side of the first box lie between the two?</summary>
    static bool AreParted(in Frame a, Vector2 halfA, in Frame b, Vector2 halfB)
    {
        var way = Vector2.Abs(a.ToLocal(b.At));
        var right = Vector2.Abs(a.TurnedBack(b.Right));
        var reach = halfA + new Vector2(right.X * halfB.X + right.Y * halfB.Y, right.Y * halfB.X + right.X * halfB.Y);
        return way.X > reach.X || way.Y > reach.Y;
    }

    public static Frame operator *(Frame above, Frame below) => new(above.ToWorld(below.At), above.Turned(below.Right));
}
