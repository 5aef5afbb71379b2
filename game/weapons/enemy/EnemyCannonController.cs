namespace Bravura.Game;

public class EnemyCannonController(EnemyTankController etc) : EnemyWeaponController(etc, shootInterval: 0.8f)
{
    public override WeaponTypes WeaponType => WeaponTypes.cannon;
    public override float MinimumPlayerDistanceWhileChasing => 2.5f;

    protected override void Fire(Vector3 barrel)
    {
        Sound.PlaySleeveFallSound();
        Effects.SpawnProjectileSleevesEffect(shooter.SleevesPoint, EffectsSpawner.SleeveType.Cannon);
        Sound.PlayCannonShotSound();
        Templates.cannonBulletTemplate.Spawn(barrel).Need<CannonBullet>()
            .Initialize(10, 0.04f, enemyTankController, BossWeapon, SimpleBullet.ShotDirection.Forward);
        Effects.SpawnSmoke(barrel, 2, 0);
    }
}
