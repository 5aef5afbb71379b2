using System.Runtime.CompilerServices;
using nkast.Aether.Physics2D.Dynamics;
using LibBody = nkast.Aether.Physics2D.Dynamics.Body;
using LibVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Bravura.Engine;

/// <summary>The world of the physics library, and its steps.</summary>
static class Simulation
{
    public static World World { get; private set; } = NewWorld();
    /// <summary>All bodies in the world.</summary>
    public static readonly List<Body> Bodies = [];
    static double ahead; // game time that no step has covered yet

    static World NewWorld()
    {
        var world = new World(LibVector.Zero);
        world.ContactManager.BeginContact = Touching.Began;
        world.ContactManager.EndContact = Touching.Ended;
        world.ContactManager.PreSolve = Seams.Filter;
        return world;
    }

    public static void Advance(float gameTime)
    {
        if (gameTime <= 0) return;
        ahead += gameTime;
        bool stepped = false;
        while (ahead >= Clock.PhysicsStep - 1e-7 && Clock.Scale > 0)
        {
            ahead -= Clock.PhysicsStep;
            if (!stepped) ShowAll(1); // between steps objects stay a little behind their bodies; PhysicsUpdate needs the true places
            stepped = true;
            Step();
        }
        ShowAll((float)Math.Clamp(ahead / Clock.PhysicsStep, 0, 1));
    }

    static void Step()
    {
        Clock.InPhysics = true;
        Clock.ExactPhysicsTime += Clock.PhysicsStep;
        Life.PhysicsUpdates();
        foreach (var body in Bodies) body.Remember();
        World.Step(Clock.PhysicsStep);
        foreach (var body in Bodies) body.EndMove();
        ShowAll(1);
        Touching.AddLasting();
        Touching.Deliver();
        Clock.InPhysics = false;
    }

    static void ShowAll(float part)
    {
        foreach (var body in Bodies) body.Show(part);
    }

    public static LibBody NewBody(Body owner)
    {
        var body = World.CreateBody();
        body.Tag = owner;
        body.Enabled = false;
        return body;
    }

    /// <summary>A fixed body for a collider that has none.</summary>
    public static LibBody NewGround()
    {
        var ground = World.CreateBody();
        ground.IgnoreCCD = true;
        ground.Enabled = false;
        return ground;
    }

    public static void Remove(LibBody body)
    {
        if (body.World == World) World.Remove(body);
    }

    /// <summary>The object was destroyed: nothing meets or finds it from now on.</summary>
    public static void Leave(SceneObject it)
    {
        foreach (var component in it.ComponentList)
            if (component is Body body) body.Leave();
            else if (component is Collider collider) collider.Leave();
        foreach (var child in it.ChildList) Leave(child);
    }

    public static void Place(LibBody body, Vector2 at, float degrees)
    {
        if (!float.IsFinite(at.X + at.Y + degrees)) return;
        body.SetTransform(at.ToLib(), degrees * Angles.Radians);
        Wake(body);
    }

    /// <summary>After any change by hand: finds new pairs now, else contacts would begin a step late.</summary>
    public static void Refresh(LibBody body)
    {
        body.SetTransform(body.Position, body.Rotation);
        Wake(body);
    }

    /// <summary>With its neighbours: a sleeping body neither begins nor ends a contact with a fixed one.</summary>
    static void Wake(LibBody body)
    {
        if (body.BodyType != BodyType.Static) body.Awake = true;
        for (var edge = body.ContactList; edge != null; edge = edge.Next)
            if (edge.Other.BodyType == BodyType.Dynamic) edge.Other.Awake = true;
    }

    public static void Reset()
    {
        World = NewWorld();
        Bodies.Clear();
        ahead = 0;
        Touching.Reset();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static LibVector ToLib(this Vector2 v) => new(v.X, v.Y);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector2 ToGame(this LibVector v) => new(v.X, v.Y);
}
