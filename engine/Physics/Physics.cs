namespace Bravura.Engine;

public struct RayHit
{
    public Collider Collider;
    public Vector2 Point, Normal;
    public float Distance;
}

/// <summary>The world of bodies. Masks are bits of <see cref="Layers"/>; buffers belong to the caller.</summary>
public static class Physics
{
    public const int AllLayers = -1;

    /// <summary>The nearest collider along a ray; one that contains its origin counts, at distance 0.</summary>
    public static bool RayCast(Vector2 from, Vector2 direction, float length, int mask, out RayHit hit)
    {
        hit = default;
        return false;
    }

    /// <summary>All colliders along a ray, nearest first; returns how many fitted into the buffer.</summary>
    public static int RayCastAll(Vector2 from, Vector2 direction, float length, int mask, RayHit[] hits) => 0;

    public static Collider? OverlapPoint(Vector2 point, int mask = AllLayers) => null;
    /// <summary>Adds every collider that the circle touches to the caller's list.</summary>
    public static void OverlapCircle(Vector2 centre, float radius, int mask, List<Collider> found) { }
    public static void OverlapBox(Vector2 centre, Vector2 size, float rotation, int mask, List<Collider> found) { }

    internal static void Advance(float gameTime)
    {
    }

    internal static void Reset() { }
}
