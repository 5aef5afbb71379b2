namespace Bravura.Engine;

/// <summary>Angles in degrees, counter-clockwise, 0 along x.</summary>
public static class Angles
{
    public const float Radians = MathF.PI / 180;

    public static Quaternion TurnZ(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Radians / 2);
        return new(0, 0, sin, cos);
    }

    /// <summary>The turn about z, 0 up to 360.</summary>
    public static float AboutZ(Quaternion turn) => Wrap(2 * MathF.Atan2(turn.Z, turn.W) / Radians);

    /// <summary>The same angle within 0 up to 360.</summary>
    public static float Wrap(float degrees)
    {
        degrees %= 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }

    /// <summary>The short way from one angle to the other, -180 to 180.</summary>
    public static float Between(float from, float to)
    {
        float way = Wrap(to - from);
        return way > 180 ? way - 360 : way;
    }

    /// <summary>The angle between two directions, 0 to 180; 0 if one of them has no length.</summary>
    public static float Between(Vector2 a, Vector2 b) => a == default || b == default ? 0 : MathF.Abs(Between(Of(a), Of(b)));

    public static float Of(Vector2 direction) => MathF.Atan2(direction.Y, direction.X) / Radians;

    public static Vector2 Direction(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Radians);
        return new(cos, sin);
    }

    public static Vector2 Rotate(this Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Radians);
        return new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    /// <summary>Turns at most so far towards the other angle, the short way.</summary>
    public static float Towards(float from, float to, float atMost) => from + Math.Clamp(Between(from, to), -atMost, atMost);
}
