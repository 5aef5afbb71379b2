namespace Bravura.Game;

/// <summary>The main menu over its battlefield.</summary>
public partial class MainMenuController : Component
{
    /// <summary>A level could not be built; the menu tells so when it opens.</summary>
    public static bool FailedLevelMessagePending;
    static GlobalCommons? launched; // the app whose start has been counted
    static GlobalCommons? shownCloudTutorial;

    SceneObject ShopButton = null!, shopSign = null!, TankPoppingModeButton = null!;
    int MusicToggleFrameCounter = 5; // frames until the music starts: the first ones are busy enough
    bool checkShopEnable, exitAsked;
    SceneObject? baseRT;
    Group baseRTCG = null!;

    protected override void Started()
    {
        App.CheckControlsBounds();
        var metrics = MetricsInitializer.Instance;
        metrics.SetUserProperty(MetricsInitializer.MetricsUserProperty.InterstitialAdsWatched, $"{Profile.InterstitialsWatched}");
        metrics.SetUserProperty(MetricsInitializer.MetricsUserProperty.RewardedAdsWatched, $"{Profile.RewardedWatched}");
        EditorItemsLevelResolver.CheckLevelChanged();

        DropIn("BravuraText", 0);
        DropIn("TanksText", 0.15f);
        BindButtons();
        if (GlobalCommons.IsDevMode) AddFrameRateButtons();
        if (Profile.AnyTutorialCompleted)
        {
            FadeIn("EditorButton", 0.5f);
            FadeIn("SkirmishButton", 0.6f);
            FadeIn("OtherPlayersLevelsButton", 0.4f);
        }
        FadeIn("PlayButton", 0.3f);

        if (launched == App) App.SaveGame();
        else
        {
            launched = App;
            Profile.TimesStartedGame++;
        }
        if (!FailedLevelMessagePending) return;
        FailedLevelMessagePending = false;
        Screens.Tell("UnknownItemsUpdateGame");
    }

    void DropIn(string title, float delay)
    {
        var image = Owner.Need<Picture>(title);
        var home = image.Rect.Position;
        image.Rect.Position += new Vector2(0, 80);
        image.Rect.MoveTo(home, 0.33f).Delay(delay);
        image.Alpha = 0;
        image.FadeTo(1, 0.33f).Delay(delay);
    }

    void FadeIn(string button, float delay)
    {
        if (Owner.Find(button)?.Get<Group>() is not { } group) return;
        group.Alpha = 0;
        group.FadeTo(1, 0.33f).Delay(delay);
    }

    void BindButtons()
    {
        var play = Owner.Arm("PlayButton", PlayButtonClick, Feel.Press);
        var editor = Owner.Bind("EditorButton", ProcessEditorButtonClick);
        var otherPlayersLevels = Owner.Arm("OtherPlayersLevelsButton", GoToUserLevels, Feel.Dent);
        var skirmish = Owner.Need("SkirmishButton");
        skirmish.Bind(() => SkirmishButtonClick(skirmish));
        if (!NetplayMultiplayerController.MULTIPLAYER_ENABLED)
        {
            skirmish.Destroy();
            foreach (var button in (SceneObject[])[editor, otherPlayersLevels]) button.Need<Rect>().Position += new Vector2(87, 0); // closes the gap
        }
        Owner.Arm("InfoButton", InfoButtonClick, Feel.Still);
        Owner.Bind("ShareButton", NativeShare.ShareGeneral).Active = NativeShare.IsCurrentPlatformSupported;
        var cloud = Owner.Arm("ICloudButton", ProcessCloudSaveButtonClick, Feel.Still);
        App.CloudSavegameManager?.Initialize();
        if (App.CloudSavegameManager != null) RecommendCloud();
        else cloud.Destroy();
        var settings = Owner.Arm("SettingsButton", SettingsButtonClick, Feel.Still);
        ShopButton = Owner.Bind("ShopButton", ProcessShopButtonClick);
        shopSign = ShopButton.Need("ExclamationImage");
        TankPoppingModeButton = Owner.Arm("TankPoppingModeButton", ProcessTankPoppingModeButtonClick);

        if (Profile.AnyTutorialCompleted)
        {
            ShopButton.Active = ShopMenuController.IsOpen;
            checkShopEnable = !ShopButton.Active;
            return;
        }
        // A new player's menu has little more than the button that starts the game.
        Rect music = Owner.Need<Rect>("MuteMusicButton"), sound = Owner.Need<Rect>("MuteSoundButton");
        music.Position = sound.Position;
        sound.Position = settings.Need<Rect>().Position;
        foreach (var button in (SceneObject[])[settings, ShopButton, editor, otherPlayersLevels, skirmish, TankPoppingModeButton]) button.Active = false;
        play.Need("HeaderText").Active = false;
        var icon = play.Need<Rect>("Icon");
        (icon.Position, icon.SizeDelta) = (new(6, 6), new(84, 84));
    }

    /// <summary>To see how the game feels on a slow device.</summary>
    static void AddFrameRateButtons()
    {
        var text = Stage.Spawn(Looks.Text("DebugText", new("R", -24, 0, 46, 30), 22), Screens.Root);
        MenuWays.AddDebugButton("DebugPlusButton", 40, "plus", () => Change(1));
        MenuWays.AddDebugButton("DebugMinusButton", -42, "minus", () => Change(-1));
        Change(0);

        void Change(int by)
        {
            GameLoop.TargetFrameRate += by;
            text.Saying($"{GameLoop.TargetFrameRate}");
        }
    }

    static void RecommendCloud()
    {
        if (shownCloudTutorial == App || Profile.DidSaveToCloud || Profile.LevelsCompleted <= 9 || Profile.AvailableWeaponsCount <= 1) return;
        if (Profile.TimesStartedGame <= 2 || Profile.TimesStartedGame % 12 != 0) return;
        if (SocialWorker.SocialAuthenticationInProgress || SocialWorker.SocialAuthenticated) return;
        shownCloudTutorial = App;
        Screens.Tell("CloudSaveTutorial");
    }

    protected override void Update()
    {
        if (MusicToggleFrameCounter > 0 && --MusicToggleFrameCounter == 0) Sound.ToggleMusic(SoundManager.MusicType.MenusMusic);
        if (checkShopEnable && ShopMenuController.IsOpen)
        {
            ShopButton.Active = true;
            checkShopEnable = false;
        }
        shopSign.Active = App.InappPromoEnabled;
        if (Controls.BackPressed && !exitAsked && !Taps.BackTaken && !Owner.Need("PlayButton").IsCovered())
        {
            if (baseRTCG is { Interactable: false }) ShowMenu(); // it is hidden, or about to be
            else AskToExit();
        }
        // A question hidden with the menu could not be answered.
        if (baseRT is { Active: false } && (ConfirmationWindow.Active || SimpleUIMessageController.Active)) ShowMenu();
    }

    void AskToExit()
    {
        exitAsked = true;
        Screens.Ask("ConfirmExitGame", GameLoop.Quit, () => exitAsked = false);
    }

    // --- ways ---

    void PlayButtonClick()
    {
        if (Profile.TutorialCompleted) MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
        else StartTutorial();
    }

    public void StartTutorial()
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.tutorial_begin);
        Sound.FadeOutMusic();
        (App.SelectedLevel, App.gameplayMode) = (1, GameplayMode.TutorialLevel);
        MenuWays.GoTo(Scenes.SCENECODE_LOADING);
    }

    void ProcessEditorButtonClick()
    {
        Owner.Need("EditorButton").Answer(Feel.Dent);
        App.gameplayMode = GameplayMode.EditorLevel;
        MenuWays.GoTo(Scenes.SCENECODE_EDITORLEVELSELECTION);
    }

    /// <summary>To the levels of other players, for those who are signed in.</summary>
    internal static void GoToUserLevels() =>
        SocialLoginAndServerAuthRequiredWindowController.Show(() => MenuWays.GoTo(Scenes.SCENECODE_USERLEVELS));

    /// <summary>The way to online matches, from here and from the choice of levels.</summary>
    public static void SkirmishButtonClick(SceneObject button)
    {
        button.Answer(Feel.Dent);
        if (NetplayMultiplayerController.VersionCode != -1 || GlobalCommons.IsDevMode)
            SocialLoginAndServerAuthRequiredWindowController.Show(MultiplayerSettingsDialogController.ShowDialog);
        else Screens.Tell("MultiplayerDisabled");
    }

    static void InfoButtonClick() => CreditsController.Show();

    static void SettingsButtonClick() => SettingsMenuController.Show();

    static void ProcessCloudSaveButtonClick() => SocialWorker.DoOrSignIn(GamesCloudMenuController.Show);

    void ProcessShopButtonClick()
    {
        ShopButton.Answer(Feel.Press);
        MenuWays.GoTo(Scenes.GetShopSceneName);
    }

    // --- the battlefield alone ---

    void ProcessTankPoppingModeButtonClick()
    {
        if (baseRT == null)
        {
            baseRT = Screens.Root;
            baseRTCG = baseRT.Add(new Group());
        }
        if (baseRT.Active) HideMenu(baseRT);
        else ShowMenu();
    }

    void HideMenu(SceneObject menu)
    {
        Tween.KillAll(baseRTCG);
        baseRTCG.Interactable = false;
        baseRTCG.FadeTo(0, 0.25f).Then(() => menu.Active = false);
        TankPoppingModeButton.SetParent(menu.Parent); // stays in sight
    }

    void ShowMenu()
    {
        Tween.KillAll(baseRTCG);
        baseRT!.Active = true;
        baseRTCG.Interactable = true;
        baseRTCG.FadeTo(1, 0.25f);
        TankPoppingModeButton.SetParent(baseRT);
    }
}
