namespace Bravura.Game;

/// <summary>The level as its lights see it: no light shines beyond it, nor in or into fog and closed secret rooms. In menus all is ground.</summary>
sealed class LitLevel : ILitWorld
{
    public float CellSize => GlobalCommons.GRID_SIZE;

    public bool Hides(Vector3 place) =>
        GameplayCommons.instance?.visibilityController is { } fog && (fog.IsPointCovered(place) || fog.IsInClosedSecretRoom(place));

    public Surface SurfaceAt(int x, int y)
    {
        if (GameplayCommons.instance?.currentLevel is not { } rows) return Surface.Ground;
        if (y < 0 || y >= rows.Count || x < 0 || x >= rows[y].Length || Hides(new Vector3(x, y, 0) * CellSize)) return Surface.None;
        return TileMap.GetTileTypeFromItemChar(rows[y][x]) switch
        {
            TileMap.TileType.clear => Surface.None,
            TileMap.TileType.fullBlock or >= TileMap.TileType.specialWallBlock => Surface.Wall,
            TileMap.TileType.upperRightBlock => Surface.WallUpperRight,
            TileMap.TileType.bottomRightBlock => Surface.WallLowerRight,
            TileMap.TileType.upperLeftBlock => Surface.WallUpperLeft,
            TileMap.TileType.bottomLeftBlock => Surface.WallLowerLeft,
            _ => Surface.Ground,
        };
    }
}
