namespace Bravura.Game;

/// <summary>A map for online matches. The remote settings send it as JSON, with the names of the fields as keys.</summary>
public class MLC
{
    /// <summary>The rows, the lowest first.</summary>
    public List<string>? lc;
    /// <summary>The season, a <see cref="TileMap.TilesType"/>.</summary>
    public int sc = (int)TileMap.TilesType.WinterTiles;
}
