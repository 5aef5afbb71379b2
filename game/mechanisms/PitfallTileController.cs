namespace Bravura.Game;

/// <summary>A tile that falls after somebody has driven over it.</summary>
public class PitfallTileController : Component
{
    public static void ResetAllPitfallTiles() { }
}
