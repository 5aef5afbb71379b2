namespace Bravura.Game;

/// <summary>Picks the target that the guns turn to by themselves. The first caller in a frame decides for all.</summary>
public static class AutoAimHelper
{
    public static Vector3? UpdateAutoaimLogicAndGetVector(bool onlyEngagingTargets, bool ignoreSpawners) => null;
    public static Vector3? GetAutoaimVectorOrPosition(bool getPosition) => null;
    public static bool CheckTargetChangedFlag() => false;
    /// <summary>Aims at what a tap picked, if it can be shot from here.</summary>
    public static bool TryForcingAutoaimTarget(Vector3 position, EnemyTankController? tank, EnemySpawnerController? spawner, DestructableObstacleController? obstacle) => false;
    public static void DropCurrenTarget() { }
    public static void DropCurrentTargetIfForced() { }
}
