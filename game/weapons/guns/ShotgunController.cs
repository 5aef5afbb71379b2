namespace Bravura.Game;

/// <summary>Many pellets at once, far apart.</summary>
public class ShotgunController(EnemyTankController? etc = null) : GunController(etc)
{
    const int bulletsCount = 10;

    public override WeaponTypes WeaponType => WeaponTypes.shotgun;
    public override bool BouncesCursor => true;

    protected override float Interval => shooter.IsPlayer ? 0.5f : 0.7f;
    protected override float PlayersDamage => PlayerBalance.shotguDamageValues[UpgradeLevel];
    protected override EffectsSpawner.SleeveType? Sleeve => EffectsSpawner.SleeveType.Shotgun;

    protected override void Fire(Vector3 barrel, float damage)
    {
        Sound.PlaySleeveFallSound();
        Sound.PlayShotgunShotSound();
        if (shooter.IsPlayer)
        {
            Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYLIGHT);
            Effects.SpawnMissileLaunchSmokeParticles(barrel, Angles.TurnZ(shooter.Turret.Rotation + 180));
        }
        for (int i = 0; i < bulletsCount; i++)
            Gameplay.objectPools.InitializeSimpleBullet(barrel, shooter.IsPlayer ? 25 : 40, 0.2f, shooter.Enemy, damage,
                BulletPathIndicatorController.BulletType.Shotgun);
        Effects.SpawnSmoke(barrel, 2, 0);
    }
}
