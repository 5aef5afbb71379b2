using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using LibContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;
using LibVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Bravura.Engine;

/// <summary>
/// Lets tanks slide along rows of wall cells. Where two cells meet, a corner catches on the side face of the next cell, which no one could
/// touch in reality because the neighbour covers it. Such contacts are ignored.
/// </summary>
static class Seams
{
    const float NearEnd = 0.05f, Inwards = 0.1f, Beyond = 0.03f;

    static readonly BroadPhaseQueryCallback visit = Visit;
    static Fixture? wall;
    static LibVector probe;
    static bool covered;

    public static void Filter(LibContact contact, ref Manifold old)
    {
        bool fixedA = contact.FixtureA.Body.BodyType == BodyType.Static, fixedB = contact.FixtureB.Body.BodyType == BodyType.Static;
        if (fixedA == fixedB || contact.Manifold.PointCount == 0) return;
        wall = fixedA ? contact.FixtureA : contact.FixtureB;
        if (wall.Tag is not BoxCollider box) return;

        contact.GetWorldManifold(out var normal, out var points);
        var place = box.Place;
        var half = box.Half;
        var face = place.TurnedBack(normal.ToGame()) * (fixedA ? 1 : -1); // outwards, as the box sees it
        var touch = place.ToLocal(points[0].ToGame());
        bool side = MathF.Abs(face.X) > MathF.Abs(face.Y);
        if (MathF.Max(MathF.Abs(face.X), MathF.Abs(face.Y)) < 0.99f) return;
        if (side ? MathF.Abs(touch.Y) < half.Y - NearEnd : MathF.Abs(touch.X) < half.X - NearEnd) return; // well inside the face: real

        var beyond = side
            ? new Vector2(MathF.Sign(face.X) * (half.X + Beyond), MathF.Sign(touch.Y) * (half.Y - Inwards))
            : new Vector2(MathF.Sign(touch.X) * (half.X - Inwards), MathF.Sign(face.Y) * (half.Y + Beyond));
        probe = place.ToWorld(beyond).ToLib();
        covered = false;
        var at = new AABB(probe, probe);
        Simulation.World.ContactManager.BroadPhase.Query(visit, ref at);
        if (covered) contact.Enabled = false;
    }

    static bool Visit(int proxy)
    {
        var other = Simulation.World.ContactManager.BroadPhase.GetProxy(proxy).Fixture;
        covered = other != wall && !other.IsSensor && other.Body.BodyType == BodyType.Static && other.TestPoint(ref probe);
        return !covered;
    }
}
