namespace Bravura.Engine;

/// <summary>A shape that others meet. It belongs to the nearest <see cref="Engine.Body"/> on its object or above; without one it stands fixed.
/// Its layer is that of its object.</summary>
public abstract class Collider : Component
{
    /// <summary>Meets others without stopping them.</summary>
    public bool Trigger { get; set; }
    public float Bounce { get; set; }
    public float Friction { get; set; }
    /// <summary>Middle of the shape in its object's space.</summary>
    public Vector2 Offset { get; set; }
    public Body? Body => null;

    /// <summary>The box around the shape in the world.</summary>
    public (Vector2 Min, Vector2 Max) Bounds => default;

    public bool Contains(Vector2 point) => false;
    /// <summary>Adds all colliders that it overlaps to the caller's list, fixed ones too.</summary>
    public void Overlap(int mask, List<Collider> found) { }

    internal void LayerChanged() { }
}

public sealed class BoxCollider(float width, float height) : Collider
{
    public BoxCollider(float side) : this(side, side) { }

    public Vector2 Size { get; set; } = new(width, height);
}

public sealed class CircleCollider(float radius) : Collider
{
    public float Radius { get; set; } = radius;
}
