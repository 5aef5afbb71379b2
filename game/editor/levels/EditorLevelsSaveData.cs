namespace Bravura.Game;

/// <summary>All own levels, as their file holds them.</summary>
public class EditorLevelsSaveData
{
    public List<EditorLevelContainer> EditorLevels { get; set => field = value?.FindAll(level => level != null) ?? []; } = [];
}
