namespace Bravura.Game;

/// <summary>All effects of a scene. Every call is fire and forget.</summary>
public partial class EffectsSpawner
{
    public enum EffectsSpawnerPreset
    {
        GameplayNoWeather, GameplayWithRain, GameplayWithStormyWindGreenLeaves, GameplayWithStormyWindYellowLeaves, GameplayWithStormyWindNoLeaves,
        GameplayWindy, GameplayWithSnow, MainMenu, RewardedVideoAndShopMenuAndPrizeScene, UpgradesShop,
    }
    public enum EmotionEffectType { Exclamation, Question, Threedots, Smiley, Pleading, Sleepy }
    public enum SleeveType { Machinegun, Minigun, Shotgun, Cannon, Blaster }

    public bool WeatherSystemActive;

    public EffectsSpawner(EffectsSpawnerPreset preset, TileMap.TilesType tilesType = TileMap.TilesType.SummerTiles) { }

    public static bool disableEffects;
    public bool DisableEffects => disableEffects || Clock.Scale < 0.1f;
    public static bool IsFarFromCamera(Vector3 coords) => GameplayCommons.instance?.playersTankController != null && !GlobalCommons.Instance.IsOnScreenPlusOneCell(coords);

    public void Update() { }
    public void DisableAllParticles() { }
    public void StopRain() { }
    public void KillOverUIBarFlyoffEffects() { }

    public void SpawnSmoke(Vector3 coords, int count, float scatterRadius) { }
    public void CreateDarkSmokeEffect(Vector3 coords, int count, float scatterRadius) { }
    public void CreateTracksDirtEffect(Vector3 coords) { }
    public bool CreateSpawnerSpawnEffect(Vector3 position, bool ignoreChecks = false, bool forceLegacy = false) => false;
    public void CreateExplosionEffect(Vector3 coords, float radius, bool playSound, bool spawnDarkSmoke, float explosionSoundVolume) { }
    public void SpawnExplosionDecal(Vector3 coords) { }
    public void SpawnProjectileSleevesEffect(SceneObject transform, SleeveType sleeveType) { }
    public void SpawnMissileLaunchSmokeParticles(Vector3 coords, Quaternion rotation) { }
    public void CreateShotFlareEffect(Vector3 position) { }
    public void SpawnBulletHitSparksEffect(Vector3 coords) { }
    public void CreateHitEffect(Vector3 coords) { }
    public void SpawnBulletDisappearEffect(Vector3 coords) { }
    public void CreateBeamSparkEffect(Vector3 coords, Color color) { }
    public void CreateRicochetBounceEffect(Vector3 position) { }
    public void SpawnFireTorchEffect(Vector3 coords) { }
    public void SpawnFireHitEffect(Vector3 coords, int count = 1) { }

    public void CreateTankExplodedEffect(Vector3 coords) { }
    public void CreateSpawnerExplodedEffect(Vector3 coords, int count = 0) { }
    public void CreateNewSpawnerExplosionEffect(Vector3 position) { }
    public void CreateBossDeathEffect(Vector3 position) { }
    public void ProcessDestructableObstacleDestructionEffect(Vector3 position) { }
    public void SpawnWallShards(Vector3 coords) { }
    public void SpawnHarderWallShards(Vector3 coords) { }
    public void SpawnSpecialWallShards(Vector3 coords) { }
    public void SpawnCrateShards(Vector3 coords) { }
    public void CreateCoinsExplosionEffect(Vector3 point) { }
    public void PlaySmokeBurstWhiteParticleSystem(Vector3 position, Quaternion rotation) { }

    public void CreateLeavesFallEffect(Vector3 coords, TileMap.TilesType tilesType) { }
    public void CreateHealEffect(Vector3 position) { }
    public void SpawnCoinFlyoffEffect(Vector3 coords, BonusController.BonusType coinType) { }

    public void CreateEmotionEffect(EmotionEffectType effectType, Vector3 coords, EnemyTankController etc) { }

    public void CreateUIClickEffect(Vector2 point) { }
    public void SpawnOverUIFlare(Vector3 coords) { }
    public void SpawnOverUIHPBarFlyoffEffect(Vector3 coords) { }
    public void SpawnOverUIAmmoBarFlyoffEffect(Vector3 coords) { }
    public void SpawnOverUICoinFlyoffEffect(Vector3 coords, float xScale) { }
    public void SpawnUpgradeAvailableIndicatorFalloff(Vector3 coords) { }
    public void SpawnPurchaseEffect(Vector3 coords) { }
    public void SpawnWireSparksEffect(Vector3 coords) { }
    public void SpawnPrizeCoinPickupEffect(Vector3 coords) { }
    public void CreateFlareEffect(Vector3 coords, float scaleFactor = 1) { }
    public void SpawnFireworksEffect() { }
}
