using Bravura.Render;

namespace Bravura.Tests;

public class SoundManagerTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly SoundManager manager = new();
    readonly StoppedClock wall = new();

    sealed class StoppedClock : TimeProvider
    {
        public DateTimeOffset Now = new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
        public override long TimestampFrequency => 1000;
        public override long GetTimestamp() => Now.ToUnixTimeMilliseconds();
    }

    public SoundManagerTests()
    {
        Clock.Wall = wall;
        game.Spawn(new SceneObject("SoundManager") { manager });
        Sounds.InitializeSounds();
        Sounds.FlushCachedItems();
        manager.InitLoopingSounds();
        game.Run(0.2f);
        wall.Now += TimeSpan.FromSeconds(1);
    }

    public void Dispose()
    {
        GameplayCommons.instance = null;
        game.Dispose();
    }

    AudioSource[] Playing => [.. manager.Owner.GetAllBelow<AudioSource>().Where(source => source.IsPlaying)];
    AudioSource[] Heard(params SoundInfo[] sounds) => [.. Playing.Where(source => sounds.Any(sound => source.Clip!.Name == sound.SoundPath))];

    string Music => Playing.FirstOrDefault(source => source.Clip!.Name.StartsWith("Music"))?.Clip!.Name[6..] ?? "";

    [Fact]
    public void Every_sound_exists_and_is_as_loud_as_meant()
    {
        Assert.True(Sounds.AllSoundInfos.Count >= 114, "One was lost");
        AudioClip?[] music = [.. Sounds.musicMenus, Sounds.menus_editor, .. Sounds.musicGameplay, .. Sounds.musicJingles];
        Assert.All(music, Assert.NotNull);

        string recipes = Path.Combine(AppContext.BaseDirectory, "../../../../assets/sounds/effects.txt");
        var meant = Recipe.ParseSounds(File.ReadAllText(recipes)).ToDictionary(recipe => "Sounds/" + recipe.Name);
        Assert.Empty(meant.Keys.Except(Sounds.AllSoundInfos.Select(sound => sound.SoundPath)));
        var wrong = Sounds.AllSoundInfos.AsParallel().Select(sound =>
        {
            var clip = sound.AudioClip ?? throw new FileNotFoundException(sound.SoundPath);
            var samples = new float[clip.Samples];
            var frame = new short[5120];
            for (int start = 0; start < samples.Length; start += frame.Length)
            {
                clip.Decode(start, frame);
                for (int i = start; i < Math.Min(start + frame.Length, samples.Length); i++) samples[i] = frame[i - start] / 32768f;
            }
            float off = Loudness.Loudest(samples, endless: meant[sound.SoundPath].Period > 0) - meant[sound.SoundPath].Loudness;
            return MathF.Abs(off) > 0.5f ? $"{sound.SoundPath} {off:+0.0;-0.0} dB" : null;
        });
        Assert.Empty(wrong.Where(sound => sound != null));
    }

    [Fact]
    public void The_21st_sound_takes_the_place_of_the_first()
    {
        manager.PlayThunderSound();
        var first = Heard(Sounds.thunder).Single();
        for (int i = 0; i < 19; i++) manager.PlayThunderSound();
        Assert.Equal(20, Heard(Sounds.thunder).Length);
        manager.PlayFightVoiceSound();
        Assert.Equal(19, Heard(Sounds.thunder).Length);
        Assert.DoesNotContain(first, Heard(Sounds.thunder));
    }

    [Fact]
    public void Sounds_in_quick_succession_are_thinned_out()
    {
        manager.PlayCoinPickupSound();
        wall.Now += TimeSpan.FromMilliseconds(5);
        manager.PlayCoinPickupSound();
        Assert.Single(Heard(Sounds.coinPickup));
        wall.Now += TimeSpan.FromMilliseconds(5);
        manager.PlayCoinPickupSound();
        Assert.Equal(2, Heard(Sounds.coinPickup).Length);

        // A hit without a sound delays the next sound too, and a pause of the game does not count as time.
        manager.PlayEnemyHitSound(DamageTypes.laserDamage);
        game.Run(0.02f);
        manager.PlayEnemyHitSound(DamageTypes.bulletDamage);
        Clock.Scale = 0;
        game.Run(0.2f);
        manager.PlayEnemyHitSound(DamageTypes.bulletDamage);
        Assert.Empty(Heard(Sounds.enemyHitSounds));
        Clock.Scale = 1;
        game.Run(0.06f);
        manager.PlayEnemyHitSound(DamageTypes.bulletDamage);
        Assert.Single(Heard(Sounds.enemyHitSounds));
    }

    [Fact]
    public void A_sound_from_off_screen_is_silent_and_does_not_delay_the_next_one()
    {
        manager.playGameplaySound(Sounds.pressHit, distanceCheckPoints: []);
        Assert.Empty(Heard(Sounds.pressHit));
        manager.playGameplaySound(Sounds.pressHit);
        Assert.Single(Heard(Sounds.pressHit));
        manager.playGameplaySound(Sounds.pressCancel);
        Assert.Equal(0.75f, Heard(Sounds.pressCancel).Single().Volume);
    }

    [Fact]
    public void After_the_end_of_a_level_its_machines_are_silent()
    {
        var level = new GameplayCommons { levelStateController = new() { GameplayStopped = true } };
        _ = new SceneObject { level };
        GameplayCommons.instance = level; // the hub alone, without its scene
        manager.playGameplaySound(Sounds.pressHit);
        manager.PlayThunderSound();
        manager.UpdateEngineSound(tankMoving: true);
        Assert.Equal(Sounds.thunder.SoundPath, Playing.Single().Clip!.Name);
    }

    [Fact]
    public void Endless_sounds_die_when_nobody_keeps_them_alive()
    {
        for (int frame = 0; frame < 30; frame++)
        {
            manager.onFireLoopingSoundController.Ping();
            manager.UpdateEngineSound(tankMoving: true);
            game.Frames(1);
        }
        var engine = Heard(Sounds.engineRevving).Single();
        Assert.Equal(0.15f, engine.Volume);
        Assert.Equal(1, Heard(Sounds.onFireLoop).Single().Volume);

        game.Run(0.19f);
        Assert.Single(Heard(Sounds.onFireLoop));
        Assert.Equal(0.15f, engine.Volume);
        game.Run(0.04f);
        Assert.Empty(Heard(Sounds.onFireLoop));
        Assert.InRange(engine.Volume, 0.01f, 0.14f);
        game.Run(0.05f);
        Assert.Empty(Heard(Sounds.engineRevving));
    }

    [Fact]
    public void Each_kind_of_music_starts_with_its_next_track()
    {
        manager.ToggleMusic(SoundManager.MusicType.MenusMusic);
        game.Run(1);
        manager.ToggleMusic(SoundManager.MusicType.MenusMusic);
        Assert.Equal("menus_1", Music);
        manager.FadeOutMusic();
        game.Run(0.3f);
        manager.ToggleMusic(SoundManager.MusicType.MenusMusic);
        game.Run(0.3f);
        Assert.Equal("menus_1", Music);
        Assert.Equal(1, Playing.Single().Volume);

        manager.ToggleMusic(SoundManager.MusicType.GameplayMusic);
        Assert.Equal("ingame_1", Music);
        manager.ToggleMusic(SoundManager.MusicType.JingleMusic, levelResolutionIsCompleted: true, doFadeIn: false);
        Assert.Equal("victory", Music);
        manager.StopAllAudioSources(); // as an ad does
        manager.RestoreMusic();
        game.Frames(2);
        Assert.Equal("", Music);
        manager.ToggleMusic(SoundManager.MusicType.MenusMusic);
        Assert.Equal("menus_2", Music);
        manager.ToggleMusicMute(SoundManager.MusicType.MenusMusic);
        Assert.Equal("", Music);
        manager.ToggleMusicMute(SoundManager.MusicType.MenusMusic);
        Assert.Equal("menus_1", Music);
    }

    [Fact]
    public void Blasts_are_heard_after_the_clock_was_put_back()
    {
        manager.PlayExplosionSound();
        game.Run(5);
        wall.Now += TimeSpan.FromSeconds(5);
        game.SetClock(TimeSpan.FromHours(-1));
        manager.PlayExplosionSound();
        Assert.NotEmpty(Playing);
    }
}
