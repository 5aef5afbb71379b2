namespace Bravura.Game;

/// <summary>All living enemies, spawners, obstacles, pickups, bushes, rockets and portals of the level. They enter and leave it themselves.</summary>
public partial class EnemiesTracker
{
    public readonly List<EnemyTankController> enemyControllers = [];
    public readonly List<EnemySpawnerController> enemySpawners = [];
    public readonly List<DestructableObstacleController> destructableObstacles = [];
    public readonly List<BonusController> bonuses = [];
    public readonly List<BushController> bushes = [];
    public readonly List<HomingRocket> homingRockets = [];
    public readonly List<PortalController> portals = [];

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

    public bool AreMoneyBonusesPresent => false;
    public bool CheckRevealMapBonusPresent() => bonuses.Exists(it => it.bonusType == BonusController.BonusType.revealMapBonus);
    public int GetDestObstacleTypeCount(DestructableObstacleTypes type) => destructableObstacles.Count(it => it.destructableObstacleType == type);
    public void Update() { }
}
