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

    public static Frame operator *(Frame above, Frame below) => new(above.ToWorld(below.At), above.Turned(below.Right));
}
