using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>The player's railgun.</summary>
public class RailgunController : ReleaseController
{
    const float ForcedShotInterval = 0.5f;

    public override WeaponTypes WeaponType => WeaponTypes.railgun;
    public override bool BouncesCursor => true;
    public override bool EligibleForDownwardsNoAmmoSelect => UseSimpleControls;
    public override float EffectiveDistance => 9;

    protected override bool ReadyByItself => OnTarget(ForcedShotInterval);

    protected override bool Fire()
    {
        lastTimeShot = Clock.PhysicsTime;
        SoundManager.instance.PlayRailgunShotSound();
        shooter.Recoil();
        var barrel = shooter.GetBarrelPoint();
        FireBeam(ShotDirection.Forward);
        if (WeaponPerks.Has(PerksState.PerkType.BackwardsShot)) FireBeam(ShotDirection.Backward);
        if (WeaponPerks.Has(PerksState.PerkType.SideShots))
        {
            FireBeam(ShotDirection.Left);
            FireBeam(ShotDirection.Right);
        }
        Level.effectsSpawner!.SpawnSmoke(barrel, 2, 0);
        Level.cameraController.ShakeCamera(3);
        return true;

        void FireBeam(ShotDirection direction) => Templates.railgunBeamTemplate.Spawn().Need<RailgunBeam>().InitializeBeam(shooter, bossWeapon: false, direction);
    }
}
