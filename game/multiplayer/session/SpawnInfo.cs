namespace Bravura.Game;

/// <summary>Where a player begins a match.</summary>
public class SpawnInfo
{
    public record Point(float x, float y, float z);

    public Point? Coords;
}
