using System.Numerics;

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
    public void Child_particle_systems_follow_the_particles_of_their_parent()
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
        Assert.Equal(0, smoke.Count); // not before the shards can be seen
        game.Run(0.6f);
        Assert.Equal((0, 3), (shards.Count, remains.Count));
        Assert.InRange(smoke.Count, 60, 120);
    }

    [Fact]
    public void An_effect_played_several_times_in_a_frame_is_spread_over_the_next_frames()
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

    [Fact]
    public void Messages_in_a_level_stack_up_and_disappear()
    {
        using var game = new HeadlessGame();
        game.StartLevel();
        var messages = Gameplay.GameplayTextMessagesController;
        var holder = Stage.Find("GameplayTextMessagesHolder")!;
        float[] Heights() => [.. holder.Children.Select(line => line.Need<Rect>().Position.Y)];

        for (int i = 0; i < 5; i++)
        {
            messages.ShowMessage("<b>Bruno</b>", "Xaver", GameplayTextMessagesController.GameplayTextIconType.shocker);
            game.Frames(3); // quicker than they climb
        }
        game.Run(0.25f);
        Assert.Equal([120, 90, 60, 30, 0], Heights());
        var line = holder.Children[4];
        float end = line.Need<Label>().PreferredWidth;
        Assert.Equal((end + 27.5f, end + 55), (line.Need<Rect>("WeaponImage").Position.X, line.Need<Rect>("SecondTextField").Position.X));
        game.Run(0.4f);
        Assert.Equal(4, holder.Children.Count); // the fifth is too many

        messages.ShowMessage("Bruno", "Xaver", GameplayTextMessagesController.GameplayTextIconType.suicide);
        messages.ShowMessage("Xaver left");
        Assert.Equal("", holder.Children[4].Need<Label>().Text);
        Assert.DoesNotContain(holder.Children[5].Children, child => child.IsAlive());
        game.Run(2.7f);
        Assert.Empty(holder.Children);
    }

    [Fact]
    public void One_shock_wave_at_a_time_crosses_the_screen_even_while_the_game_is_paused()
    {
        using var game = new HeadlessGame();
        game.StartLevel();
        var camera = Camera.Main!.Owner;
        WaveExploPostProcessing.ShowEffectAt(camera.Position.X, camera.Position.Y);
        Clock.Scale = 0;
        Gameplay.SetDesiredTimeScale(0);
        game.Run(0.3f);
        float radius = ScreenWave.Radius;
        Assert.InRange(radius, 0.07f, 0.08f);
        WaveExploPostProcessing.ShowEffectAt(0, 0);
        Assert.Equal(radius, ScreenWave.Radius);
        game.Run(0.35f);
        Assert.False(ScreenWave.Running);
        WaveExploPostProcessing.ShowEffectAt(0, 0);
        Assert.True(ScreenWave.Running);

        game.Load(Scenes.SCENECODE_GAMEPLAY); // in the midst of it
        game.RunUntil(() => Gameplay.InitComplete);
        Assert.False(ScreenWave.Running);
        WaveExploPostProcessing.ShowEffectAt(0, 0);
        Assert.True(ScreenWave.Running);
    }

    [Fact]
    public void A_shock_wave_bends_the_level_but_not_the_display()
    {
        using var game = new HeadlessGame();
        Screen.Size = new(480, 270);
        game.StartLevel();
        game.Run(4); // until the signs at the start have gone
        bool IsBent(Vector2 at)
        {
            const int half = 5; // pixels
            using var straight = Painter.Shot();
            (ScreenWave.Center, ScreenWave.Radius, ScreenWave.Amplitude) = (at / Screen.Size, 0.03f, 0.04f);
            using var bent = Painter.Shot();
            ScreenWave.Amplitude = 0;
            var (left, top) = ((int)at.X - half, (int)(Screen.Height - at.Y) - half);
            return Enumerable.Range(0, 4 * half * half).Any(i =>
                straight.GetPixel(left + i % (2 * half), top + i / (2 * half)) != bent.GetPixel(left + i % (2 * half), top + i / (2 * half)));
        }
        Assert.True(IsBent(Camera.Main!.WorldToScreen(Player.TankBase.Position)));
        Assert.False(IsBent(Stage.Find<Button>("PauseButton")!.Owner.Need<Rect>().ScreenPosition));
    }

    [Fact]
    public void Effects_do_not_appear_when_time_stands_still_or_off_screen_or_when_the_scene_ends()
    {
        using var game = new HeadlessGame();
        game.StartLevel();
        var at = Camera.Main!.Owner.Position.AtZ(0);
        int Shown()
        {
            foreach (var system in Stage.All<ParticleSystem>()) system.Clear();
            Effects.SpawnWallShards(at);
            return Stage.All<ParticleSystem>().Sum(system => system.Count);
        }
        Assert.True(Shown() >= 5);
        Clock.Scale = 0.05f;
        Assert.Equal(0, Shown());
        Assert.False(Effects.CreateSpawnerSpawnEffect(at));
        Clock.Scale = 0.1f;
        Assert.True(Shown() >= 5);
        Assert.True(Effects.CreateSpawnerSpawnEffect(at));
        Assert.False(Effects.CreateSpawnerSpawnEffect(at + new Vector3(50, 0, 0)));
        Effects.DisableAllParticles();
        Assert.Equal(0, Shown());
        WaveExploPostProcessing.ShowEffectAt(0, 0);
        Assert.False(ScreenWave.Running);
    }

    [Fact]
    public void All_that_is_destroyed_in_one_frame_explodes_though_the_first_explosion_stops_the_time()
    {
        using var game = new HeadlessGame();
        var hall = new Workshop(game);
        hall.Start();
        App.RemoteConfigReader.SettingsProfile.effects_hitstop = true;
        var spawner = LevelItems.Of(EditorCharsHolder.Spawner1Char)!.Spawn(Workshop.Cell(5, 5).AtZ(0)).Need<EnemySpawnerController>();
        EnemyTankController[] tanks = [hall.Enemy(2, 4), hall.Enemy(4, 2)];
        var blasts = Stage.Find<ParticleSystem>("ExplosionEffect_Flash")!;
        blasts.Clear();
        spawner.ApplyDamage(1000, DamageTypes.explosionDamage);
        foreach (var tank in tanks) tank.ApplyDamage(1000, DamageTypes.explosionDamage);
        Assert.Equal((0, 3), (Clock.Scale, blasts.Count));
    }

    [Fact]
    public void Rain_stays_in_view_until_it_is_stopped()
    {
        using var game = new HeadlessGame();
        game.StartLevel();
        foreach (var system in Stage.All<ParticleSystem>()) system.Owner.Destroy();
        var effects = Gameplay.effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.GameplayWithRain);
        var drops = Stage.Find<ParticleSystem>("RainDropParticleSystemEffect")!;
        var fall = Stage.Find<ParticleSystem>("RainFallParticleSystemEffect")!;
        Assert.InRange(drops.Rate, 600, 999);
        Assert.Equal((int)drops.Rate / 6, fall.Rate);

        Player.TankBase.Position2D += new Vector2(3, 0);
        game.Run(0.5f);
        Assert.True(effects.WeatherSystemActive && Gameplay.isRaining && drops.Count > 0);
        Assert.Equal(Camera.Main!.Owner.Position.X, drops.Owner.Position.X, 0.2f);

        effects.StopRain();
        game.Frames(2);
        Assert.False(Gameplay.isRaining || drops.IsAlive() || fall.IsAlive());
    }
}
