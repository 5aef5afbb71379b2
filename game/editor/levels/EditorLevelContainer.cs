using static Bravura.Game.EditorLevelSelectionSceneController;
using static Bravura.Game.LevelEditorController;

namespace Bravura.Game;

/// <summary>One own level. Its file holds these members in this order; one that was never saved has neither records nor rows.</summary>
public class EditorLevelContainer
{
    public List<EditorItemMetadata>? MetadataItems;
    /// <summary>The bottom row first.</summary>
    public List<string>? LevelItems;
    public TileMap.TilesType TilesType;
    public EditorLevelPan Pan;
    public string? Name;
    /// <summary>When it was last saved.</summary>
    public DateTimeOffset Date = Clock.Wall.GetLocalNow();

    /// <summary>The level being made. Without a name it keeps that of its entry.</summary>
    public static EditorLevelContainer CreateFromCurrentEditorLevel(string? name) => new()
    {
        MetadataItems = EditorItemMetadataItems,
        LevelItems = LevelToWorkWith,
        TilesType = LevelToWorkWithTilesType,
        Pan = new(LevelToWorkWithPan.X, LevelToWorkWithPan.Y),
        Name = string.IsNullOrEmpty(name) ? editorLevelsSaveData.EditorLevels[levelToEditIndex].Name : name,
    };
}
