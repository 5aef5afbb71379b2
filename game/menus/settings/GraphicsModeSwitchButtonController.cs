namespace Bravura.Game;

/// <summary>The switch between the two looks. Each tap also loads the main menu anew.</summary>
public class GraphicsModeSwitchButtonController : Component
{
    protected override void Started()
    {
        Owner.Arm(ProcessClick, Feel.Still);
        UpdateSwitchSprite();
    }

    void ProcessClick()
    {
        Profile.PerspectiveModeEnabled = !DebugFlags.disable3D && !TiltedLook;
        UpdateSwitchSprite();
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU);
    }

    void UpdateSwitchSprite() => Owner.Need<Picture>().Sprite = (TiltedLook ? App.Sprites.RoundSwitchRight : App.Sprites.RoundSwitchLeft)._Sprite;
}
