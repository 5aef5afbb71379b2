namespace Bravura.Game;

/// <summary>
/// The button that opens the selector of weapons. It stays open for a second tap. Online it closes with the finger while another one
/// chooses, but not with the mouse, which has no other.
/// </summary>
public class WeaponSelectionTouchController : TouchController
{
    static WeaponSwitchController Selector => Gameplay.weaponSwitchController;

    /// <summary>Of the finger that opened it last.</summary>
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
