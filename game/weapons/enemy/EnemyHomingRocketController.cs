namespace Bravura.Game;

public class EnemyHomingRocketController(EnemyTankController etc) : EnemyWeaponController(etc, shootInterval: 1.3f)
{
    public override WeaponTypes WeaponType => WeaponTypes.homingRocket;
    public override float MinimumPlayerDistanceWhileChasing => 2.5f;

    protected override void Fire(Vector3 barrel)
    {
        Templates.ForLook(Templates.EnemyHomingRocket2D, Templates.EnemyHomingRocketTemplate).Spawn(barrel).Need<HomingRocket>()
            .SetEnemysRocket(shooter.Turret.Rotation, BossWeapon);
        Sound.PlayHomingMissileShotSound();
        Effects.SpawnMissileLaunchSmokeParticles(shooter.Hull.Position, shooter.Turret.Orientation);
    }
}
