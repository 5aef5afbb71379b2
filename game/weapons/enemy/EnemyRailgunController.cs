namespace Bravura.Game;

public class EnemyRailgunController(EnemyTankController etc) : EnemyWeaponController(etc, shootInterval: 0.8f)
{
    public override WeaponTypes WeaponType => WeaponTypes.railgun;
    public override float EffectiveDistance => GlobalBalance.BEAM_WEAPONS_DISTANCE;

    protected override void Fire(Vector3 barrel)
    {
        Sound.PlayRailgunShotSound();
        Templates.railgunBeamTemplate.Spawn().Need<RailgunBeam>().InitializeBeam(shooter, BossWeapon, SimpleBullet.ShotDirection.Forward);
        Effects.SpawnSmoke(barrel, 2, 0);
    }
}
