namespace Bravura.Engine;

/// <summary>
/// Keeps its object visible under smoke (<see cref="ParticleSystem.IsSmoke"/>): the more smoke lies over the object, the fainter each
/// puff there is drawn.
/// </summary>
public sealed class Clearing(float radius) : Component
{
    const float ThickestPuff = 0.6f; // largest share of its alpha that a puff keeps over the object
    const float ThickestVeil = 0.3f; // how much of the object all puffs together may hide, roughly
    const float Rim = 0.2f;          // units: over this distance the thinning sets in as a puff drifts across the object's edge

    static readonly List<Clearing> all = [];

    Vector2 middle;
    float smoke; // over the object in this frame; 1 is as much as one opaque puff that covers it all

    float Radius => radius;

    protected internal override void Activated() => all.Add(this);
    protected internal override void Deactivated() => all.Remove(this);
    protected internal override void Update() => (middle, smoke) = (Owner.Position2D, 0);

    /// <summary>Counts a puff of smoke. Called for every puff once a frame, after the updates.</summary>
    internal static void Count(Vector2 at, float size, float alpha)
    {
        foreach (var clearing in all)
            if (clearing.Overlap(at, size) is > 0 and var overlap)
                clearing.smoke += alpha * overlap * Math.Min(1, size * size / (4 * clearing.Radius * clearing.Radius));
    }

    /// <summary>The share of its alpha that a puff keeps.</summary>
    internal static float Thinning(Vector2 at, float size)
    {
        float kept = 1;
        foreach (var clearing in all)
            if (clearing.Overlap(at, size) is > 0 and var overlap)
                kept = Math.Min(kept, float.Lerp(1, Math.Min(ThickestPuff, ThickestVeil / (clearing.smoke + 1e-3f)), overlap));
        return kept;
    }

    float Overlap(Vector2 at, float size)
    {
        float reach = radius + size / 2 + Rim / 2, squared = Vector2.DistanceSquared(at, middle);
        return squared >= reach * reach ? 0 : Math.Min(1, (reach - MathF.Sqrt(squared)) / Rim);
    }
}
