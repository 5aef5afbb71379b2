using static Bravura.Game.EffectsSpawner.EmotionEffectType;
using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;

namespace Bravura.Game;

// What it sees of the player, when it fires, and how enemies tell each other
public partial class EnemyTankController
{
    const float forcedSightDistance = 1.1f; // so near, nothing hides the player
    const float SightDistanceIncrement = 5, SightAngleIncrement = 30; // units and degrees per second
    const float tellOthersIntervalMin = 0.035f, tellOthersIntervalMax = 0.07f;
    const int tellothersEnemyCheckIndexMax = 5;
    const int ForceFieldOfViewFramesMax = 7;

    /// <summary>The cones of all enemies are one mesh. The first enemy of a scene makes it.</summary>
    public static FieldOfView? FieldOfView;
    public bool fieldOfViewEnabled;
    int ForceFieldOfViewFrames = 5;

    float sightDistance, hurrySightDistance, currentSightDistance;
    float sightAngle, currentSightAngle; // degrees to each side
    float alertDistance, tellOthersDistance;
    float reactionTimeout;

    int currentSightCheckInterval = Dice.Range(4, 8);
    bool playerVisionState, enemiesAheadState;
    float playerSightAngle; // between turret and player, at the last look
    float sawPlayerTimestamp = Never, lastTimeSeenPlayer = Never, lastTimeAttackedPlayer;
    Vector2? lastPlayerSeenPoint;

    int tellothersEnemyCheckIndex;
    float lastTimeToldOthers, currentTellOthersInterval, lastAlertTimestamp;

    public bool SeesPlayer => playerVisionState;
    public float TimeSinceAttackedPlayer => Clock.PhysicsTime - lastTimeAttackedPlayer;
    public float SightDistance => currentSightDistance * Shortsightedness;
    public float SightAngle => currentSightAngle * Shortsightedness;

    static float Shortsightedness => PerksState.HasPerk(PerksState.PerkType.ShortsightedEnemies) ? PerksState.ShortsightedEnemiesMultiplier : 1;
    static bool PlayerInvisible => LevelState.IsInvisibilityActive;

    /// <summary>False for a moment after it has first seen the player: it neither drives nor shoots yet.</summary>
    bool Reacts => Clock.PhysicsTime > sawPlayerTimestamp + reactionTimeout;

    void GrowSight()
    {
        currentSightDistance = Vectors.Towards(currentSightDistance, IsInAlertedState ? hurrySightDistance : sightDistance,
            SightDistanceIncrement * Clock.Delta);
        currentSightAngle = Vectors.Towards(currentSightAngle, sightAngle, SightAngleIncrement * Clock.Delta);
    }

    void UpdateSight()
    {
        if (currentSightCheckInterval-- > 0) return;
        currentSightCheckInterval = Dice.Range(4, 8);
        bool sawPlayer = playerVisionState;
        ProcessSightLogic();
        if (!playerVisionState) return;

        if (!sawPlayer && currentState is idling or moving or lostPlayer && Clock.PhysicsTime - lastAlertTimestamp > 0.2f) ShowSurprise();
        BushController.ResetHiddenTimestamp();
        lastPlayerSeenPoint = PlayersHull.Position2D;
        if (enemyType == turret && !enemiesAheadState) ProcessTellOthers(force: false);
    }

    void ShowSurprise()
    {
        if (!PlayerInvisible && !IsFrozenAndNotOnFire) ShowEmoji(Exclamation);
    }

    void ProcessSightLogic()
    {
        bool seen = LookForPlayer(out bool enemiesAhead);
        if (seen)
        {
            if (!playerVisionState && !IsInAlertedState) sawPlayerTimestamp = Clock.PhysicsTime;
            lastTimeSeenPlayer = Clock.Time;
        }
        (playerVisionState, enemiesAheadState) = (seen, seen && enemiesAhead);
    }

    bool LookForPlayer(out bool enemiesAhead)
    {
        enemiesAhead = false;
        if (Player.PlayerDead || Player.PitfallAnimationController is { animationInProgress: true } || IsFalling) return false;
        if (LevelState.GameplayStopped && LevelState.levelGoalReached) return false;

        var way = PlayersHull.Position2D - HullPosition;
        float distance = way.Length();
        bool hidden = BushController.PlayerHidden && !IsInAlertedState;
        if (distance > (hidden ? forcedSightDistance : SightDistance)) return false;
        playerSightAngle = Angles.Between(TankTurret.Up, way);
        if (distance <= forcedSightDistance) return true;
        if (playerSightAngle > SightAngle) return false;

        bool turretAhead = false;
        var hits = Extensions.commonRaycastResultsHolder;
        int count = Physics.RayCastAll(HullPosition, way, distance, LayerMasks.allObstacleTypesAndEnemiesLayerMask, hits);
        for (int i = 0; i < count; i++)
        {
            var it = hits[i].Collider.Owner;
            if (PhysicsLayers.obstaclesBlockingSightLayers.Contains(it.Layer)) return false;
            if (it == TankBase || !PhysicsLayers.enemiesBlockingSightLayers.Contains(it.Layer)) continue;
            enemiesAhead = true;
            turretAhead |= IsTurret(it);
        }
        return !turretAhead;
    }

    static bool IsTurret(SceneObject hull) => hull.Parent?.Get<EnemyTankController>() is { enemyType: turret };

    /// <summary>No wall and no obstacle stands between.</summary>
    bool IsInClearLine(Vector2 point) =>
        !Physics.RayCast(HullPosition, point - HullPosition, Vector2.Distance(point, HullPosition), LayerMasks.allObstacleTypesLayerMask, out _);

    // --- fire ---

    void SetPlayerVisionAndUpdateWeapon(bool seen, bool enemiesAhead)
    {
        seen &= !PlayerInvisible;
        if (seen && currentState != chasingVisiblePlayer) SetNewState(chasingVisiblePlayer);
        else if (!seen && currentState == chasingVisiblePlayer) LoseSight();

        bool fires = seen && !enemiesAhead && playerSightAngle <= weaponController.ShootAngleTreshhold && Reacts && !IsFalling
            && App.IsOnScreenPlusOneCell(TankBase.Position);
        if (fires)
        {
            Gameplay.touchesController.TriggerAutoAttack();
            lastTimeAttackedPlayer = Clock.PhysicsTime;
        }
        weaponController.Update(fires);
    }

    void LoseSight()
    {
        SetChasePoints(Beyond(lastPlayerSeenPoint ?? PlayersHull.Position2D, HullPosition));
        if (Player.PlayerDead) SetNewState(idling);
        else if (!canMove || weaponController.InstantlyForgetPlayerOnSightLoss || PlayerInvisible) SetNewState(lostPlayer);
        else SetNewState(chasingInvisiblePlayer);
    }

    // --- alarm ---

    /// <summary>Somebody has noticed the player, or something has hit this enemy.</summary>
    /// <param name="hit">What a ray towards the player has met already, if one was cast.</param>
    /// <param name="seeing">The tank that sees the player: the way leads past it.</param>
    public void Alert(RayHit? hit, bool alertedByOther, EnemyTankController? seeing)
    {
        if (!enemyEnabled) return;
        if (alertedByOther) lastAlertTimestamp = Clock.PhysicsTime;
        if (currentState is idling or moving) ShowSurprise();
        if (IsEngagingPlayer) return;

        var (from, player) = (HullPosition, PlayersHull.Position2D);
        float reach = MathF.Min(Vector2.Distance(from, player), alertDistance);
        bool blocked = hit != null || Physics.RayCast(from, player - from, reach, LayerMasks.allObstacleTypesLayerMask, out _);
        if (!blocked && !PlayerInvisible)
        {
            lastPlayerSeenPoint = player;
            SetNewState(canMove && !TurretStandsBefore(player, reach) ? chasingVisiblePlayer : lostPlayer);
        }
        else if (seeing != null && canMove)
        {
            playerChaseFailsafePoint = from;
            enemyChaseBuiltThrough = seeing.TankBase;
            var pastIt = Beyond(seeing.HullPosition, from);
            SetChasePoints(pastIt, Beyond(player, pastIt));
            SetNewState(chasingInvisiblePlayer);
        }
        else if (currentState is idling or moving) SetNewState(lostPlayer);
        else if (currentState == lostPlayer) lostPlayerTimestamp = Clock.PhysicsTime;
    }

    bool TurretStandsBefore(Vector2 point, float reach)
    {
        var hits = Extensions.commonRaycastResultsHolder;
        int count = Physics.RayCastAll(HullPosition, point - HullPosition, reach, LayerMasks.onlyEnemiesLayerMask, hits);
        for (int i = 0; i < count; i++)
            if (hits[i].Collider.Owner is var hull && hull != TankBase && IsTurret(hull)) return true;
        return false;
    }

    /// <summary>Alerts the enemies that are near and in a clear line: a fifth of them with each call, or all when forced.</summary>
    void ProcessTellOthers(bool force)
    {
        if (!enemyEnabled) return;
        float now = Clock.PhysicsTime;
        if (!force)
        {
            if (now - lastTimeToldOthers <= currentTellOthersInterval) return;
            lastTimeToldOthers = now;
            currentTellOthersInterval = Dice.Range(tellOthersIntervalMin, tellOthersIntervalMax);
        }
        var enemies = Gameplay.enemiesTracker.AllEnemies;
        for (int i = 0; i < enemies.Count; i++)
        {
            if (!force && i % tellothersEnemyCheckIndexMax != tellothersEnemyCheckIndex) continue;
            var other = enemies[i];
            if (other == this || !other.IsAlive() || other.IsEngagingPlayer) continue;
            if (Vector2.Distance(other.HullPosition, HullPosition) > tellOthersDistance || !IsInClearLine(other.HullPosition)) continue;
            other.Alert(null, alertedByOther: true, playerVisionState && enemyType == tank && other.enemyType == tank ? this : null);
        }
        tellothersEnemyCheckIndex = (tellothersEnemyCheckIndex + 1) % tellothersEnemyCheckIndexMax;
    }

    /// <summary>After a hit: drives to the player, or searches if a wall is in between.</summary>
    void checkStateAndSearchForPlayer()
    {
        if (currentState == chasingVisiblePlayer) return;
        chasingInvisiblePlayerTimestamp = Clock.PhysicsTime;
        var (from, player) = (HullPosition, PlayersHull.Position2D);
        if (Physics.RayCast(from, player - from, Vector2.Distance(from, player), LayerMasks.allObstacleTypesLayerMask, out var hit))
        {
            Alert(hit, alertedByOther: false, null);
            return;
        }
        if (!canMove)
        {
            SetNewState(lostPlayer);
            return;
        }
        (playerChaseFailsafePoint, enemyChaseBuiltThrough) = (default, null);
        SetChasePoints(Beyond(lastPlayerSeenPoint ?? player, from));
        SetNewState(chasingInvisiblePlayer);
    }

    // --- the cone that shows what it sees ---

    public void EnableFieldOfView() => fieldOfViewEnabled = true;
    public void DisableFieldOfView() => fieldOfViewEnabled = false;
    public bool IsReadyForFieldOfViewActivation => !IsFalling;

    void ShowFieldOfView()
    {
        if (!FieldOfView.IsAlive() || !fieldOfViewEnabled) return;
        if (currentState is not (spawning or chasingVisiblePlayer)) ForceFieldOfViewFrames = ForceFieldOfViewFramesMax;
        else if (ForceFieldOfViewFrames-- < 2) return; // once it chases the player, its cone stays for a few frames only
        FieldOfView.AddFieldOfViewData(TankBase.Position, TankTurret.Rotation + 90, SightAngle, SightDistance, IsMoving);
    }
}
