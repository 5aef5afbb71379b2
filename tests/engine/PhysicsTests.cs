using System.Numerics;

namespace Bravura.Tests;

public sealed class PhysicsTests : IDisposable
{
    const float Cell = 1.09f;

    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    sealed class Witness : Component
    {
        public readonly List<string> Seen = [];
        protected internal override void ContactStarted(Contact contact) => Seen.Add("+" + contact.Other.Owner.Name);
        protected internal override void ContactEnded(Contact contact) => Seen.Add("-" + contact.Other.Owner.Name);
        protected internal override void TriggerEntered(Collider other) => Seen.Add(">" + other.Owner.Name);
        protected internal override void TriggerLeft(Collider other) => Seen.Add("<" + other.Owner.Name);
    }

    sealed class Engine(Vector2 force) : Component
    {
        protected internal override void PhysicsUpdate() => Get<Body>()!.AddForce(force);
    }

    static SceneObject Wall(string name = "wall") => new(name) { new BoxCollider(Cell) };

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_tank_slides_along_a_row_of_wall_cells(float turnOfTheRow)
    {
        for (int i = 0; i < 30; i++) game.Spawn(Wall(), new Vector2(i * Cell, 0).Rotate(turnOfTheRow), turnOfTheRow);
        var force = new Vector2(3, -3).Rotate(turnOfTheRow); // half along the wall, half against it
        var tank = game.Spawn(new SceneObject("tank") { new Body { Drag = 1, Freeze = Freeze.Rotation },
            new BoxCollider(0.7f), new Engine(force) }, new Vector2(0, 0.95f).Rotate(turnOfTheRow), turnOfTheRow);
        game.Run(8);
        float along = tank.Get<Body>()!.Position.Rotate(-turnOfTheRow).X;
        Assert.InRange(along, 0.8f * 3 * 7, 3 * 7.1f); // 3 u/s after a second of speeding up
    }

    /// <summary>A wall cell cut in half stops what comes against the cut, and nothing in its empty half.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 1)]
    [InlineData(1, -1)]
    [InlineData(-1, -1)]
    public void A_corner_fills_half_a_cell(int right, int up)
    {
        var corner = new CornerCollider(Cell, right, up);
        game.Spawn(new SceneObject("corner") { corner }, new(3, 2));
        Vector2 towards = new(right, up), full = new Vector2(3, 2) + towards * 0.2f, empty = new Vector2(3, 2) - towards * 0.2f;
        Assert.Same(corner, Physics.OverlapPoint(full));
        Assert.Null(Physics.OverlapPoint(empty));
        Assert.Equal(0.2f * MathF.Sqrt(2), Vector2.Distance(corner.ClosestPoint(empty), empty), 0.001f);
        Assert.True(Physics.RayCast(empty - towards, towards, 5, Physics.AllLayers, out var hit));
        Assert.Equal(1.2f * MathF.Sqrt(2), hit.Distance, 0.001f);
        var found = new List<Collider>();
        Physics.OverlapBox(empty, new(0.3f), 0, Physics.AllLayers, found);
        Assert.Empty(found);
        Physics.OverlapBox(empty, new(0.5f), 0, Physics.AllLayers, found);
        Assert.Single(found);

        var tank = game.Spawn(new SceneObject("tank") { new Body { Drag = 1, Freeze = Freeze.Rotation },
            new CircleCollider(0.3f), new Engine(towards * 3) }, new Vector2(3, 2) - towards * 2);
        game.Run(3);
        Assert.Equal(0.3f, Vector2.Distance(tank.Position2D, new(3, 2)), 0.03f);
    }

    [Fact]
    public void Speed_is_force_by_mass_and_drag_and_a_body_comes_to_complete_rest()
    {
        var driven = game.Spawn(new SceneObject("driven") { new Body { Mass = 2, Drag = 8 }, new CircleCollider(0.3f), new Engine(new(60, 0)) }).Get<Body>()!;
        var pushed = game.Spawn(new SceneObject("pushed") { new Body { Drag = 5, Velocity = new(3, 0) }, new CircleCollider(0.3f) },
            new Vector2(0, 5)).Get<Body>()!;
        var coin = game.Spawn(new SceneObject("coin") { new Body { Mass = 0.0001f }, new CircleCollider(0.1f) }, new Vector2(0, 8)).Get<Body>()!;
        coin.AddImpulse(new(0.0002f, 0));
        coin.AddForce(new(float.NaN, 0));
        game.Run(2);
        Assert.Equal(60 / (2 * 8f), driven.Velocity.X, 0.01f);
        Assert.Equal(default, pushed.Velocity);
        Assert.True(pushed.Asleep);
        Assert.Equal(2, coin.Velocity.X, 0.01f);
    }

    [Fact]
    public void Rays_find_what_contains_their_origin_and_the_rest_nearest_first()
    {
        var around = game.Spawn(new SceneObject("around") { new CircleCollider(1) { Trigger = true } });
        var far = game.Spawn(Wall("far"), new(5, 0));
        var near = game.Spawn(Wall("near"), new(3, 0));
        var hits = new RayHit[2];
        Assert.Equal(2, Physics.RayCastAll(default, new(2, 0), 100, Physics.AllLayers, hits));
        Assert.Equal((around, 0f), (hits[0].Collider.Owner, hits[0].Distance));
        Assert.Equal(near, hits[1].Collider.Owner);
        Assert.Equal(3 - Cell / 2, hits[1].Distance, 0.001f);
        near.Destroy();
        around.Active = false;
        Assert.True(Physics.RayCast(default, new(1, 0), 100, Physics.AllLayers, out var hit));
        Assert.Equal(far, hit.Collider.Owner);
    }

    [Fact]
    public void Triggers_notice_what_enters_and_leaves_even_if_it_vanishes()
    {
        var zone = game.Spawn(new SceneObject("zone") { new BoxCollider(2) { Trigger = true }, new Witness() });
        var tank = game.Spawn(new SceneObject("tank") { new Body(), new SceneObject("hull") { new BoxCollider(0.8f) }, new Witness() }, new Vector2(9, 0));
        var seen = zone.Get<Witness>()!.Seen;
        var tanksView = tank.Get<Witness>()!;
        game.Run(0.1f);
        tank.Position2D = default;
        game.Run(0.1f);
        tank.Active = false;
        Assert.Equal([">hull", "<hull"], seen);
        tank.Active = true;
        game.Run(0.1f);
        tank.Get<Body>()!.Simulated = false;
        Assert.Equal([">hull", "<hull", ">hull", "<hull"], seen);
        tank.Get<Body>()!.Simulated = true;
        game.Run(1.5f); // it sleeps by now
        zone.LocalScale = new(0.1f);
        tank.Position2D = new(1, 0);
        game.Run(0.1f);
        Assert.Equal(6, seen.Count);
        tank.Position2D = default;
        game.Run(0.1f);
        tank.Destroy();
        Assert.Equal(8, seen.Count);
        Assert.Equal([">zone", "<zone", ">zone", "<zone", ">zone", "<zone", ">zone"], tanksView.Seen); // a destroyed object is told nothing more
    }

    [Fact]
    public void An_object_moves_smoothly_with_its_body_whatever_else_the_game_does_to_it()
    {
        var level = game.Spawn(new SceneObject("level", x: -3));
        var ball = new SceneObject("ball") { new Body { Velocity = new(6, 0) }, new CircleCollider(0.2f) };
        Stage.Spawn(ball, level);
        game.Frames(5);
        for (int frame = 0; frame < 30; frame++)
        {
            float before = ball.Position.X;
            ball.Rotation += 5;
            game.Frames(1);
            Assert.Equal(0.1f, ball.Position.X - before, 0.001f);
        }
        Assert.Equal(150, ball.Rotation, 0.1f);

        // Moving its parent takes it along at once.
        level.Position2D += new Vector2(0, 4);
        Assert.Equal(ball.Position2D, ball.Get<Body>()!.Position);
        Assert.Equal(4, ball.Position.Y, 0.001f);
    }

    [Fact]
    public void A_fast_shell_does_not_skip_thin_things()
    {
        game.Spawn(new SceneObject("pane") { new BoxCollider(0.05f, 4) }, new Vector2(5, 0));
        var shell = game.Spawn(new SceneObject("shell") { new Body { Continuous = true, Mass = 0.013f, Freeze = Freeze.Rotation },
            new BoxCollider(0.2f, 0.1f), new Hit() });
        shell.Get<Body>()!.AddImpulse(new(0.013f * 60, 0));
        game.Run(0.5f);
        var (point, normal) = shell.Get<Hit>()!.First!.Value;
        Assert.Equal(4.975f, point.X, 0.03f);
        Assert.Equal(-1, normal.X, 0.01f);
    }

    sealed class Hit : Component
    {
        public (Vector2 Point, Vector2 Normal)? First;
        protected internal override void ContactStarted(Contact contact) => First ??= (contact.Point, contact.Normal);
    }

    sealed class Plate : Component
    {
        readonly ContactPoint[] contacts = new ContactPoint[16];
        public float Strongest;

        protected internal override void PhysicsUpdate()
        {
            var body = Get<Body>()!;
            for (int i = body.GetContacts(contacts) - 1; i >= 0; i--) Strongest = MathF.Max(Strongest, contacts[i].NormalImpulse);
            body.MoveTo(body.Position + new Vector2(0.1f, 0));
        }
    }

    [Theory]
    [InlineData(BodyKind.Kinematic, Freeze.None)]
    [InlineData(BodyKind.Dynamic, Freeze.All)]
    public void A_press_pushes_a_tank_and_squeezes_it_hard_against_a_wall(BodyKind kind, Freeze freeze)
    {
        var press = game.Spawn(new SceneObject("press") { new Body { Kind = kind, Freeze = freeze }, new BoxCollider(1), new Plate(), new Witness() });
        var tank = game.Spawn(new SceneObject("tank") { new Body { Drag = 5 }, new BoxCollider(0.7f) }, new Vector2(1.2f, 0));
        game.Spawn(Wall(), new Vector2(5, 0));
        game.Run(0.6f);
        Assert.InRange(tank.Position.X, 3, 4.1f);
        Assert.InRange(press.Get<Plate>()!.Strongest, 0.1f, 14);
        game.Run(0.2f);
        Assert.True(press.Get<Plate>()!.Strongest > 15);
        var touches = new ContactPoint[9];
        int count = tank.Get<BoxCollider>()!.GetContacts(touches);
        Assert.Equal(["press", "wall"], touches.Take(count).Select(touch => touch.Other.Owner.Name).Distinct().Order());

        tank.Destroy();
        game.Run(0.2f);
        Assert.Equal(kind == BodyKind.Dynamic, press.Get<Witness>()!.Seen.Contains("+wall")); // kinematic bodies do not meet fixed ones
    }

    [Fact]
    public void Sleeping_bodies_too_feel_a_changed_collider_at_once()
    {
        var zone = game.Spawn(new SceneObject("zone") { new BoxCollider(1) { Trigger = true }, new Witness() });
        var tank = game.Spawn(new SceneObject("tank") { new Body { Drag = 5 }, new BoxCollider(0.7f) }, new Vector2(2, 0));
        var (box, seen) = (zone.Get<BoxCollider>()!, zone.Get<Witness>()!.Seen);
        game.Run(1);
        Assert.True(tank.Get<Body>()!.Asleep);
        box.Size = new(4, 1);
        game.Run(0.05f);
        box.Trigger = false;
        game.Run(0.05f);
        Assert.Equal([">tank", "<tank", "+tank"], seen);
        box.Enabled = false;
        Assert.Equal("-tank", seen[^1]);

        // Without its body a collider stands fixed, and is found all the while.
        tank.Get<Body>()!.Remove();
        Assert.NotNull(Physics.OverlapPoint(tank.Position2D));
        box.Enabled = true;
        var found = new List<Collider>();
        box.Overlap(Physics.AllLayers, found);
        Physics.OverlapBox(tank.Position2D + new Vector2(0, 0.8f), new(0.8f), 45, Physics.AllLayers, found);
        Physics.OverlapBox(tank.Position2D + new Vector2(0, 0.8f), new(0.8f), 0, Physics.AllLayers, found);
        Assert.Equal(["tank", "tank", "zone", "zone"], found.Select(collider => collider.Owner.Name).Order()); // the turned box alone reaches the tank
    }
}
