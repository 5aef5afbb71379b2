namespace Bravura.Game;

// What appears and is picked up in a level, and how enemies feel about it
public partial class EffectsSpawner
{
    ParticleSystem SpawnerSpawnEffect_FlashParticleSystem = null!, SpawnerSpawnEffect_SparksParticleSystem = null!, BushLeaveParticleSystem = null!;
    ParticleSystem coinFlyoffBronzeParticleSystem = null!, coinFlyoffGoldParticleSystem = null!, coinFlyoffPlatinumParticleSystem = null!;
    ParticleSystem exclamationMarkEffectParticleSystem = null!, questionMarkEffectParticleSystem = null!, threedotsEffectParticleSystem = null!;

    /// <summary>Something appears. Answers whether it could be seen.</summary>
    /// <param name="ignoreChecks">Needed outside levels, where there is neither a player nor fog.</param>
    public bool CreateSpawnerSpawnEffect(Vector3 position, bool ignoreChecks = false, bool forceLegacy = false)
    {
        if (DisableEffects || !ignoreChecks && (IsFarFromCamera(position) || IsCovered(position))) return false;
        Emit(SpawnerSpawnEffect_FlashParticleSystem, position, 1);
        Emit(SpawnerSpawnEffect_SparksParticleSystem, position, 6);
        return true;
    }

    public void CreateLeavesFallEffect(Vector3 coords, TileMap.TilesType tilesType) => Show(BushLeaveParticleSystem, coords, Dice.Range(12, 16));

    public void SpawnCoinFlyoffEffect(Vector3 coords, BonusController.BonusType coinType)
    {
        if (DisableEffects) return;
        CreateHitEffect(coords);
        var coins = coinType switch
        {
            BonusController.BonusType.bronzeCoinBonus => coinFlyoffBronzeParticleSystem,
            BonusController.BonusType.goldenCoinBonus => coinFlyoffGoldParticleSystem,
            BonusController.BonusType.platinumCoinBonus => coinFlyoffPlatinumParticleSystem,
            _ => null,
        };
        if (coins != null) Emit(coins, coords, 1);
    }

    // --- feelings ---

    /// <summary>An enemy shows what it feels, if the player can see it.</summary>
    public void CreateEmotionEffect(EmotionEffectType effectType, Vector3 coords, EnemyTankController etc)
    {
        // First: it also notes that the enemy has felt this, seen or not.
        if (!etc._enemyEmojisController.CheckEmoji(effectType) || DebugFlags.disableEmojis) return;
        if (!App.IsOnScreenPlusOneCell(coords) || IsCovered(coords)) return;
        bool over = Gameplay.levelStateController.GameplayStopped || Player.PlayerDead;
        if (over && effectType != EmotionEffectType.Smiley) return;

        Sound.PlayEnemyEmojiSound();
        var sign = effectType switch
        {
            EmotionEffectType.Exclamation => exclamationMarkEffectParticleSystem,
            EmotionEffectType.Question => questionMarkEffectParticleSystem,
            EmotionEffectType.Threedots => threedotsEffectParticleSystem,
            _ => null, // a chuckle that is only heard
        };
        if (sign != null) Show(sign, coords, 1);
    }

    /// <summary>Each enemy that sees the dead player smiles once, a moment later.</summary>
    void LetEnemiesSmile()
    {
        var enemies = Gameplay.enemiesTracker.AllEnemies;
        for (int i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (!enemy.IsAlive() || !enemy.SeesPlayer || !enemiesShownPlayerDeadSmileys.Add(enemy)) continue;
            Routine.After(Dice.Range(0.5f, 2.5f), () =>
            {
                if (GameplayCommons.instance != null && enemy.IsAlive()) CreateEmotionEffect(EmotionEffectType.Smiley, enemy.GetEmojiPosition(), enemy);
            }, unscaled: true);
        }
    }
}
