namespace Bravura.Engine;

public enum BodyKind { Static, Kinematic, Dynamic }

[Flags]
public enum Freeze { None = 0, Position = 1, Rotation = 2, All = 3 }

/// <summary>Lets its object and the colliders on it and below it be moved by forces. Speed = force / (mass x drag).
/// The object follows the body; setting the object's place moves the body there at once.</summary>
public sealed class Body : Component
{
    public BodyKind Kind { get; set; } = BodyKind.Dynamic;
    public float Mass { get; set; } = 1;
    public float Inertia { get; set; } = 1;
    public float Drag { get; set; }
    public float AngularDrag { get; set; }
    public Freeze Freeze { get; set; }
    /// <summary>Swept against others each step, so that it cannot pass through thin things. Costly: for fast shells only.</summary>
    public bool Continuous { get; set; }
    /// <summary>False takes the body and its colliders out of the world, as does deactivating the object.</summary>
    public bool Simulated { get; set; } = true;

    /// <summary>Where the body stands in the simulation; between steps its object is drawn a little behind.</summary>
    public Vector2 Position { get; set; }
    public float Rotation { get; set; }
    public Vector2 Velocity { get; set; }
    /// <summary>Degrees per second.</summary>
    public float AngularVelocity { get; set; }
    public bool Asleep => false;

    public void AddForce(Vector2 force) { }
    public void AddImpulse(Vector2 impulse) { }
    public void AddTorque(float torque) { }
    /// <summary>For kinematic bodies: goes there within the next step, pushing what is in the way.</summary>
    public void MoveTo(Vector2 target) { }
    public void Wake() { }

    /// <summary>What touches this body now.</summary>
    public int GetContacts(ContactPoint[] buffer) => 0;
}
