namespace Bravura.Game;

/// <summary>
/// Finds ways over the level's cells: for the player's taps, for enemies that look for the player, and for guided rockets. It also draws
/// the player's way. A new one is made when a cell of the level changes.
/// </summary>
public class PathController
{
    const float MAX_PATH_INDICATOR_ALPHA = 0.5f, MAX_PATH_ARROW_ALPHA = 1;
    const float PathWidth = 0.15f, SmoothSegment = 0.2f; // units
    // Units that a short cut keeps clear: half the hull from walls and from a spawner's corners, and all of a pit's pull
    const float HullRoom = 0.36f, SpawnerRoom = 1.07f, PitRoom = 0.8f;
    const float OffMiddle = 0.1f; // units: walls and towers stand in the middle of their cells

    /// <summary>All enemies together may build one way per frame. True when that is done.</summary>
    public static bool _builtChasePathForEnemiesThisFrame;

    readonly GameplayCommons gameplay;
    readonly LineRenderer line;
    readonly SpriteRenderer arrow;
    PathFinder? finder;
    /// <summary>None before the level has rows.</summary>
    PathFinder? Finder => finder ??= gameplay.currentLevel is { Count: > 0 } rows ? CreateFinder(rows) : null;
    /// <summary>Cells changed for the search that is running, to be restored after it.</summary>
    readonly List<(IntVector2 Cell, byte Before)> changes = [];

    public PathController(GameplayCommons gameplay)
    {
        this.gameplay = gameplay;
        line = Templates.PathIndicator.Spawn().Need<LineRenderer>();
        arrow = Templates.PathArrow.Spawn().Need<SpriteRenderer>();
        line.Layer = SortingLayers.BulletSleeves;
        line.Alpha = MAX_PATH_INDICATOR_ALPHA;
        line.StartWidth = PathWidth;
        line.EndWidth = PathWidth;
        (arrow.Layer, arrow.Alpha) = (SortingLayers.BigParticles, MAX_PATH_ARROW_ALPHA);
        if (TiltedLook) // on the floor
        {
            line.Layer = arrow.Layer = SortingLayers.TankMovePointer;
            arrow.Order = 1;
        }
        line.Owner.Active = arrow.Owner.Active = false;
    }

    public void Cleanup()
    {
        line.Owner.Destroy();
        arrow.Owner.Destroy();
    }

    public void Update()
    {
        _builtChasePathForEnemiesThisFrame = false;
        if (Profile.DrawSimpleControlsPath) DrawPath();
    }

    static PathFinder CreateFinder(List<string> rows)
    {
        char[] blocked = [.. EditorChars.AllIndestructableChars, .. EditorChars.AllDestructableChars, .. EditorChars.AllTurretChars];
        var grid = new byte[rows[0].Length, rows.Count];
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < rows[0].Length; x++) grid[x, y] = (byte)(blocked.Contains(rows[y][x]) ? 0 : 1);
        DebugHelper.Log("Pathfinder initilized...");
        return new(grid, new() { Diagonals = false });
    }

    /// <summary>The cell whose middle is nearest.</summary>
    public static IntVector2 GetMapPositionFromWorldCoords(Vector3 point) =>
        new((int)MathF.Round(point.X / GlobalCommons.GRID_SIZE), (int)MathF.Round(point.Y / GlobalCommons.GRID_SIZE));
    public static Vector3 GetWorldPositionFromMapCoords(IntVector2 cell) => cell.Position;

    public bool IsGridItemPassable(IntVector2 cell) => Finder is { } grid && grid.IsValidMapPoint(cell) && grid.IsGridItemPassable(cell);

    // --- ways ---

    /// <summary>
    /// Points to drive to one after the other, or none. A target in a wall or tower can be reached if it is forced passable. Things that can be
    /// pushed bar the way only if it avoids them. An optimised way is for the player's tank: it goes round spawners too, and cuts corners
    /// wherever there is room. It is a new list, unless one is given to be filled.
    /// </summary>
    public List<Vector2>? GetPath(Vector3 from, Vector3 to, bool forcePassableForTarget,
        bool avoidCratesBouldersAndBarrels, bool optimizePath, int maxSteps, bool avoidPitfalls, List<Vector2>? path = null)
    {
        if (Finder is not { } finder || gameplay.playersTankController is not { } tank) return null;
        var (start, end) = (GetMapPositionFromWorldCoords(from), GetMapPositionFromWorldCoords(to));
        if (!finder.IsValidMapPoint(start) || !finder.IsValidMapPoint(end))
        {
            tank.DropCurrentPath();
            return null;
        }

        CloseCells(avoidCratesBouldersAndBarrels, avoidPitfalls);
        if (optimizePath) CloseSpawners(except: end);
        var (first, last) = optimizePath ? (OpenCellAt(from.XY()), OpenCellAt(to.XY())) : (start, end);
        if (forcePassableForTarget) Change(last, 1);
        var nodes = finder.FindPath(first, last, maxSteps);
        for (int i = changes.Count - 1; i >= 0; i--) finder.ModifyGridItem(changes[i].Cell, changes[i].Before);
        changes.Clear();
        if (nodes == null) return null;

        path ??= new(nodes.Count);
        path.Clear();
        for (int i = nodes.Count - 1; i >= 0; i--)
            if (new IntVector2(nodes[i].X, nodes[i].Y) is var cell && cell != start && cell != end) path.Add(cell.Position.XY());
        path.Add(to.XY());
        return optimizePath ? OptimizePath(path, from.XY(), avoidPitfalls) : path;
    }

    void CloseCells(bool avoidCratesBouldersAndBarrels, bool avoidPitfalls)
    {
        foreach (var obstacle in gameplay.enemiesTracker.AllDestObstacles)
        {
            if (!obstacle.IsAlive()) continue;
            bool loose = obstacle.destructableObstacleType is DestructableObstacleTypes.explosiveBarrel
                or DestructableObstacleTypes.bonusCrate or DestructableObstacleTypes.boulder;
            if (avoidCratesBouldersAndBarrels && loose || obstacle.ModifiesMapAsNotPassable && obstacle.GetRigidBody2D() is not { CanBePushed: true })
                Change(GetMapPositionFromWorldCoords(obstacle.Owner.Position), 0);
        }
        if (!avoidPitfalls) return;
        foreach (var pit in PitfallTileController.allPitfallTiles)
            if (pit.IsAlive()) Change(GetMapPositionFromWorldCoords(pit.Owner.Position), 0);
    }

    void CloseSpawners(IntVector2 except)
    {
        foreach (var spawner in gameplay.enemiesTracker.AllSpawners)
            if (spawner.IsAlive() && GetMapPositionFromWorldCoords(spawner.Owner.Position) is var cell && cell != except) Change(cell, 0);
    }

    /// <summary>The cell of a point. A corner wall closes its whole cell: for a point in the free half, the nearest open cell on that side.</summary>
    IntVector2 OpenCellAt(Vector2 point)
    {
        var cell = GetMapPositionFromWorldCoords(point.AtZ(0));
        var middle = cell.Position.XY();
        if (IsGridItemPassable(cell) || Vector2.Distance(point, middle) < OffMiddle) return cell;
        foreach (var beside in Neighbours(middle).OrderBy(it => Vector2.Distance(it, point)))
        {
            var open = GetMapPositionFromWorldCoords(beside.AtZ(0));
            if (IsGridItemPassable(open) && CheckPathPointVisible(beside, point)) return open;
        }
        return cell;
    }

    void Change(IntVector2 cell, byte cost)
    {
        if (!finder!.IsValidMapPoint(cell)) return;
        changes.Add((cell, (byte)(finder.IsGridItemPassable(cell) ? 1 : 0)));
        finder.ModifyGridItem(cell, cost);
    }

    /// <summary>Keeps a corner only where no short cut leads from the last one kept to a later point.</summary>
    List<Vector2> OptimizePath(List<Vector2> points, Vector2 from, bool avoidPitfalls)
    {
        var path = new List<Vector2>();
        int at = 0;
        while (at < points.Count - 1)
        {
            int seen = at + 1;
            while (seen < points.Count && !HasRoom(from, points[seen], avoidPitfalls)) seen++;
            if (seen < points.Count) at = seen;
            else path.Add(from = points[at++]);
        }
        path.Add(points[^1]);
        return path;
    }

    bool HasRoom(Vector2 from, Vector2 to, bool avoidPitfalls)
    {
        var along = (to - from).Unit();
        var aside = along.Rotate(90) * HullRoom;
        return CheckPathPointVisible(to, from) && CheckPathPointVisible(to + aside, from + aside) && CheckPathPointVisible(to - aside, from - aside)
            && !gameplay.enemiesTracker.AllSpawners.Exists(spawner => Passes(spawner, SpawnerRoom))
            && !(avoidPitfalls && PitfallTileController.allPitfallTiles.Exists(pit => Passes(pit, PitRoom)));

        bool Passes(Component it, float room)
        {
            if (!it.IsAlive()) return false;
            var way = it.Owner.Position2D - from;
            return Vector2.Distance(way, along * Math.Clamp(Vector2.Dot(way, along), 0, Vector2.Distance(from, to))) < room;
        }
    }

    /// <summary>Nothing fixed stands between; what can be pushed, and enemy tanks, do not count.</summary>
    static bool CheckPathPointVisible(Vector2 to, Vector2 from)
    {
        var (way, length) = (to - from, Vector2.Distance(to, from));
        if (Physics.RayCast(from, way, length, LayerMasks.onlyIndestructableObstaclesLayerMask, out _)) return false;
        var hits = Extensions.commonRaycastResultsHolder;
        int count = Physics.RayCastAll(from, way, length, LayerMasks.onlyDestructableObstaclesLayerMask, hits);
        for (int i = 0; i < count; i++)
            if (hits[i].Collider.Body is not { CanBePushed: true }) return false;
        count = Physics.RayCastAll(from, way, length, LayerMasks.onlyEnemiesLayerMask, hits);
        for (int i = 0; i < count; i++)
            if (hits[i].Collider.Owner.GetAbove<EnemyTankController>() is not { enemyType: EnemyTankController.EnemyTypes.tank }) return false; // a tower
        return true;
    }

    readonly List<Vector2> measured = []; // one list for all: enemies ask in every frame how far it is

    /// <summary>Number of points of the player's way there, -1 without one. If the tank is to drive it, it goes round pits wherever it can.</summary>
    public int TrySetPathForPlayer(Vector2 point, bool forcePassableForTarget, bool forWalk, bool actuallySetPath, int maxSteps)
    {
        if (gameplay.playersTankController is not { } tank) return -1;
        if (actuallySetPath && gameplay.visibilityController is { } fog && fog.IsPointCovered(point.AtZ(0))
            && (!forWalk || fog.IsPointCovered(point.AtZ(0), Neighbours(point)))) return -1;
        if (!actuallySetPath) return Find(avoidPitfalls: false)?.Count ?? -1;
        bool intoPit = forWalk && PitfallTileController.CheckPitfallsNear(point.AtZ(0), GlobalCommons.GRID_SIZE / 2);
        var path = (intoPit ? null : Find(avoidPitfalls: true)) ?? Find(avoidPitfalls: false);
        if (path == null || tank.PitfallAnimationController.animationInProgress) return -1;
        tank.CurrentPath = path;
        AutoAimHelper.DropCurrentTargetIfForced();
        return path.Count;

        List<Vector2>? Find(bool avoidPitfalls) => GetPath(tank.TankBase.Position, point.AtZ(0), forcePassableForTarget,
            avoidCratesBouldersAndBarrels: false, optimizePath: actuallySetPath, maxSteps, avoidPitfalls, actuallySetPath ? null : measured);
    }

    static List<Vector2> Neighbours(Vector2 point)
    {
        var (right, up) = (new Vector2(GlobalCommons.GRID_SIZE, 0), new Vector2(0, GlobalCommons.GRID_SIZE));
        return [point + right, point - right, point + up, point - up];
    }

    // --- what the player sees of it ---

    readonly List<Vector2> corners = [];

    void DrawPath()
    {
        var tank = gameplay.playersTankController;
        bool shown = tank is { HasPath: true, PlayerDead: false } && !gameplay.levelStateController.GameplayStopped;
        line.Owner.Active = arrow.Owner.Active = shown;
        if (!shown) return;
        corners.Clear();
        corners.Add(tank!.TankBase.Position2D);
        corners.AddRange(tank.CurrentPath!);
        LineSmoother.SmoothLine(corners, SmoothSegment, line.Points);
        var (last, before) = (line.Points[^1].XY(), line.Points[^2].XY());
        arrow.Owner.Position2D = last;
        arrow.Owner.Rotation = Angles.Of(last - before) - 90;
    }
}
