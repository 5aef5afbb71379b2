namespace Bravura.Game;

/// <summary>
/// Turns the rows of a level into its scene, some things in each frame: ground and walls fly in, the screen flashes, the player's
/// tank wakes up, and everything else appears around it. Then it removes itself.
/// </summary>
public partial class LevelBuilder : Component
{
    // Seconds after the last tile has landed
    const float PlayerSpawnTimeOffset = 0.1f, ItemsSpawnTimeOffset = 0.2f;
    const float CurrentTargetTime = 0.5f; // on the level's clock

    static readonly GameplayMode[] perksEnabledGameModes = [GameplayMode.RegularLevel, GameplayMode.ArenaLevel, GameplayMode.SurvivalLevel];

    List<string> currentLevel = [];
    List<EditorItemMetadata>? currentLevelMetadata;
    TileMap.TilesType tilesType;

    int updateIndex;
    bool InitCompleted, phaseOneInitialized, phaseTwoInitialized, phaseThreeInitialized, currentTargetDisplayed;
    bool fightSignShown, pendingPerkSelectionDialog, unknownCharsPresent;

    public static bool PerksEnabled => perksEnabledGameModes.Contains(Mode) && Profile.LevelsCompleted >= PerksState.LevelsCompletedRequiredForPerks;

    protected override void Started()
    {
        if (PerksEnabled) pendingPerkSelectionDialog = Gameplay.gameplayUIController.ItemsOutBlocked = true; // until the dialog closes
        if (Session is { } match) OpenLobby(match);
        else ProcessStartInit();
    }

    /// <summary>A match is built when its players have met.</summary>
    static void OpenLobby(NetplayMultiplayerController match)
    {
        if (match.PrivateRoomMode) MultiplayerPrivateGameLobbyController.Show();
        else MultiplayerFreeForAllLobbyController.ShowDialog();
        match.ClearSpawnPoints();
    }

    public void ProceedToMultiplayerMatch() => ProcessStartInit();

    void ProcessStartInit()
    {
        Gameplay.InitializedTimestamp = Clock.SceneTime;
        InitializeCurrentLevel();
        if (!IsPlayable())
        {
            unknownCharsPresent = true;
            CheckInitFail();
            return;
        }
        Gameplay.currentLevel = currentLevel;
        Gameplay.currentLevelMetadata = currentLevelMetadata;
        foreach (var map in Gameplay.TileMaps) map.InitTileMap(tilesType);
        Gameplay.SetTileMapsMeshRenderersEnabled(false); // until the flash
        InitCompleted = true;
    }

    protected override void Update()
    {
        if (++updateIndex == 2) Gameplay.RemoveLoadingSign();
        if (!InitCompleted) return;
        float time = Gameplay.TimeSinceLevelInitializedLoad;

        if (!phaseOneInitialized) PlaceScenery();
        if (Session != null && !Netplay.IsMaster && time < PlayerSpawnTimeOffset) FlyInMastersWalls(); // walls that arrive later would not land in time
        if (!phaseTwoInitialized && time > TileFlyIn.AllTilesSetTime + PlayerSpawnTimeOffset) Flash();
        if (!currentTargetDisplayed && time > CurrentTargetTime)
        {
            currentTargetDisplayed = true;
            if (!pendingPerkSelectionDialog) TryShowingCurrentTarget();
        }
        if (!phaseThreeInitialized && time > TileFlyIn.AllTilesSetTime + ItemsSpawnTimeOffset) SpawnItems();
        if (phaseTwoInitialized && phaseThreeInitialized && currentTargetDisplayed) Finish();
    }

    /// <summary>Everything stands: the ground shows itself in one piece, and the player may drive.</summary>
    void Flash()
    {
        Gameplay.gameplayUIController.FlashScreen(force: true); // also where the player has switched flashes off
        Gameplay.SetTileMapsMeshRenderersEnabled(true);
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles) obstacle.ProcessAfterFlashSetup();
        foreach (var bush in Gameplay.enemiesTracker.AllBushes) bush.ShowBush();
        foreach (var tile in tilesFlyIns) tile.FinalizeTileState();
        phaseTwoInitialized = true;
        Player.ActivatePlayer();
        Gameplay.MeshCombiner.CombineMeshes();
    }

    void Finish()
    {
        if (pendingPerkSelectionDialog)
        {
            pendingPerkSelectionDialog = false;
            PerkSelectionDialogController.ShowDialog(); // shows the signs when it closes
        }
        Gameplay.ComponentWithMetadataItems = ComponentWithMetadataItems;
        foreach (var item in ComponentWithMetadataItems) item.Begin();
        Gameplay.LevelFullyInitialized = true;
        Remove();
        if (Session != null) Gameplay.CheckDestroyedTiles();
    }

    /// <summary>
    /// A level of a player that this game cannot build leads back to the menu, which tells why. The game's own levels go on without what is
    /// unknown.
    /// </summary>
    bool CheckInitFail()
    {
        if (!unknownCharsPresent || Mode == GameplayMode.RegularLevel) return false;
        MainMenuController.FailedLevelMessagePending = true;
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU);
        Remove();
        return true;
    }

    // --- signs at the start of a level; the perk dialog shows them too ---

    public static void TryShowingCurrentTarget()
    {
        if (Mode is not (GameplayMode.TutorialLevel or GameplayMode.EditorLevel or GameplayMode.CustomLevel)) Show(Templates.CurrentTargetController);
    }

    public static void ShowFightSign() => Show(Templates.FightSign);

    static void Show(TemplateInfo sign) => sign.Spawn(Screens.Root);
}
