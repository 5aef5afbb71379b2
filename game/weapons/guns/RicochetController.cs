namespace Bravura.Game;

public class RicochetController() : HeavyGunController(forcedShotInterval: 0.75f)
{
    public override WeaponTypes WeaponType => WeaponTypes.ricochet;

    protected override void PlayShotSound() => Sound.PlayRicochetShotSound();
    protected override void Shoot(Vector3 barrel, SimpleBullet.ShotDirection direction) =>
        Templates.RicochetBulletTemplate.Spawn(barrel).Need<RicochetBullet>().Initialize(null, bossCannonball: false, direction);
}
