namespace Bravura.Game;

// What appears and is picked up in a level
public partial class EffectsSpawner
{
    // For the tilted look, which has one picture for all leaves and one for all coins, and tints them
    static readonly Color _autumnLeafColor = Color.Parse("#FE8D03"), _summerLeafColor = Color.Parse("#6FD206"),
        _winterLeafColor = Color.Parse("#B4C4CA");
    static readonly Color bronzeCoinColor = Color.Parse("#f9922d"), goldenCoinColor = Color.Parse("#ffcc00"),
        platinumCoinColor = Color.Parse("#cac4c4");

    ParticleSystem SpawnerSpawnEffect_FlashParticleSystem = null!, SpawnerSpawnEffect_SparksParticleSystem = null!, BushLeaveParticleSystem = null!;
    ParticleSystem coinFlyoffBronzeParticleSystem = null!, coinFlyoffGoldParticleSystem = null!, coinFlyoffPlatinumParticleSystem = null!;

    /// <summary>Something appears. Answers whether it could be seen.</summary>
    /// <param name="ignoreChecks">Needed outside levels, where there is neither a player nor fog.</param>
    public bool CreateSpawnerSpawnEffect(Vector3 position, bool ignoreChecks = false, bool forceLegacy = false)
    {
        if (DisableEffects || !ignoreChecks && (IsFarFromCamera(position) || IsCovered(position))) return false;
        if (Richer && !forceLegacy) PlayIfRicher(NewSpawnerSpawnEffect, position);
        else
        {
            Emit(SpawnerSpawnEffect_FlashParticleSystem, position, 1);
            Emit(SpawnerSpawnEffect_SparksParticleSystem, position, 6);
        }
        return true;
    }

    public void CreateLeavesFallEffect(Vector3 coords, TileMap.TilesType tilesType)
    {
        if (TiltedLook)
            BushLeaveParticleSystem.StartTint = tilesType switch
            {
                TileMap.TilesType.DesertTiles => _autumnLeafColor,
                TileMap.TilesType.WinterTiles => _winterLeafColor,
                _ => _summerLeafColor,
            };
        Show(BushLeaveParticleSystem, coords, Dice.Range(12, 16));
    }

    public void SpawnCoinFlyoffEffect(Vector3 coords, BonusController.BonusType coinType)
    {
        if (DisableEffects) return;
        CreateHitEffect(coords);
        var (coins, color) = coinType switch
        {
            BonusController.BonusType.bronzeCoinBonus => (coinFlyoffBronzeParticleSystem, bronzeCoinColor),
            BonusController.BonusType.goldenCoinBonus => (coinFlyoffGoldParticleSystem, goldenCoinColor),
            BonusController.BonusType.platinumCoinBonus => (coinFlyoffPlatinumParticleSystem, platinumCoinColor),
            _ => (null, new Color(1, 0, 0)),
        };
        if (TiltedLook)
        {
            CoinFountainEffect.SetColor(color);
            CoinFountainEffect.Emit(ModifyCoordsForPerspectiveMode(coords), 1);
        }
        else if (coins != null) Emit(coins, coords, 1);
    }
}
