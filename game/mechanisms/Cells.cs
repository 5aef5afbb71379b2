namespace Bravura.Game;

/// <summary>Tells what stands on a cell. Ask here before you put something there while the level is played.</summary>
static class Cells
{
    static readonly List<Collider> found = [];

    /// <summary>Firm ground with nothing on it. The hull that is to be put there does not count.</summary>
    public static bool IsFree(Vector2 cell, SceneObject? hull = null)
    {
        if (!IsFirm(cell)) return false;
        foreach (var it in FindAt(cell)) // a plain loop allocates nothing: spawners without room ask in every frame
            if (it.Owner != hull) return false;
        return true;
    }

    /// <summary>Firm ground, and everything on it can be pushed away.</summary>
    public static bool HasRoom(Vector2 cell) => IsFirm(cell) && FindAt(cell).TrueForAll(static it => it.Body is { CanBePushed: true });

    static bool IsFirm(Vector2 cell) => !PitfallTileController.CheckPitfallsNear(cell.AtZ(0), GlobalCommons.GRID_SIZE / 2);

    static List<Collider> FindAt(Vector2 cell)
    {
        found.Clear();
        Physics.OverlapCircle(cell, GlobalCommons.GRID_SIZE / 10, LayerMasks.obstaclesEnemiesPlayerSpawnersDestrObstaclesLayerMask, found);
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies)
            if (enemy.IsAlive() && !enemy.enemyEnabled && Vector2.Distance(enemy.TankBase.Position2D, cell) < GlobalCommons.GRID_SIZE / 2)
                found.Add(enemy.TankBase.Need<Collider>()); // the search above misses it: asleep, its collider is off
        return found;
    }
}
