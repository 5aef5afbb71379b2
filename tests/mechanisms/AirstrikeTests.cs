using System.Numerics;

namespace Bravura.Tests;

public class AirstrikeTests
{
    static AirstrikeController Airstrike => Gameplay._airstrikeController;

    [Fact]
    public void An_airstrike_targets_the_enemy_with_most_others_around_it_and_of_equals_the_nearest()
    {
        using var range = new ShootingRange((17, 3, '6'));
        void AssertTarget(EnemyTankController enemy) => Assert.Equal(enemy.TankBase.Position, Airstrike.GetAirstrikeTarget());

        AssertTarget(range.Target(0, 2)); // too near, but the only one
        AssertTarget(range.Target(-8, 0));
        AssertTarget(range.Target(6, 0));
        AssertTarget(range.Target(7, -6)); // beside the barrel
        var (inner, outer) = (range.Target(-6, 7), range.Target(-8, 8));
        AssertTarget(inner);
        inner.enemyEnabled = false; // asleep, it still counts as company
        AssertTarget(outer);
    }

    [Fact]
    public void The_bombs_fall_around_the_target_and_the_bomber_leaves()
    {
        using var range = new ShootingRange();
        var (target, bystander) = (range.Target(7, 0), range.Target(-8, 0));
        range.Game.Run(1.5f);
        range.Game.Click("AirstrikeButton");
        range.Game.RunUntil(() => Stage.All<BomberPlaneBombController>().Count == 8, atMost: 2.5f);
        range.Game.Run(0.7f);
        Assert.All(Stage.All<BomberPlaneBombController>(), bomb => Assert.True(Vector3.Distance(bomb.Owner.Position, target.TankBase.Position) < 3.01f));
        range.Game.RunUntil(() => Stage.First<BomberPlaneController>() == null, atMost: 5);
        Assert.Equal((true, false), (target.HpPercentage < 1, bystander.HpPercentage < 1));
        Assert.InRange(ShootingRange.DamageOf(target), 0, 8 * 0.05f * GlobalBalance.GetExplBarrelDamage()); // if all eight hit it squarely
    }

    [Fact]
    public void No_airstrike_comes_to_a_level_from_the_editor()
    {
        using var game = new HeadlessGame();
        var hall = new Workshop(game);
        hall.Put(EditorCharsHolder.EnemySimpleTank1Char, 5, 1);
        hall.Start();
        game.Run(1.5f);
        Assert.NotNull(Airstrike.GetAirstrikeTarget());
        game.Press(Key.Z);
        Assert.Null(Stage.First<BomberPlaneController>());
    }

    [Fact]
    public void A_level_has_three_airstrikes_25_real_seconds_apart_and_a_refused_call_costs_none()
    {
        using var range = new ShootingRange();
        Assert.False(Airstrike.CallInAirstrike()); // nobody there
        range.Target(7, 0);
        Gameplay.TogglePause();
        for (int i = 0; i < 3; i++)
        {
            Assert.True(Airstrike.CallInAirstrike());
            range.Game.Run(24.9f);
            Assert.False(Airstrike.CallInAirstrike());
            range.Game.Run(0.2f);
        }
        Assert.False(Airstrike.CallInAirstrike());
    }
}
