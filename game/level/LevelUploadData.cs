namespace Bravura.Game;

/// <summary>A player's level on its way to others: both parts packed.</summary>
public record LevelUploadData(string levelData, string metadataData);
