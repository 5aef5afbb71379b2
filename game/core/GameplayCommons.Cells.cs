namespace Bravura.Game;

// Changes of the level's cells
public partial class GameplayCommons
{
    List<TileMap>? tileMaps;
    /// <summary>All that draws ground in this scene.</summary>
    public List<TileMap> TileMaps => tileMaps ??= Stage.All<TileMap>();

    PathController pathController = null!;
    bool waysChanged;

    /// <summary>Finds ways through the level as it is now: built anew at the first access after cells have changed.</summary>
    public PathController PathController
    {
        get
        {
            if (!waysChanged) return pathController;
            waysChanged = false;
            pathController.Cleanup();
            return pathController = new(this);
        }
    }

    /// <summary>Puts another character into a cell, counted from the top row, and has all ways planned anew. A destroyed thing becomes '0'.</summary>
    public void ProcessLevelItemChange(float x, float y, char itemChar)
    {
        ChangeLevelItemAndUV(new(x, y), itemChar);
        waysChanged = true;
    }

    /// <summary>The same without planning the ways anew.</summary>
    public void ChangeLevelItemAndUV(Vector2 point, char itemChar)
    {
        var cell = new IntVector2((int)MathF.Round(point.X), (int)MathF.Round(point.Y));
        foreach (var map in TileMaps) map.ChangeLevelItemAndUV(cell, itemChar);
    }

    /// <summary>Corrects the level if it shows something else where this obstacle stands.</summary>
    public void CheckDestobstItem(DestructableObstacleController? obstacle)
    {
        if (!obstacle.IsAlive()) return;
        var cell = PathController.GetMapPositionFromWorldCoords(obstacle.Owner.Position);
        foreach (var map in TileMaps) map.CheckDestobstItem(obstacle, cell);
    }

    // In a match a wall may vanish without the ground being told, which still draws it. So the cells are checked in turn.
    const int CellsTraversedInOneFrame = 10;
    int CurrentTraversePointX, CurrentTraversePointY;

    public void CheckDestroyedTiles()
    {
        foreach (var map in TileMaps) map.CheckDestroyedTiles();
    }

    /// <summary>Goes round and round the level, in each frame as far as the next wall that can break.</summary>
    void TraverseTiles()
    {
        if (!NetplayMultiplayerController.MULTIPLAYER_TRAVERSE_TILEMAP) return;
        for (int i = 0; i < CellsTraversedInOneFrame; i++)
        {
            bool wasWall = false;
            foreach (var map in TileMaps) wasWall |= map.CheckItemDestroyed(CurrentTraversePointX, CurrentTraversePointY);
            CurrentTraversePointX = (CurrentTraversePointX + 1) % currentLevel[0].Length;
            if (CurrentTraversePointX == 0) CurrentTraversePointY = (CurrentTraversePointY + 1) % currentLevel.Count;
            if (wasWall) return;
        }
    }

    /// <summary>Draws the ground of a cell, counted from the top row.</summary>
    public void AddMeshFragment(int x, int y)
    {
        foreach (var map in TileMaps) map.AddMeshFragment(x, y);
    }

    public void SetTileMapsMeshRenderersEnabled(bool on)
    {
        foreach (var map in TileMaps)
            if (map.IsAlive()) map.SetVisible(on);
    }
}
