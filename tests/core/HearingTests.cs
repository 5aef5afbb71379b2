using System.Numerics;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.WeaponTypes;
using static Bravura.Tests.Arena;

namespace Bravura.Tests;

/// <summary>What a player hears of the things around him.</summary>
public class HearingTests
{
    static string[] Playing => [.. Stage.All<AudioSource>().Where(source => source.IsPlaying).Select(source => source.Clip!.Name)];

    [Fact]
    public void A_flamethrower_is_heard_for_as_long_as_it_sprays()
    {
        using var range = new ShootingRange();
        ShootingRange.Take(WeaponTypes.flamethrower);
        range.Hold(true);
        range.Game.Run(1);
        for (int i = 0; i < 10; i++)
        {
            range.Game.Run(0.1f);
            Assert.Contains(Sounds.onFireLoop.SoundPath, Playing);
        }
        range.Hold(false);
        range.Game.Run(0.3f);
        Assert.DoesNotContain(Sounds.onFireLoop.SoundPath, Playing);
    }

    [Fact]
    public void Each_weapon_coins_and_explosions_are_heard()
    {
        using var range = new ShootingRange();
        var heard = new HashSet<string>();
        range.Game.AfterFrame = () => heard.UnionWith(Playing);
        foreach (var (weapon, sound) in new[]
                 {
                     (guidedRocket, Sounds.homingMissileLaunch), (machinegun, Sounds.machinegunShot), (shotgun, Sounds.shotgunFire),
                     (minigun, Sounds.minigunShot), (flamethrower, Sounds.flamethrowerStart), (cannon, Sounds.cannonFire),
                     (homingRocket, Sounds.homingMissileLaunch), (mines, Sounds.minePlaceSnd), (laser, Sounds.laserStart),
                     (railgun, Sounds.railgunShotSnd), (ricochet, Sounds.ricochetShot), (triple, Sounds.blasterShot),
                     (shocker, Sounds.prismStart),
                 })
        {
            heard.Clear();
            ShootingRange.Take(weapon);
            range.Shoot(0.7f);
            Assert.Contains(sound.SoundPath, heard);
        }
        Gameplay.objectPools.InitializeCoin(ShootingRange.Tank.Position, BonusController.BonusType.goldenCoinBonus);
        range.Target(0, 3).ApplyDamage(1e6f, DamageTypes.bulletDamage);
        range.Game.Run(0.2f);
        Assert.Contains(Sounds.coinPickup.SoundPath, heard);
        Assert.Contains(Sounds.explosions, sound => Playing.Contains(sound.SoundPath));
    }

    [Theory, InlineData(8, true), InlineData(33, false)]
    public void A_fire_is_heard_only_near_the_screen(int column, bool heard)
    {
        using var game = new HeadlessGame();
        var hall = new Workshop(game, columns: 36);
        hall.Put(WallChar, column, 3);
        hall.Start();
        Gameplay.enemiesTracker.AllDestObstacles.Single().ObjectOnFireProcessor.SetOnFire(1);
        game.Frames(2);
        Assert.Equal(heard, Playing.Contains(Sounds.catchingFlame.SoundPath));
        Assert.Equal(heard, Playing.Contains(Sounds.onFireLoop.SoundPath));
    }

    [Fact]
    public void Outside_matches_breaking_walls_falling_tanks_and_ticking_bombs_are_heard_from_anywhere()
    {
        using var game = new HeadlessGame();
        var hall = new Workshop(game, columns: 36);
        hall.Put(WallChar, 33, 3);
        hall.Put(ControlledBomb, 30, 6).controlledBombLevelItemMetadata = new() { Delay = 1 };
        hall.Start();
        Gameplay.ComponentWithMetadataItems.Single().ProcessToggle();
        Gameplay.enemiesTracker.AllDestObstacles.Single().ApplyDamage(1000, DamageTypes.explosionDamage);
        hall.Enemy(28, 3).ProcessPitfall();
        var sounds = new HashSet<string>();
        for (int frame = 0; frame < 20; frame++)
        {
            sounds.UnionWith(Playing);
            game.Frames(1);
        }
        Assert.Superset(new HashSet<string> { Sounds.bombTick.SoundPath, Sounds.brickSound.SoundPath, Sounds.pitfallSound.SoundPath }, sounds);
    }

    /// <summary>The first game is the master, to whom all walls belong. The second shoots at a wall, the third just listens.</summary>
    [Theory]
    [InlineData(0, 3, false)]
    [InlineData(0, 13, true)]
    [InlineData(1, 13, true)]
    [InlineData(2, 3, false)]
    [InlineData(2, 13, true)]
    public void A_shooting_rival_is_heard_only_near_the_screen(int listener, int row, bool heard)
    {
        using var arena = new Arena(3, things: (17, 15, WallChar));
        Vector2[] places = [Cell(2, 2), Cell(17, 13), Cell(2, 4)];
        if (listener != 1) places[listener] = Cell(13, row);
        arena.Place(places);
        arena.Aim(1, Cell(17, 15));
        var sounds = new HashSet<string>();
        for (int frame = 0; frame < 60; frame++)
        {
            arena.Party.Game.Frames(1);
            sounds.UnionWith(arena.Party.Ask(listener, _ => Playing));
        }
        Assert.Equal(heard, sounds.Contains(Sounds.machinegunShot.SoundPath));
        Assert.Equal(heard, sounds.Contains(Sounds.bulletHitObstacle.SoundPath));
    }
}
