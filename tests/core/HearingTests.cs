using System.Numerics;
using static Bravura.Game.EditorCharsHolder;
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
