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

    public void Update() { }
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
}
