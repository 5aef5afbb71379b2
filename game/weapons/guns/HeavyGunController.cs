using static Bravura.Game.SimpleBullet;

namespace Bravura.Game;

/// <summary>
/// The player's railgun or ricochet gun: a single strong shot at each release. The interval holds back only the shots that it fires by
/// itself.
/// </summary>
public abstract class HeavyGunController(float forcedShotInterval) : ReleaseController
{
    float lastTimeShot;

    public override bool BouncesCursor => true;
    public override bool EligibleForDownwardsNoAmmoSelect => UseSimpleControls;
    public override float EffectiveDistance => 9;

    protected abstract void PlayShotSound();
    protected abstract void Shoot(Vector3 barrel, ShotDirection direction);

    /// <summary>The interval has passed, and the turret points at the target of auto-aim.</summary>
    protected override bool ReadyByItself => IntervalPassed(lastTimeShot, forcedShotInterval) &&
        AutoAimHelper.GetAutoaimVectorOrPosition(getPosition: false) is { } target && Angles.Between(shooter.Turret.Up, target.XY()) < 1;

    protected override bool Fire()
    {
        lastTimeShot = Clock.PhysicsTime;
        PlayShotSound();
        shooter.Recoil();
        var barrel = shooter.GetBarrelPoint();
        foreach (var direction in WeaponPerks.Directions(playersShot: true)) Shoot(barrel, direction);
        Effects.SpawnSmoke(barrel, 2, 0);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_MEDIUM);
        return true;
    }
}
