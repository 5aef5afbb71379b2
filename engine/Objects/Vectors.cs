namespace Bravura.Engine;

public static class Vectors
{
    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);
    public static Vector3 AtZ(this Vector2 v, float z) => new(v, z);
    public static Vector3 AtZ(this Vector3 v, float z) => new(v.X, v.Y, z);

    /// <summary>Length 1 in the same direction; zero stays zero.</summary>
    public static Vector2 Unit(this Vector2 v)
    {
        float length = v.Length();
        return length < 1e-5f ? default : v / length;
    }

    /// <summary>A straight step towards the target, reaching it exactly when nearer.</summary>
    public static Vector2 Towards(Vector2 from, Vector2 to, float atMost)
    {
        var way = to - from;
        float length = way.Length();
        return length <= atMost || length == 0 ? to : from + way / length * atMost;
    }

    public static float Towards(float from, float to, float atMost) => MathF.Abs(to - from) <= atMost ? to : from + MathF.Sign(to - from) * atMost;

    public static float Lerp(float from, float to, float part) => from + (to - from) * Math.Clamp(part, 0, 1);
}
