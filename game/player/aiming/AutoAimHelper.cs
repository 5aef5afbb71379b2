namespace Bravura.Game;

/// <summary>
/// Picks what the turret turns to by itself: the nearest enemy in reach with a clear line, or else a spawner. It is asked several times
/// a frame: the answer to the first caller serves all.
/// </summary>
public static class AutoAimHelper
{
    const int Candidates = 20; // of each kind, the nearest
    const float ShotRoom = 0.2f; // units to each side of the line: shots have a width, and some barrels are off the middle

    static readonly Comparison<EnemyTankController> nearerTank = static (a, b) => Distance(a.TankBase).CompareTo(Distance(b.TankBase));
    static readonly Comparison<EnemySpawnerController> nearerSpawner = static (a, b) => Distance(a.Owner).CompareTo(Distance(b.Owner));

    static GameplayCommons? level;
    static AutoaimTarget target = new();
    static (int Frame, Vector3? Direction)? lastAnswer;
    /// <summary>Searches left, about one a frame, until it looks at all candidates again, and until these are sorted again.</summary>
    static int targetCheckTicker, tanksSortTicker, spawnersSortTicker;
    /// <summary>A tap chose the target.</summary>
    static bool forcedTarget;

    static SceneObject Tank => Player.TankBase;
    static float Reach => Gameplay.weaponsController.SelectedWeaponController.EffectiveDistance;

    static float Distance(SceneObject? it) => it.IsAlive() ? Vector2.DistanceSquared(it.Position2D, Tank.Position2D) : float.MaxValue;

    /// <summary>Looks for a target. Returns a vector towards it with the length of a stick's range, or null if there is none.</summary>
    public static Vector3? UpdateAutoaimLogicAndGetVector(bool onlyEngagingTargets, bool ignoreSpawners)
    {
        ForgetOldLevel();
        if (lastAnswer is { } answer && answer.Frame == Clock.FrameNumber) return answer.Direction;

        var tracker = Gameplay.enemiesTracker;
        SortAtTimes(tracker.AllEnemies, nearerTank, ref tanksSortTicker);
        SortAtTimes(tracker.AllSpawners, nearerSpawner, ref spawnersSortTicker);

        if (forcedTarget)
        {
            if (target.Position is { } position && IsInReachBehindNoWall(position.XY())) return Answer();
        }
        else if (targetCheckTicker-- > 0) return Answer();
        else targetCheckTicker = Dice.Range(2, 4);
        forcedTarget = false;

        for (int i = 0; i < Math.Min(Candidates, tracker.AllEnemies.Count); i++)
        {
            var enemy = tracker.AllEnemies[i];
            if (enemy.IsAlive() && enemy.TankBase.IsAlive() && (!onlyEngagingTargets || enemy.IsEngagingPlayer)
                && CheckTargetPositionEligible(enemy.TankBase.Position)) return Choose(enemy);
        }
        for (int i = 0; i < Math.Min(Candidates, tracker.AllSpawners.Count) && !ignoreSpawners; i++)
        {
            var spawner = tracker.AllSpawners[i];
            if (spawner.IsAlive() && CheckTargetPositionEligible(spawner.Owner.Position)) return Choose(spawner);
        }
        DropCurrenTarget();
        return null;
    }

    /// <summary>Targets and counters of an old level must not reach into a new one.</summary>
    static void ForgetOldLevel()
    {
        if (level == Gameplay) return;
        level = Gameplay;
        target = new();
        lastAnswer = null;
        forcedTarget = false;
        targetCheckTicker = tanksSortTicker = spawnersSortTicker = 0;
    }

    static void SortAtTimes<T>(List<T> list, Comparison<T> nearer, ref int ticker)
    {
        if (ticker-- > 0) return;
        ticker = Dice.Range(5, 10);
        list.Sort(nearer);
    }

    static Vector3? Choose(Component it)
    {
        target.SetTarget(it);
        return Answer();
    }

    static Vector3? Answer()
    {
        lastAnswer = (Clock.FrameNumber, GetAutoaimVectorOrPosition(getPosition: false));
        return lastAnswer.Value.Direction;
    }

    static bool IsInReachBehindNoWall(Vector2 position)
    {
        var way = position - Tank.Position2D;
        return way.Length() <= Reach && !Physics.RayCast(Tank.Position2D, way, way.Length(), LayerMasks.onlyIndestructableObstaclesLayerMask, out _);
    }

    /// <summary>Can it be shot from here? The thing itself does not stand in its own way.</summary>
    public static bool CheckTargetPositionEligible(Vector3 position, SceneObject? itemToIgnore = null)
    {
        var way = position.XY() - Tank.Position2D;
        float distance = way.Length();
        if (distance > Reach || Gameplay.visibilityController?.IsPointCovered(position) == true || !App.IsOnScreenPlusOneCell(position)) return false;
        if (itemToIgnore == null) return !Physics.RayCast(Tank.Position2D, way, distance, LayerMasks.allObstacleTypesLayerMask, out _);

        var hits = Extensions.commonRaycastResultsHolder;
        int count = Physics.RayCastAll(Tank.Position2D, way, distance, LayerMasks.allObstacleTypesLayerMask, hits);
        for (int i = 0; i < count; i++)
            if (hits[i].Collider.Owner != itemToIgnore) return false;
        return true;
    }

    /// <summary>Would shots at this place end on the edge of something that never breaks?</summary>
    static bool ShotsGraze(Vector2 position)
    {
        var way = position - Tank.Position2D;
        var aside = way.Unit().Rotate(90) * ShotRoom;
        return IsStopped(Tank.Position2D + aside) || IsStopped(Tank.Position2D - aside);

        bool IsStopped(Vector2 from) => Physics.RayCast(from, way, way.Length(), LayerMasks.allObstacleTypesLayerMask, out var hit)
            && hit.Collider.Owner.Get<DestructableObstacleController>() is not { TakesDamage: true };
    }

    /// <summary>Aims at what a tap picked, if it can be shot from here.</summary>
    public static bool TryForcingAutoaimTarget(Vector3 position, EnemyTankController? tank,
        EnemySpawnerController? spawner, DestructableObstacleController? obstacle)
    {
        ForgetOldLevel();
        if (!CheckTargetPositionEligible(position, tank?.TankBase ?? spawner?.Owner ?? obstacle?.Owner) || ShotsGraze(position.XY())) return false;
        forcedTarget = true;
        target.SetTarget((Component?)tank ?? (Component?)spawner ?? obstacle);
        Answer();
        return true;
    }

    /// <summary>Where the target is, or the direction to it, without looking for another one.</summary>
    public static Vector3? GetAutoaimVectorOrPosition(bool getPosition)
    {
        if (target.Position is not { } position || getPosition) return target.Position;
        return ((position.XY() - Tank.Position2D).Unit() * App.AnalogMax).AtZ(0);
    }

    public static bool CheckTargetChangedFlag() => target.CheckTargetChangeFlag();

    public static void DropCurrenTarget()
    {
        target.SetTarget(null);
        lastAnswer = null;
    }

    public static void DropCurrentTargetIfForced()
    {
        if (forcedTarget) DropCurrenTarget();
    }
}
