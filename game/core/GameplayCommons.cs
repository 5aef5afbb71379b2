namespace Bravura.Game;

/// <summary>The hub of one level: everything in play reaches everything else through it. It also owns the time scale.</summary>
public partial class GameplayCommons : Component
{
    public static GameplayCommons? instance;
    /// <summary>The hub of the level that runs, if one does.</summary>
    public static GameplayCommons Instance => instance!;
    public static PerksState? PerksState;

    public List<string> currentLevel = [];
    public List<EditorItemMetadata>? currentLevelMetadata;
    public SurvivalModeController? SurvivalModeController;
    public EnemiesTracker enemiesTracker = null!;
    public PathController PathController = null!;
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
    public TutorialController? tutorialController;
    public VisibilityController? visibilityController;
    public AutoaimPointerController? autoaimPointerController;
    public AirstrikeController _airstrikeController = null!;
    public GameplayTextMessagesController GameplayTextMessagesController = null!;
    public NetplayMultiplayerController? NetplayMultiplayerController; // in online matches
    public List<ComponentWithMetadata> ComponentWithMetadataItems = [];
    public bool isRaining, LevelFullyInitialized, gamePaused, newRegularLevelCompleted, spawnedEnemyThisFrame, NoUpgradesMode;
    public float coinZIndex, explosionDecalZIndex, playerActivationTime, desiredTimeScale = 1;
    public SceneObject? levelGoalTransform;
    public TileMap.TilesType _tilesType;
    public int TimesUsedAirstrike;

    /// <summary>The effects exist: set-up is complete.</summary>
    public bool InitComplete => effectsSpawner != null;
    public bool GamePaused => gamePaused;
    public bool BulletTimeActive => false;

    protected override void Created() => instance = this;

    public void TogglePause() { }
    public void SetDesiredTimeScale(float value) => desiredTimeScale = value;
    public bool ActivateBulletTime() => false;
    public void ProcessHitStopEffect() { }
    /// <summary>Rewrites a cell, counted from the top row, and plans all ways anew.</summary>
    public void ProcessLevelItemChange(float x, float y, char itemChar) { }
    public void ChangeLevelItemAndUV(Vector2 point, char itemChar) { }
    public void CheckDestobstItem(DestructableObstacleController? obstacle) { }
    public void AddMeshFragment(int x, int y) { }
}
