using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Game;

/// <summary>
/// All living enemies, spawners, obstacles, pickups, bushes, rockets and portals of the level. They enter and leave its lists by themselves.
/// It also chooses which enemies show their field of view: those with the shortest way to the player.
/// </summary>
public class EnemiesTracker
{
    const int PlayerPathLengthMAX = 25;

    public readonly List<EnemyTankController> AllEnemies = []; // auto-aim sorts them: the nearest first
    public readonly List<EnemySpawnerController> AllSpawners = [];
    public readonly List<DestructableObstacleController> AllDestObstacles = [];
    public readonly List<BonusController> AllBonuses = [];
    public readonly List<BushController> AllBushes = [];
    public readonly List<HomingRocket> AllHomingRockets = [];
    public readonly List<PortalController> AllPortals = [];

    class TrackedEnemyControllerDistance
    {
        public required EnemyTankController EnemyTankController;
        public int PathLength;
    }

    readonly List<TrackedEnemyControllerDistance> TrackedEnemyControllerDistances = [];
    readonly int EnabledEnemyFieldsOfViewMAX = GlobalCommons.newParticleEffectsEnabled ? 6 : 4;
    int CurrentEnemyToPlayerPathCheckIndex, CurrentDestructableObstaclesTileMapCheckIndex;

    public void Track(EnemyTankController it) => Add(AllEnemies, it);
    public void Track(EnemySpawnerController it) => Add(AllSpawners, it);
    public void Track(DestructableObstacleController it) => Add(AllDestObstacles, it);
    public void Track(BonusController it) => Add(AllBonuses, it);
    public void Track(BushController it) => Add(AllBushes, it);
    public void Track(HomingRocket it) => Add(AllHomingRockets, it);
    public void Track(PortalController it) => AllPortals.Add(it);
    public void UnTrack(EnemyTankController it) => AllEnemies.Remove(it);
    public void UnTrack(EnemySpawnerController it) => AllSpawners.Remove(it);
    public void UnTrack(DestructableObstacleController it) => AllDestObstacles.Remove(it);
    public void UnTrack(BonusController it) => AllBonuses.Remove(it);
    public void UnTrack(BushController it) => AllBushes.Remove(it);
    public void UnTrack(HomingRocket it) => AllHomingRockets.Remove(it);

    static void Add<T>(List<T> list, T it)
    {
        if (!list.Contains(it)) list.Add(it);
    }

    public bool AreMoneyBonusesPresent => AllBonuses.Exists(static it => it.bonusType is bronzeCoinBonus or goldenCoinBonus or platinumCoinBonus);
    public bool IsActiveBonusPresent => AllBonuses.Exists(static it => BonusController.activeBonusTypes.Contains(it.bonusType));
    public bool CheckRevealMapBonusPresent() => AllBonuses.Exists(static it => it.bonusType == revealMapBonus);

    public int GetDestObstacleTypeCount(DestructableObstacleTypes type)
    {
        int count = 0;
        foreach (var obstacle in AllDestObstacles) // a plain loop allocates nothing: survival asks in every frame
            if (obstacle.destructableObstacleType == type) count++;
        return count;
    }

    /// <summary>Wakes the enemies whose hulls are at a place. Asleep they have no collider: blasts, presses and gates would miss them.</summary>
    public void Wake(Predicate<Vector2> isThere)
    {
        for (int i = 0; i < AllEnemies.Count; i++)
            if (AllEnemies[i] is { enemyEnabled: false } enemy && enemy.IsAlive() && isThere(enemy.TankBase.Position2D)) enemy.ForceEnableEnemy();
    }

    /// <summary>The nearest hull that fits, of an enemy that is awake and within reach, with no wall or obstacle in between.</summary>
    public SceneObject? NearestTank(Vector2 from, float reach, Predicate<SceneObject> fits) =>
        Nearest(AllEnemies, static enemy => enemy.enemyEnabled ? enemy.TankBase : null, from, reach, fits);

    public SceneObject? NearestSpawner(Vector2 from, float reach, Predicate<SceneObject> fits) =>
        Nearest(AllSpawners, static spawner => spawner.Owner, from, reach, fits);

    internal static SceneObject? Nearest<T>(List<T> all, Func<T, SceneObject?> where, Vector2 from, float reach, Predicate<SceneObject> fits)
    {
        SceneObject? nearest = null;
        float least = float.MaxValue;
        foreach (var it in all)
        {
            if (where(it) is not { } target || !target.IsAlive()) continue;
            var way = target.Position2D - from;
            float distance = way.Length();
            if (distance > reach || distance >= least || !fits(target)
                || Physics.RayCast(from, way, distance, LayerMasks.allObstacleTypesLayerMask, out _)) continue;
            (nearest, least) = (target, distance);
        }
        return nearest;
    }

    public void Update()
    {
        TrackedEnemyControllerDistances.RemoveAll(static it => !it.EnemyTankController.IsAlive());
        if (AllEnemies.Count > 0)
        {
            if (CurrentEnemyToPlayerPathCheckIndex >= AllEnemies.Count) CurrentEnemyToPlayerPathCheckIndex = 0;
            CheckEnemyFieldOfView(AllEnemies[CurrentEnemyToPlayerPathCheckIndex++]);
        }
        ShowNearestFieldsOfView();

        Forget(AllEnemies);
        Forget(AllSpawners);
        Forget(AllDestObstacles);
        Forget(AllBonuses);
        Forget(AllBushes);
        Forget(AllHomingRockets);
        Forget(AllPortals);
        if (Session is { DisconnectedExplicitly: false }) CheckNextObstaclesTile();
    }

    /// <summary>In a match a wall may arrive after its cell was drawn as empty. Each frame checks one wall, and draws it if it is missing.</summary>
    void CheckNextObstaclesTile()
    {
        if (AllDestObstacles.Count == 0) return;
        CurrentDestructableObstaclesTileMapCheckIndex = (CurrentDestructableObstaclesTileMapCheckIndex + 1) % AllDestObstacles.Count;
        if (AllDestObstacles[CurrentDestructableObstaclesTileMapCheckIndex] is { IsStatic: true } wall) wall.CheckTilemapItem();
    }

    static void Forget<T>(List<T> list) where T : Component => list.RemoveAll(static it => !it.IsAlive());

    /// <summary>Measures how long one enemy's way to the player is. Each frame does it for one enemy only: it is costly.</summary>
    void CheckEnemyFieldOfView(EnemyTankController enemy)
    {
        if (!enemy.IsAlive()) return;
        int length = enemy.enemyEnabled ? enemy.CheckPathToPlayerLength(PlayerPathLengthMAX) : 0;
        int known = TrackedEnemyControllerDistances.Count - 1;
        while (known >= 0 && TrackedEnemyControllerDistances[known].EnemyTankController != enemy) known--;
        if (length > 0)
        {
            if (known >= 0) TrackedEnemyControllerDistances[known].PathLength = length;
            else TrackedEnemyControllerDistances.Add(new() { EnemyTankController = enemy, PathLength = length });
        }
        else if (known >= 0)
        {
            TrackedEnemyControllerDistances.RemoveAt(known);
            enemy.DisableFieldOfView();
        }
    }

    void ShowNearestFieldsOfView()
    {
        TrackedEnemyControllerDistances.Sort(static (a, b) => a.PathLength - b.PathLength);
        bool wanted = Profile.EnableEnemiesVisionIndication;
        int shown = 0;
        foreach (var it in TrackedEnemyControllerDistances)
            if (wanted && shown <= EnabledEnemyFieldsOfViewMAX && it.EnemyTankController.IsReadyForFieldOfViewActivation)
            {
                it.EnemyTankController.EnableFieldOfView();
                shown++;
            }
            else it.EnemyTankController.DisableFieldOfView();
    }
}
