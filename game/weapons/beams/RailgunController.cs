namespace Bravura.Game;

public class RailgunController() : HeavyGunController(forcedShotInterval: 0.5f)
{
    public override WeaponTypes WeaponType => WeaponTypes.railgun;

    protected override void PlayShotSound() => Sound.PlayRailgunShotSound();
    protected override void Shoot(Vector3 barrel, SimpleBullet.ShotDirection direction) =>
        Templates.railgunBeamTemplate.Spawn().Need<RailgunBeam>().InitializeBeam(shooter, bossWeapon: false, direction);
}
