namespace Bravura.Game;

/// <summary>A box on a screen that shows a setting of the profile, and flips it.</summary>
sealed class ProfileSwitch(SceneObject screen, string box, ProfileSwitch.Setting setting)
{
    public delegate ref bool Setting();

    public void Show() => screen.Tick(box, setting());

    /// <summary>The box is its own button, unless another is named.</summary>
    public void Arm(string? button = null)
    {
        Show();
        screen.Arm(button ?? box, () =>
        {
            setting() ^= true;
            Show();
        }, Feel.Still);
    }
}
