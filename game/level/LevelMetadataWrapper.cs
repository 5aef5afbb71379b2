using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Bravura.Game;

/// <summary>All settings of a level, as they are stored.</summary>
public record LevelMetadataWrapper([property: JsonPropertyName("eimi")] List<EditorItemMetadata>? EditorItemMetadataItems)
{
    const int MostCells = LevelEditorController.MAX_LEVEL_WIDTH * LevelEditorController.MAX_LEVEL_HEIGHT;
    const int RecordDepth = 2, LinkDepth = 4; // { "eimi": [ { "tid": [ 7

    /// <summary>
    /// Are there more records than the largest level has cells, or more links in one record? It counts them without creating any, since a few
    /// packed kilobytes can hold millions. Throws <see cref="JsonException"/> on what is no JSON.
    /// </summary>
    public static bool IsOversized(string json)
    {
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json));
        int records = 0, links = 0;
        while (reader.Read())
        {
            if (reader.TokenType is JsonTokenType.EndObject or JsonTokenType.EndArray) continue;
            if (reader.CurrentDepth == RecordDepth) records++;
            links = reader.CurrentDepth == LinkDepth ? links + 1 : 0;
            if (records > MostCells || links > MostCells) return true;
        }
        return false;
    }

    /// <summary>
    /// Are there more links between things than the largest level has cells? In the editor, each thing has an id of its own and one source.
    /// Hundreds of targets that each switch hundreds of gates would take minutes for one frame.
    /// </summary>
    public static bool IsOverlinked(List<EditorItemMetadata> records)
    {
        var withId = records.CountBy(record => record.id).ToDictionary();
        return records.Sum(record => record.targetIds?.Distinct().Sum(withId.GetValueOrDefault) ?? 0) > MostCells;
    }
}
