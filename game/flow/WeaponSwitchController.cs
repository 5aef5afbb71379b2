namespace Bravura.Game;

/// <summary>The selector of weapons in a level.</summary>
public partial class WeaponSwitchController : Component
{
    public enum WeaponSwitchControllerState { On, Off }

    public WeaponSwitchControllerState CurrentState = WeaponSwitchControllerState.Off;
    public void FadeIn() { }
    public void FadeOut() { }
    public void ReinitCovers() { }
}
