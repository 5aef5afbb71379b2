namespace Bravura.Game;

/// <summary>The ground of a level, and its walls once it stands: one mesh.</summary>
public partial class TileMap : Component
{
    public enum TilesType { SummerTiles, WinterTiles, DesertTiles }
}
