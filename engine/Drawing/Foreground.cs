namespace Bravura.Engine;

/// <summary>
/// Marks the one object that must never be lost from sight. A particle that would cover it (<see cref="ParticleSystem.GoesBehind"/>) keeps
/// all its colour, but is drawn in a layer on the floor below it.
/// </summary>
public sealed class Foreground(float radius, string layerBelow) : Component
{
    const int OrdersInLayer = 100; // more than any effect uses

    static Foreground? current;

    readonly float radius = radius;
    readonly int layerBelow = DrawingLayers.Need(layerBelow);

    protected internal override void Activated() => current = this;

    protected internal override void Deactivated()
    {
        if (current == this) current = null;
    }

    internal static bool Meets(Vector2 at, float reach) => current != null && Vector2.Distance(at, current.Owner.Position2D) < current.radius + reach;

    /// <summary>Moves a particle below the object. It keeps its place on the screen, and its order among the others that were moved there.</summary>
    internal static void PutBehind(Pass pass, ref Look look, ref Vector3 at, ref float size)
    {
        look = look with { Layer = current!.layerBelow, Order = look.Layer * OrdersInLayer + look.Order };
        (at, size) = pass.OnFloor(at, size);
    }
}
