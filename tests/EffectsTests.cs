namespace Bravura.Tests;

public class EffectsTests
{
    static ParticleSystem System(HeadlessGame game, ParticleSystem system) => game.Spawn(new SceneObject("Effect") { system }).Get<ParticleSystem>()!;

    [Fact]
    public void Every_effect_is_built_and_shows_something()
    {
        using var game = new HeadlessGame();
        game.Spawn(new SceneObject("Camera") { new Camera() });
        foreach (var path in Blueprints.TemplatePaths.Where(path => path.StartsWith("Templates/ParticleSystemEffects/")))
        {
            var effect = game.Spawn(path);
            var system = effect.Get<ParticleSystem>();
            Assert.True(system != null, path);
            system!.Emit(3);
            game.Frames(2);
            Assert.True(system.Busy, path);
            effect.Destroy();
            game.Frames(1);
        }
    }

    [Fact]
    public void Systems_below_join_the_particles_above()
    {
        using var game = new HeadlessGame();
        var remains = new ParticleSystem { Joins = Joins.AsRemains, Life = 5, Speed = 0 };
        var sparks = new ParticleSystem { Joins = Joins.AtBirth, Burst = 4, Life = 5 };
        var smoke = new ParticleSystem { Joins = Joins.InFlight, Rate = 60, Life = 5 };
        var shards = new ParticleSystem { Life = 0.5f, Delay = 0.5f };
        game.Spawn(new SceneObject("Shards") { shards, new SceneObject { remains }, new SceneObject { sparks }, new SceneObject { smoke } });
        shards.Emit(3);
        Assert.Equal((0, 12, 0), (remains.Count, sparks.Count, smoke.Count));
        game.Run(0.45f);
        Assert.Equal(0, smoke.Count); // not before they are seen
        game.Run(0.6f);
        Assert.Equal((0, 3), (shards.Count, remains.Count));
        Assert.InRange(smoke.Count, 60, 120);
    }

    [Fact]
    public void Plays_of_one_frame_are_spread_over_the_next_ones()
    {
        using var game = new HeadlessGame();
        var system = System(game, new() { Burst = 1, Life = 100 });
        var wrapper = new ParticleSystemWrapper(system);
        var seen = new List<(float, int)>();
        for (int i = 1; i <= 3; i++) wrapper.Play(new(i, 0, 0));
        for (int frame = 0; frame < 4; frame++)
        {
            seen.Add((system.Owner.Position.X, system.Count));
            if (frame == 0) wrapper.Update(); // nothing more in the same frame
            game.Frames(1);
            if (frame == 1) wrapper.Play(new(4, 0, 0)); // behind those that wait
            wrapper.Update();
        }
        Assert.Equal([(1, 1), (2, 2), (3, 3), (4, 4)], seen);

        var instant = new ParticleSystemWrapper(System(game, new() { Life = 100 }), playUsingEmissionWithChildren: true, doNotQueue: true);
        for (int i = 0; i < 3; i++) instant.Play(default);
        Assert.Equal(3, Stage.All<ParticleSystem>()[1].Count);
    }

    sealed class Target : FlashableItem
    {
        public readonly List<int> Changes = [];
        public void FlashItem() => Changes.Add(Clock.FrameNumber);
        public void UnflashItem() => Changes.Add(-Clock.FrameNumber);
    }

    [Theory]
    [InlineData("hit", new[] { 1, -4 })]
    [InlineData("hit again in frame 2", new[] { 1, -6 })]
    [InlineData("picked", new[] { 1, -4, 7, -10 })]
    [InlineData("hit, picked in frame 2", new[] { 1, -6, 9, -12 })]
    public void A_flash_lasts_three_frames(string what, int[] changes)
    {
        using var game = new HeadlessGame();
        var target = new Target();
        var flasher = new ItemFlasher(target);
        int start = Clock.FrameNumber;
        if (what == "picked") flasher.SelectionFlash();
        else flasher.Flash(fromSelection: false);
        for (int frame = 1; frame < 20; frame++)
        {
            game.Frames(1);
            flasher.Update();
            if (frame == 2 && what.EndsWith("frame 2")) flasher.Flash(fromSelection: what.Contains("picked"));
        }
        Assert.Equal(changes, target.Changes.Select(frame => frame < 0 ? frame + start : frame - start));
    }
}
