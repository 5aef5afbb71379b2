namespace Bravura.Game;

/// <summary>The button that opens the selector of weapons. It stays open for a second tap; online it closes with the finger.</summary>
public class WeaponSelectionTouchController : TouchController
{
    static WeaponSwitchController Selector => Gameplay.weaponSwitchController;
    static bool ClosesWithFinger => Mode == GameplayMode.SkirmishLevel;

    public override bool TouchActive => TouchID != INACTIVE_TOUCH_ID;

    public override void ProcessTouchStart(Touch touch)
    {
        TouchID = touch.Id;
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
