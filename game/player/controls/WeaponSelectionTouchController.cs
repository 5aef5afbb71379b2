namespace Bravura.Game;

/// <summary>
/// The button that opens the selector of weapons, which stays open for a second tap. In a match it closes as soon as the finger is lifted:
/// a second finger chooses. The mouse has no second one, and so the selector stays open for it.
/// </summary>
public class WeaponSelectionTouchController : TouchController
{
    static WeaponSwitchController Selector => Gameplay.weaponSwitchController;

    /// <summary>True if the selector closes when the finger that opened it is lifted.</summary>
    public bool ClosesWithFinger { get; private set; }

    public override bool TouchActive => TouchID != INACTIVE_TOUCH_ID;

    public override void ProcessTouchStart(Touch touch)
    {
        TouchID = touch.Id;
        ClosesWithFinger = Mode == GameplayMode.SkirmishLevel && touch.Id != Controls.MouseFinger;
        Selector.FadeIn();
    }

    public override void ProcessTouchMove(Touch touch) => PersistTouch(touch);

    public override void PersistTouch(Touch touch)
    {
        if (ClosesWithFinger) Selector.FadeIn();
    }

    public override void EndTouch(Touch touch)
    {
        TouchID = INACTIVE_TOUCH_ID;
        if (ClosesWithFinger) Selector.FadeOut();
    }

    public override void ForceEndTouch()
    {
        TouchID = INACTIVE_TOUCH_ID;
        Selector.FadeOut();
    }
}
