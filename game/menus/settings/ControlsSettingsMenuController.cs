namespace Bravura.Game;

/// <summary>Where the player sets up the two sticks.</summary>
public class ControlsSettingsMenuController : Component
{
    public static void ResetControls()
    {
        SoundManager.instance.PlayButtonClickSound();
        var player = GlobalCommons.Instance.globalGameStats;
        player.UseStaticControls = false;
        player.ControlsSensitivityCoefficient = GlobalBalance.DEFAULT_CONTROLS_SENSITIVITY_COEFFICIENT;
        player.AutoAimEnabled = player.ShowGamePads = true;
        GlobalCommons.Instance.SetDefaultStaticControlsValues();
    }
}
