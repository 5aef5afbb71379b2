namespace Bravura.Game;

/// <summary>Where the player picks a level: pages of fifteen, and the ways to the other modes.</summary>
public partial class LevelSelectionMenuController : Component
{
    public const int levelsPerScreen = 15;
    const int LevelsInRow = 5;
    const int levelPagesCount = LevelsContainer.LevelsCount / levelsPerScreen;
    const float NewLevelScale = 1.1f, ShakenScale = 1.2f, ShakeInterval = 1;

    /// <summary>The page to open, counted from 1; -1 for that of the next level.</summary>
    public static int lastSelectedScreen = -1;
    /// <summary>The player's progress has unlocked new parts in the level editor, and he has not been told yet.</summary>
    public static bool ShowNewEditorItemsAvailableMessage;

    readonly List<List<Rect>> allLevelItems = []; // by page
    readonly List<Picture> levelPages = [];       // the dots that stand for the pages
    ScrollView scrollSnap = null!;
    SceneObject customLevelButton = null!;
    Picture? newLevelItemImage;
    float laidOutFor; // the window's width / height
    float defaultLevelItemScale, newLevelItemShakeTimestamp, newLevelItemRotationPunch = 10;
    bool levelSelected;

    protected override void Started()
    {
        TellOnce(ref Profile.ArenaUnlockedMessagePending, Templates.ArenaModeUnlockedMessage);
        TellOnce(ref Profile.SurvivalUnlockedMessagePending, Templates.SurvivalModeUnlockedMessage);
        App.SaveGame(); // before the levels are shown: it may bring some that were won on another computer

        newLevelItemShakeTimestamp = Clock.PhysicsTime;
        if (lastSelectedScreen == -1) lastSelectedScreen = Profile.LevelsCompleted / levelsPerScreen + 1;
        lastSelectedScreen = Math.Min(lastSelectedScreen, levelPagesCount);

        scrollSnap = Owner.Need<ScrollView>("Scroll View");
        BindButtons();
        for (int page = 0; page < levelPagesCount; page++) PopulateLevelScreen(Owner.Need($"LevelsScreen{page + 1}"), page);
        LayOutLevels();
        foreach (var item in allLevelItems[lastSelectedScreen - 1]) // they fly in
        {
            var home = item.Position;
            item.Position = 1.5f * home;
            item.MoveTo(home, 0.34f);
        }
        Sound.ToggleMusic(SoundManager.MusicType.MenusMusic);
        scrollSnap.GoToPage(lastSelectedScreen - 1, atOnce: true);
        InitializePageIndicators();
    }

    /// <summary>Waits until the player has closed the message about a newly unlocked mode.</summary>
    static void TellNewEditorItems()
    {
        if (!ShowNewEditorItemsAvailableMessage || Stage.First<SimpleMessageController>() != null) return;
        ShowNewEditorItemsAvailableMessage = false;
        App.MessagesController.ShowSimpleMessage(Localized("MessageNewEditorItemsAvailable"), scale: 1.5f);
        Sound.PlayRewadWinSound();
    }

    static void TellOnce(ref bool pending, TemplateInfo message)
    {
        if (!pending) return;
        pending = false;
        Sound.PlayRewadWinSound();
        message.Spawn(Screens.Root);
    }

    // --- pages ---

    void PopulateLevelScreen(SceneObject levelsScreen, int screenId)
    {
        List<Rect> items = [];
        allLevelItems.Add(items);
        for (int i = 0; i < levelsPerScreen; i++)
        {
            int level = screenId * levelsPerScreen + i + 1;
            bool isNew = level == Profile.LevelsCompleted + 1, locked = level > Profile.LevelsCompleted + 1;

            var button = (isNew ? Templates.levelSelectButtonNewTemplate : Templates.levelSelectButtonTemplate).Spawn(levelsScreen);
            button.Need<LevelNumComponent>().LevelNumber = level;
            if (isNew)
            {
                newLevelItemImage = button.OnKey(Key.Enter).Need<Picture>();
                defaultLevelItemScale = button.Scale;
                button.Scale = NewLevelScale * defaultLevelItemScale;
            }

            if (locked)
            {
                var icon = Templates.levelLockedIconTemplate.Spawn(button);
                icon.Need<Rect>().Position = new(-3, 3);
                icon.LocalScale = new(0.8f, 0.85f, 1);
                button.Bind(button.Refuse);
            }
            else
            {
                var number = Templates.levelSelectButtonNumberTemplate.Spawn(button);
                number.Need<Rect>().Position = new(-3, 4);
                number.Need<Label>().Text = $"{level}";
                button.Bind(() => LevelButtonClick(button));
            }

            items.Add(button.Need<Rect>());
        }
    }

    /// <summary>Places the levels around the middle of each page: the wider the window, the farther apart.</summary>
    void LayOutLevels()
    {
        laidOutFor = Screen.Aspect;
        foreach (var (i, page) in scrollSnap.Owner.Need("Content").Children.Index()) FitGround(page.Need<Rect>("Ground"), first: i == 0);
        float columnWidth = 150 + 48 * MathF.Max(0, laidOutFor - 1);
        foreach (var items in allLevelItems)
            for (int i = 0; i < items.Count; i++)
            {
                Tween.KillAll(items[i]);
                items[i].Position = new(columnWidth * (i % LevelsInRow - 2), 200 - 150 * (i / LevelsInRow));
            }
        // Hides the tank beside the next level where there is no room for it
        if (newLevelItemImage != null) newLevelItemImage.Owner.Need("Tank").Active = newLevelItemImage.Rect.Position.X > 110 - Canvas.Size.X / 2;
    }

    void InitializePageIndicators()
    {
        var pageIndicators = Owner.Need("PageIndicators");
        for (int i = 0; i <= levelPagesCount; i++) // the last page is that of other players' levels
        {
            int page = i;
            var icon = Templates.levelPageIcon.Spawn(pageIndicators);
            icon.Name = $"PageBtn{page}";
            icon.Need<Rect>().Position = new((page - 2.5f) * 45, 0);
            icon.Bind(() => scrollSnap.GoToPage(page));
            levelPages.Add(icon.Need<Picture>());
        }
        scrollSnap.PageChanged += MarkPage;
        MarkPage(scrollSnap.Page);
    }

    void MarkPage(int page)
    {
        for (int i = 0; i < levelPages.Count; i++) levelPages[i].Sprite = i == page ? ActivePage : InactivePage;
    }

    protected override void Update()
    {
        TellNewEditorItems();
        if (laidOutFor != Screen.Aspect && !levelSelected) LayOutLevels();
        if (newLevelItemImage != null && !levelSelected && Clock.PhysicsTime > newLevelItemShakeTimestamp + ShakeInterval) ShakeNewLevel(newLevelItemImage);
    }

    /// <summary>Draws the eye to the level that comes next.</summary>
    void ShakeNewLevel(Picture image)
    {
        newLevelItemRotationPunch = -newLevelItemRotationPunch;
        newLevelItemShakeTimestamp = Clock.PhysicsTime;
        image.Owner.PunchRotation(newLevelItemRotationPunch, 0.25f);
        Tween.Value(image, flash => image.Flash = flash, 0.5f, 0, 0.25f);
        image.Owner.Scale = ShakenScale * defaultLevelItemScale;
        image.Owner.ScaleTo(NewLevelScale * defaultLevelItemScale, 0.25f);
    }

    // --- levels ---

    void LevelButtonClick(SceneObject btn)
    {
        RememberLastSelectedScreen();
        KickAllLevelItems(except: btn);
        Tween.KillAll(btn.Need<Rect>());
        Tween.KillAll(btn);
        btn.ScaleTo(new Vector3(2, 2, btn.LocalScale.Z), 0.17f);
        btn.TurnTo(Dice.Range(-25f, 25f), 0.17f);
        btn.MoveToFront();
        levelSelected = true;
        App.SelectedLevel = btn.Need<LevelNumComponent>().LevelNumber;
        StartPlaying(GameplayMode.RegularLevel, throughAd: AdsProcessor.InterstitialAdsAllowedBeforeLevelStart);
    }

    static void StartPlaying(GameplayMode mode, bool throughAd = false)
    {
        App.gameplayMode = mode;
        Sound.PlayLevelSelectSound();
        Sound.FadeOutMusic();
        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_LOADING, throughAd);
    }

    void RememberLastSelectedScreen() => lastSelectedScreen = scrollSnap.Page + 1;

    /// <summary>The levels of the page <see cref="lastSelectedScreen"/> fly apart. The last page, with the way to other players' levels, has none.</summary>
    void KickAllLevelItems(SceneObject? except = null)
    {
        if (lastSelectedScreen > levelPagesCount) return;
        foreach (var item in allLevelItems[lastSelectedScreen - 1])
            if (item.Owner != except) item.MoveTo(1.25f * item.Position, 0.17f);
    }

    // --- other ways ---

    void BindButtons()
    {
        Owner.Arm("MenuButton", MenuButtonClick, Feel.Press, backKey: true);
        Owner.Bind("LevelEditorButton", EditorButtonClick);
        customLevelButton = Owner.Bind("CustomLevelButton", CustomLevelButtonClick);
        Owner.Bind("CustomLevelButton2", CustomLevelButtonClick);
        var arena = Owner.Bind("ArenaButton", ArenaButtonClick);
        var survival = Owner.Bind("SurvivalButton", SurvivalButtonClick);
        if (Profile.LevelsCompleted < GlobalBalance.ARENA_LEVEL_REQUIREMENT) arena.Need<Picture>().Sprite = Sprite.Need("tile-arena-locked");
        if (Profile.LevelsCompleted < GlobalBalance.SURVIVAL_LEVEL_REQUIREMENT) survival.Need<Picture>().Sprite = Sprite.Need("tile-survival-locked");

        var multiplayer = Owner.Need("MultiplayerButton");
        if (NetplayMultiplayerController.MULTIPLAYER_ENABLED)
        {
            multiplayer.Bind(() => MainMenuController.SkirmishButtonClick(multiplayer));
            Shift(-90, "LevelEditorButton", "CustomLevelButton");
            Shift(90, "ArenaButton", "SurvivalButton");
        }
        else multiplayer.Destroy();

        if (!DebugFlags.enableDebugButtons) return;
        MenuWays.AddDebugButton("UnlockButton", 125, "check", () => Restart(LevelsContainer.LevelsCount));
        MenuWays.AddDebugButton("LockButton", -25, "lock", () => Restart(0));
    }

    void Shift(float x, params string[] buttons)
    {
        foreach (var name in buttons) Owner.Need<Rect>(name).Position += new Vector2(x, 0);
    }

    void Restart(int levelsCompleted)
    {
        Profile.LevelsCompleted = levelsCompleted;
        RememberLastSelectedScreen();
        Sound.PlayButtonClickSound();
        MenuWays.GoTo(Scenes.SCENECODE_LEVELSELECTION);
    }

    void MenuButtonClick()
    {
        RememberLastSelectedScreen();
        MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
    }

    void ArenaButtonClick()
    {
        if (Profile.LevelsCompleted < GlobalBalance.ARENA_LEVEL_REQUIREMENT)
        {
            TellLocked(Templates.ArenaModeLockedMessage);
            return;
        }
        LeaveBy("ArenaButton");
        App.SelectedLevel = Profile.LevelsCompleted + 1;
        StartPlaying(GameplayMode.ArenaLevel);
    }

    void SurvivalButtonClick()
    {
        if (Profile.LevelsCompleted < GlobalBalance.SURVIVAL_LEVEL_REQUIREMENT)
        {
            TellLocked(Templates.SurvivalModeLockedMessage);
            return;
        }
        LeaveBy("SurvivalButton");
        StartPlaying(GameplayMode.SurvivalLevel);
    }

    /// <summary>Survival begins at level 1, and counts the level up as tanks are destroyed.</summary>
    public static void InitSurvivalMode() => App.SelectedLevel = 1;

    static void TellLocked(TemplateInfo message)
    {
        message.Spawn(Screens.Root);
        Sound.PlayButtonClickSound();
    }

    void LeaveBy(string button)
    {
        KickAllLevelItems(); // of the page at which the screen opened, even if another one is in view
        ControlsAnimator.PressControl(Owner.Need(button));
        RememberLastSelectedScreen();
    }

    void EditorButtonClick()
    {
        LeaveBy("LevelEditorButton");
        Sound.PlayButtonClickSound();
        App.gameplayMode = GameplayMode.EditorLevel;
        MenuWays.GoTo(Scenes.SCENECODE_EDITORLEVELSELECTION);
    }

    /// <summary>For both buttons that lead to other players' levels. Either way it is the small one that moves.</summary>
    void CustomLevelButtonClick()
    {
        Sound.PlayButtonClickSound();
        Tween.KillAll(customLevelButton, complete: true);
        ControlsAnimator.PressControl(customLevelButton, growth: 1);
        MainMenuController.GoToUserLevels();
    }

    /// <summary>A level of another player is about to start.</summary>
    public void ProcessUserLevelLoad()
    {
        KickAllLevelItems();
        RememberLastSelectedScreen();
    }
}
