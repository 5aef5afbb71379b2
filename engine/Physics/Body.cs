using nkast.Aether.Physics2D.Dynamics;
using LibBody = nkast.Aether.Physics2D.Dynamics.Body;

namespace Bravura.Engine;

public enum BodyKind { Static, Kinematic, Dynamic }

[Flags]
public enum Freeze { None = 0, Position = 1, Rotation = 2, All = 3 }

/// <summary>Lets its object and the colliders on it and below it be moved by forces. Speed = force / (mass x drag).
/// The object follows the body; setting the object's place moves the body there at once.</summary>
public sealed class Body : Component
{
    BodyKind kind = BodyKind.Dynamic;
    float mass = 1, inertia, drag, angularDrag, angularVelocity;
    Freeze freeze;
    bool continuous, simulated = true;
    Vector2 velocity;

    Vector2 before, shown;           // where the body was before the last step, and where its object was put last
    float turnBefore, shownTurn;
    Vector2? speedAfterMove;

    internal readonly List<Collider> Parts = [];
    internal LibBody? Lib { get; private set; }
    internal bool InWorld { get; private set; }

    public BodyKind Kind
    {
        get => kind;
        set
        {
            if (kind == value) return;
            kind = value;
            if (Lib == null) return;
            ApplyKind();
            if (InWorld) Simulation.Refresh(Lib);
        }
    }

    public float Mass { get => mass; set { if (mass == value) return; mass = value; ApplyMass(); } }
    /// <summary>How hard it is to turn; 0 takes it from the mass and the shapes.</summary>
    public float Inertia { get => inertia; set { if (inertia == value) return; inertia = value; ApplyMass(); } }
    public Freeze Freeze { get => freeze; set { if (freeze == value) return; freeze = value; ApplyMass(); } }
    public float Drag { get => drag; set { drag = value; ApplyDrag(); } }
    public float AngularDrag { get => angularDrag; set { angularDrag = value; ApplyDrag(); } }

    /// <summary>False if it stands still whatever hits it, as do colliders without a body.</summary>
    public bool CanBePushed => kind == BodyKind.Dynamic && (freeze & Freeze.Position) == 0;

    /// <summary>Swept against others each step, so that it cannot pass through thin things. Costly: for fast shells only.</summary>
    public bool Continuous
    {
        get => continuous;
        set
        {
            continuous = value;
            if (Lib != null) Lib.IsBullet = value;
        }
    }

    /// <summary>False takes the body and its colliders out of the world, as does deactivating the object.</summary>
    public bool Simulated { get => simulated; set { if (simulated == value) return; simulated = value; EnterOrLeave(); } }

    /// <summary>Where the body stands in the simulation; between steps its object is drawn a little behind.</summary>
    public Vector2 Position
    {
        get => InWorld ? Lib!.Position.ToGame() : Owner.Position2D;
        set
        {
            if (!IsFinite(value)) return;
            if (!InWorld) Owner.Position2D = value;
            else PutTo(before = value, Lib!.Rotation / Angles.Radians);
        }
    }

    /// <summary>Degrees, 0 up to 360.</summary>
    public float Rotation
    {
        get => InWorld ? Angles.Wrap(Lib!.Rotation / Angles.Radians) : Owner.Rotation;
        set
        {
            if (!float.IsFinite(value)) return;
            if (!InWorld) Owner.Rotation = value;
            else PutTo(Position, turnBefore = value);
        }
    }

    public Vector2 Velocity
    {
        get => InWorld ? Lib!.LinearVelocity.ToGame() : velocity;
        set
        {
            if (!IsFinite(value) || (freeze & Freeze.Position) != 0) return;
            if (InWorld) Lib!.LinearVelocity = value.ToLib();
            else velocity = value;
        }
    }

    /// <summary>Degrees per second.</summary>
    public float AngularVelocity
    {
        get => InWorld ? Lib!.AngularVelocity / Angles.Radians : angularVelocity;
        set
        {
            if (!float.IsFinite(value) || (freeze & Freeze.Rotation) != 0) return;
            if (InWorld) Lib!.AngularVelocity = value * Angles.Radians;
            else angularVelocity = value;
        }
    }

    /// <summary>It has come to rest and costs nothing until something moves it.</summary>
    public bool Asleep => InWorld && !Lib!.Awake;

    /// <summary>Acts during the next step; forces of one step add up.</summary>
    public void AddForce(Vector2 force)
    {
        if (InWorld && IsFinite(force)) Lib!.ApplyForce(force.ToLib());
    }

    /// <summary>Changes the speed at once, by impulse / mass.</summary>
    public void AddImpulse(Vector2 impulse)
    {
        if (!IsFinite(impulse) || (freeze & Freeze.Position) != 0) return;
        if (InWorld) Lib!.ApplyLinearImpulse(impulse.ToLib());
        else velocity += impulse / mass;
    }

    public void AddTorque(float torque)
    {
        if (InWorld && float.IsFinite(torque)) Lib!.ApplyTorque(torque);
    }

    /// <summary>Turns its upper side towards a direction, the harder the farther it is off: with this torque at a quarter turn.
    /// Returns the degrees that are left to turn.</summary>
    public float SteerTo(Vector2 direction, float torque)
    {
        if (direction.LengthSquared() < 1e-10f) return 0;
        float turn = Angles.Between(Rotation, Angles.Of(direction) - 90);
        AddTorque(turn / 90 * torque);
        return turn;
    }

    /// <summary>
    /// Goes there within the next step, pushing what is in the way. A frozen body does so as well, and meets fixed things, which a
    /// kinematic one does not.
    /// </summary>
    public void MoveTo(Vector2 target)
    {
        if (!InWorld || !IsFinite(target)) return;
        speedAfterMove ??= kind == BodyKind.Kinematic ? default : Velocity;
        Lib!.LinearVelocity = ((target - Position) / Clock.PhysicsStep).ToLib();
    }

    /// <summary>Where others touch this body, with the impulses of the last step; returns how many points fitted into the buffer.</summary>
    public int GetContacts(ContactPoint[] buffer) => InWorld ? Touching.Points(Lib!, null, buffer) : 0;

    static bool IsFinite(Vector2 v) => float.IsFinite(v.X) && float.IsFinite(v.Y); // one NaN would remove a body from the world for good

    // --- in and out of the world ---

    protected internal override void Created()
    {
        below.Clear();
        Owner.GetAllBelow(below);
        foreach (var collider in below) // those that stood fixed, or belonged to a body farther up, until now
            if (collider.Fixture != null && collider.Owner.GetAbove<Body>() == this && !Parts.Contains(collider)) collider.Rehome();
    }

    static readonly List<Collider> below = [];

    protected internal override void Activated() => EnterOrLeave();

    protected internal override void Deactivated()
    {
        EnterOrLeave();
        if (Dead && !Owner.Dead) LetGo();
    }

    protected internal override void Destroyed()
    {
        LetGo();
        if (Lib != null) Simulation.Remove(Lib);
        Lib = null;
    }

    /// <summary>Its colliders go to the next body above; without one they stand fixed.</summary>
    void LetGo()
    {
        foreach (var part in Parts.ToArray()) part.Rehome();
    }

    internal override void Copied()
    {
        Parts.Clear();
        Lib = null;
        InWorld = false;
        velocity = default;
        angularVelocity = 0;
        speedAfterMove = null;
    }

    internal void EnterOrLeave()
    {
        bool should = simulated && HasCreated && Running;
        if (should == InWorld) return;
        if (should) Enter();
        else Leave();
        Touching.Deliver();
    }

    void Enter()
    {
        Lib ??= Simulation.NewBody(this);
        (before, turnBefore) = (shown, shownTurn) = (Owner.Position2D, Owner.Rotation);
        Lib.SetTransform(shown.ToLib(), shownTurn * Angles.Radians);
        foreach (var part in Parts)
            if (IsOn(part)) part.Attach(Lib);
            else part.Detach();
        ApplyKind();
        ApplyDrag();
        Lib.IsBullet = continuous;
        Lib.Enabled = true;
        InWorld = true;
        Simulation.Bodies.Add(this);
        (Velocity, AngularVelocity) = (velocity, angularVelocity);
        Simulation.Refresh(Lib);
    }

    internal void Leave()
    {
        if (!InWorld) return;
        Lib!.Enabled = false;
        (Lib.LinearVelocity, Lib.AngularVelocity) = (default, 0);
        // It comes back at rest
        velocity = default;
        angularVelocity = 0;
        speedAfterMove = null;
        InWorld = false;
        Simulation.Bodies.Remove(this);
    }

    /// <summary>Will this collider run once the whole tree has been told that it is active?</summary>
    bool IsOn(Collider part)
    {
        if (!part.Enabled || part.Dead) return false;
        for (var at = part.Owner; at != Owner; at = at.Parent)
            if (at is not { Active: true, Dead: false }) return false;
        return true;
    }

    void ApplyKind()
    {
        Lib!.BodyType = kind switch { BodyKind.Static => BodyType.Static, BodyKind.Kinematic => BodyType.Kinematic, _ => BodyType.Dynamic };
        Lib.IgnoreCCD = kind != BodyKind.Dynamic; // else every moving body is swept against it
        ApplyMass();
    }

    internal void ApplyMass()
    {
        if (Lib == null || kind != BodyKind.Dynamic) return;
        Lib.FixedRotation = (freeze & Freeze.Rotation) != 0;
        Lib.ResetMassData();
        float fromShapes = Lib.Mass > 0 ? Lib.Inertia / Lib.Mass * mass : 0;
        Lib.LocalCenter = default;
        Lib.Mass = mass;
        if (!Lib.FixedRotation) Lib.Inertia = inertia > 0 ? inertia : fromShapes > 0 ? fromShapes : mass;
        if ((freeze & Freeze.Position) == 0) return;
        Lib.Mass = float.PositiveInfinity; // after the inertia: it may still turn
        Lib.LinearVelocity = default;
    }

    internal void ApplyDrag()
    {
        if (Lib == null) return;
        // The library slows by v *= 1 - step * d. This d gives v /= 1 + step * drag, and so a final speed of exactly force / (mass * drag).
        Lib.LinearDamping = drag / (1 + Clock.PhysicsStep * drag);
        Lib.AngularDamping = angularDrag / (1 + Clock.PhysicsStep * angularDrag);
    }

    // --- the object follows the body, and the body what the game does to the object ---

    protected internal override void Placed()
    {
        if (!InWorld) return;
        // Only what was changed: between steps the object stands behind its body, and turning it must not pull the body back.
        var (at, turn) = (Owner.Position2D, Owner.Rotation);
        bool moved = Vector2.DistanceSquared(at, shown) > 1e-9f, turned = MathF.Abs(Angles.Between(turn, shownTurn)) > 0.001f;
        if (moved) before = shown = at;
        if (turned) turnBefore = shownTurn = turn;
        if (moved || turned) Simulation.Place(Lib!, moved ? at : Position, turned ? turn : Lib!.Rotation / Angles.Radians);
    }

    void PutTo(Vector2 at, float turn)
    {
        Simulation.Place(Lib!, at, turn);
        Show(1);
    }

    internal void Remember() => (before, turnBefore) = (Lib!.Position.ToGame(), Lib.Rotation / Angles.Radians);

    internal void EndMove()
    {
        if (speedAfterMove is not { } speed) return;
        speedAfterMove = null;
        Lib!.LinearVelocity = speed.ToLib();
    }

    /// <summary>Puts the object between where its body was before the last step (0) and where it is now (1).</summary>
    internal void Show(float part)
    {
        var at = Lib!.Position.ToGame();
        float turn = Lib.Rotation / Angles.Radians;
        if (part < 1) (at, turn) = (Vector2.Lerp(before, at, part), turnBefore + (turn - turnBefore) * part);
        // One below another moving object is carried along with it: put it back.
        if (at == shown && turn == shownTurn && (Owner.Parent == null || Vector2.DistanceSquared(at, Owner.Position2D) < 1e-9f)) return;
        Owner.Follow(at, turn);
        (shown, shownTurn) = (at, turn);
    }
}
