using System.Numerics;

namespace Bravura.Tests;

public sealed class ObjectTests : IDisposable
{
    static readonly List<string> calls = [];
    readonly HeadlessGame game = new();

    public ObjectTests() => calls.Clear();
    public void Dispose() => game.Dispose();

    sealed class Witness(string name) : Component
    {
        public Action? WhenUpdated;
        void Note([System.Runtime.CompilerServices.CallerMemberName] string call = "") => calls.Add($"{name} {call}");
        protected internal override void Created() => Note();
        protected internal override void Started() => Note();
        protected internal override void Activated() => Note();
        protected internal override void Deactivated() => Note();
        protected internal override void Destroyed() => Note();
        protected internal override void LateUpdate() => Note();
        protected internal override void Update()
        {
            Note();
            WhenUpdated?.Invoke();
        }
    }

    static void Saw(params string[] expected)
    {
        Assert.Equal(expected, calls);
        calls.Clear();
    }

    static SceneObject Family(string name) => new(name) { new Witness(name), new SceneObject("child") { new Witness(name + "'s child") } };

    [Fact]
    public void An_object_is_created_at_once_starts_with_the_next_frame_and_ends_with_the_frame()
    {
        var a = game.Spawn(Family("a"));
        Saw("a Created", "a Activated", "a's child Created", "a's child Activated");
        game.Frames(1);
        Saw("a Started", "a's child Started", "a Update", "a's child Update", "a LateUpdate", "a's child LateUpdate");

        // What an update spawns waits for the next frame; what it destroys gets no more calls but the last.
        a.Get<Witness>()!.WhenUpdated = () =>
        {
            Stage.Spawn(new SceneObject("b") { new Witness("b") });
            a.Destroy();
            Assert.False(a.Children[0].IsAlive());
            Assert.Null(Stage.Find("child"));
        };
        game.Frames(1);
        Saw("a Update", "b Created", "b Activated", "a Deactivated", "a Destroyed", "a's child Deactivated", "a's child Destroyed");
        game.Frames(1);
        Saw("b Started", "b Update", "b LateUpdate");
    }

    [Scene("TwoWitnesses")]
    static SceneObject[] TwoWitnesses() => [new("first") { new Witness("first") }, new("second") { new Witness("second") }];

    [Fact]
    public void A_new_scene_is_created_then_announced_and_started_in_the_next_frame()
    {
        game.Spawn(Family("old"));
        var kept = game.Spawn(new SceneObject("kept") { new Witness("kept") });
        kept.KeepAlive();
        game.Frames(1);
        calls.Clear();
        Stage.SceneActivated += name => calls.Add(name);
        Stage.Load("TwoWitnesses");
        game.Frames(1);
        Saw("old Update", "old's child Update", "kept Update", "old LateUpdate", "old's child LateUpdate", "kept LateUpdate",
            "old Deactivated", "old Destroyed", "old's child Deactivated", "old's child Destroyed",
            "first Created", "first Activated", "second Created", "second Activated", "TwoWitnesses");
        game.Frames(1);
        Saw("first Started", "second Started", "kept Update", "first Update", "second Update", "kept LateUpdate", "first LateUpdate", "second LateUpdate");
    }

    [Fact]
    public void An_exception_in_an_update_stops_neither_other_components_nor_later_updates()
    {
        game.Expect("the fault");
        var a = game.Spawn(new SceneObject(
            "a") { new Witness("a") { WhenUpdated = () => throw new InvalidOperationException("the fault") }, new Witness("b") });
        game.Frames(2);
        Assert.Equal(2, calls.Count(call => call == "a Update"));
        Assert.Equal(2, calls.Count(call => call == "b Update"));
    }

    [Fact]
    public void Routines_stop_when_their_object_is_switched_off_but_delayed_calls_still_come()
    {
        IEnumerator<Wait> Count()
        {
            while (true)
            {
                calls.Add("step");
                yield return Wait.Seconds(0.1f);
            }
        }
        var it = game.Spawn(new SceneObject("it") { new Witness("it") });
        var witness = it.Get<Witness>()!;
        witness.StartRoutine(Count());
        witness.After(0.5f, () => it.Active = true);
        game.Run(0.25f);
        it.Active = false;
        game.Run(1);
        Assert.True(it.Active);
        Assert.Equal(3, calls.Count(call => call == "step"));
    }

    sealed class Crew : Component
    {
        public required SceneObject Gun;
        public readonly List<BoxCollider> Plates = [];
        public int Rounds;
        public event Action? Fired;
        public void Fire() => Fired?.Invoke();
    }

    [Fact]
    public void A_copy_has_the_state_of_the_original_and_its_own_parts()
    {
        var gun = new SceneObject("gun") { new BoxCollider(0.5f) };
        var outside = game.Spawn(new SceneObject("outside") { new BoxCollider(1) }, new Vector2(50, 0));
        var tank = game.Spawn(new SceneObject("tank", layer: "Default") { new Body { Mass = 3 }, new Crew { Gun = gun, Rounds = 5 }, gun },
            new Vector2(2, 0), 90);
        var crew = tank.Get<Crew>()!;
        crew.Plates.AddRange([gun.Need<BoxCollider>(), outside.Need<BoxCollider>()]);
        crew.Fired += () => calls.Add("fired");
        game.Run(0.1f);
        crew.Rounds--;

        var copy = tank.Copy();
        copy.LocalPosition = new(8, 0, 0);
        game.Spawn(copy);
        var second = copy.Get<Crew>()!;
        Assert.Equal((4, 3f, 90f), (second.Rounds, copy.Get<Body>()!.Mass, copy.Rotation));
        Assert.Same(copy.Child("gun"), second.Gun);
        Assert.Equal([second.Gun.Need<BoxCollider>(), outside.Need<BoxCollider>()], second.Plates);
        second.Fire();
        Assert.Empty(calls);

        // Each has its own body.
        copy.Get<Body>()!.AddImpulse(new(3, 0));
        game.Run(1);
        Assert.Equal((2, 9), (tank.Position.X, MathF.Round(copy.Position.X)));
        Assert.Same(second.Plates[0], Physics.OverlapPoint(copy.Get<Body>()!.Position));
    }

    [Fact]
    public void A_copy_is_drawn_until_it_ends()
    {
        game.Spawn(new("Camera") { new Camera() });
        var coin = game.Spawn(new("coin") { new SpriteRenderer("coin") });
        game.Frames(1);
        var copy = game.Spawn(coin.Copy());
        game.Frames(1);
        Assert.Equal(2, Drawing.Record().Count);
        copy.Destroy();
        game.Frames(1);
        Assert.Equal(1, Drawing.Record().Count);
    }
}
