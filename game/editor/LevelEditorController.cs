using static Bravura.Game.EditorLevelSelectionSceneController;

namespace Bravura.Game;

/// <summary>The level editor. The level being made outlives it in the statics, and is saved with the game and among the own levels.</summary>
public partial class LevelEditorController : Component
{
    public const int MAX_LEVEL_WIDTH = 40, MAX_LEVEL_HEIGHT = 40; // cells

    /// <summary>In seconds.</summary>
    public static int AutoSaveInterval = 120;

    /// <summary>The rows as they were last taken from the grid, the bottom one first. None for a new level.</summary>
    public static List<string>? LevelToWorkWith;
    public static TileMap.TilesType LevelToWorkWithTilesType;
    public static Vector2 LevelToWorkWithPan;
    public static List<EditorItemMetadata>? EditorItemMetadataItems;
    /// <summary>How hard its author was hit in the last test, which depends on his skill. Shared with the level, it holds for all who play it.</summary>
    public static float EditorLevelDamageMultiplier;
    /// <summary>The level has been won since it was last changed or shared.</summary>
    public static bool CanShareLevel;
    /// <summary>The next time the editor opens, it shows the dialog for sharing.</summary>
    public static bool OpenUploadMenu;
    /// <summary>The upload of the level as it is now, under way or answered, if there is one.</summary>
    public static WebCall? Upload;

    enum LoadedLevelCopy { None, Wanted, InWork }

    /// <summary>The editor works on a copy of the loaded level. It joins the own levels when the player leaves, or when it is saved after a change.</summary>
    public static bool LoadPlayersCustomLevel
    {
        get => loadedLevelCopy != LoadedLevelCopy.None;
        set => loadedLevelCopy = value ? LoadedLevelCopy.Wanted : LoadedLevelCopy.None;
    }
    public static string? PlayersCustomLevelName;
    static LoadedLevelCopy loadedLevelCopy;
    static bool levelChanged;

    /// <summary>The settings of all things of the level being made, packed.</summary>
    public static string CurrentEditorLevelMetadata
    {
        get => Extensions.PackLevelMetadata(EditorItemMetadataItems);
        set => EditorItemMetadataItems = Extensions.UnpackLevelMetadata(value);
    }

    static List<EditorItemMetadata> Records => EditorItemMetadataItems ??= [];

    public required ScrollView ScrollView;
    /// <summary>All buttons that lie over the grid.</summary>
    public required SceneObject BasePanel;
    public required SceneObject ExitTargetSelectionButton;

    EffectsSpawner? effectsSpawner;
    double lastAutosaveTimestamp;
    bool leaving; // from then on the statics may hold another level, and the grid must not be saved

    // --- life ---

    protected override void Started()
    {
        lastAutosaveTimestamp = Clock.UnscaledTime;
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.entered_editor);
        if (loadedLevelCopy == LoadedLevelCopy.Wanted) CopyCustomLevel();
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.GameplayNoWeather);
        Sound.ToggleMusic(SoundManager.MusicType.EditorMusic);

        MakeCells();
        ResetLevelItems();
        ScrollView.NormalizedPosition = LevelToWorkWith == null ? new(0.5f) : LevelToWorkWithPan;
        DropStrayRecords();
        UpdateMetadataLevelItems();
        SetUpControls();

        if (!OpenUploadMenu) return;
        OpenUploadMenu = false;
        if (CanShareLevel) ShareButtonClick(playSound: false);
    }

    void SetUpControls()
    {
        var palette = Templates.EditorItemSelectionMenu.Open<EditorItemSelectionMenu>();
        palette.InitializeMenu(this);
        var resizeMenu = Templates.EditorResizeMenu.Open<EditorResizeMenu>();
        resizeMenu.Initialize(this);
        palette.Owner.Active = resizeMenu.Owner.Active = ExitTargetSelectionButton.Active = false;

        ExitTargetSelectionButton.Arm(LeaveItemCursorMode, Feel.Still);
        BasePanel.Arm("NewButton", () => Screens.Ask("EditorClearLevel", ConfirmNewLevel), Feel.Still);
        BasePanel.Arm("ExpandBtn", () => resizeMenu.Owner.Active = true, Feel.Still);
        BasePanel.Arm("ItemSelectorButton", palette.FadeIn, Feel.Still);
        BasePanel.Arm("SceneryButton", () => LevelEditorSeasonMenu.Show(this), Feel.Still);
        BasePanel.Arm("BackButton", BackClick, Feel.Press);
        BasePanel.Arm("PlayButton", PlayClick, Feel.Still);
        BasePanel.Bind("DrawSwitch", () => DrawSwitchClick(playSound: true));
        BasePanel.Bind("ShareButton", () => ShareButtonClick(playSound: true));

        BasePanel.Write("SelectedItemDescriptionText", GetDescriptionForChar(selectedChar));
        BasePanel.Need<Label>("DrawScrollText").Alpha = 0;
        RefreshSceneryButtonSprite();
        PaintShareButton(CanShareLevel);
    }

    protected override void Update()
    {
        ProcessTouches();
        effectsSpawner?.Update();
        if (leaving || Clock.UnscaledTime - lastAutosaveTimestamp <= AutoSaveInterval) return;
        lastAutosaveTimestamp = Clock.UnscaledTime;
        LevelToWorkWith = ReadGrid();
        SaveLocalLevels();
    }

    /// <summary>The window is minimised or closed: perhaps the last chance to save.</summary>
    protected override void AppPaused(bool paused)
    {
        if (!paused || leaving || columns == 0) return;
        LevelToWorkWith = ReadGrid();
        KeepCustomLevelCopy();
        SaveLocalLevels();
        App.SaveGame();
    }

    // --- which level is being made ---

    /// <summary>Makes this the level being made. Without rows it is a new one.</summary>
    public static void WorkWith(List<string>? rows, List<EditorItemMetadata>? records, TileMap.TilesType season = default, Vector2 pan = default)
    {
        LevelToWorkWith = rows;
        EditorItemMetadataItems = records;
        LevelToWorkWithTilesType = season;
        LevelToWorkWithPan = pan;
        CanShareLevel = LoadPlayersCustomLevel = levelChanged = false;
        Upload = null;
    }

    /// <summary>The level being made is no longer the one that was loaded or shared.</summary>
    public static void NoteChange() => (levelChanged, Upload) = (true, null);

    static void CopyCustomLevel()
    {
        var records = Extensions.UnpackLevelMetadata(Extensions.PackLevelMetadata(LoadedCustomLevelMetadataItems));
        WorkWith(LoadedCustomLevel?.ToList(), records, LoadedCustomLevelTilesType, new(0.5f));
        loadedLevelCopy = LoadedLevelCopy.InWork;
        levelToEditIndex = -1;
    }

    static EditorLevelContainer CustomLevelCopy() => EditorLevelContainer.CreateFromCurrentEditorLevel(PlayersCustomLevelName + " copy");

    /// <summary>If a copy of a loaded level is being edited or tested, it is an own level from now on.</summary>
    public static void KeepCustomLevelCopy()
    {
        if (loadedLevelCopy != LoadedLevelCopy.InWork) return;
        levelToEditIndex = AddLevel(CustomLevelCopy());
        LoadPlayersCustomLevel = false;
    }

    public static void SaveLocalLevels()
    {
        if (levelChanged) KeepCustomLevelCopy();
        if (LoadPlayersCustomLevel || levelToEditIndex == -1) return;
        editorLevelsSaveData.EditorLevels[levelToEditIndex] = EditorLevelContainer.CreateFromCurrentEditorLevel(null);
        SaveCurrentLevelsList();
    }

    // --- buttons ---

    public void RefreshSceneryButtonSprite() => BasePanel.Need("SceneryButton").Need<Picture>("Icon").Sprite = BushSprite(LevelToWorkWithTilesType);

    void ConfirmNewLevel()
    {
        (LevelToWorkWith, EditorItemMetadataItems) = (null, []);
        ResetCanShareLevel();
        Leave(Scenes.SCENECODE_EDITOR);
    }

    void PlayClick()
    {
        var button = BasePanel.Need("PlayButton");
        Tween.KillAll(button, complete: true);
        ControlsAnimator.PressControl(button, growth: 1);
        LevelToWorkWith = GetLevelList();
        switch (ValidateLevel(LevelToWorkWith, silent: false))
        {
            case LevelValidationResult.OK:
                TestCurrentLevel();
                break;
            case LevelValidationResult.TooManyEnemies:
                string question = Localized("EditorTooManyEnemies") + "\n" + Localized("EditorProceedTesting");
                App.MessagesController.ShowConfirmationDialog(question, TestCurrentLevel);
                break;
        }
    }

    void TestCurrentLevel()
    {
        SaveLocalLevels();
        Sound.FadeOutMusic();
        App.SaveGame();
        App.gameplayMode = GameplayMode.EditorLevel;
        Leave(Scenes.SCENECODE_LOADING, AdsProcessor.InterstitialAdsAllowedBeforeLevelStart);
    }

    void BackClick()
    {
        LevelToWorkWith = GetLevelList();
        if (LoadPlayersCustomLevel) AddNewLevelAndProceedToEditor(CustomLevelCopy(), proceedToEditor: false);
        else SaveLocalLevels();
        App.SaveGame();
        Leave(Scenes.SCENECODE_EDITORLEVELSELECTION);
    }

    void Leave(string scene, bool throughAd = false)
    {
        leaving = true;
        PlayAdSceneController.ChangeSceneTo(scene, throughAd);
    }

    // --- sharing ---

    void ShareButtonClick(bool playSound)
    {
        if (playSound) Sound.PlayButtonClickSound();
        SocialLoginAndServerAuthRequiredWindowController.Show(ProceedToLevelShare);
    }

    void ProceedToLevelShare()
    {
        LevelToWorkWith = GetLevelList();
        if (CanShareLevel && ValidateLevel(LevelToWorkWith, silent: false) != LevelValidationResult.Fail)
            UploadingProgressMenu.Show();
        else if (UploadingProgressMenu.LevelIdIn(Upload?.Answer) is > 0 and var id)
            App.MessagesController.ShowSimpleMessage(UploadingProgressMenu.WithId("LevelAlreadyShared", id));
        else Screens.Tell("EditorCompleteToShare");
    }

    /// <summary>The level has changed, and must be won again.</summary>
    public void ResetCanShareLevel()
    {
        NoteChange();
        if (CanShareLevel) PaintShareButton(CanShareLevel = false);
    }

    public void CompleteUpload() => PaintShareButton(false);
}
