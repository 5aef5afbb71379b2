using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Game;

/// <summary>
/// All living enemies, spawners, obstacles, pickups, bushes, rockets and portals of the level. They enter and leave by themselves.
/// It also chooses who shows what it sees: those with the shortest way to the player.
/// </summary>
public class EnemiesTracker
{
    const int PlayerPathLengthMAX = 25;

    public readonly List<EnemyTankController> enemyControllers = []; // auto-aim keeps the nearest first
    public readonly List<EnemySpawnerController> enemySpawners = [];
    public readonly List<DestructableObstacleController> destructableObstacles = [];
    public readonly List<BonusController> bonuses = [];
    public readonly List<BushController> bushes = [];
    public readonly List<HomingRocket> homingRockets = [];
    public readonly List<PortalController> portals = [];

    class TrackedEnemyControllerDistance
    {
        public required EnemyTankController EnemyTankController;
        public int PathLength;
    }

    readonly List<TrackedEnemyControllerDistance> TrackedEnemyControllerDistances = [];
    readonly int EnabledEnemyFieldsOfViewMAX = GlobalCommons.newParticleEffectsEnabled ? 6 : 4;
    int CurrentEnemyToPlayerPathCheckIndex;

    public void Track(EnemyTankController it) => Add(enemyControllers, it);
    public void Track(EnemySpawnerController it) => Add(enemySpawners, it);
    public void Track(DestructableObstacleController it) => Add(destructableObstacles, it);
    public void Track(BonusController it) => Add(bonuses, it);
    public void Track(BushController it) => Add(bushes, it);
    public void Track(HomingRocket it) => Add(homingRockets, it);
    public void Track(PortalController it) => portals.Add(it);
    public void UnTrack(EnemyTankController it) => enemyControllers.Remove(it);
    public void UnTrack(EnemySpawnerController it) => enemySpawners.Remove(it);
    public void UnTrack(DestructableObstacleController it) => destructableObstacles.Remove(it);
    public void UnTrack(BonusController it) => bonuses.Remove(it);
    public void UnTrack(BushController it) => bushes.Remove(it);
    public void UnTrack(HomingRocket it) => homingRockets.Remove(it);

    static void Add<T>(List<T> list, T it)
    {
        if (!list.Contains(it)) list.Add(it);
    }

    public bool AreMoneyBonusesPresent => bonuses.Exists(static it => it.bonusType is bronzeCoinBonus or goldenCoinBonus or platinumCoinBonus);
    public bool IsActiveBonusPresent => bonuses.Exists(static it => BonusController.activeBonusTypes.Contains(it.bonusType));
    public bool CheckRevealMapBonusPresent() => bonuses.Exists(static it => it.bonusType == revealMapBonus);
    public int GetDestObstacleTypeCount(DestructableObstacleTypes type) => destructableObstacles.Count(it => it.destructableObstacleType == type);

    /// <summary>The nearest hull in reach of an enemy that is awake, behind no wall or obstacle. Only those that fit.</summary>
    public SceneObject? NearestTank(Vector2 from, float reach, Predicate<SceneObject> fits) =>
        Nearest(enemyControllers, static enemy => enemy.enemyEnabled ? enemy.tankBase : null, from, reach, fits);

    public SceneObject? NearestSpawner(Vector2 from, float reach, Predicate<SceneObject> fits) =>
        Nearest(enemySpawners, static spawner => spawner.Owner, from, reach, fits);

    static SceneObject? Nearest<T>(List<T> all, Func<T, SceneObject?> where, Vector2 from, float reach, Predicate<SceneObject> fits) where T : Component
    {
        SceneObject? nearest = null;
        float least = float.MaxValue;
        foreach (var it in all)
        {
            if (!it.IsAlive() || where(it) is not { } target || !target.IsAlive()) continue;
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
        if (enemyControllers.Count > 0)
        {
            if (CurrentEnemyToPlayerPathCheckIndex >= enemyControllers.Count) CurrentEnemyToPlayerPathCheckIndex = 0;
            CheckEnemyFieldOfView(enemyControllers[CurrentEnemyToPlayerPathCheckIndex++]);
        }
        ShowNearestFieldsOfView();

        Forget(enemyControllers);
        Forget(enemySpawners);
        Forget(destructableObstacles);
        Forget(bonuses);
        Forget(bushes);
        Forget(homingRockets);
        Forget(portals);
    }

    static void Forget<T>(List<T> list) where T : Component => list.RemoveAll(static it => !it.IsAlive());

    /// <summary>Measures how far one enemy is from the player, on the ground. One in a frame, for it is costly.</summary>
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
