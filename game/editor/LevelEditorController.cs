namespace Bravura.Game;

/// <summary>The level editor. The level being made outlives it, and is saved with the game.</summary>
public partial class LevelEditorController : Component
{
    public static List<string>? LevelToWorkWith;
    public static TileMap.TilesType LevelToWorkWithTilesType;
    public static Vector2 LevelToWorkWithPan;
    public static List<EditorItemMetadata>? EditorItemMetadataItems;

    /// <summary>The settings of all things of that level, packed.</summary>
    public static string CurrentEditorLevelMetadata
    {
        get => Extensions.PackLevelMetadata(EditorItemMetadataItems);
        set => EditorItemMetadataItems = Extensions.UnpackLevelMetadata(value);
    }
}
