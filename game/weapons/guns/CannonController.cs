namespace Bravura.Game;

/// <summary>The player's cannon. It always takes aim before it fires.</summary>
public class CannonController : WeaponController
{
    const float shootInterval = 0.8f;

    readonly Shooter shooter = default;
    Windup windup;
    float lastTimeShot;
    bool didShot;

    public override WeaponTypes WeaponType => WeaponTypes.cannon;
    public override bool BouncesCursor => true;

    public override float Update(bool isShooting)
    {
        if (!isShooting)
        {
            if (windup.Complete && didShot)
            {
                didShot = false;
                Effects.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
            }
            windup.Release();
            return 0;
        }
        if (!windup.Hold() || Angles.Between(shooter.Turret.Up, Gameplay.touchesController.ShootingVector) >= 3) return 0;
        if (!IntervalPassed(lastTimeShot, WeaponPerks.Interval(shootInterval))) return 0;
        Fire();
        return 1;
    }

    void Fire()
    {
        lastTimeShot = Clock.PhysicsTime;
        didShot = true;
        Sound.PlaySleeveFallSound();
        Effects.SpawnProjectileSleevesEffect(shooter.SleevesPoint, EffectsSpawner.SleeveType.Cannon);
        shooter.Recoil();

        var barrel = shooter.GetBarrelPoint();
        foreach (var direction in WeaponPerks.Directions(playersShot: true))
            Templates.cannonBulletTemplate.Spawn(barrel).Need<CannonBullet>().Initialize(0, 0, null, bossCannonball: false, direction);

        Sound.PlayCannonShotSound();
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
        Effects.SpawnMissileLaunchSmokeParticles(barrel, Angles.TurnZ(shooter.Turret.Rotation + 180));
    }
}
