using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;

namespace Bravura.Game;

// Where its turret looks
public partial class EnemyTankController
{
    const float turretForcedPlayerSightTimeout = 1; // seconds for which a tower aims towards the player after a hit

    Vector2 turretTurnDirection;
    float lastTimeTurretRotated, turretRotationTimeout, turretRotationFactorHurry, turretShiftFactor;
    float lastTimeSetTurretForcedRotationAngleMod, currentTurretForcedRotationAngleMod;

    void ProcessTurretRotationUpdate()
    {
        float now = Clock.PhysicsTime;
        var toPlayer = PlayersHull.Position2D - HullPosition;
        if (playerVisionState && !PlayerInvisible) RotateTurret(toPlayer);
        else if (enemyType == turret && now - lastTimeHit <= turretForcedPlayerSightTimeout && !PlayerInvisible)
        {
            if (now - lastTimeSetTurretForcedRotationAngleMod > 0.25f)
            {
                lastTimeSetTurretForcedRotationAngleMod = now;
                currentTurretForcedRotationAngleMod = Dice.Range(-35f, 35f); // it does not quite know where that came from
            }
            RotateTurret(toPlayer.Rotate(currentTurretForcedRotationAngleMod));
        }
        else
        {
            RotateTurret(currentState == chasingInvisiblePlayer ? NextChasePoint() - HullPosition : turretTurnDirection);
            if (now - lastTimeTurretRotated > turretRotationTimeout) InitTurretRotation();
        }

        if (turretShiftFactor <= 0) return;
        TankTurret.Position2D = HullPosition - TankTurret.Up * turretShiftFactor;
        turretShiftFactor = MathF.Max(turretShiftFactor - GlobalCommons.TankTurretShiftReturnFactor * Clock.Delta, 0);
    }

    Vector2 NextChasePoint() =>
        currentAstarPath is { Count: > astarPathIndexToUseForMovement } path ? path[astarPathIndexToUseForMovement]
        : playerChasePoints.Count > 0 ? playerChasePoints.Peek()
        : PlayersHull.Position2D;

    void RotateTurret(Vector2 direction)
    {
        if (direction == default) return;
        float from = TankTurret.Rotation, to = Angles.Of(direction) - 90;
        TankTurret.Rotation = enemyType == turret ? Angles.Towards(from, to, (IsInAlertedState ? 150 : 70) * Clock.Delta)
            : IsInAlertedState ? from + Angles.Between(from, to) * MathF.Min(turretRotationFactorHurry * Clock.Delta, 1)
            : Angles.Towards(from, to, 93.1f * Clock.Delta);
    }

    /// <summary>Picks a new direction to look in, for one enemy in each frame. If it faces a wall, the next one follows soon.</summary>
    void InitTurretRotation()
    {
        if (Gameplay.LastFrameInittedRotation == Clock.FrameNumber) return;
        Gameplay.LastFrameInittedRotation = Clock.FrameNumber;
        lastTimeTurretRotated = Clock.PhysicsTime;
        turretTurnDirection = Angles.Direction(Dice.Range(0f, 360f)) * 1.308f;
        bool atWall = Physics.RayCast(HullPosition, turretTurnDirection, turretTurnDirection.Length(), LayerMasks.allObstacleTypesLayerMask, out _);
        turretRotationTimeout = atWall ? 0 : IsInAlertedState ? Dice.Range(0.2f, 0.6f) : Dice.Range(1.8f, 3.1f);
    }
}
