using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;

namespace Bravura.Game;

// Where it wants to go: from waypoint to waypoint, to the player, or to where the player was
public partial class EnemyTankController
{
    const float NEARBY_PITFALL_THRESHOLD = 2.5f;
    const float waypointSearchDistance = 3.11525f, farWaypointDistance = 2;
    const int waypointCheckIndexMax = 4; // each search looks at every fourth waypoint only
    const float HardlyMoves = 0.1f, StuckTime = 1; // units per second; seconds
    const int astarPathIndexToUseForMovement = 1; // not the next cell but the one after: it takes corners smoothly
    const int _chasePathRebuildsLeftMAX = 2;

    float minimumPlayerDistanceWhileChasing;

    // Wandering
    Vector2? waypointToGo, waypointArrivedTo;
    float lastTimeMoved;
    float lastTimeSearchedForWaypointInLostPlayerState = Never, searchedForWaypointInLostPlayerStateInterval = 0.2f;

    // Chasing a player out of sight
    readonly QueueLI<Vector2> playerChasePoints = new();
    // Set when it plans a way past the tank that alerted it: where it stood then, and the hull of that tank
    Vector2 playerChaseFailsafePoint;
    SceneObject? enemyChaseBuiltThrough;
    List<Vector2>? currentAstarPath;
    float _nextTimeCanBuildPathOn;
    int _chasePathRebuildsLeft;
    bool pendingPathRebuild;

    bool pitfallsNearby;
    float nextTimeCheckPitfallsNearby;

    /// <summary>A little past a point, as seen from another.</summary>
    static Vector2 Beyond(Vector2 point, Vector2 from) => point + chaseWaypointReachedTreshhold * (point - from).Unit();

    void SetChasePoints(params ReadOnlySpan<Vector2> points)
    {
        playerChasePoints.Clear();
        foreach (var point in points) playerChasePoints.Enqueue(point);
    }

    // --- wandering ---

    void Wander()
    {
        if (waypointToGo is not { } waypoint)
        {
            waypointArrivedTo = null;
            SetNewState(moving); // another waypoint, or a rest
        }
        else if (MoveTo(waypoint, checkObstacles: false) <= travelWaypointReachedTreshhold)
        {
            waypointArrivedTo = waypoint;
            SetNewState(idling);
        }
        else if (baseRB.Velocity.Length() > HardlyMoves) lastTimeMoved = Clock.PhysicsTime;
        else if (Clock.PhysicsTime - lastTimeMoved > StuckTime) SetNewState(moving); // its nose is in a corner: another way
    }

    void SearchForPlayer()
    {
        if (!canMove) return;
        if (waypointToGo is { } waypoint)
        {
            if (MoveTo(waypoint, checkObstacles: false) <= travelWaypointReachedTreshhold) (waypointArrivedTo, waypointToGo) = (waypoint, null);
            return;
        }
        float now = Clock.PhysicsTime;
        if (now - lastTimeSearchedForWaypointInLostPlayerState <= searchedForWaypointInLostPlayerStateInterval) return;
        lastTimeSearchedForWaypointInLostPlayerState = now;
        searchedForWaypointInLostPlayerStateInterval = Dice.Range(0.2f, 0.3f);
        waypointArrivedTo = null;
        waypointToGo = FindWaypointToGo();
    }

    /// <summary>One of the level's waypoints that it can reach straight, the farther ones first. None while it still rolls.</summary>
    Vector2? FindWaypointToGo()
    {
        if (baseRB.Velocity != default) return null;
        var waypoints = LevelState.Waypoints;
        Vector2? far = null, near = null;
        int farCount = 0, nearCount = 0;
        for (int i = Dice.Range(0, waypointCheckIndexMax); i < waypoints.Count; i += waypointCheckIndexMax)
        {
            float distance = Vector2.Distance(waypoints[i], HullPosition);
            if (distance > waypointSearchDistance || !IsFreeToGoTo(waypoints[i], distance)) continue;
            if (distance > farWaypointDistance) Choose(ref far, ref farCount, waypoints[i]);
            else Choose(ref near, ref nearCount, waypoints[i]);
        }
        return far ?? near;

        // All waypoints seen so far are equally likely to be the choice.
        static void Choose(ref Vector2? choice, ref int count, Vector2 waypoint)
        {
            if (Dice.Range(0, ++count) == 0) choice = waypoint;
        }
    }

    bool IsFreeToGoTo(Vector2 waypoint, float distance)
    {
        if (waypointArrivedTo is { } arrived && Vector2.DistanceSquared(arrived, waypoint) < 1e-10f) return false;
        var hits = Extensions.commonRaycastResultsHolder;
        int count = Physics.RayCastAll(HullPosition, waypoint - HullPosition, distance, LayerMasks.allObstacleTypesAndEnemiesLayerPitfallsMask, hits);
        for (int i = 0; i < count; i++)
            if (hits[i].Collider.Owner != TankBase) return false;

        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies)
            if (enemy != this && enemy.IsAlive() && StandsOn(enemy.HullPosition)) return false;
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles)
            if (obstacle.IsAlive() && StandsOn(obstacle.Owner.Position2D)) return false;
        return true;

        bool StandsOn(Vector2 it) => IsWithin(it, waypoint, 0.6f);
    }

    /// <summary>On each axis: a square, not a circle.</summary>
    static bool IsWithin(Vector2 a, Vector2 b, float distance) => MathF.Abs(a.X - b.X) < distance && MathF.Abs(a.Y - b.Y) < distance;

    // --- chasing ---

    void ChaseVisiblePlayer()
    {
        var (own, player) = (HullPosition, PlayersHull.Position2D);
        if (AreThereAnyPitfallsNearby())
        {
            bool reaches = !IsKamikaze && playerVisionState && Vector2.Distance(own, player) < weaponController.EffectiveDistance;
            if (!reaches) ChaseInvisiblePlayer(); // by a way around the pits
            return;
        }
        if (!canMove) return;

        var way = player - own;
        float tooFar = way.Length() - minimumPlayerDistanceWhileChasing;
        if (tooFar > 0.3f) MoveTo(player, checkObstacles: false);
        else if (tooFar < -0.3f) MoveTo(own - way, checkObstacles: false);
        else if (strafeDirection != StrafeDirection.DoNotStrafe)
            MoveTo(own + way.Rotate(strafeDirection == StrafeDirection.Clockwise ? 90 : -90), checkObstacles: true);
    }

    void ChaseInvisiblePlayer()
    {
        lastPlayerSeenPoint ??= PlayersHull.Position2D;
        if (!PathController._builtChasePathForEnemiesThisFrame && (currentAstarPath == null || Clock.PhysicsTime >= _nextTimeCanBuildPathOn))
            BuildPath(lastPlayerSeenPoint.Value);
        if (currentAstarPath is not { } path) return;

        if (path.Count > astarPathIndexToUseForMovement)
        {
            MoveTo(path[astarPathIndexToUseForMovement], checkObstacles: false);
            return;
        }
        if (IsKamikaze && playerVisionState)
        {
            MoveTo(PlayersHull.Position2D, checkObstacles: false); // the last step
            return;
        }
        // It has come to the end of its way, and the player is not there.
        if (pendingPathRebuild || Vector2.Distance(HullPosition, PlayersHull.Position2D) <= 2) return;
        if (_chasePathRebuildsLeft-- <= 0)
        {
            SetNewState(lostPlayer);
            return;
        }
        lastPlayerSeenPoint = PlayersHull.Position2D;
        pendingPathRebuild = true;
    }

    void BuildPath(Vector2 target)
    {
        _nextTimeCanBuildPathOn = Clock.PhysicsTime + Dice.Range(0.15f, 0.4f);
        PathController._builtChasePathForEnemiesThisFrame = true; // only one enemy a frame: it is costly
        pendingPathRebuild = false;
        currentAstarPath = PlayerInvisible ? null : Gameplay.PathController.GetPath(TankBase.Position, target.AtZ(0), forcePassableForTarget: true,
            avoidCratesBouldersAndBarrels: true, optimizePath: false, maxSteps: 1000, avoidPitfalls: true);
        DebugAstarDrawPath();
        if (currentAstarPath == null) SetNewState(lostPlayer);
    }

    readonly List<SceneObject> drawnDebugPoints = [];

    /// <summary>For developers: shows the way that it has chosen.</summary>
    void DebugAstarDrawPath()
    {
        if (!DebugFlags.drawEnemiesPath || !GlobalCommons.IsDevMode) return;
        foreach (var point in drawnDebugPoints) point.Destroy();
        drawnDebugPoints.Clear();
        foreach (var point in currentAstarPath ?? []) drawnDebugPoints.Add(Templates.debugPointTemplate.Spawn(point.AtZ(0)));
    }

    /// <summary>Number of points on the player's way to this enemy, -1 if none is found within so many steps.</summary>
    public int CheckPathToPlayerLength(int maxSteps) =>
        Gameplay.PathController.TrySetPathForPlayer(HullPosition, forcePassableForTarget: true, forWalk: false, actuallySetPath: false, maxSteps);

    public bool AreThereAnyPitfallsNearby()
    {
        if (enemyType == turret) return false;
        if (Clock.PhysicsTime < nextTimeCheckPitfallsNearby) return pitfallsNearby;
        nextTimeCheckPitfallsNearby = Clock.PhysicsTime + Dice.Range(0.5f, 1f);
        return pitfallsNearby = PitfallTileController.CheckPitfallsNear(TankBase.Position, NEARBY_PITFALL_THRESHOLD);
    }
}
