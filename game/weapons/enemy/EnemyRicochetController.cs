namespace Bravura.Game;

public class EnemyRicochetController(EnemyTankController etc) : EnemyWeaponController(etc, shootInterval: 0.7f)
{
    public override WeaponTypes WeaponType => WeaponTypes.ricochet;
    public override float ShootAngleTreshhold => 30;
    public override float EffectiveDistance => 9;

    protected override void Fire(Vector3 barrel)
    {
        Sound.PlayRicochetShotSound();
        Templates.RicochetBulletTemplate.Spawn(barrel).Need<RicochetBullet>().Initialize(enemyTankController, BossWeapon, SimpleBullet.ShotDirection.Forward);
        Effects.SpawnSmoke(barrel, 2, 0);
    }
}
