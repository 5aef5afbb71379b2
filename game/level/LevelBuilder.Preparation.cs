using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.TileMap.TilesType;

namespace Bravura.Game;

// Where the rows come from, and which season it is
public partial class LevelBuilder
{
    static readonly TileMap.TilesType[] seasons = [WinterTiles, SummerTiles, DesertTiles]; // in turn: level 1 has the second one

    Random bushesSeededRandom = null!;

    void InitializeCurrentLevel()
    {
        int seed = Dice.Range(1, int.MaxValue);
        int number = App.SelectedLevel;
        (seed, tilesType) = Mode switch
        {
            GameplayMode.RegularLevel => (number, seasons[number % seasons.Length]), // a level always has the same bushes
            GameplayMode.TutorialLevel => (4, SummerTiles),
            GameplayMode.ArenaLevel or GameplayMode.SurvivalLevel => (seed, Dice.Pick(seasons)),
            GameplayMode.EditorLevel => (seed, LevelEditorController.LevelToWorkWithTilesType),
            GameplayMode.CustomLevel => (seed, LevelEditorController.LoadedCustomLevelTilesType),
            GameplayMode.SkirmishLevel => (Session!.LevelSeed, Session.MultiplayerLevelTilesType),
            _ => throw new InvalidOperationException("unknown mode"),
        };
        bushesSeededRandom = new(seed);

        Gameplay.InitializeEffectsSpawner(tilesType); // before the secret room: a storm would give it away
        Gameplay._tilesType = tilesType;

        var levels = App.levelsContainer;
        (var rows, currentLevelMetadata) = Mode switch
        {
            GameplayMode.RegularLevel => (levels.GetLevelByIndex(number - 1), levels.GetLevelMetadataByIndex(number - 1)),
            GameplayMode.ArenaLevel => (new BoardCreator().GenerateLevel(localLevel: true, SpawnBonusCrates: true).Level, null),
            GameplayMode.SurvivalLevel => (levels.GetSurvivalLevel, null),
            GameplayMode.TutorialLevel => (levels.GetTutorialLevel, null),
            GameplayMode.EditorLevel => (LevelEditorController.LevelToWorkWith!, LevelEditorController.EditorItemMetadataItems),
            GameplayMode.SkirmishLevel => (Session!.MultiplayerLevel, null),
            _ => (LevelEditorController.LoadedCustomLevel!, LevelEditorController.LoadedCustomLevelMetadataItems),
        };
        currentLevel = LevelsContainer.CloneLevel(rows);
        if (Mode is GameplayMode.RegularLevel or GameplayMode.ArenaLevel) AddSecretRoom();
    }

    /// <summary>Levels from outside may be anything.</summary>
    bool IsPlayable()
    {
        if (Mode is not (GameplayMode.EditorLevel or GameplayMode.CustomLevel)) return true;
        return LevelEditorController.HasPlayableShape(currentLevel);
    }
}
