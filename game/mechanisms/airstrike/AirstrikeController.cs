namespace Bravura.Game;

/// <summary>Calls in the bomber, a few times in a level, and picks what it bombs.</summary>
public class AirstrikeController
{
    const float Near = 3; // units: what stands so near to a target adds to its worth

    // The remote settings overwrite these
    public static int AirstrikeIntervalSeconds = 25, MaxAirstrikesPerLevel = 3, AirstrikeBombCount = 8;
    /// <summary>Share of a barrel's damage.</summary>
    public static float AirstrikeBombDamageFactor = 0.05f;
    /// <summary>Units around the target.</summary>
    public static float AirstrikeBombSpewRadius = 3;

    /// <summary>False, without using one up, if none is left, the last one was too recent in real time, or there is no target.</summary>
    public bool CallInAirstrike()
    {
        if (Gameplay.TimesUsedAirstrike >= MaxAirstrikesPerLevel
            || (Clock.Elapsed - Profile.LastTimeUsedAirstrike).TotalSeconds < AirstrikeIntervalSeconds
            || GetAirstrikeTarget() is not { } target) return false;
        Profile.LastTimeUsedAirstrike = Clock.Elapsed;
        Gameplay.TimesUsedAirstrike++;
        BomberPlaneController.SpawnPlane(target);
        Sound.PlayAirstrikeAffirmativeSound();
        Sound.playGameplaySound(Sounds.planeFlyby);
        return true;
    }

    /// <summary>Of the enemies that are awake, the one with most to bomb around it; of equals, the nearest to the player.</summary>
    public Vector3? GetAirstrikeTarget() => Gameplay.enemiesTracker.AllEnemies
        .Where(enemy => enemy.enemyEnabled)
        .OrderByDescending(PositionScore)
        .ThenBy(enemy => Vector3.Distance(enemy.TankBase.Position, Player.TankBase.Position))
        .FirstOrDefault()?.TankBase.Position;

    static float PositionScore(EnemyTankController enemy)
    {
        var level = Gameplay.enemiesTracker;
        bool IsNear(SceneObject it) => Vector3.Distance(it.Position, enemy.TankBase.Position) < Near;
        return level.AllEnemies.Count(it => it != enemy && IsNear(it.TankBase))
            + 0.5f * level.AllSpawners.Count(it => IsNear(it.Owner))
            + 0.5f * level.AllDestObstacles.Count(it => it.destructableObstacleType == DestructableObstacleTypes.explosiveBarrel && IsNear(it.Owner))
            - (IsNear(Player.TankBase) ? 0.5f : 0);
    }
}
