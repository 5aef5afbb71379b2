using static Bravura.Game.TouchesController;

namespace Bravura.Game;

/// <summary>
/// On a computer keys play the fingers on the two upper buttons of a level: Space holds the weapons open, Shift the binoculars.
/// The wheel goes through the weapons. The buttons of the bar below have their keys themselves.
/// </summary>
public class DeviceButtons(TouchesController hub, TouchController weaponsButton, TouchController binoculars)
{
    readonly KeyFinger space = new(Key.Space, 1002, weaponsButton), shift = new(Key.Shift, 1003, binoculars);
    float notches; // of the wheel, counted up to a whole one: touch pads turn it by fractions

    /// <summary>Holds its button as long as the key is held. If the key is pressed too early, it waits until the button answers.</summary>
    sealed class KeyFinger(Key key, int id, TouchController button)
    {
        bool waiting = true; // the key may be held since before the level

        public bool Down => button.TouchID == id;

        /// <summary>True if it wants to go down.</summary>
        public bool Update()
        {
            waiting = Controls.Pressed(key) || waiting && Controls.Held(key);
            if (Down && !Controls.Held(key)) button.ForceEndTouch();
            else if (Down) button.PersistTouch(new() { Id = id });
            return waiting && !button.TouchActive;
        }

        public void Press()
        {
            waiting = false;
            button.ProcessTouchStart(new() { Id = id });
        }
    }

    public void Update()
    {
        var (display, selector) = (Gameplay.gameplayUIController, Gameplay.weaponSwitchController);
        if (space.Update() && display.WeaponsSelectEnabled && Answers(display.WeaponSelectButton, TouchLocation.SelectWeapon)) space.Press();
        if (shift.Update() && display.BinucularsEnabled && Answers(display.BinocularsButton, TouchLocation.ZoomOut)) shift.Press();
        if (space.Down && selector.CurrentState == WeaponSwitchController.WeaponSwitchControllerState.Off)
            weaponsButton.ForceEndTouch(); // a weapon was chosen: drive on

        notches += Controls.Wheel;
        if (MathF.Abs(notches) < 1) return;
        if (Answers(display.WeaponSelectButton, TouchLocation.SelectWeapon)) selector.Step(-MathF.Sign(notches));
        notches = 0;
    }

    bool Answers(Picture button, TouchLocation zone)
    {
        if (Controls.Writing || Clock.Scale == 0) return false;
        var middle = button.Rect.ScreenPosition;
        return hub.ButtonAt(middle) == zone && Taps.Top(middle) == button;
    }
}
