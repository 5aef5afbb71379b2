namespace Bravura.Game;

/// <summary>
/// A weapon that shoots when the fire control is let go. The simple controls have no such control: with them it shoots by itself as soon
/// as it is ready.
/// </summary>
public abstract class ReleaseController : WeaponController
{
    protected readonly Shooter shooter = default;
    bool shotIsDue; // without a release, in the next frame

    protected static bool UseSimpleControls => Profile.UseSimpleControls;

    /// <summary>With the simple controls: may it shoot now?</summary>
    protected abstract bool ReadyByItself { get; }
    /// <summary>Shoots if possible. Returns whether it did.</summary>
    protected abstract bool Fire();

    public override void OnSelection() => shotIsDue = false;

    public override float Update(bool isShooting)
    {
        var stick = Gameplay.touchesController.ShootTouchController;
        if (isShooting && UseSimpleControls && !shotIsDue && stick is not { TouchHolding: true } && ReadyByItself)
        {
            shotIsDue = true;
            return 0;
        }
        if (!Gameplay.weaponsController.TakeRelease() && !shotIsDue) return 0;
        shotIsDue = false;
        return Gameplay.weaponsController.MayShoot && !Gameplay.weaponsController.SelectorOpen && Fire() ? 1 : 0;
    }
}
