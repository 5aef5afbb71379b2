namespace Bravura.Game;

/// <summary>A weapon that only enemies use in this form: it fires as soon as it may.</summary>
public abstract class EnemyWeaponController(EnemyTankController etc, float shootInterval) : WeaponController
{
    protected readonly EnemyTankController enemyTankController = etc;
    protected readonly Shooter shooter = new(etc);
    float lastTimeShot;

    public override bool BossWeapon { get; set; }
    public override bool EligibleForDownwardsNoAmmoSelect => false;

    protected abstract void Fire(Vector3 barrel);

    public override float Update(bool isShooting)
    {
        if (!isShooting || !IntervalPassed(lastTimeShot, shootInterval)) return 0;
        lastTimeShot = Clock.PhysicsTime;
        shooter.Recoil();
        Fire(shooter.GetBarrelPoint());
        return 0;
    }
}
