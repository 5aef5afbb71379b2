using static Bravura.Game.TileMap.TilesType;

namespace Bravura.Game;

/// <summary>The maps for online matches that come with the game: assets/levels/online. The small ones are for fewer than four players.</summary>
static class MultiplayerLevels
{
    public static readonly MLC Level1 = Read("large-1", SummerTiles);
    public static readonly MLC Level2 = Read("large-2", DesertTiles);
    public static readonly MLC Level3 = Read("large-3", WinterTiles);
    public static readonly MLC SmallLevel1 = Read("small-1", SummerTiles);
    public static readonly MLC SmallLevel2 = Read("small-2", DesertTiles);
    public static readonly MLC SmallLevel3 = Read("small-3", WinterTiles);

    public static List<MLC> Large => [Level1, Level2, Level3];
    public static List<MLC> Small => [SmallLevel1, SmallLevel2, SmallLevel3];

    static MLC Read(string name, TileMap.TilesType season) => new() { lc = LevelFiles.Read($"online/{name}"), sc = (int)season };
}
