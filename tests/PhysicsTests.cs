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
        var tank = game.Spawn(new SceneObject("tank") { new Body { Drag = 1, Freeze = Freeze.Rotation }, new BoxCollider(0.7f), new Engine(force) }, new Vector2(0, 0.95f).Rotate(turnOfTheRow), turnOfTheRow);
        game.Run(8);
        float along = tank.Get<Body>()!.Position.Rotate(-turnOfTheRow).X;
        Assert.InRange(along, 0.8f * 3 * 7, 3 * 7.1f); // 3 u/s after a second of speeding up
    }

    [Fact]
    public void Speed_is_force_by_mass_and_drag_and_a_body_comes_to_complete_rest()
    {
        var driven = game.Spawn(new SceneObject("driven") { new Body { Mass = 2, Drag = 8 }, new CircleCollider(0.3f), new Engine(new(60, 0)) }).Get<Body>()!;
        var pushed = game.Spawn(new SceneObject("pushed") { new Body { Drag = 5, Velocity = new(3, 0) }, new CircleCollider(0.3f) }, new Vector2(0, 5)).Get<Body>()!;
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
    public void Triggers_tell_of_who_comes_and_goes_even_if_it_vanishes()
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
        Assert.Equal([">zone", "<zone", ">zone", "<zone", ">zone", "<zone", ">zone"], tanksView.Seen); // the dead hear nothing
    }
}
