namespace Bravura.Game;

/// <summary>The weapon selector over the battlefield.</summary>
public class WeaponSwitchController : Component
{
    public enum WeaponSwitchControllerState { On = 0, Off = 1 }

    public WeaponSwitchControllerState CurrentState = WeaponSwitchControllerState.Off;
}
