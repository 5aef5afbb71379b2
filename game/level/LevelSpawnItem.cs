namespace Bravura.Game;

/// <summary>Something that waits to appear in a new level.</summary>
public record LevelSpawnItem(char itemChar, IntVector2 coords);
