using static Bravura.Game.GlobalBalance;

namespace Bravura.Game;

/// <summary>Where the player sets up the two sticks. Every tap changes the profile at once; OK saves.</summary>
public partial class ControlsSettingsMenuController : Component
{
    const float FadeDuration = 0.2f;
    // How the two sample sticks move: canvas units and seconds
    const float DYNAMICPADDEVIATION = 30, STICKMOVEMENTDEVIATION = 60;
    const float STICKMOVEMENTTWEENDURATION = 0.5f, GAMEPADSFADEINOUTDURATION = 0.2f, STICKMOVEDELAY = 0.3f, FirstMoveDelay = 0.5f;

    public static void Show() => Templates.ControlsSettingsMenu.Spawn(Screens.Root);

    /// <summary>Resets all settings of this menu except whether the floating stick holds its centre.</summary>
    public static void ResetControls()
    {
        Sound.PlayButtonClickSound();
        Profile.UseStaticControls = false;
        Profile.ControlsSensitivityCoefficient = DEFAULT_CONTROLS_SENSITIVITY_COEFFICIENT;
        Profile.AutoAimEnabled = Profile.ShowGamePads = true;
        App.SetDefaultStaticControlsValues();
    }

    protected override void Created()
    {
        var padType = new TwoWayChoice(Owner, () => Profile.UseStaticControls, isFixed => Profile.UseStaticControls = isFixed);
        padType.Arm("DynamicControlsButton", "StaticControlsButton");
        padType.Show(immediate: true);
        ProfileSwitch[] switches =
        [
            new(Owner, "AutoAimButton", () => ref Profile.AutoAimEnabled),
            new(Owner, "ShowGamepadsButton", () => ref Profile.ShowGamePads),
            new(Owner, "LockCenterButton", () => ref Profile.LockDynamicControlsCenter),
        ];
        foreach (var box in switches) box.Arm();

        Owner.Arm("ControlsSensitivityMinusButton", () => ChangeSensitivity(-CONTROLS_SENSITIVITY_STEP));
        Owner.Arm("ControlsSensitivityPlusButton", () => ChangeSensitivity(CONTROLS_SENSITIVITY_STEP));
        UpdateSensitivityBarPosition(immediate: true);
        Owner.Bind("ResetButton", () =>
        {
            ResetControls();
            padType.Show();
            foreach (var box in switches) box.Show();
            UpdateSensitivityBarPosition();
        });
        Owner.Arm("SetupStaticControlsCentersButton", StaticControlsCentersSettingsMenuController.Show, Feel.Still);
        Owner.Arm("OKButton", OKButtonClick, Feel.Still);

        StartRoutine(Demonstrate(Owner.Need<Picture>("DynamicPadCenter"), Owner.Need<Picture>("DynamicPadTop"), floats: true));
        StartRoutine(Demonstrate(Owner.Need<Picture>("StaticPadCenter"), Owner.Need<Picture>("StaticPadTop"), floats: false));
        Owner.Appear(FadeDuration);
    }

    void ChangeSensitivity(float step)
    {
        float wanted = MathF.Round(Profile.ControlsSensitivityCoefficient + step, 3);
        Profile.ControlsSensitivityCoefficient = Math.Clamp(wanted, CONTROLS_SENSITIVITY_MIN, CONTROLS_SENSITIVITY_MAX);
        UpdateSensitivityBarPosition();
    }

    /// <summary>With a large coefficient the stick needs a long drag. It is less sensitive then, and the mark stands further left.</summary>
    void UpdateSensitivityBarPosition(bool immediate = false)
    {
        float dullness = (Profile.ControlsSensitivityCoefficient - CONTROLS_SENSITIVITY_MIN) / (CONTROLS_SENSITIVITY_MAX - CONTROLS_SENSITIVITY_MIN);
        float width = Owner.Need<Rect>("ControlsSensitivityBar").Size.X;
        TwoWayChoice.Slide(Owner.Need<Rect>("ControlsSensitivityIndicator"), width * (0.5f - dullness), immediate);
    }

    void OKButtonClick()
    {
        ControlsTypeSelectionMenuController.Show();
        Owner.Disarm("OKButton");
        App.SaveGame();
        Owner.Vanish(FadeDuration, deaf: false);
    }

    /// <summary>The stick goes out and back, for ever. A floating one comes up somewhere else each time.</summary>
    static IEnumerator<Wait> Demonstrate(Picture ground, Picture stick, bool floats)
    {
        ground.Alpha = stick.Alpha = 0;
        yield return Wait.RealSeconds(FirstMoveDelay);
        var home = ground.Rect.Position;
        while (true)
        {
            if (floats) ground.Rect.Position = home + DYNAMICPADDEVIATION * new Vector2(Dice.Range(-1f, 1f), Dice.Range(-1f, 1f));
            var center = stick.Rect.Position = ground.Rect.Position;
            ground.FadeTo(1, GAMEPADSFADEINOUTDURATION);
            yield return End(stick.FadeTo(1, GAMEPADSFADEINOUTDURATION));

            var push = Angles.Direction(Dice.Range(0f, 360f)) * STICKMOVEMENTDEVIATION;
            yield return End(stick.Rect.MoveTo(center + push, STICKMOVEMENTTWEENDURATION).Delay(STICKMOVEDELAY));
            yield return End(stick.Rect.MoveTo(center, STICKMOVEMENTTWEENDURATION).Delay(STICKMOVEDELAY));
            if (floats)
            {
                ground.FadeTo(0, GAMEPADSFADEINOUTDURATION).Delay(STICKMOVEDELAY);
                yield return End(stick.FadeTo(0, GAMEPADSFADEINOUTDURATION).Delay(STICKMOVEDELAY));
            }
            yield return Wait.RealSeconds(STICKMOVEDELAY);
        }

        static Wait End(Tween tween) => Wait.Until(() => !tween.Running);
    }
}
