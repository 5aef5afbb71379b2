using System.Text.Json.Serialization;

namespace Bravura.Game;

/// <summary>All settings of a level, as they are stored.</summary>
public record LevelMetadataWrapper([property: JsonPropertyName("eimi")] List<EditorItemMetadata>? EditorItemMetadataItems);
