using System.Numerics;

namespace Bravura.Tests;

public sealed class SettingsMenuTests : IDisposable
{
    readonly HeadlessGame game = new();

    public SettingsMenuTests()
    {
        game.Boot();
        Profile.tutorialCompleted = true;
        game.Load(Scenes.SCENECODE_MAINMENU);
        game.Run(0.5f);
        game.TapOnTop("SettingsButton");
    }

    public void Dispose() => game.Dispose();

    void Tap(params string[] buttons)
    {
        foreach (var button in buttons) game.TapOnTop(button);
    }

    static bool[] Switches =>
    [
        Profile.enableShadows, Profile.FancySmileys, Profile.EnableGlowEffect, Profile.EnableEnemiesVisionIndication,
        Profile.FancyExplosionsEffectEnabled, Profile.ScreenShakeEnabled, Profile.ScreenFlashesEnabled, Profile.EngineSoundEnabled,
    ];

    [Fact]
    public void Each_switch_flips_its_own_setting_at_once_and_closing_the_menu_saves_them()
    {
        string[] names = ["Shadows", "FancySmileys", "EnemiesGlow", "EnemiesVision", "FancyExplosions", "ScreenShake", "ScreenFlashes", "EngineSound"];
        var expected = Switches;
        int saves = Profile.SaveFileCounter;
        for (int i = 0; i < names.Length; i++)
        {
            var box = Stage.Find(names[i] + "Button")!;
            game.Tap((i % 2 == 0 ? box : box.Need("Text")).Need<Rect>().ScreenPosition);
            expected[i] ^= true;
            Assert.Equal(expected, Switches);
            Assert.Same(Sprite.Need(expected[i] ? "ui-check-on" : "ui-check-off"), box.Need<Picture>().Sprite);
        }
        Assert.Equal(saves, Profile.SaveFileCounter);

        game.Press(Key.Escape);
        game.Run(0.5f);
        Assert.Null(Stage.Find("SettingsMenu"));
        Assert.False(ConfirmationWindow.Active); // the same key does not also ask whether to leave the game
        game.Restart();
        Assert.Equal(expected, Switches);
    }

    [Theory]
    [InlineData(0, "PLAY"), InlineData(2, "LOS!")]
    public void A_language_brings_the_main_menu_anew_even_if_it_is_the_same(int row, string play)
    {
        Tap("LanguageSelectionButton");
        int saves = Profile.SaveFileCounter;
        game.Tap(Stage.All<Button>().FindAll(it => it.Owner.Name == "SelectorListItem")[row].Owner.Need<Rect>().ScreenPosition);
        Assert.Equal(saves + 1, Profile.SaveFileCounter);
        game.Run(1);
        Assert.Null(Stage.Find("SettingsMenu"));
        Assert.Equal(play, Stage.Find("PlayButton")!.Need<Label>("HeaderText").Text);
    }

    [Theory]
    [InlineData(false, SystemLanguage.German), InlineData(true, SystemLanguage.French)]
    public void The_chosen_language_holds_over_the_systems_but_not_over_one_given_at_the_start(bool given, SystemLanguage shown)
    {
        SettingsMenuController.ProcessLanguageSelect(2);
        game.Restart(untilMenu: false, beforeStart: () => (Device.Language, TankGame.LanguageIsGiven) = (SystemLanguage.French, given));
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        Assert.Equal((shown, (int)SystemLanguage.German), (LocalizationManager.Instance.CurrentLanguage, Profile.CustomSelectedLanguage));
    }

    [Theory]
    [InlineData(false, false, "", "Notice"), InlineData(false, false, "https://example.org/", null)]
    [InlineData(true, false, "https://example.org/", "ConsentSheet"), InlineData(true, true, "https://example.org/", null)]
    public void Privacy_asks_for_consent_where_the_law_wants_it_and_else_tells_the_policy(bool inEurope, bool formFails, string page, string? dialog)
    {
        string? opened = null;
        (GlobalCommons.PrivacyPolicyURL, Device.OpenAddress) = (page, address => (opened = address) != null);
        App.HandshakeResponse = new() { is_eu_ip = inEurope };
        if (formFails) App.AdsProcessor!.Sdk.Failing = AdSdk.Operation.ConsentForm;
        Tap("PrivacySettingsButton");
        game.Run(1);
        Assert.Equal(dialog == null ? page : null, opened);
        if (dialog != null) Assert.NotNull(Stage.Find(dialog));
    }

    // --- controls ---

    [Fact]
    public void Escape_closes_one_dialog_at_a_time()
    {
        Tap("ControlsButton", "SetupArcadeControlsButton", "SetupStaticControlsCentersButton");
        foreach (var dialog in (string[])["StaticControlsCentersSettingsMenu", "ControlsSettingsMenu", "ControlsTypeSelectionMenu", "SettingsMenu"])
        {
            Assert.NotNull(Stage.Find(dialog));
            game.Press(Key.Escape);
            game.Run(0.5f);
            Assert.Null(Stage.Find(dialog));
        }
        Assert.False(ConfirmationWindow.Active);
    }

    [Theory]
    [InlineData(1, 1, false, false), InlineData(2, 1, false, true), InlineData(2, 2, false, false), InlineData(2, 1, true, false)]
    public void A_change_of_controls_brings_back_the_hint_how_to_change_weapons(int weapons, int flips, bool knowsTaps, bool hint)
    {
        (Profile.WeaponsLevels[1], Profile.SimpleControlsTutorialCompleted) = (weapons - 1, knowsTaps);
        game.TapOnTop("ControlsButton", thenWait: 0.1f);
        Tap("TapControlsButton"); // too early
        Assert.False(Profile.UseSimpleControls);
        for (int i = 0; i < flips; i++) Tap("ControlsSwitchButton");
        Assert.Equal(flips == 1 ? -186 : 186, Stage.Find<Rect>("SelectedItemIndicator")!.Position.X);
        Tap("OKButton");
        game.Restart();
        Assert.Equal((flips == 1, hint), (Profile.UseSimpleControls, Profile.WeaponsTutorialPending));
    }

    [Theory]
    [InlineData("TapControlsButton", TutorialTests.Scheme.TapsWithMouse), InlineData("StaticControlsButton", TutorialTests.Scheme.MouseAndKeys)]
    [InlineData("DynamicControlsButton", TutorialTests.Scheme.MouseAndKeys)]
    public void The_scheme_chosen_on_the_screen_plays_its_lesson_and_the_first_level_with_the_mouse(string choice, TutorialTests.Scheme scheme)
    {
        Profile.tutorialCompleted = false;
        if (choice == "TapControlsButton") Tap("ControlsButton", choice);
        else Tap("ControlsButton", "SetupArcadeControlsButton", choice, "OKButton");
        Tap("OKButton", "OKButton", "PlayButton");
        game.RunUntil(() => GameplayCommons.instance is { LevelFullyInitialized: true });
        Assert.Equal(choice == "StaticControlsButton", Gameplay.touchesController.MoveTouchController is StationeryAnalogTouchController);
        TutorialTests.PlayThrough(game, scheme);
        game.Run(0.1f);
        Assert.True(Profile.TutorialCompleted);

        game.StartLevel(1);
        TutorialTests.PlayThrough(game, scheme);
        game.RunUntil(() => Profile.LevelsCompleted == 1);
    }

    [Fact]
    public void The_sensitivity_stops_at_its_ends_and_reset_leaves_the_held_centre_alone()
    {
        Tap("ControlsButton", "SetupArcadeControlsButton");
        var knob = Stage.Find<Rect>("ControlsSensitivityIndicator")!;
        float half = Stage.Find<Rect>("ControlsSensitivityBar")!.Size.X / 2;
        foreach (var (button, taps, coefficient, x) in (ReadOnlySpan<(string, int, float, float)>)
            [("Plus", 3, 1, -half), ("Plus", 1, 1, -half), ("Minus", 7, 0.3f, half), ("Minus", 1, 0.3f, half)])
        {
            for (int i = 0; i < taps; i++) Tap($"ControlsSensitivity{button}Button");
            Assert.Equal(coefficient, Profile.ControlsSensitivityCoefficient);
            Assert.Equal(x, knob.Position.X, 0.01f);
        }

        Tap("StaticControlsButton", "AutoAimButton", "ShowGamepadsButton", "LockCenterButton");
        Assert.Equal((true, false, false, true), Sticks());
        Tap("ResetButton");
        Assert.Equal((false, true, true, true), Sticks());
        Assert.Equal(-half / 7, knob.Position.X, 0.01f);

        static (bool, bool, bool, bool) Sticks() =>
            (Profile.UseStaticControls, Profile.AutoAimEnabled, Profile.ShowGamePads, Profile.LockDynamicControlsCenter);
    }

    [Theory]
    [InlineData(960, 720), InlineData(1920, 1080), InlineData(800, 360), InlineData(600, 800)]
    public void The_fixed_sticks_follow_the_pointer_and_come_back_after_other_sizes(int width, int height)
    {
        Vector2 window = Screen.Size = new(width, height);
        Vector2 move = new(width / 2 - 1, height * 0.75f), shoot = new(width / 2, height / 2);
        Tap("ControlsButton", "SetupArcadeControlsButton", "SetupStaticControlsCentersButton");
        game.Tap(move, Controls.MouseFinger);
        game.Tap(shoot, Controls.MouseFinger);
        Resize(new(700, 333), window);
        Assert.Equal(0, Vector2.Distance(move, Stage.Find<Rect>("MovePadCenter")!.ScreenPosition), 0.1f);
        Assert.Equal(0, Vector2.Distance(shoot, Stage.Find<Rect>("ShootPadCenter")!.ScreenPosition), 0.1f);

        Tap("OKButton");
        Resize(new(480, 320), new(501, 777), new(1999, 411), window);
        Assert.Equal(new(move, shoot, window), PadCenters.Stored(window));

        Resize(window * 3); // not saved
        Screen.Size = window * 2;
        game.Restart();
        Assert.Equal(new(move * 2, shoot * 2, window * 2), PadCenters.Stored(Screen.Size));

        void Resize(params Vector2[] sizes)
        {
            foreach (var size in sizes)
            {
                Screen.Size = size;
                game.Frames(2);
            }
        }
    }
}
