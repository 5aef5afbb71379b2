namespace Bravura.Game;

/// <summary>
/// A weapon in use, the player's or an enemy's. Whoever holds it asks it once a frame to shoot or not to;
/// when a shot leaves the barrel is its own affair.
/// </summary>
public abstract class WeaponController
{
    public abstract WeaponTypes WeaponType { get; }

    /// <summary>Once a frame. Returns the ammunition that this frame took: one for a shot, the seconds for a beam.</summary>
    public abstract float Update(bool isShooting);

    // --- for enemies ---

    /// <summary>How near an enemy drives to the player with it.</summary>
    public virtual float MinimumPlayerDistanceWhileChasing => 1.8f;
    /// <summary>An enemy that holds it gives up the chase as soon as it loses sight of the player.</summary>
    public virtual bool InstantlyForgetPlayerOnSightLoss => false;
    /// <summary>A boss holds it. Some weapons ignore that.</summary>
    public virtual bool BossWeapon { get => false; set { } }
    /// <summary>An enemy shoots only while its turret points at the player to within this many degrees.</summary>
    public virtual float ShootAngleTreshhold => 20;

    // --- for the player ---

    /// <summary>The aim pointers pulse with each shot.</summary>
    public virtual bool BouncesCursor => false;
    public virtual bool ShowCursor => true;
    /// <summary>May be selected by itself when another has run dry.</summary>
    public virtual bool EligibleForDownwardsNoAmmoSelect => true;
    public virtual bool IsLoud => true;
    /// <summary>Factor for the turret's turning speed under auto-aim.</summary>
    public virtual float GetAutoaimTurretRotationSpeedMod() => 1;
    /// <summary>How far it reaches, for auto-aim and for enemies.</summary>
    public virtual float EffectiveDistance => GlobalBalance.BULLETDISAPPEARDISTANCE;
    /// <summary>The simple controls may shoot it by themselves.</summary>
    public virtual bool DoAutoShoot => true;
    /// <summary>May the simple controls shoot it at a tapped target that is out of sight? For shots that find their own way there.</summary>
    public virtual bool CheckPathAutoshoot(ForceSelectedEntity? forcedTarget) => false;
    /// <summary>Shoot now, whatever the controls do.</summary>
    public virtual void ForceShot() { }
    public virtual void OnSelection() { }

    /// <summary>Has the time between two shots passed? Half a millisecond less counts, for rounding.</summary>
    protected static bool IntervalPassed(float lastTimeShot, float interval) => Clock.PhysicsTime - lastTimeShot > interval - 0.0005f;
}
