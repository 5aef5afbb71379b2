using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using LibBody = nkast.Aether.Physics2D.Dynamics.Body;
using Vector2 = System.Numerics.Vector2;

namespace Bravura.Engine;

/// <summary>A shape that others meet. It belongs to the nearest <see cref="Engine.Body"/> on its object or above; without one it stands fixed.
/// Its layer is that of its object, and it is scaled with it. Fixed and kinematic ones never meet each other: ask <see cref="Overlap"/>.</summary>
public abstract class Collider : Component
{
    bool trigger;
    float bounce, friction;
    Vector2 offset;
    Body? body;
    LibBody? ground; // stands in for a body if there is none

    /// <summary>Where the shape stands relative to its body, its scale applied.</summary>
    private protected Frame Placement;
    internal Fixture? Fixture { get; private set; }

    /// <summary>Meets others without stopping them.</summary>
    public bool Trigger
    {
        get => trigger;
        set
        {
            if (trigger == value) return;
            var body = Fixture?.Body;
            Detach(); // whoever touches it is told that this contact has ended, and then of the new one
            trigger = value;
            if (body != null) Attach(body);
            Touching.Deliver();
        }
    }

    /// <summary>0 keeps no speed, 1 all of it.</summary>
    public float Bounce
    {
        get => bounce;
        set
        {
            if (bounce == value) return;
            bounce = value;
            if (Fixture == null) return;
            Fixture.Restitution = value;
            for (var edge = Fixture.Body.ContactList; edge != null; edge = edge.Next) edge.Contact.ResetRestitution();
        }
    }

    public float Friction
    {
        get => friction;
        set
        {
            if (friction == value) return;
            friction = value;
            if (Fixture == null) return;
            Fixture.Friction = value;
            for (var edge = Fixture.Body.ContactList; edge != null; edge = edge.Next) edge.Contact.ResetFriction();
        }
    }

    /// <summary>Middle of the shape in its object's space.</summary>
    public Vector2 Offset { get => offset; set { if (offset == value) return; offset = value; Reshape(); } }

    public Body? Body => InWorld ? body : Owner?.GetAbove<Body>();

    /// <summary>Can others meet it and casts find it now?</summary>
    public bool InWorld => Fixture is { Body.Enabled: true };

    // --- its shape in the world ---

    /// <summary>Middle and turn of the shape in the world.</summary>
    internal Frame Place
    {
        get
        {
            if (InWorld)
            {
                Fixture!.Body.GetTransform(out var place);
                return new Frame(place) * Placement;
            }
            Measure();
            var anchor = Anchor;
            return new Frame(anchor.Position2D, anchor.Rotation) * Placement;
        }
    }

    /// <summary>The box around the shape in the world.</summary>
    public abstract (Vector2 Min, Vector2 Max) Bounds { get; }

    /// <summary>The point of the shape that is nearest to a point; the point itself if it lies inside.</summary>
    public abstract Vector2 ClosestPoint(Vector2 point);

    /// <summary>Adds all colliders that it overlaps to the caller's list, fixed ones too.</summary>
    public void Overlap(int mask, List<Collider> found)
    {
        if (InWorld) Physics.Overlap(this, mask, found);
    }

    /// <summary>Where others touch this collider, with the impulses of the last step; returns how many points fitted into the buffer.</summary>
    public int GetContacts(ContactPoint[] buffer) => InWorld ? Touching.Points(Fixture!.Body, Fixture, buffer) : 0;

    private protected abstract Shape NewShape();
    private protected abstract void Fill(Shape shape);
    private protected abstract void Scaled(Vector2 scale);

    /// <summary>Size, offset or place relative to the body have changed.</summary>
    private protected void Reshape()
    {
        if (Fixture == null) return;
        var (before, size) = (Placement, Extent);
        Measure();
        if (size == Extent && Vector2.DistanceSquared(before.At, Placement.At) + Vector2.DistanceSquared(before.Right, Placement.Right) < 1e-10f)
        {
            Placement = before; // only rounding
            return;
        }
        Fill(Fixture.Shape); // in place: what touches it goes on touching
        Changed();
    }

    /// <summary>Half the size, for a box, or the radius: after scaling.</summary>
    private protected abstract Vector2 Extent { get; }

    SceneObject Anchor => Owner.GetAbove<Body>()?.Owner ?? Owner;

    void Measure()
    {
        var anchor = Anchor;
        var (at, turn) = (offset, 0f);
        for (var it = Owner; it != anchor; it = it.Parent!)
        {
            at = (at * it.LocalScale.XY()).Rotate(it.LocalRotation) + it.LocalPosition.XY();
            turn += it.LocalRotation;
        }
        Placement = new(at * anchor.WorldScale.XY(), turn);
        Scaled(Vector2.Abs(Owner.WorldScale.XY()));
    }

    void Changed()
    {
        if (InWorld) Simulation.Refresh(Fixture!.Body);
    }

    // --- in and out of the world ---

    protected internal override void Activated() => Enter();

    protected internal override void Deactivated()
    {
        Leave();
        Touching.Deliver();
    }

    protected internal override void Placed()
    {
        if (!WasRunning) return;
        if (Owner.GetAbove<Body>() != body) Rehome();
        else if (body != null) Reshape();
        else if (InWorld)
        {
            Reshape();
            Simulation.Place(ground!, Owner.Position2D, Owner.Rotation);
        }
    }

    /// <summary>Another body, or none, carries it from now on.</summary>
    internal void Rehome()
    {
        Leave();
        Forget();
        if (Running) Enter();
    }

    void Enter()
    {
        var above = Owner.GetAbove<Body>();
        if (above != body) Forget();
        body = above;
        if (body != null)
        {
            if (!body.Parts.Contains(this)) body.Parts.Add(this);
            if (body.InWorld) Attach(body.Lib!);
            return;
        }
        ground ??= Simulation.NewGround();
        ground.SetTransform(Owner.Position2D.ToLib(), Owner.Rotation * Angles.Radians);
        if (Fixture == null) Attach(ground);
        else Reshape();
        ground.Enabled = true;
        Simulation.Refresh(ground);
    }

    internal void Leave()
    {
        if (Fixture == null) return;
        if (body == null) ground!.Enabled = false;
        else if (body.InWorld && !body.Owner.Dead && body.Owner.ActiveInScene) Detach(); // else it stays on the body, which leaves as well
    }

    /// <summary>Ends all ties to the simulation.</summary>
    internal void Forget()
    {
        body?.Parts.Remove(this);
        Detach();
        body = null;
        if (ground != null) Simulation.Remove(ground);
        ground = null;
    }

    protected internal override void Destroyed() => Forget();

    internal override void Copied()
    {
        body = null;
        ground = null;
        Fixture = null;
    }

    internal void Attach(LibBody to)
    {
        if (Fixture != null)
        {
            Reshape();
            return;
        }
        Measure();
        Fixture = new Fixture(NewShape()) { Tag = this, IsSensor = trigger, Restitution = bounce, Friction = friction };
        Fill(Fixture.Shape);
        to.Add(Fixture);
        ApplyLayer();
        body?.ApplyMass();
        if (to.Enabled) Changed();
    }

    internal void Detach()
    {
        if (Fixture == null) return;
        Fixture.Body.Remove(Fixture);
        Fixture = null;
        body?.ApplyMass();
    }

    internal void LayerChanged()
    {
        if (Fixture == null) return;
        ApplyLayer();
        Changed();
    }

    void ApplyLayer()
    {
        Fixture!.CollisionCategories = (Category)(1 << Owner.Layer);
        Fixture.CollidesWith = (Category)Layers.MeetingMask(Owner.Layer);
    }
}
