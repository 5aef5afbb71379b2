namespace Bravura.Engine;

/// <summary>Two solid colliders touch. Valid during the call only.</summary>
public sealed class Contact
{
    /// <summary>The collider of the object that is told.</summary>
    public Collider Own { get; internal set; } = null!;
    public Collider Other { get; internal set; } = null!;
    public Vector2 Point { get; internal set; }
    /// <summary>Points away from the other collider.</summary>
    public Vector2 Normal { get; internal set; }
}

public struct ContactPoint
{
    public Collider Own, Other;
    public Vector2 Point, Normal;
    public float NormalImpulse;
}
