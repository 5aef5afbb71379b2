using System.Numerics;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Tests;

public sealed class ObstacleTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static Vector2 Hull => Player.TankBase.Position2D;

    /// <summary>What stands on a cell, counted from the lower left corner.</summary>
    static DestructableObstacleController? At(int column, int row) =>
        Gameplay.enemiesTracker.AllDestObstacles.Find(it => Vector2.Distance(it.Owner.Position2D, new Vector2(column, row) * GRID_SIZE) < 0.5f);

    [Theory]
    [InlineData('1', 10)]
    [InlineData('a', 5)]
    [InlineData('8', 20)]
    [InlineData('┐', 20)]
    [InlineData('e', 10)]
    [InlineData('g', 20)]
    public void A_wall_breaks_at_its_hit_points_and_opens_the_way(char wall, float hitPoints)
    {
        game.StartLevel("99999", "90" + wall + "49", "99999");
        var it = At(2, 1)!;
        Assert.False(it.Get<SpriteRenderer>()!.Enabled); // the ground's mesh shows it
        bool WayThrough() => Gameplay.PathController.GetPath(Hull.AtZ(0), new Vector2(GRID_SIZE).AtZ(0), false, false, false, 100, false) != null;
        Assert.False(WayThrough());
        it.ApplyDamage(hitPoints - 0.5f, DamageTypes.bulletDamage);
        Assert.Equal("90" + wall + "49", Gameplay.currentLevel[1]);
        it.ApplyDamage(0.5f, DamageTypes.bulletDamage);
        Assert.Equal("90049", Gameplay.currentLevel[1]);
        Assert.False(it.IsAlive());
        Assert.True(WayThrough());
        Assert.Null(Physics.OverlapPoint(new Vector2(2, 1) * GRID_SIZE, LayerMasks.allObstacleTypesLayerMask));
    }

    [Fact]
    public void Damage_from_other_players_counts_only_if_it_is_well_formed()
    {
        game.StartLevel("99999", "90149", "99999");
        var wall = At(2, 1)!;
        foreach (object[] bad in (object[][])[[20f], [20f, 0], [20f, (short)99], [-1f, (short)0], [float.NaN, (short)0], [20f, (short)0, "20", (short)0]])
            wall.ApplyNetworkDamage(bad);
        wall.ApplyNetworkDamage([4f, (short)0, 5f, (short)1]);
        Assert.True(wall.IsAlive());
        wall.ApplyNetworkDamage([1f, (short)0]);
        Assert.False(wall.IsAlive());
    }

    [Fact]
    public void Special_walls_that_touch_fall_together()
    {
        game.StartLevel("9999999", "90e0ee9", "9eeee09", "94000e9", "9999999");
        At(1, 2)!.ApplyDamage(10, DamageTypes.bulletDamage);
        Assert.Equal(["9999999", "94000e9", "9000009", "9000009", "9999999"], Gameplay.currentLevel);
    }

    [Fact]
    public void The_first_barrel_of_a_chain_explodes_at_once_the_next_on_a_fuse()
    {
        game.StartLevel("99999999999999999", "94600000600000069", "99999999999999999");
        DestructableObstacleController first = At(2, 1)!, second = At(8, 1)!, third = At(15, 1)!;
        void Hit(DestructableObstacleController barrel) => barrel.ApplyDamage(barrel.HpMax, DamageTypes.bulletDamage);
        Hit(first);
        game.Frames(2);
        Assert.False(first.IsAlive());
        game.Run(1);
        Hit(second);
        game.Run(0.19f);
        Assert.True(second.IsAlive());
        game.Run(0.43f);
        Assert.False(second.IsAlive());
        game.Run(2);
        Hit(third);
        game.Frames(2);
        Assert.False(third.IsAlive());
    }

    [Fact]
    public void Only_a_press_breaks_what_takes_no_damage()
    {
        game.StartLevel("9999", "9479", "9999");
        var crate = At(2, 1)!;
        crate.TakesDamage = false;
        crate.ApplyDamage(100, DamageTypes.bulletDamage);
        Assert.True(crate.IsAlive());
        crate.ApplyDamage(100, DamageTypes.pressDamage);
        Assert.False(crate.IsAlive());
    }

    [Fact]
    public void Fire_jumps_to_the_four_neighbours_and_eats_what_is_flammable()
    {
        game.StartLevel("9999999999", "9400000009", "900000┐009", "900000┐┐09", "90000┐0009", "9999999999");
        At(6, 3)!.ObjectOnFireProcessor.SetOnFire(1);
        game.Run(0.7f);
        Assert.True(At(6, 2)!.ObjectOnFireProcessor.IsOnFire);
        game.Run(0.6f);
        Assert.True(At(7, 2)!.ObjectOnFireProcessor.IsOnFire);
        game.Run(8);
        Assert.Equal(["9999999999", "90000┐0009", "9000000009", "9000000009", "9400000009", "9999999999"], Gameplay.currentLevel);
        Assert.False(At(5, 1)!.ObjectOnFireProcessor.IsOnFire);
    }

    [Fact]
    public void What_falls_into_a_pit_is_gone_but_the_tank_returns()
    {
        game.StartLevel("99999", "94079", "99999");
        var (crate, tank) = (At(3, 1)!, Player);
        Assert.True(crate.ProcessPitfall());
        Assert.False(crate.ProcessPitfall());
        Assert.True(tank.ProcessPitfall());
        game.Run(0.6f);
        Assert.False(crate.IsAlive());
        Assert.DoesNotContain(crate, Gameplay.enemiesTracker.AllDestObstacles);
        Assert.Equal(0, tank.TankBase.Scale, 0.01f);
        Assert.False(tank.ProcessPitfall());
        game.Run(1.5f);
        Assert.Equal(1, tank.TankBase.Scale);
        Assert.Equal(0.8f, tank.HPPercentage, 0.001f);
        Assert.True(tank.ProcessPitfall());
    }
}
