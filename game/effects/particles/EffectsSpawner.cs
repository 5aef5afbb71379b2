namespace Bravura.Game;

/// <summary>
/// All effects of a scene. Every call is fire and forget. Each kind of effect has one particle system, made with the spawner and
/// moved to where it is wanted; a scene may only ask for the kinds that its preset makes.
/// </summary>
public partial class EffectsSpawner
{
    public enum EffectsSpawnerPreset
    {
        GameplayNoWeather, GameplayWithRain, GameplayWithStormyWindGreenLeaves, GameplayWithStormyWindYellowLeaves, GameplayWithStormyWindNoLeaves,
        GameplayWindy, GameplayWithSnow, MainMenu, RewardedVideoAndShopMenuAndPrizeScene, UpgradesShop,
    }
    public enum EmotionEffectType { Exclamation, Question, Threedots, Smiley, Pleading, Sleepy }
    public enum SleeveType { Machinegun, Minigun, Shotgun, Cannon, Blaster }

    const float SlowestTime = 0.1f; // below this time scale nothing new is shown
    static readonly Vector3 outOfSight = new(-200, 200, 0);

    /// <summary>Also stops the screen's shock waves. Lasts until the next spawner is made.</summary>
    public static bool disableEffects;

    readonly List<ParticleSystem> allParticleSystems = [];
    readonly List<ParticleSystemWrapper> allParticleSystemWrappers = [];
    readonly HashSet<EnemyTankController> enemiesShownPlayerDeadSmileys = [];

    public EffectsSpawner(EffectsSpawnerPreset preset, TileMap.TilesType tilesType = TileMap.TilesType.SummerTiles) : this()
    {
        disableEffects = false;
        WaveExploPostProcessing.ResetEffectsCount();
        switch (preset)
        {
            case EffectsSpawnerPreset.GameplayNoWeather:
                MakeGameplaySet(tilesType);
                break;
            case <= EffectsSpawnerPreset.GameplayWithSnow:
                MakeWeather(preset);
                MakeGameplaySet(tilesType);
                break;
            case EffectsSpawnerPreset.MainMenu:
                MakeExplosionSet();
                enemyExplosion1ParticleSystem = Make(Templates.explodedTankEffectPS1);
                MakeTracksDirt(tilesType);
                smokeEffectParticleSystem = Make(Templates.smokeEffectPS);
                break;
            case EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene:
                SpawnerSpawnEffect_FlashParticleSystem = Make(Templates.SpawnerSpawnEffect_Flash);
                SpawnerSpawnEffect_SparksParticleSystem = Make(Templates.SpawnerSpawnEffect_Sparks);
                MakeExplosionSet();
                overUIFlareParticleSystem = Make(Templates.UIFlareParticleSystemEffect);
                overUICoinFlyoffParticleSystem = Make(Templates.overUICoinFlyoffParticleSystem);
                smokeEffectParticleSystem = Make(Templates.smokeEffectPS);
                PrizeCoinPickupParticleSystem = Make(Templates.PrizeCoinPickupParticleSystemEffect);
                LevelCompleteFireworksFlareParticleSystem = Make(Templates.LevelCompleteFireworksFlare);
                MakeFireworksSet();
                break;
            case EffectsSpawnerPreset.UpgradesShop:
                purchaseParticleSystem = Make(Templates.PurchaseParticleSystemEffect);
                overUICoinFlyoffParticleSystem = Make(Templates.overUICoinFlyoffParticleSystem);
                UpgradeAvailableFalloffParticleSystem = Make(Templates.UpgradeAvailableFalloffParticleSystemEffect);
                wireSparkParticleSystem = Make(Templates.WireSparkParticleSystemEffect);
                UpgradesSparkFlareParticleSystem = Make(Templates.UpgradesSparkFlare);
                LevelCompleteFireworksFlareParticleSystem = Make(Templates.LevelCompleteFireworksFlare);
                break;
            default:
                throw new ArgumentException("no effects init routine specified to preset");
        }
        foreach (var system in allParticleSystems)
            if (!IsWeather(system)) system.Owner.Position = outOfSight;
    }

    void MakeGameplaySet(TileMap.TilesType tilesType)
    {
        overUIFlareParticleSystem = Make(Templates.UIFlareParticleSystemEffect);
        SpawnerSpawnEffect_FlashParticleSystem = Make(Templates.SpawnerSpawnEffect_Flash);
        SpawnerSpawnEffect_SparksParticleSystem = Make(Templates.SpawnerSpawnEffect_Sparks);
        MakeExplosionSet();
        BulletHitSparksEffectParticleSystem = Make(Templates.BulletHitSparksParticleSystemEffect);
        bulletSleevesMachinegunParticleSystem = Make(Templates.BulletSleevesMachinegunParticleSystemEffect);
        bulletSleevesMinigunParticleSystem = Make(Templates.BulletSleevesMinigunParticleSystemEffect);
        bulletSleevesShotgunParticleSystem = Make(Templates.BulletSleevesShotgunParticleSystemEffect);
        bulletSleevesCannonParticleSystem = Make(Templates.BulletSleevesCannonParticleSystemEffect);
        bulletSleevesBlasterParticleSystem = Make(Templates.BulletSleevesBlasterParticleSystemEffect);
        MakeFaces();
        BushLeaveParticleSystem = Make(tilesType switch
        {
            _ when TiltedLook => Templates.BushLeaveParticleSystemEffect3D,
            TileMap.TilesType.SummerTiles => Templates.BushLeaveParticleSystemEffect,
            TileMap.TilesType.WinterTiles => Templates.BushLeaveParticleSystemEffectWinter,
            TileMap.TilesType.DesertTiles => Templates.BushLeaveParticleSystemEffectDesert,
            _ => throw new ArgumentException($"no leaves for tiles type: {tilesType}"),
        });
        explodedSpawnerParticleSystem = Make(Templates.ExplodedSpawnerParticleSystemEffect);
        enemyExplosion1ParticleSystem = Make(Templates.explodedTankEffectPS1);
        railgunEffectParticleSystem = Make(Templates.railgunBeamEffectPS);
        MissileLaunchSmokeParticleSystem = Make(Templates.MissileLaunchSmokeParticleSystemEffect);
        wallShardParticleSystem = Make(Templates.wallShardEffectPS);
        harderWallShardParticleSystem = Make(Templates.harderWallShardEffectPS);
        specialWallShardParticleSystem = Make(Templates.specialWallShardEffectPS);
        crateShardParticleSystem = Make(Templates.crateShardEffectPS);
        darkSmokeParticleSystem = Make(Templates.darkSmokeEffectPS);
        smokeEffectParticleSystem = Make(Templates.smokeEffectPS);
        shotFlareParticleSystem = Make(Templates.shotFlareEffectPS);
        hitEffectParticleSystem = Make(Templates.hitEffectPS);
        torchFlameParticleSystem = Make(Templates.torchFlamePS);
        fireHitParticleSystem = Make(Templates.fireHitPS);
        bulletDisappearParticleSystem = Make(Templates.bulletDisappearEffectPS);
        MakeTracksDirt(tilesType);
        exclamationMarkEffectParticleSystem = Make(Templates.exclamationParticleSystemEffect);
        questionMarkEffectParticleSystem = Make(Templates.questionParticleSystemEffect);
        threedotsEffectParticleSystem = Make(Templates.threedotsParticleSystemEffect);
        coinFlyoffGoldParticleSystem = Make(Templates.CoinFlyoffParticleSystemGold);
        coinFlyoffBronzeParticleSystem = Make(Templates.CoinFlyoffParticleSystemBronze);
        coinFlyoffPlatinumParticleSystem = Make(Templates.CoinFlyoffParticleSystemPlatinum);
        overUICoinFlyoffParticleSystem = Make(Templates.overUICoinFlyoffParticleSystem);
        OverUIAmmoBarFlyoffParticleSystem = Make(Templates.OverUIAmmoBarFlyoffParticleSystemEffect);
        OverUIHPBarFlyoffParticleSystem = Make(Templates.OverUIHPBarFlyoffParticleSystemEffect);
        MakeFireworksSet();
        LevelCompleteFireworksFlareParticleSystem = Make(Templates.LevelCompleteFireworksFlare);
    }

    void MakeExplosionSet()
    {
        ExplosionEffect_DarkSmokeParticleSystem = Make(Templates.ExplosionEffect_DarkSmoke);
        ExplosionEffect_FlashParticleSystem = Make(Templates.ExplosionEffect_Flash);
        ExplosionEffect_SparksParticleSystem = Make(Templates.ExplosionEffect_Sparks);
        explosionRoundFireParticleSystem = Wrap(Templates.ExplosionRoundFire, scale: 1.25f, speed: 0.7f);
        smokeExplosionWhiteParticleSystem = Wrap(Templates.SmokeExplosionWhite);
        smokeBurstWhiteParticleSystem = Wrap(Templates.SmokeBurstWhite, byEmission: true, doNotQueue: true);
    }

    void MakeFireworksSet()
    {
        float scale = TiltedLook ? 2 : 1;
        fireworksParticleSystem = Make(Templates.LevelCompleteFireworks);
        confettiWrappers = [.. confettiTemplates.Select(template => Wrap(template, scale))];
        fireworkWrappers = [.. fireworkTemplates.Select(template => Wrap(template, scale))];
    }

    void MakeTracksDirt(TileMap.TilesType tilesType)
    {
        tracksDirtParticleSystem = Make(Templates.tracksDirtEffectPS);
        tracksDirtParticleSystem.Sprite = Sprite.Need("particle-dust-" + GroundName(tilesType));
    }

    internal static string GroundName(TileMap.TilesType tilesType) => tilesType switch
    {
        TileMap.TilesType.DesertTiles => "desert",
        TileMap.TilesType.WinterTiles => "winter",
        _ => "summer",
    };

    ParticleSystem Make(TemplateInfo template)
    {
        var system = template.Spawn().Need<ParticleSystem>();
        allParticleSystems.Add(system);
        return system;
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        UpdateWeather();
        foreach (var wrapper in allParticleSystemWrappers) wrapper.Update();
        if (GameplayCommons.instance?.playersTankController is { PlayerDead: true }) LetEnemiesSmile();
    }

    // --- what is shown at all ---

    public bool DisableEffects => disableEffects || Clock.Scale < SlowestTime && GameplayCommons.instance is not { StruckStill: true };

    /// <summary>Before the scene is left, or something covers it.</summary>
    public void DisableAllParticles()
    {
        disableEffects = true;
        foreach (var system in allParticleSystems)
            if (system.IsAlive()) system.Owner.Active = false;
    }

    /// <summary>More than a cell outside the view. Never where there is no player, as in menus.</summary>
    public static bool IsFarFromCamera(Vector3 coords) => GameplayCommons.instance?.playersTankController != null && !App.IsOnScreenPlusOneCell(coords);

    static bool IsCovered(Vector3 coords) => Gameplay.visibilityController!.IsPointCovered(coords);

    /// <summary>Nothing while effects are off.</summary>
    void Show(ParticleSystem system, Vector3 coords, int count)
    {
        if (!DisableEffects) Emit(system, coords, count);
    }

    static void Emit(ParticleSystem system, Vector3 coords, int count)
    {
        system.Owner.Position = coords;
        system.Emit(count);
    }
}
