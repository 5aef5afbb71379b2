namespace Bravura.Game;

// TODO: the editor itself
/// <summary>The level editor. The level being made outlives it, and is saved with the game.</summary>
public partial class LevelEditorController : Component
{
    public const int MAX_LEVEL_WIDTH = 40, MAX_LEVEL_HEIGHT = 40; // cells

    public static List<string>? LevelToWorkWith;
    public static TileMap.TilesType LevelToWorkWithTilesType;
    public static Vector2 LevelToWorkWithPan;
    public static List<EditorItemMetadata>? EditorItemMetadataItems;

    // Another player's level, chosen to be played
    public static List<string>? LoadedCustomLevel;
    public static TileMap.TilesType LoadedCustomLevelTilesType;
    public static List<EditorItemMetadata>? LoadedCustomLevelMetadataItems;
    public static string? LoadedCustomLevelID, LoadedCustomLevelCreatorID;
    public static float LoadedCustomLevelDamageMultiplier = 1;

    /// <summary>How hard the level being made hits its maker. It is saved with the level.</summary>
    public static float EditorLevelDamageMultiplier = 1;

    /// <summary>The settings of all things of that level, packed.</summary>
    public static string CurrentEditorLevelMetadata
    {
        get => Extensions.PackLevelMetadata(EditorItemMetadataItems);
        set => EditorItemMetadataItems = Extensions.UnpackLevelMetadata(value);
    }
}
