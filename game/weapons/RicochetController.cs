using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>The player's ricochet gun.</summary>
public class RicochetController : ReleaseController
{
    const float ForcedShotInterval = 0.75f;

    public override WeaponTypes WeaponType => WeaponTypes.ricochet;
    public override bool BouncesCursor => true;
    public override bool EligibleForDownwardsNoAmmoSelect => UseSimpleControls;
    public override float EffectiveDistance => 9;

    protected override bool ReadyByItself => OnTarget(ForcedShotInterval);

    protected override bool Fire()
    {
        lastTimeShot = Clock.PhysicsTime;
        SoundManager.instance.PlayRicochetShotSound();
        shooter.Recoil();
        var barrel = shooter.GetBarrelPoint();
        FireShell(ShotDirection.Forward);
        if (WeaponPerks.Has(PerksState.PerkType.BackwardsShot)) FireShell(ShotDirection.Backward);
        if (WeaponPerks.Has(PerksState.PerkType.SideShots))
        {
            FireShell(ShotDirection.Left);
            FireShell(ShotDirection.Right);
        }
        Level.effectsSpawner!.SpawnSmoke(barrel, 2, 0);
        Level.cameraController.ShakeCamera(3);
        return true;

        void FireShell(ShotDirection direction) => Templates.RicochetBulletTemplate.Spawn(barrel).Need<RicochetBullet>().Initialize(null, bossCannonball: false, direction);
    }
}
