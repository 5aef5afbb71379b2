namespace Bravura.Game;

/// <summary>
/// How the game looks and sounds, and the ways to controls, language and privacy. Switches change the profile at once; closing saves, also
/// for the menus that open over this one.
/// </summary>
public class SettingsMenuController : Component
{
    const float FadeDuration = 0.25f;

    /// <summary>In two columns; there is room for ten.</summary>
    static readonly (string Button, string Words, ProfileSwitch.Setting Setting)[] switches =
    [
        ("ShadowsButton", "SettingsShadows", () => ref Profile.enableShadows),
        ("FancySmileysButton", "SettingsFaces", () => ref Profile.FancySmileys),
        ("EnemiesGlowButton", "SettingsGlow", () => ref Profile.EnableGlowEffect),
        ("EnemiesVisionButton", "SettingsEnemySight", () => ref Profile.EnableEnemiesVisionIndication),
        ("FancyExplosionsButton", "SettingsShockWaves", () => ref Profile.FancyExplosionsEffectEnabled),
        ("ScreenShakeButton", "SettingsScreenShake", () => ref Profile.ScreenShakeEnabled),
        ("ScreenFlashesButton", "SettingsFlashes", () => ref Profile.ScreenFlashesEnabled),
        ("EngineSoundButton", "SettingsEngineSound", () => ref Profile.EngineSoundEnabled),
    ];

    static bool AsksForConsent => App.AdsProcessor is { Sdk.IsInGdprRegion: true };

    public static void Show() => Templates.SettingsMenu.Spawn(Screens.Root);

    protected override void Created()
    {
        foreach (var (button, _, setting) in switches) new ProfileSwitch(Owner, button, setting).Arm();
        Owner.Arm("ControlsButton", ControlsTypeSelectionMenuController.Show);
        Owner.Arm("LanguageSelectionButton", ProcessLanguageSelectionButtonClick);
        Owner.Arm("PrivacySettingsButton", ProcessPrivacyPolicyButtonClick);
        Owner.Arm("OKButton", OKButtonClick, Feel.Still);
        Owner.Write("PrivacyPolicyButtonText", AsksForConsent ? Localized("PrivacySettings") : Localized("PrivacyPolicy"));
        Owner.Appear(FadeDuration);
    }

    static void ProcessLanguageSelectionButtonClick()
    {
        var texts = LocalizationManager.Instance;
        var names = texts.GetAvailableLanguages().ConvertAll(texts.GetNativeLanguageStringForLanguage);
        ListSelectorController.Show(names, Localized("LanguageButton"), ProcessLanguageSelect, doNotFixArabic: true);
    }

    /// <summary>The main menu is built anew, in that language.</summary>
    public static void ProcessLanguageSelect(int selectedLangIndex)
    {
        LocalizationManager.Instance.SetCurrentLanguage(selectedLangIndex);
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU);
        App.SaveGame();
    }

    static void ProcessPrivacyPolicyButtonClick()
    {
        if (AsksForConsent) App.AdsProcessor!.Sdk.ShowConsentForm(ProcessConsentFormResult);
        else Addresses.OpenPrivacyPolicy();
    }

    static void ProcessConsentFormResult(AdError? error)
    {
        if (error == null)
        {
            DebugHelper.Log("The CMP alert was shown successfully");
            return;
        }
        DebugHelper.Log($"An error occurred while showing the CMP alert: {error.Code} {error.Message}");
        DebugHelper.Log($"An error occurred while showing the CMP alert: {error.PlatformCode} {error.PlatformMessage}");
        Addresses.OpenPrivacyPolicy();
    }

    /// <summary>The window is being minimised or closed, or has come back.</summary>
    protected override void AppPaused(bool paused)
    {
        if (paused) App.SaveGame();
    }

    void OKButtonClick()
    {
        App.SaveGame();
        Owner.Vanish(FadeDuration);
    }

    [Template("Templates/UI/MainMenu/SettingsMenu")]
    static SceneObject Menu()
    {
        int rows = (switches.Length + 1) / 2;
        var version = Looks.Text("VersionText", new("C/R", 310, -208, 180, 22), 16, weight: TextWeight.Medium, color: Looks.Violet, alignX: 1);
        version.Add(new VersionTextController());
        return new SceneObject("SettingsMenu")
        {
            new Rect("all"), new Group(), new SettingsMenuController(),
            Looks.Dim(),
            new SceneObject("Panel") { new Rect("C", 0, 0, 700, 500), Looks.Panel() },
            Looks.Ribbon("Title", new("C", 0, 244, 360, 80), "SettingsHeader"),
            new SceneObject("Line") { new Rect("C", 0, -78, 620, 5), new Picture { Tint = Color.Ink } },
            Way("ControlsButton", -243, "orange", "pads", Tag("ControlsHeader")),
            Way("LanguageSelectionButton", -81, "orange", "language", Tag("LanguageButton")),
            new SceneObject("GraphicsModeSwitchButton")
            {
                new Rect("C", 81, -120, 110, 55), new Picture("ui-switch-left"), new Button(), new GraphicsModeSwitchButtonController(),
                Looks.Text("Tag", new("B", 0, -14.5f, 146, 25), 19, "SettingsPerspective"),
            },
            Way("PrivacySettingsButton", 243, "violet", "shield", Tag("", "PrivacyPolicyButtonText")),
            version,
            Looks.Ok(new("C", 0, -248)),
        }.With([.. switches.Select((it, i) => Looks.Check(it.Button, new("C", i < rows ? -291 : 60, 150 - 248f / rows * (i % rows)), it.Words))]);

        static SceneObject Tag(string words, string name = "Tag") => Looks.Text(name, new("B", 0, 3, 146, 25), 19, words);
    }

    static SceneObject Way(string name, float x, string paint, string icon, SceneObject tag) =>
        Looks.Button(name, new("C", x, -128, 146, 74), paint).With(Looks.Image("Icon", new("C", 0, 8, 42, 42), $"icon-{icon}"), tag);
}
