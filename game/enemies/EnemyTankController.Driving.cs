using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;

namespace Bravura.Game;

// How it drives
public partial class EnemyTankController
{
    const float moveForceNormal = 15;
    const float enemiesAheadCheckDistance = 1.15f;
    const int interlockTimerMax = 10;

    float moveForceHurry;

    // Other tanks in the way
    bool noEnemiesAhead = true;
    int enemiesAheadCheckTimer, interlockTimer;

    TracksAnimation? tracks; // towers have none

    /// <summary>Drives for one physics step, unless something is in the way. Returns how far the target is.</summary>
    float MoveTo(Vector2 target, bool checkObstacles)
    {
        var way = target - HullPosition;
        if (enemiesAheadCheckTimer-- <= 0)
        {
            enemiesAheadCheckTimer = Dice.Range(2, 6);
            LookAhead(way, checkObstacles);
        }
        if (!noEnemiesAhead)
        {
            if (currentState is moving or lostPlayer) waypointToGo = waypointArrivedTo = null;
            return way.Length();
        }
        interlockTimer = 0;
        if (!Reacts || IsFalling) return way.Length();

        float force = IsInAlertedState ? moveForceHurry : moveForceNormal;
        float speed = IsKamikaze ? 1 : App.EnemiesSpeedCoefficitent;
        if (PerksState.HasPerk(PerksState.PerkType.SlowEnemies)) speed *= PerksState.SlowEnemiesMultiplier;
        baseRB.AddForce(way.Unit() * force * speed);
        float turn = baseRB.SteerTo(way, force * 0.5f);
        Effects.SpawnTracksDirt(TankBase, turn, isBoss ? 0.68f : 0.5f);
        return way.Length();
    }

    void LookAhead(Vector2 way, bool checkObstacles)
    {
        noEnemiesAhead = true;
        var hits = Extensions.commonRaycastResultsHolder;
        int mask = Player.PlayerDead ? LayerMasks.enemiesAndPlayerLayerMask : LayerMasks.allObstacleTypesAndEnemiesLayerMask;
        int count = Physics.RayCastAll(HullPosition, way, enemiesAheadCheckDistance, mask, hits);
        for (int i = 0; i < count; i++)
        {
            var it = hits[i].Collider.Owner;
            if (it == TankBase) continue;
            if (it == PlayersHull)
            {
                noEnemiesAhead = false;
                return;
            }
            if (it.Parent?.Get<EnemyTankController>() is { } other)
            {
                if (other.enemyType == turret) return;
                noEnemiesAhead = false;
                MeetTank(other);
                return;
            }
            if (checkObstacles) noEnemiesAhead = false;
        }
    }

    /// <summary>Another tank stands in the way.</summary>
    void MeetTank(EnemyTankController other)
    {
        if (IsEngagingPlayer && other.currentState is idling or moving) other.Alert(null, alertedByOther: false, null);
        interlockTimer++;
        if (interlockTimer >= interlockTimerMax && other.interlockTimer >= interlockTimerMax)
        {
            interlockTimer = other.interlockTimer = 0;
            ProcessOtherTankStuckBump();
            other.ProcessOtherTankStuckBump();
        }
        else if (currentState == chasingInvisiblePlayer && enemyChaseBuiltThrough == other.TankBase && playerChasePoints.Untouched)
        {
            SetChasePoints([playerChaseFailsafePoint, .. playerChasePoints]);
            (playerChaseFailsafePoint, enemyChaseBuiltThrough) = (default, null);
        }
    }

    void AnimateTracks()
    {
        var speed = Vector2.Abs(baseRB.Velocity);
        if (speed.X > 0.1f || speed.Y > 0.1f) tracks?.Update();
    }
}
