namespace Bravura.Game;

/// <summary>Where the player chooses between taps and two sticks, which on a computer are keys and mouse. Closing saves.</summary>
public class ControlsTypeSelectionMenuController : Component
{
    bool InitialUseSimpleControls, FadingAway;

    public static void Show() => Templates.ControlsTypeSelectionMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        InitialUseSimpleControls = Profile.SimpleControlsChosen;
        var scheme = new TwoWayChoice(Owner, () => !Profile.SimpleControlsChosen, sticks => Profile.SimpleControlsChosen = !sticks);
        var path = new ProfileSwitch(Owner, "DrawPathButton", () => ref Profile.DrawSimpleControlsPath);
        var cone = new ProfileSwitch(Owner, "AimingConeButton", () => ref Profile.ShowAimingCone);
        scheme.Show(immediate: true);
        path.Show();
        cone.Show();
        Owner.Appear(0.33f).Then(() =>
        {
            if (!Owner.IsAlive()) return;
            scheme.Arm("TapControlsButton", "ArcadeControlsButton");
            path.Arm("ActualDrawPathButton");
            cone.Arm("ActualAimingConeButton");
            Owner.Arm("SetupArcadeControlsButton", ProcessSetupArcadeControlsButtonClick, Feel.Still);
            Owner.Arm("OKButton", FadeAway, Feel.Still);
        });
    }

    void ProcessSetupArcadeControlsButtonClick()
    {
        ControlsSettingsMenuController.Show();
        FadeAway();
    }

    void FadeAway()
    {
        if (FadingAway) return;
        FadingAway = true;
        // Each scheme changes weapons in its own way: a player who is new to this one gets the hint again.
        if (Profile.SimpleControlsChosen != InitialUseSimpleControls && Profile.AvailableWeaponsCount > 1 && !Profile.TutorialCompleted)
            Profile.WeaponsTutorialPending = true;
        App.SaveGame();
        Owner.Vanish(0.2f, deaf: false);
    }

    [Template("Templates/UI/MainMenu/ControlsTypeSelectionMenu")]
    static SceneObject Menu() => new("ControlsTypeSelectionMenu")
    {
        new Rect("all"), new Group(), new ControlsTypeSelectionMenuController(),
        Looks.Dim(alpha: 0.88f),
        new SceneObject("Panel") { new Rect("C", 0, 0, 770, 500), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 244, 360, 80), "ControlsHeader"),
        TwoWayChoice.Rim(new("C", -186, 78, 284, 224)),
        Scheme("TapControlsButton", -186, "scheme-tap", "ControlsTap"),
        Device.HasKeyboard
            ? Scheme("ArcadeControlsButton", 186, "scheme-keys", "ControlsKeys")
            : Scheme("ArcadeControlsButton", 186, "scheme-sticks", "ControlsSticks"),
        Looks.PictureButton("ControlsSwitchButton", new("C", 0, 78, 88, 44), "ui-switch-left"),
        Looks.Check("DrawPathButton", new("C", -289, -70), "ControlsShowPath"),
        Looks.Check("AimingConeButton", new("C", 83, -70), "ControlsShowAim"),
        Looks.UnseenButton("ActualDrawPathButton", new("C", -168, -70, 296, 56)),
        Looks.UnseenButton("ActualAimingConeButton", new("C", 204, -70, 296, 56)),
        Looks.Button("SetupArcadeControlsButton", new("C", 186, -140, 256, 62), "orange", "gear", "ControlsSetupSticks", 21),
        Looks.Ok(new("C", 0, -248)),
    };

    static SceneObject Scheme(string name, float x, string picture, string words) =>
        TwoWayChoice.Card(name, new("C", x, 78, 256, 196), words, 26).With(Looks.Image("Picture", new("C", 0, 22, 200, 130), picture));
}
