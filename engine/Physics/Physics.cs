using nkast.Aether.Physics2D.Collision;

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
    const float LongestRay = 1000; // longer ones lose precision

    // Queries run one at a time; the library calls back for each candidate. Cached, so that queries make no garbage.
    static readonly BroadPhaseRayCastCallback visitRay = VisitRay;
    static readonly BroadPhaseQueryCallback visitArea = VisitArea;
    static readonly RayHit[] one = new RayHit[1];
    static readonly List<Collider> atPoint = [];
    static int mask;

    static RayHit[] hits = one;
    static int hitCount;
    static float length;
    static Vector2 direction;

    // The area asked about: a box, or a circle if it has no size.
    static Frame area;
    static Vector2 half;
    static float radius;
    static Collider? asking;
    static List<Collider> found = atPoint;

    static IBroadPhase BroadPhase => Simulation.World.ContactManager.BroadPhase;

    /// <summary>Pulls at all dynamic bodies, in units per second squared. A world seen from above has none.</summary>
    public static Vector2 Gravity
    {
        get => Simulation.World.Gravity.ToGame();
        set => Simulation.World.Gravity = value.ToLib();
    }

    /// <summary>The nearest collider along a ray; one that contains its origin counts, at distance 0.</summary>
    public static bool RayCast(Vector2 from, Vector2 direction, float length, int mask, out RayHit hit)
    {
        bool any = RayCastAll(from, direction, length, mask, one) > 0;
        hit = any ? one[0] : default;
        return any;
    }

    /// <summary>All colliders along a ray, nearest first; returns how many fitted into the buffer.</summary>
    public static int RayCastAll(Vector2 from, Vector2 direction, float length, int mask, RayHit[] hits)
    {
        float scale = direction.Length();
        if (!(scale > 1e-12f) || !float.IsFinite(scale) || !(length > 0) || !float.IsFinite(from.X + from.Y)) return 0;
        Physics.direction = direction / scale;
        Physics.length = MathF.Min(length, LongestRay);
        Physics.mask = mask;
        (Physics.hits, hitCount) = (hits, 0);
        var ray = new RayCastInput { Point1 = from.ToLib(), Point2 = (from + Physics.direction * Physics.length).ToLib(), MaxFraction = 1 };
        BroadPhase.RayCast(visitRay, ref ray);
        return hitCount;
    }

    static float VisitRay(ref RayCastInput ray, int proxy)
    {
        const float goOn = -1;
        var fixture = BroadPhase.GetProxy(proxy).Fixture;
        if (((int)fixture.CollisionCategories & mask) == 0) return goOn;
        var hit = new RayHit { Collider = (Collider)fixture.Tag };
        var origin = ray.Point1;
        if (fixture.TestPoint(ref origin)) hit.Normal = -direction;
        else if (fixture.RayCast(out var output, ref ray, 0)) (hit.Distance, hit.Normal) = (output.Fraction * length, output.Normal.ToGame());
        else return goOn;
        hit.Point = origin.ToGame() + direction * hit.Distance;

        if (hitCount == hits.Length && hits[^1].Distance <= hit.Distance) return goOn;
        if (hitCount < hits.Length) hitCount++;
        int at = hitCount - 1;
        for (; at > 0 && hits[at - 1].Distance > hit.Distance; at--) hits[at] = hits[at - 1];
        hits[at] = hit;
        return hitCount == hits.Length ? hits[^1].Distance / length : goOn; // nothing farther away counts any more
    }

    public static Collider? OverlapPoint(Vector2 point, int mask = AllLayers)
    {
        atPoint.Clear();
        OverlapCircle(point, 0, mask, atPoint);
        return atPoint.Count > 0 ? atPoint[0] : null;
    }

    /// <summary>Adds every collider that the circle touches to the caller's list.</summary>
    public static void OverlapCircle(Vector2 centre, float radius, int mask, List<Collider> found) =>
        Overlap(new(centre, Vector2.UnitX), default, radius, null, mask, found);

    /// <summary>Adds every collider that the box, turned by so many degrees, touches to the caller's list.</summary>
    public static void OverlapBox(Vector2 centre, Vector2 size, float rotation, int mask, List<Collider> found) =>
        Overlap(new(centre, rotation), size / 2, 0, null, mask, found);

    internal static void Overlap(Collider collider, int mask, List<Collider> found) =>
        Overlap(collider.Place, (collider as BoxCollider)?.Half ?? (collider as CornerCollider)?.Half ?? default,
            (collider as CircleCollider)?.Reach ?? 0, collider, mask, found);

    static void Overlap(Frame area, Vector2 half, float radius, Collider? asking, int mask, List<Collider> found)
    {
        Physics.area = area;
        Physics.half = half;
        Physics.radius = radius;
        Physics.asking = asking;
        Physics.mask = mask;
        Physics.found = found;
        var reach = new Vector2(half.Length() + radius);
        var around = new AABB((area.At - reach).ToLib(), (area.At + reach).ToLib());
        BroadPhase.Query(visitArea, ref around);
    }

    static bool VisitArea(int proxy)
    {
        var fixture = BroadPhase.GetProxy(proxy).Fixture;
        var collider = (Collider)fixture.Tag;
        if (collider != asking && ((int)fixture.CollisionCategories & mask) != 0 && Meets(collider)) found.Add(collider);
        return true;
    }

    static bool Meets(Collider collider)
    {
        if (half == default) return IsWithin(collider.ClosestPoint(area.At), area.At, radius);
        if (collider is BoxCollider box) return Frame.BoxesMeet(area, half, box.Place, box.Half);
        if (collider is CornerCollider corner) return Frame.BoxesMeet(area, half, corner.Place, corner.Half) && corner.IsCrossedBy(area, half);
        var centre = collider.Place.At;
        return IsWithin(area.NearestInBox(half, centre), centre, ((CircleCollider)collider).Reach);
    }

    static bool IsWithin(Vector2 a, Vector2 b, float distance) => Vector2.DistanceSquared(a, b) <= distance * distance;

    /// <summary>Runs the steps of 0.02 s that are due.</summary>
    internal static void Advance(float gameTime) => Simulation.Advance(gameTime);

    /// <summary>Nothing meets or finds a destroyed object any more; those who touched it are told.</summary>
    internal static void Leave(SceneObject it)
    {
        Simulation.Leave(it);
        Touching.Deliver();
    }

    internal static void Reset() => Simulation.Reset();
}
