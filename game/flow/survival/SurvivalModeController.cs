namespace Bravura.Game;

/// <summary>One endless fight: keeps a growing pack of tanks in the level, and crates and barrels to meet them with. Pays by the tank.</summary>
public class SurvivalModeController : Component
{
    const float enemiesCheckInterval = 2; // seconds
    const int Crates = 3, Barrels = 14;
    const float Elbowroom = 1.5f, PlayersRoom = 7; // units along each axis
    const int SpawnPointDraws = 30;
    const float KillsPerLevel = 5, PayFactor = 1.3f;

    List<Vector2>? spawnPoints;
    bool revealedMap;
    float lastTimeCheckedEnemies, choosingTime; // seconds spent on choosing a perk, which do not count
    int difficultyTier, tanksDestroyed;

    /// <summary>Empty until the first refill.</summary>
    public List<SurvivalSpawnedEnemy> enemiesPack { get; private set; } = [];

    protected override void Started()
    {
        lastTimeCheckedEnemies = Clock.PhysicsTime;
        if (Mode != GameplayMode.SurvivalLevel) Owner.Destroy();
    }

    public void Initialize(List<Vector2> spawners) => spawnPoints ??= spawners;

    protected override void Update()
    {
        if (!Gameplay.LevelFullyInitialized) return;
        if (!revealedMap && Player.PlayerActive)
        {
            revealedMap = true;
            Gameplay.visibilityController!.RevealAllImmediate();
        }
        if (spawnPoints == null) return;
        TopUp(DestructableObstacleTypes.bonusCrate, EditorCharsHolder.BonusCrateChar, Crates);
        TopUp(DestructableObstacleTypes.explosiveBarrel, EditorCharsHolder.ExplosiveBarrelChar, Barrels);

        if (PerkSelectionDialogController.DialogIsOpen)
        {
            choosingTime += Clock.Delta;
            return;
        }
        if (Clock.PhysicsTime - lastTimeCheckedEnemies < enemiesCheckInterval || Gameplay.levelStateController.IsFreezeActive) return;
        lastTimeCheckedEnemies = Clock.PhysicsTime;
        UpdateEnemiesPack();
        foreach (var slot in enemiesPack)
            if (slot.IsEmpty) Refill(slot);
    }

    /// <summary>Adds one a frame as long as some are missing. Its flash comes with it, unlike that of a tank.</summary>
    void TopUp(DestructableObstacleTypes type, char item, int wanted)
    {
        if (Gameplay.enemiesTracker.GetDestObstacleTypeCount(type) < wanted) LevelItems.Of(item)!.Spawn(GetSpawnPoint());
    }

    void Refill(SurvivalSpawnedEnemy slot)
    {
        var point = GetSpawnPoint();
        bool isBoss = Dice.Chance(slot.chanceForBoss);
        slot.spawnedTank = Templates.enemyTankTemplate.Spawn(point);
        slot.spawnedTank.Need<EnemyTankController>().InitializeEnemy(EnemyTankController.EnemyTypes.tank, slot.weaponType, isBoss);
        Effects.CreateSpawnerSpawnEffect(point);
    }

    /// <summary>Away from the player and clear of all else. If no free point is found in some draws, the last one is taken.</summary>
    public Vector3 GetSpawnPoint()
    {
        var point = Dice.Pick(spawnPoints!);
        for (int draws = 1; draws < SpawnPointDraws && !IsFree(point); draws++) point = Dice.Pick(spawnPoints!);
        return point.AtZ(0);
    }

    static bool IsFree(Vector2 point)
    {
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies)
            if (IsWithin(Elbowroom, enemy.TankBase)) return false;
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles)
            if (IsWithin(Elbowroom, obstacle.Owner)) return false;
        return !IsWithin(PlayersRoom, Player.TankBase);

        bool IsWithin(float reach, SceneObject it) => Vector2.Abs(it.Position2D - point) is var apart && apart.X < reach && apart.Y < reach;
    }

    /// <summary>Moves on by one tier at most, however late it is.</summary>
    public void UpdateEnemiesPack()
    {
        if (enemiesPack.Count == 0) enemiesPack = SurvivalPacks.Muster(SurvivalPacks.First);
        else if (difficultyTier < SurvivalPacks.Tiers.Length && Clock.SceneTime - choosingTime > SurvivalPacks.Tiers[difficultyTier].After)
            ReinitPackEnemies(SurvivalPacks.Muster(SurvivalPacks.Tiers[difficultyTier].Pack));
    }

    /// <summary>Tanks keep a place in the new pack if it has one for their weapon. The others fight on, but are not replaced.</summary>
    public void ReinitPackEnemies(List<SurvivalSpawnedEnemy> newEnemiesPack)
    {
        foreach (var old in enemiesPack.Where(slot => !slot.IsEmpty))
            if (newEnemiesPack.Find(slot => slot.IsEmpty && slot.weaponType == old.weaponType) is { } place)
                place.spawnedTank = old.spawnedTank;
        enemiesPack = newEnemiesPack;
        difficultyTier++;
    }

    /// <summary>The level's number grows with the kills, and the bosses' armour with it.</summary>
    public void ProcessEnemyTankDestruction() => App.SelectedLevel = (int)MathF.Ceiling(++tanksDestroyed / KillsPerLevel);

    /// <summary>Adds the pay for the whole run to the level's coins, and tells how much it is.</summary>
    public int ProcessEarnings()
    {
        var played = Gameplay.levelStateController.currentGameStats;
        int kills = played.GameStatistics.GetStat(GameStatistics.Stat.TanksDestroyed);
        int amount = (int)MathF.Floor(MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: true) * kills * PayFactor);
        played.PickupMoney(amount, showUIText: true);
        return amount;
    }
}
