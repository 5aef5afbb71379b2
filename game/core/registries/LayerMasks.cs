using static Bravura.Game.PhysicsLayers;

namespace Bravura.Game;

/// <summary>What rays and overlap queries look for, a bit for each physics layer.</summary>
public static class LayerMasks
{
    public static int onlyIndestructableObstaclesLayerMask;
    public static int onlyDestructableObstaclesLayerMask;
    public static int onlyEnemiesLayerMask;
    public static int allObstacleTypesLayerMask;
    public static int allObstacleTypesAndEnemiesLayerMask;
    public static int allObstacleTypesAndEnemiesLayerPitfallsMask;
    public static int allObstacleTypesAndEnemiesAndPortalsLayerMask;
    public static int obstaclesEnemiesAndSpawnersLayerMask;
    public static int obstaclesEnemiesSpawnersDestrObstaclesLayerMask;
    public static int obstaclesEnemiesPlayerSpawnersDestrObstaclesLayerMask;
    public static int obstaclesAndPlayerLayerMask;
    public static int obstaclesPlayerDestrObstaclesLayerMask;
    public static int enemiesAndPlayerLayerMask;
    public static int enemiesPlayerDestobstLeyerMask;
    public static int enemiesPlayerSpawnersDestructbleObstaclesLayerMask;
    public static int enemiesPlayerMinesSpawnersDestructbleObstaclesLayerMask;
    public const int everythingLayerMask = -1;

    /// <summary>After <see cref="InitializePhysicsLayers"/>, which gives the numbers.</summary>
    public static void InitializeLayerMasks()
    {
        onlyIndestructableObstaclesLayerMask = Of(Obstacles);
        onlyDestructableObstaclesLayerMask = Of(DestructableObstacles);
        onlyEnemiesLayerMask = Of(EnemyTankBase, NetworkTankBase);
        allObstacleTypesLayerMask = Of(Obstacles, DestructableObstacles);
        allObstacleTypesAndEnemiesLayerMask = Of(Obstacles, DestructableObstacles, EnemyTankBase, NetworkTankBase);
        allObstacleTypesAndEnemiesLayerPitfallsMask = Of(Obstacles, DestructableObstacles, EnemyTankBase, NetworkTankBase, PitfallTile);
        allObstacleTypesAndEnemiesAndPortalsLayerMask = Of(Obstacles, DestructableObstacles, EnemyTankBase, NetworkTankBase, Portals);
        obstaclesEnemiesAndSpawnersLayerMask = Of(Obstacles, EnemyTankBase, EnemiesSpawner, NetworkTankBase);
        obstaclesEnemiesSpawnersDestrObstaclesLayerMask = Of(Obstacles, EnemyTankBase, EnemiesSpawner, DestructableObstacles, NetworkTankBase);
        obstaclesEnemiesPlayerSpawnersDestrObstaclesLayerMask =
            Of(Obstacles, EnemyTankBase, PlayersTankBase, EnemiesSpawner, DestructableObstacles, NetworkTankBase);
        obstaclesAndPlayerLayerMask = Of(Obstacles, PlayersTankBase);
        obstaclesPlayerDestrObstaclesLayerMask = Of(Obstacles, PlayersTankBase, DestructableObstacles);
        enemiesAndPlayerLayerMask = Of(EnemyTankBase, PlayersTankBase, NetworkTankBase);
        enemiesPlayerDestobstLeyerMask = Of(EnemyTankBase, PlayersTankBase, DestructableObstacles);
        enemiesPlayerSpawnersDestructbleObstaclesLayerMask = Of(EnemyTankBase, PlayersTankBase, EnemiesSpawner, DestructableObstacles, NetworkTankBase);
        enemiesPlayerMinesSpawnersDestructbleObstaclesLayerMask =
            Of(EnemyTankBase, PlayersTankBase, EnemiesSpawner, DestructableObstacles, Mines, NetworkTankBase, NetworkMine);
    }

    static int Of(params ReadOnlySpan<PhysicsLayerInfo> layers)
    {
        int mask = 0;
        foreach (var layer in layers) mask |= 1 << layer.LayerId; // an unknown layer, -1, sets the highest bit
        return mask;
    }
}
