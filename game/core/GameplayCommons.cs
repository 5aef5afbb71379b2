namespace Bravura.Game;

/// <summary>
/// The hub of one level: everything in play reaches everything else through it. It updates the parts that are no components,
/// passes on changes of the level's cells, and owns the time scale.
/// </summary>
public partial class GameplayCommons : Component
{
    public const float ROTAION_SPEED_FACTOR_NORMAL = 30, ROTAION_SPEED_FACTOR_AUTOAIM = 12;
    public const float TextureTracksOffsetFrom = 0.66796875f, TextureTracksOffsetTo = 0.8046875f;

    static GameplayCommons? latest;
    /// <summary>The hub of the level that runs, none outside levels.</summary>
    public static GameplayCommons? instance { get => latest.IsAlive() ? latest : null; set => latest = value; }
    /// <summary>The same for code that only runs in levels: it is still there while the level's objects are being destroyed.</summary>
    public static GameplayCommons Instance => latest!;
    public static PerksState? PerksState;

    // The level
    /// <summary>Its rows, the lowest first.</summary>
    public List<string> currentLevel = [];
    public List<EditorItemMetadata>? currentLevelMetadata;
    public List<ComponentWithMetadata> ComponentWithMetadataItems = [];
    public TileMap.TilesType _tilesType;
    public SceneObject? levelGoalTransform;
    /// <summary>Scene time at which the building began.</summary>
    public float? InitializedTimestamp;
    /// <summary>
    /// True once the whole level is built. Its things are made over many frames, and update from their first one on. Before they switch, burn
    /// or carry anything, they check this, since what belongs beside them may not exist yet.
    /// </summary>
    public bool LevelFullyInitialized;
    public bool NoUpgradesMode, isRaining;

    // Who does what in it
    public EnemiesTracker enemiesTracker = null!;
    public TouchesController touchesController = null!;
    public WeaponsController weaponsController = null!;
    public WeaponSwitchController weaponSwitchController = null!;
    public CameraController cameraController = null!;
    public LevelStateController levelStateController = null!;
    public PlayersTankController playersTankController = null!;
    public LevelBuilder levelBuilder = null!;
    public GameplayUIController gameplayUIController = null!;
    public EffectsSpawner? effectsSpawner;
    public ObjectPools objectPools = null!;
    public readonly MeshCombiner MeshCombiner = new();
    public TutorialController? tutorialController;
    public SurvivalModeController? SurvivalModeController;
    public VisibilityController? visibilityController;
    public AutoaimPointerController? autoaimPointerController;
    public AirstrikeController _airstrikeController = null!;
    public GameplayTextMessagesController GameplayTextMessagesController = null!;
    public NetplayMultiplayerController? NetplayMultiplayerController; // in online matches
    public MultiplayerPlayersTracker? MultiplayerPlayersTracker;
    public SceneObject MainCameraTransform = null!;
    public Canvas canvas = null!;
    public Rect canvasRT = null!;

    // What play remembers
    public float playerActivationTime, globalSleepyEmojiTimestamp, LastTimeExplosiveBarrelTriggered = -100, LastTimePushedPlayer = -100,
        LastTimeObstacleHitInView = -100;
    public int LastFrameInittedRotation = -1; // in which an enemy last chose where to look: only one may in each frame
    public bool newRegularLevelCompleted, spawnedEnemyThisFrame;
    public int TimesUsedAirstrike;

    /// <summary>The weather is chosen and the effects exist. In a match that is only after the lobby.</summary>
    public bool InitComplete => effectsSpawner != null;
    /// <summary>Seconds since the building of the level began.</summary>
    public float TimeSinceLevelInitializedLoad => InitializedTimestamp is { } start ? Clock.SceneTime - start : 0;

    /// <summary>The order matters: each step may use what stands before it.</summary>
    protected override void Created()
    {
        MainCameraTransform = Camera.Main!.Owner;
        instance = this;

        Profile.LastTimeUsedAirstrike = Clock.Elapsed - TimeSpan.FromSeconds(AirstrikeController.AirstrikeIntervalSeconds); // ready at once
        PitfallTileController.ResetAllPitfallTiles();
        GameplayPressController.ResetAllPressControllers();
        LaserHazardController.ResetAllLaserHazardControllers();
        LaserShooterController.ResetAllLaserShooterControllers();
        ControlledBombController.ResetAllControlledBombs();
        BushController.ResetPlayerHidden();
        LastTimeActivatedBulletTime = Clock.Time - 2 * BulletTimeRechargeTimespan;
        desiredTimeScale = App.GameSpeed;

        canvas = Stage.Find<Canvas>("Canvas")!;
        canvasRT = canvas.Get<Rect>()!;
        AdsProcessor.UpgradesMenuAdsCounter = 0;
        // An author's visits to his own level are not counted
        if (Mode == GameplayMode.CustomLevel && Profile.PlayerID != LevelEditorController.LoadedCustomLevelCreatorID)
            AsyncRestCaller.TrackLevelPlay();
        if (Mode == GameplayMode.SurvivalLevel) LevelSelectionMenuController.InitSurvivalMode();
        if (Mode == GameplayMode.SkirmishLevel) NetplayMultiplayerController = Owner.Add(new NetplayMultiplayerController());
        TileFlyIn.destroyDelayFrameOffset = 1;
        PerksState = new();
        PerkSelectionDialogController.DialogIsOpen = false;
        PhysicsLayers.InitializePhysicsLayers();
        LayerMasks.InitializeLayerMasks();

        enemiesTracker = new();
        if (Mode == GameplayMode.SkirmishLevel) MultiplayerPlayersTracker = new();
        objectPools = new();
        touchesController = Need<TouchesController>();
        weaponsController = new();
        weaponSwitchController = Need<WeaponSwitchController>();
        cameraController = Need<CameraController>();
        levelStateController = Need<LevelStateController>();
        levelBuilder = Need<LevelBuilder>();
        gameplayUIController = Need<GameplayUIController>();
        visibilityController = Need<VisibilityController>();
        autoaimPointerController = Templates.autoaimPointerTemplate.Spawn().Get<AutoaimPointerController>();
        _airstrikeController = new();
        pathController = new(this);
        if (Mode == GameplayMode.TutorialLevel) tutorialController = new();
        GameplayTextMessagesController = new(Stage.Find("GameplayTextMessagesHolder")!);
        if (Mode != GameplayMode.SkirmishLevel) ShowLoadingSign();
    }

    static T Need<T>() where T : class => Stage.First<T>() ?? throw new MissingPartException($"The scene has no {typeof(T).Name}");

    protected override void Destroyed() => PerksState?.Reset();

    protected override void Update()
    {
        spawnedEnemyThisFrame = false;
        if (effectsSpawner == null) return;
        effectsSpawner.Update();
        PathController.Update();
        enemiesTracker.Update();
        GameplayTextMessagesController.Update();
        tutorialController?.Update();
        MultiplayerPlayersTracker?.Update();
        if (NetplayMultiplayerController is { IsUnderWay: true }) TraverseTiles();
        PauseIfOwed();
        UpdateTimeScale();
    }

    public void EndMultiplayerMatch()
    {
        if (levelStateController.GameplayStopped) return;
        levelStateController.GameplayStopped = true;
        cameraController.SetZoomState(false);
        weaponSwitchController.FadeOut();
        GameplayTextMessagesController.Hide(); // they would lie dimmed behind the results
        MatchResultsScoreboardController.Show();
    }

    /// <summary>The window closes or is minimised. Medals and switches of this fight are kept. The fight itself is not, so its perk comes back.</summary>
    protected override void AppPaused(bool paused)
    {
        if (!paused) return;
        int perks = Profile.Perks;
        if (!levelStateController.GameplayStopped) Profile.Perks += PerksState!.Paid;
        App.SaveGame();
        Profile.Perks = perks;
    }

    /// <summary>In each frame after the window was closed: a fight that is already decided still gets its results, which pay the coins.</summary>
    /// <returns>False once they have paid, or if there is nothing to pay for.</returns>
    public bool HurryToResults()
    {
        if (levelStateController.LevelCompletionPending)
        {
            if (gamePaused) TogglePause(); // it began in the frame of the victory, and stops the time that the results need
            weaponSwitchController.FadeOut(); // the choice of weapons stops time too
            return true;
        }
        if (levelStateController.GameplayStopped) return Stage.First<LevelResultsController>() is { HasPaid: false }; // they pay in their first frame
        if (Session != null || playersTankController is not { PlayerDead: true }) return false;
        playersTankController.ProcessFailedLevelResults(); // without the offer to fight on
        return true;
    }

    /// <summary>A campaign level was won for the first time.</summary>
    public bool NewRegularLevelCompleted => Mode == GameplayMode.RegularLevel && newRegularLevelCompleted;

    /// <summary>The last campaign level was won for the first time.</summary>
    public bool LastLevelCompleted => NewRegularLevelCompleted && playersTankController.HPPercentage > 0 && App.SelectedLevel == LevelsContainer.LevelsCount;

    public float GetAirstrikeReadinessFactor() =>
        (float)Math.Clamp((Clock.Elapsed - Profile.LastTimeUsedAirstrike).TotalSeconds / AirstrikeController.AirstrikeIntervalSeconds, 0, 1);
}
