using static Bravura.Game.GlobalCommons.GameplayMode;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>Sends tanks, one by one, until its list is empty. When it is destroyed, it drops the coins of all that it never sent.</summary>
public class EnemySpawnerController : Component, IHurtable, FlashableItem, HPBarBearer
{
    const int maxActiveEnemies = 4, InitialEnemies = 3;
    const float tellOthersDistance = 9;
    const float tellOthersIntervalMin = 0.5f, tellOthersIntervalMax = 1;

    /// <summary>What spawners send, by their own level, 1 to 11. At level 1 it depends on the campaign's level too, see <see cref="FirstList"/>.</summary>
    static readonly WeaponTypes[][] lists =
    [
        [machinegun, machinegun, machinegun, shotgun, shotgun, minigun],
        [machinegun, machinegun, shotgun, shotgun, minigun, cannon],
        [machinegun, shotgun, shotgun, minigun, flamethrower, homingRocket],
        [shotgun, shotgun, minigun, cannon, homingRocket, suicide, minigun],
        [shotgun, minigun, cannon, homingRocket, suicide, flamethrower, laser],
        [minigun, cannon, homingRocket, suicide, homingRocket, laser, railgun],
        [cannon, flamethrower, homingRocket, suicide, laser, laser, railgun],
        [cannon, cannon, homingRocket, suicide, laser, railgun, ricochet],
        [cannon, homingRocket, suicide, laser, railgun, ricochet, triple],
        [homingRocket, suicide, laser, railgun, ricochet, triple, shocker],
        [shocker, suicide, laser, railgun, ricochet, triple, shocker],
    ];

    /// <summary>The eight cells around a spawner.</summary>
    static readonly Vector2[] neighbours = [new(1, 1), new(1, 0), new(1, -1), new(0, 1), new(0, -1), new(-1, 1), new(-1, 0), new(-1, -1)];

    public ItemFlasher ItemFlasher = null!;
    public ObjectOnFireProcessor ObjectOnFireProcessor = null!;
    ObjectOnFireProcessor IHurtable.Fire => ObjectOnFireProcessor;

    int spawnerLevel = 1;
    readonly List<WeaponTypes> enemiesToSpawn = [];
    readonly List<EnemyTankController> spawnedTanks = [];
    readonly float spawnInterval = 2.9f + Dice.Range(0f, 0.2f);
    readonly int initialSpawnCheckFrame = Dice.Range(2, 10);
    int currentFrame;
    bool processedInitialSpawnCheck;
    float lastTimeSpawned, lastTimeToldOthers = float.MinValue, currentTellOthersInterval;
    float hitPoints, hitPointsMax;
    bool upperVisibilityCoverInitialized;
    SceneObject? upperVisibilityCover;

    SmallHPBar hpBar = null!;
    SpriteRenderer spriteRenderer = null!, itemsIndicator = null!, freezeIce = null!;
    // In the tilted look
    ThreeDimensionalAvatarController? plate;
    SpawnerTop3DAvatarController? top;

    public float HpMax => hitPointsMax;
    public float HpPercentage => hitPoints / hitPointsMax;
    public IReadOnlyList<WeaponTypes> EnemiesToSpawn => enemiesToSpawn;

    public bool OnScreenAndNotCovered => App.IsOnScreenPlusOneCell(Owner.Position) && !upperVisibilityCover.IsAlive();

    /// <summary>To be called right after the spawner was placed.</summary>
    public void InitializeSpawner(int level)
    {
        spawnerLevel = level;
        enemiesToSpawn.Clear();
        enemiesToSpawn.AddRange(level == 1 ? FirstList() : lists[level - 1]);

        bool isHard = App.gameplayMode == RegularLevel && App.SelectedLevel >= 15 && App.SelectedLevel % 5 == 0;
        if (!isHard || Profile.AvailableWeaponsCount < 2) return;
        enemiesToSpawn.Add(Dice.Pick(enemiesToSpawn));
        if (Dice.Chance(0.5f)) enemiesToSpawn.Add(Dice.Pick(enemiesToSpawn));
    }

    /// <summary>The first levels are for learning.</summary>
    static WeaponTypes[] FirstList() => (Mode, App.SelectedLevel) switch
    {
        (TutorialLevel, _) => [machinegun, machinegun],
        (RegularLevel, 1) => [machinegun, machinegun, shotgun],
        (RegularLevel, 2 or 3) => [machinegun, machinegun, machinegun, shotgun],
        (RegularLevel, 4) => [machinegun, machinegun, shotgun, shotgun],
        (RegularLevel, 5) => [machinegun, machinegun, shotgun, shotgun, minigun],
        _ => lists[0],
    };

    protected override void Started()
    {
        ItemFlasher = new(this);
        hitPoints = hitPointsMax = GlobalBalance.GetSpawnerHP();
        Gameplay.enemiesTracker.Track(this);
        hpBar = new(Owner);
        freezeIce = Templates.enemyFreezeTemplate.Spawn(Owner).Need<SpriteRenderer>();
        freezeIce.Enabled = false;
        spriteRenderer = Owner.Need<SpriteRenderer>();
        (plate, top) = (Owner.Avatar("3DAvatarPanel"), Owner.GetBelow<SpawnerTop3DAvatarController>());
        top?.Initialize(spawnerLevel);
        SetSpawnerSprite();
        itemsIndicator = Templates.spawnerItemsIndicatorTemplate.Spawn(Owner.Position + new Vector3(0.19f, -0.46f, 0), parent: Owner).Need<SpriteRenderer>();
        UpdateItemsIndicator();
        if (Owner.KeepGlow() is { } glow)
            (glow.Intensity, glow.Range) = (LightingSettings.Instance.SpawnerLightIntensity, LightingSettings.Instance.SpawnerLightRange);
        ObjectOnFireProcessor = new(OnFireDamage, Owner, flammable: false, isPlayer: false, damageMultiplier: 1, setBushesNearbyOnFire: false);
    }

    void SetSpawnerSprite()
    {
        var sprites = App.Sprites;
        spriteRenderer.Sprite = (HpPercentage < 0.5f ? sprites.SpawnersDamaged : sprites.Spawners)[spawnerLevel - 1]._Sprite;
    }

    void UpdateItemsIndicator() => itemsIndicator.Sprite = Sprite.Need($"spawner-count-{Math.Min(enemiesToSpawn.Count, 9)}");

    protected override void Update()
    {
        bool levelStands = Gameplay.LevelFullyInitialized; // before that, a wall beside it may still be missing
        if (levelStands && !processedInitialSpawnCheck && ++currentFrame >= initialSpawnCheckFrame) CheckInitialSpawnNecessary();
        ObjectOnFireProcessor.Update();
        if (!this.IsAlive()) return; // destroyed by fire
        hpBar.Update(Owner.Position2D);
        ItemFlasher.Update();

        bool frozen = Gameplay.levelStateController.freezeActive;
        ShowIce(frozen);
        if (frozen)
        {
            lastTimeSpawned += Clock.Delta; // the wait for the next tank stands still
            return;
        }
        if (PerkSelectionDialogController.DialogIsOpen || !levelStands) return;
        ForgetDestroyedTanks();
        if (enemiesToSpawn.Count > 0 && !Player.PlayerDead) ProcessEnemySpawn();
    }

    void ShowIce(bool frozen)
    {
        if (freezeIce.Enabled == frozen) return;
        freezeIce.Enabled = frozen;
        if (!frozen) return;
        Effects.CreateSpawnerSpawnEffect(Owner.Position);
        ObjectOnFireProcessor.Extinguish();
    }

    // --- sending tanks ---

    bool IntervalPassed => Clock.PhysicsTime >= lastTimeSpawned + spawnInterval;

    void ForgetDestroyedTanks()
    {
        for (int i = spawnedTanks.Count - 1; i >= 0; i--)
        {
            if (spawnedTanks[i].IsAlive()) continue;
            // After a full group has lost a tank, the next one does not come at once
            if (spawnedTanks.Count == maxActiveEnemies && IntervalPassed) lastTimeSpawned = Clock.PhysicsTime + Dice.Range(0.33f, 0.66f);
            spawnedTanks.RemoveAt(i);
        }
    }

    void ProcessEnemySpawn()
    {
        if (Gameplay.spawnedEnemyThisFrame || !IntervalPassed || spawnedTanks.Count >= maxActiveEnemies) return;
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies)
        {
            if (!enemy.IsAlive()) continue;
            var way = Vector2.Abs(enemy.TankBase.Position2D - Owner.Position2D);
            if (way.X >= 1 || way.Y >= 1) continue;
            lastTimeSpawned += 0.2f; // a tank stands in the way out: try again soon
            return;
        }
        if (!upperVisibilityCoverInitialized)
        {
            upperVisibilityCoverInitialized = true;
            upperVisibilityCover = Gameplay.visibilityController?.FindCoverAtPoint(Owner.Position2D);
        }
        SpawnEnemy();
    }

    /// <summary>At a place, or out of the spawner itself.</summary>
    void SpawnEnemy(Vector2? place = null)
    {
        Gameplay.spawnedEnemyThisFrame = true;
        int index = Dice.Range(0, enemiesToSpawn.Count);
        var weapon = enemiesToSpawn[index];
        enemiesToSpawn.RemoveAt(index);
        UpdateItemsIndicator();

        var at = place?.AtZ(Owner.Position.Z) ?? Owner.Position;
        var enemy = Templates.enemyTankTemplate.Spawn(at).Need<EnemyTankController>();
        enemy.InitializeEnemy(EnemyTankController.EnemyTypes.tank, weapon, isBoss: false);
        if (place == null) enemy.RollOut();
        spawnedTanks.Add(enemy);
        lastTimeSpawned = Clock.PhysicsTime;

        if (!OnScreenAndNotCovered) return;
        if (place == null) Effects.CreateSpawnerSpawnEffect(at);
        if (upperVisibilityCoverInitialized) Sound.PlayEnemySpawnSound();
    }

    /// <summary>Places the tanks that stand around the spawner from the beginning: up to three, one in each frame.</summary>
    void CheckInitialSpawnNecessary()
    {
        int wanted = Math.Min(enemiesToSpawn.Count, InitialEnemies - spawnedTanks.Count);
        if (wanted > 0)
        {
            if (Gameplay.spawnedEnemyThisFrame) return;
            if (PickFreeNeighbour() is { } place) SpawnEnemy(place);
            if (wanted > 1) return;
        }
        processedInitialSpawnCheck = true;
    }

    Vector2? PickFreeNeighbour()
    {
        Vector2? choice = null;
        int count = 0;
        foreach (var offset in neighbours)
        {
            var place = Owner.Position2D + offset * GlobalCommons.GRID_SIZE;
            if (CanStartAt(place) && Dice.Range(0, ++count) == 0) choice = place;
        }
        return choice;
    }

    /// <summary>Free, at least a cell away from the player, and without a floor button: a tank that appears on one would press it.</summary>
    static bool CanStartAt(Vector2 place)
    {
        foreach (var it in Gameplay.ComponentWithMetadataItems)
            if (it is GameplayButtonController && Vector2.Distance(it.Owner.Position2D, place) < GlobalCommons.GRID_SIZE / 2) return false;
        return Cells.IsFree(place) && Vector2.Distance(Player.TankBase.Position2D, place) >= GlobalCommons.GRID_SIZE;
    }

    // --- damage ---

    void SetFlash(bool flash)
    {
        spriteRenderer.Flash = flash;
        plate?.UpdateMaterials(flash);
        top?.SetFlash(flash);
    }

    public void FlashItem() => SetFlash(true);
    public void UnflashItem() => SetFlash(false);
    public void ShowHPBar() => hpBar.Show();
    void OnFireDamage(float damage) => ApplyDamage(damage, DamageTypes.fireDamage);

    public void ApplyDamage(float damage, DamageTypes damageType)
    {
        if (hitPoints <= 0) return;
        ObjectOnFireProcessor.ProcessHit(damage, damageType);
        Sound.PlayEnemyHitSound(damageType);
        ItemFlasher.Flash(fromSelection: false);
        ProcessTellOthers();

        if (Gameplay.levelStateController.doubleDamageActive) damage *= 2;
        bool wasWhole = HpPercentage >= 0.5f;
        hitPoints = MathF.Max(hitPoints - damage, 0);
        hpBar.ShowHit(HpPercentage);
        if (hitPoints <= 0) BlowUp();
        else if (wasWhole && HpPercentage < 0.5f) Break();
    }

    /// <summary>When less than half of its hit points are left.</summary>
    void Break()
    {
        var at = Owner.Position;
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_HARD);
        Sound.PlaySpawnerExplosionSound();
        Effects.CreateExplosionEffect(at, 1.5f, playSound: false, spawnDarkSmoke: true, explosionSoundVolume: 1);
        Effects.SpawnSmoke(at, 4, 0.6f);
        Effects.CreateBossDeathEffect(at);
        SetSpawnerSprite();
        top?.SetBrokenSprite();
    }

    void BlowUp()
    {
        var at = Owner.Position;
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.SpawnersDestroyed);
        Gameplay.tutorialController?.IncreaseSpawnersCrushed();
        Gameplay.ProcessHitStopEffect();
        Owner.Destroy();
        BushController.DestroyBushesNear(at);
        Gameplay.levelStateController.comboController?.Kick(networkKillCombo: false);
        Gameplay.enemiesTracker.UnTrack(this);

        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_EXTRAHARD);
        Sound.PlaySpawnerExplosionSound();
        if (Gameplay.levelStateController.freezeActive) Sound.playGameplaySound(Sounds.iceCrash, pitchRandomizationFactor: 0.1f);
        if (GlobalCommons.newParticleEffectsEnabled)
        {
            Effects.CreateNewSpawnerExplosionEffect(at);
            Effects.CreateBossDeathEffect(at);
        }
        else Effects.CreateExplosionEffect(at, 2, playSound: false, spawnDarkSmoke: true, explosionSoundVolume: 1);
        Effects.SpawnSmoke(at, 5, 0.6f);
        Effects.SpawnExplosionDecal(at);
        WaveExploPostProcessing.ShowEffectForAll(at.XY());

        BonusesSpawner.SpawnCoinsBonus(at, MoneyLootCounter.GetSpawnerMoneyLoot(), increaseCoinCount: false);
        foreach (var _ in enemiesToSpawn) BonusesSpawner.SpawnCoinsBonus(at, MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false), increaseCoinCount: false);
        Gameplay.gameplayUIController.FlashScreen(force: false);
        Effects.CreateTankExplodedEffect(at);
        Effects.CreateSpawnerExplodedEffect(at);
        Gameplay.tutorialController?.HideDestoySpawnerTutorial();
    }

    public void ReinitTellOthers()
    {
        lastTimeToldOthers = Clock.PhysicsTime;
        currentTellOthersInterval = Dice.Range(tellOthersIntervalMin, tellOthersIntervalMax);
    }

    void ProcessTellOthers()
    {
        if (Clock.PhysicsTime - lastTimeToldOthers <= currentTellOthersInterval) return;
        ReinitTellOthers();
        var at = Owner.Position2D;
        var enemies = Gameplay.enemiesTracker.AllEnemies;
        for (int i = 0; i < enemies.Count; i++)
        {
            if (!enemies[i].IsAlive()) continue;
            var way = enemies[i].TankBase.Position2D - at;
            if (way.Length() > tellOthersDistance || Physics.RayCast(at, way, way.Length(), LayerMasks.allObstacleTypesLayerMask, out _)) continue;
            enemies[i].Alert(null, alertedByOther: false, null);
        }
    }
}
