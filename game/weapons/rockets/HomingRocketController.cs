namespace Bravura.Game;

/// <summary>The player's homing rockets.</summary>
public class HomingRocketController : WeaponController
{
    const float shootInterval = 0.33f;

    readonly Shooter shooter = default;
    Windup windup;
    float lastTimeShot;

    public override WeaponTypes WeaponType => WeaponTypes.homingRocket;
    public override bool BouncesCursor => true;

    public override float Update(bool isShooting)
    {
        if (!isShooting)
        {
            if (windup.Complete) Effects.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
            windup.Release();
            return 0;
        }
        if (!windup.Hold() || !IntervalPassed(lastTimeShot, WeaponPerks.Interval(shootInterval))) return 0;
        Fire();
        return 1;
    }

    void Fire()
    {
        var barrel = shooter.GetBarrelPoint();
        lastTimeShot = Clock.PhysicsTime;
        shooter.Recoil();
        foreach (var direction in WeaponPerks.Directions(playersShot: true))
            Templates.ForLook(Templates.HomingRocket2D, Templates.homingRocketTemplate).Spawn(barrel).Need<HomingRocket>()
                .SetPlayersRocket(shooter.Turret.Rotation + Shooter.DegreesFromBarrel(direction));
        Sound.PlayHomingMissileShotSound();
        Effects.SpawnMissileLaunchSmokeParticles(shooter.Hull.Position, shooter.Turret.Orientation);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
    }
}
