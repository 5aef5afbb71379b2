namespace Bravura.Game;

/// <summary>
/// The app itself: created once, in the boot scene, it lives for the whole run and owns what outlives a level: the player's
/// profile, the way from scene to scene, messages, settings and services.
/// </summary>
public partial class GlobalCommons : Component
{
    public enum GameplayMode { RegularLevel, ArenaLevel, SurvivalLevel, TutorialLevel, EditorLevel, CustomLevel, SkirmishLevel }
    public enum MultiplayerMode { Global, Private }
    public enum LevelResolution { Failed, Completed }

    const int TimeBasedAnalyticsReportInterval = 240; // seconds

    public static GlobalCommons instance = null!;
    public static GlobalCommons Instance => instance;

    /// <summary>The start option --dev. The saved <see cref="GlobalGameStats.EnableDM"/> does the same, but only if the settings name an unlock code.</summary>
    public static bool StartedInDevMode;
    public static bool IsDevMode => StartedInDevMode || instance?.globalGameStats is { EnableDM: true };

    /// <summary>The settings overwrite it. If it is empty, the game shows a short text of its own about the data that it keeps.</summary>
    public static string PrivacyPolicyURL = "";
    /// <summary>Every player counts as one whose consent the law asks for. See <see cref="MessagesController.ShowGDPRMessage"/>.</summary>
    public static bool GDPR_FOR_ALL;
    /// <summary>Chooses the provider of the remote settings at the start.</summary>
    public static bool useMetricsRemoteSettings = true;

    public GlobalGameStats globalGameStats = null!;
    public StateFaderController StateFaderController = null!;
    public SetCanvasBounds CanvasBoundsController = null!;
    public IRemoteConfigProvider RemoteConfigProvider = null!;
    public RemoteConfigReader RemoteConfigReader = null!;
    public CachedWebRequests CachedWebRequests = null!;
    public LevelsContainer levelsContainer = null!;
    public Sprites Sprites = null!;
    public AdsProcessor? AdsProcessor;

    MessagesController? messagesController;
    public MessagesController MessagesController => messagesController ??= new();

    // What is being played
    /// <summary>Counted from 1.</summary>
    public int SelectedLevel = -1;
    public int ActualSelectedLevel { get => SelectedLevel; set => SelectedLevel = value; }
    public GameplayMode gameplayMode;
    public MultiplayerMode _MultiplayerMode;
    public LevelResolution lastLevelResolution;
    /// <summary>Where an intermediate scene leads: an ad, the loading screen.</summary>
    public string SceneToTransferTo = Scenes.SCENECODE_MAINMENU;

    /// <summary>The loading cover, not alive: each level is built under a copy of it. None before the first loading screen.</summary>
    public SceneObject? GetPauseItemsGO { get; private set; }

    PadCentersKeeper? padCentersKeeper;
    double lastTimeReportedTimeBasedAnalytics;
    TimeSpan lostFocusTimestamp = Clock.Elapsed;

    protected override void Created()
    {
        DebugHelper.Log($"VERSION: {VersionExtensions.ToInt(Device.Version)}");
        DebugHelper.Log($"DEVICE: {Device.Model}");
        DebugHelper.Log(Json.Write(PromoDialogController.PromoDialogOffers));
        DebugHelper.Log(Json.Write(ShopMenuController.ShopPromos));
        DebugHelper.Log(Json.Write(LightingSettings.Instance));
        if (instance.IsAlive())
        {
            Owner.Destroy();
            return;
        }
        instance = this;
        Owner.KeepAlive();

        globalGameStats = new();
        LoadGame();
        padCentersKeeper = new();
        SetDefaultStaticControlsValuesIfNeeded();
        Initialize();
    }

    /// <summary>The order matters: each step may use what stands before it.</summary>
    void Initialize()
    {
        RemoteConfigReader = new(this);
        RemoteConfigProvider = useMetricsRemoteSettings ? new MetricsRemoteConfigProcessor(this) : new RemoteParamsProcessor(this);
        AsyncRestCaller.GetHandshakeResults(ProcessHandshakeResults);
        LocalizationManager.Instance.FollowProfile();

        CanvasBoundsController = Owner.Add(new SetCanvasBounds()); // before the fader: its cover must end up above the wrapped canvas
        CachedWebRequests = new();
        StateFaderController = new();

        InitMenuTilesTypesSequence();
        InitAnalogLimits();

        Sprites = new();
        Sounds.InitializeSounds();
        Sound.InitLoopingSounds();
        levelsContainer = new();

        AdsProcessor = new();
        AdsProcessor.Init();
        Owner.Add(new Purchaser());
        Owner.Add(new RequestsHandler());
        var socialWorker = Owner.Add(new SocialWorker());
        if (globalGameStats.DidLoginWithSocialService) After(2, socialWorker.ForceEarlyInit, unscaled: true);
        CloudSavegameManager = new GamesSaveManager(socialWorker);

        var metrics = MetricsInitializer.Instance;
        metrics.Initialize();
        metrics.SetUserProperty(MetricsInitializer.MetricsUserProperty.SystemLanguage, Device.Language.ToString());
        metrics.SetUserProperty(MetricsInitializer.MetricsUserProperty.DeviceRam, Device.MemoryMegabytes.ToString());
        metrics.SetUserProperty(MetricsInitializer.MetricsUserProperty.DeviceModel, Device.Model);
        lastTimeReportedTimeBasedAnalytics = Clock.UnscaledTime - TimeBasedAnalyticsReportInterval; // the first one goes out at once

        CameraController.ProcessInit();
        SocialnetInitializer.Initialize();
        CheckControlsBounds();
        GiveDailyStuff();
    }

    protected override void Update()
    {
        if (padCentersKeeper!.Fit()) InitAnalogLimits(); // the window has a new size, and these limits are in pixels
        MessagesController.Update();
        CachedWebRequests.UpdateCachedRequests();
        StateFaderController.Update();
        AdsProcessor?.Update();
        if (Clock.UnscaledTime - lastTimeReportedTimeBasedAnalytics >= TimeBasedAnalyticsReportInterval)
        {
            AnalyticsHelper.ReportTimeBasedEvent();
            lastTimeReportedTimeBasedAnalytics = Clock.UnscaledTime;
        }
    }

    protected override void AppPaused(bool paused)
    {
        globalGameStats.AskForReviewFactor = 0;
        if (paused) LevelEditorController.KeepCustomLevelCopy(); // also while it is being tried out
        if (paused && !IsDevMode) Session?.ProcessFocusLost();
        if (paused) lostFocusTimestamp = Clock.Elapsed;
        else AdsProcessor?.ShiftAdTimers(Clock.Elapsed - lostFocusTimestamp);
    }

    /// <summary>Perks for each new day, given at the start of the game only.</summary>
    void GiveDailyStuff()
    {
        var (last, today) = (globalGameStats.LastTimeGotDailyStuff.Date, Clock.Now.Date);
        if (last == today) return;
        if (last < today) globalGameStats.Perks += PerksState.PerksPerDay; // else the clock was ahead when the date was noted: they come again from tomorrow on
        globalGameStats.LastTimeGotDailyStuff = Clock.Now;
    }

    /// <summary>Keeps the cover of the first loading screen of a run.</summary>
    public void SetLoadingGO(SceneObject cover) => GetPauseItemsGO ??= cover.Copy();
}
