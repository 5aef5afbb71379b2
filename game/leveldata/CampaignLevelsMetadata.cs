using System.Text.Json;

namespace Bravura.Game;

/// <summary>The records of the switchable things in the game's own levels: assets/levels/switches/NNN.json.</summary>
public static class CampaignLevelsMetadata
{
    /// <summary>A new list each time, so that the level may change it; none if the level has no records or they cannot be read.</summary>
    public static List<EditorItemMetadata>? GetMetadataForLevel(int index)
    {
        string file = $"switches/{index + 1:000}.json";
        try
        {
            var records = LevelFiles.ReadText(file) is { } text ? Json.Read<LevelMetadataWrapper>(text)?.EditorItemMetadataItems : null;
            return records?.Contains(null!) == true ? null : records;
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            DebugHelper.Log($"{file} cannot be read: {fault.Message}");
            return null;
        }
    }
}
