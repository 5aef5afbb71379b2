namespace Bravura.Game;

/// <summary>A weapon, of the player's set or of an enemy.</summary>
public abstract class WeaponController
{
    public virtual WeaponTypes WeaponType => WeaponTypes.machinegun;
    public virtual bool ShowCursor => true;
    public virtual void OnSelection() { }
    public virtual void ForceShot() { }
    public virtual float GetAutoaimTurretRotationSpeedMod() => 1;
}
