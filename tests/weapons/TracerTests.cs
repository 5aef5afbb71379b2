namespace Bravura.Tests;

public class TracerTests
{
    static int Flying<T>() where T : Component => Stage.All<T>().Count(it => it.Running);

    [Theory]
    [InlineData(5.5f, true)]
    [InlineData(7.9f, false)]
    public void The_players_tracer_hits_at_once_within_its_reach_and_is_seen_a_little_longer(float distance, bool hits)
    {
        using var range = new ShootingRange();
        var enemy = range.Target(0, distance);
        Gameplay.objectPools.InitializeBulletPathIndicator(Player.TankBase.Position, 0, null, 7, BulletPathIndicatorController.BulletType.Minigun);
        Assert.Equal(hits ? 7 : 0, ShootingRange.DamageOf(enemy), 0.01f);
        range.Game.Frames(3);
        Assert.Equal(1, Flying<BulletPathIndicatorController>());
        range.Game.Run(0.25f);
        Assert.Equal(0, Flying<BulletPathIndicatorController>());
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Each_setting_turns_the_bullets_of_its_own_side_into_tracers(bool forPlayer, bool forEnemy)
    {
        using var range = new ShootingRange();
        (ObjectPools.USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_PLAYER, ObjectPools.USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_ENEMY) = (forPlayer, forEnemy);
        var enemy = range.Target(0, 2.5f);
        (enemy.TankTurret.Position, enemy.TankTurret.Rotation) = (enemy.TankBase.Position, 180);
        new MachinegunController().ActuallyPerformShot();
        new MachinegunController(enemy).ActuallyPerformShot();
        Assert.Equal((forPlayer, forEnemy), (ShootingRange.DamageOf(enemy) > 0, Player.HPPercentage < 1));
        Assert.Equal((1, 1), (Flying<BulletPathIndicatorController>(), Flying<SimpleBullet>()));
    }
}
