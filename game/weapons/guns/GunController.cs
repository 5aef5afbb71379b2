namespace Bravura.Game;

/// <summary>A gun that fires for as long as it is told to. Enemies fire at once; the player's turret must be on the aim first.</summary>
public abstract class GunController(EnemyTankController? etc) : WeaponController
{
    const float AimTolerance = 10; // degrees

    protected readonly Shooter shooter = new(etc);
    protected float lastTimeShot;
    Windup windup;
    bool didShot; // since the last release

    public override bool BossWeapon { get; set; }

    protected int UpgradeLevel => Gameplay.weaponsController.weaponsLevels[(int)WeaponType];

    /// <summary>Seconds between two shots.</summary>
    protected abstract float Interval { get; }
    /// <summary>Of one bullet of the player, by the weapon's level.</summary>
    protected abstract float PlayersDamage { get; }
    protected virtual float EnemysDamage => EnemiesBalance.GetEnemyDamage(WeaponType, BossWeapon);
    /// <summary>The shells it throws out.</summary>
    protected virtual EffectsSpawner.SleeveType? Sleeve => null;
    /// <summary>For intervals of only a few physics steps: if a shot comes late, the next one comes earlier by as much.</summary>
    protected virtual bool KeepsPace => false;
    /// <summary>Must the player hold the control for a moment before the first shot? Not with auto-aim: there the turret takes its time to turn.</summary>
    protected virtual bool NeedsWindup => !Profile.UseAutoAim;

    protected abstract void Fire(Vector3 barrel, float damage);
    /// <summary>The control was let go after a burst.</summary>
    protected virtual void Released() { }

    public override float Update(bool isShooting)
    {
        if (!isShooting)
        {
            windup.Release();
            if (didShot) Released();
            didShot = false;
            return 0;
        }
        if (!shooter.IsPlayer)
        {
            ActuallyPerformShot();
            return 1;
        }
        if (NeedsWindup && !windup.Hold() || Angles.Between(shooter.Turret.Up, Gameplay.touchesController.ShootingVector) >= AimTolerance)
        {
            didShot = false;
            return 0;
        }
        if (Gameplay.touchesController.ShootTouchController is { IsAutoaiming: true } && !didShot)
        {
            didShot = true; // the first frame on the target only takes aim
            return 0;
        }
        return ActuallyPerformShot() ? 1 : 0;
    }

    protected float CurrentInterval => shooter.IsPlayer ? WeaponPerks.Interval(Interval) : Interval;

    /// <summary>Fires, if it is time again.</summary>
    public virtual bool ActuallyPerformShot()
    {
        if (!IntervalPassed(lastTimeShot, CurrentInterval)) return false;
        if (Sleeve is { } sleeve) Effects.SpawnProjectileSleevesEffect(shooter.SleevesPoint, sleeve);
        var late = Clock.PhysicsTime - lastTimeShot - CurrentInterval;
        lastTimeShot = Clock.PhysicsTime - (KeepsPace && late < Clock.PhysicsStep ? late : 0);
        didShot = true;
        shooter.Recoil();
        Fire(shooter.GetBarrelPoint(), shooter.IsPlayer ? WeaponPerks.Damage(PlayersDamage) : EnemysDamage);
        return true;
    }

    /// <summary>Shells fall to the ground and the barrel smokes.</summary>
    protected void CoolDown()
    {
        Sound.PlaySleeveFallSound();
        Effects.SpawnSmoke(shooter.GetBarrelPoint(), 1, 0);
    }
}
