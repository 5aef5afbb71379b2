namespace Bravura.Game;

// TODO: the screen
/// <summary>Where the player sets up the two sticks.</summary>
public class ControlsSettingsMenuController : Component
{
    public static void ResetControls()
    {
        Sound.PlayButtonClickSound();
        Profile.UseStaticControls = false;
        Profile.ControlsSensitivityCoefficient = GlobalBalance.DEFAULT_CONTROLS_SENSITIVITY_COEFFICIENT;
        Profile.AutoAimEnabled = Profile.ShowGamePads = true;
        App.SetDefaultStaticControlsValues();
    }
}
