namespace Bravura.Game;

/// <summary>The records of the switchable things in the game's own levels: assets/levels/switches/NNN.json.</summary>
public static class CampaignLevelsMetadata
{
    /// <summary>A new list each time, so that the level may change it; none if the level has no such things.</summary>
    public static List<EditorItemMetadata>? GetMetadataForLevel(int index) =>
        Assets.ReadText($"levels/switches/{index + 1:000}.json") is { } text ? Json.Read<LevelMetadataWrapper>(text)?.EditorItemMetadataItems : null;
}
