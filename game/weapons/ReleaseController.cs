namespace Bravura.Game;

/// <summary>
/// A weapon that shoots when the fire control is let go. The simple controls have none to let go: there it shoots by itself once it is on
/// the target.
/// </summary>
public abstract class ReleaseController : WeaponController
{
    protected readonly Shooter shooter = default;
    bool shotIsDue; // one by itself, in the next frame

    protected static bool UseSimpleControls => Profile.UseSimpleControls;

    /// <summary>May it shoot although nobody lets go of anything?</summary>
    protected abstract bool ReadyByItself { get; }
    /// <summary>Did a shot leave?</summary>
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
