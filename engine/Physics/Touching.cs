using nkast.Aether.Physics2D.Dynamics;
using LibBody = nkast.Aether.Physics2D.Dynamics.Body;
using LibContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;

namespace Bravura.Engine;

/// <summary>Notes which colliders begin and cease to touch, and tells their objects as soon as the world may be changed again.</summary>
static class Touching
{
    enum Phase { Started, Stayed, Ended }

    struct Event
    {
        public Phase Phase;
        public bool Trigger;
        public Collider A, B;
        public Vector2 Point, Normal; // the normal points from A to B
    }

    static readonly List<Event> events = [];
    static readonly List<LibContact> justBegan = [];
    static readonly Contact told = new();
    static bool delivering;

    public static bool Began(LibContact contact)
    {
        justBegan.Add(contact);
        Note(Phase.Started, contact);
        return true;
    }

    public static void Ended(LibContact contact) => Note(Phase.Ended, contact);

    static void Note(Phase phase, LibContact contact)
    {
        var it = new Event
        {
            Phase = phase, Trigger = contact.FixtureA.IsSensor || contact.FixtureB.IsSensor,
            A = (Collider)contact.FixtureA.Tag, B = (Collider)contact.FixtureB.Tag,
        };
        if (phase != Phase.Ended && contact.Manifold.PointCount > 0)
        {
            contact.GetWorldManifold(out var normal, out var points);
            it.Normal = normal.ToGame();
            it.Point = points[0].ToGame();
            if (contact.Manifold.PointCount == 2) it.Point = (it.Point + points[1].ToGame()) / 2;
        }
        else it.Point = contact.FixtureA.Body.Position.ToGame();
        events.Add(it);
    }

    /// <summary>Notes what went on touching during the last step, where somebody wants to know.</summary>
    public static void AddLasting()
    {
        var all = Simulation.World.ContactList;
        for (var contact = all.Next; contact != all; contact = contact.Next)
        {
            if (!contact.IsTouching) continue;
            var call = contact.FixtureA.IsSensor || contact.FixtureB.IsSensor ? Calls.TriggerStayed : Calls.ContactStayed;
            if ((Wants((Collider)contact.FixtureA.Tag, call) || Wants((Collider)contact.FixtureB.Tag, call)) && !justBegan.Contains(contact))
                Note(Phase.Stayed, contact);
        }
        justBegan.Clear();
    }

    static bool Wants(Collider collider, Calls call) =>
        Wants(collider.Owner, call) || collider.Body is { } body && body.Owner != collider.Owner && Wants(body.Owner, call);

    static bool Wants(SceneObject it, Calls call)
    {
        foreach (var component in it.ComponentList)
            if ((component.Calls & call) != 0) return true;
        return false;
    }

    /// <summary>Tells the objects what was noted. If that makes others touch or part, those are told afterwards, in order.</summary>
    public static void Deliver()
    {
        if (delivering) return;
        delivering = true;
        for (int i = 0; i < events.Count; i++)
        {
            var it = events[i];
            Tell(it, it.A, it.B, -it.Normal);
            Tell(it, it.B, it.A, it.Normal);
        }
        events.Clear();
        delivering = false;
    }

    static void Tell(in Event it, Collider own, Collider other, Vector2 normal)
    {
        var call = (it.Phase, it.Trigger) switch
        {
            (Phase.Started, false) => Calls.ContactStarted,
            (Phase.Stayed, false) => Calls.ContactStayed,
            (Phase.Ended, false) => Calls.ContactEnded,
            (Phase.Started, true) => Calls.TriggerEntered,
            (Phase.Stayed, true) => Calls.TriggerStayed,
            _ => Calls.TriggerLeft,
        };
        var body = own.Body;
        Tell(it, call, own.Owner, own, other, normal);
        if (body != null && body.Owner != own.Owner) Tell(it, call, body.Owner, own, other, normal);
    }

    static void Tell(in Event it, Calls call, SceneObject receiver, Collider own, Collider other, Vector2 normal)
    {
        told.Own = own;
        told.Other = other;
        told.Point = it.Point;
        told.Normal = normal;
        Life.Touch(receiver, call, told, other);
    }

    /// <summary>The points where a body, or only one of its colliders, touches others.</summary>
    public static int Points(LibBody body, Fixture? only, ContactPoint[] buffer)
    {
        int count = 0;
        for (var edge = body.ContactList; edge != null; edge = edge.Next)
        {
            var contact = edge.Contact;
            if (!contact.IsTouching || contact.Manifold.PointCount == 0) continue;
            if (only != null && contact.FixtureA != only && contact.FixtureB != only) continue;
            contact.GetWorldManifold(out var normal, out var points);
            bool isA = contact.FixtureA.Body == body;
            for (int i = 0; i < contact.Manifold.PointCount && count < buffer.Length; i++)
                buffer[count++] = new()
                {
                    Own = (Collider)(isA ? contact.FixtureA : contact.FixtureB).Tag,
                    Other = (Collider)(isA ? contact.FixtureB : contact.FixtureA).Tag,
                    Point = points[i].ToGame(),
                    Normal = normal.ToGame() * (isA ? -1 : 1),
                    NormalImpulse = contact.Manifold.Points[i].NormalImpulse,
                };
        }
        return count;
    }

    public static void Reset()
    {
        events.Clear();
        justBegan.Clear();
        delivering = false;
    }
}
