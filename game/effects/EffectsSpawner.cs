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
}
