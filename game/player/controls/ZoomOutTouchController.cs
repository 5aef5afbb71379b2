namespace Bravura.Game;

/// <summary>The binoculars: with sticks the view is wide while they are held, with taps each touch changes it.</summary>
public class ZoomOutTouchController : TouchController
{
    static bool Taps => Profile.UseSimpleControls;
    static bool Stopped => Gameplay.levelStateController.GameplayStopped;
    static bool AtNormalSpeed => Clock.Scale == App.GameSpeed;

    public override bool TouchActive => TouchID != INACTIVE_TOUCH_ID;

    public override void ProcessTouchStart(Touch touch)
    {
        TouchID = touch.Id;
        if (Stopped || Gameplay.GamePaused || Gameplay.weaponSwitchController.CurrentState != WeaponSwitchController.WeaponSwitchControllerState.Off) return;
        if (Taps) Gameplay.cameraController.ToggleZoomState();
        else Gameplay.cameraController.SetZoomState(true);
        if (AtNormalSpeed) Sound.PlaySwooshInSound();
    }

    public override void ForceEndTouch()
    {
        TouchID = INACTIVE_TOUCH_ID;
        if (Taps) return;
        Gameplay.cameraController.SetZoomState(false);
        if (!Stopped && AtNormalSpeed) Sound.PlayShooshOutSound();
    }
}
