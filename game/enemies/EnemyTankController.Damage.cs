using static Bravura.Game.EnemyTankController.EnemyState;
using static Bravura.Game.EnemyTankController.EnemyTypes;

namespace Bravura.Game;

// What hurts it, how that shows, and its end
public partial class EnemyTankController
{
    const float smokeEmitTimeout = 0.15f, BadlyHurt = 0.25f;

    float hitPoints, hitPointsMax;
    int moneyToDispense;
    float lastTimeHit = Never, lastTimeEmittedSmoke;
    SmallHPBar hpBar = null!;
    SpriteRenderer freezeIce = null!;

    public float HpMax => hitPointsMax;
    public float HpPercentage => hitPoints / hitPointsMax;

    /// <summary>Everything that hurts it comes through here.</summary>
    public void ApplyDamage(float damage, DamageTypes damageType)
    {
        if (hitPoints <= 0 || IsFalling) return;
        ObjectOnFireProcessor.ProcessHit(damage, damageType);
        Sound.PlayEnemyHitSound(damageType);
        if (damageType != DamageTypes.fallDamage) ItemFlasher.Flash(fromSelection: false);
        lastTimeHit = Clock.PhysicsTime;
        if (LevelState.IsDoubleDamageActive) damage *= 2;

        float before = HpPercentage;
        hitPoints = MathF.Max(hitPoints - damage, 0);
        bool alive = hitPoints > 0;
        if (isBoss && alive && before > BadlyHurt && HpPercentage <= BadlyHurt && Dice.Chance(0.2f)) ShowEmoji(EffectsSpawner.EmotionEffectType.Pleading);
        hpBar.ShowHit(HpPercentage);
        ProcessTellOthers(force: !alive);

        if (!alive)
        {
            if (IsFrozenAndNotOnFire) Sound.playGameplaySound(Sounds.iceCrash, pitchRandomizationFactor: 0.1f);
            if (damageType != DamageTypes.fallDamage) ProcessEnemyDestruction(spawnCoins: true, showExplosion: true);
        }
        else if (PlayerInvisible) SetNewState(lostPlayer);
        else checkStateAndSearchForPlayer();
    }

    void OnFireDamage(float damage) => ApplyDamage(damage, DamageTypes.fireDamage);

    // --- how it shows ---

    public void ShowHPBar() => hpBar.Show();
    public void FlashItem() => SetFlash(true);
    public void UnflashItem() => SetFlash(false);

    void SetFlash(bool flash)
    {
        baseSR.Flash = turretSR.Flash = flash;
        avatars?.SetFlash(flash);
    }

    void ShowIce(bool frozen)
    {
        if (frozen) freezeIce.Owner.Position = TankBase.Position;
        if (freezeIce.Enabled == frozen) return;
        freezeIce.Enabled = frozen;
        Effects.CreateSpawnerSpawnEffect(TankBase.Position);
        if (frozen) ObjectOnFireProcessor.Extinguish();
    }

    void EmitSmoke()
    {
        if (HpPercentage > BadlyHurt || IsFalling || Clock.PhysicsTime - lastTimeEmittedSmoke < smokeEmitTimeout) return;
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        Effects.SpawnSmoke(TankBase.Position, 1, 0.3f);
    }

    // --- its end ---

    public override bool ProcessPitfall()
    {
        if (hitPoints <= 0 || IsFalling) return false;
        Sound.playGameplaySound(Sounds.pitfallSound);
        ApplyDamage(hitPointsMax / 5, DamageTypes.fallDamage);
        ObjectOnFireProcessor.Extinguish();
        return pitfallAnimationController.AnimatePitfall();
    }

    void ProcessPitfallComplete()
    {
        Gameplay.enemiesTracker.UnTrack(this);
        Owner.Destroy();
    }

    /// <summary>Called while the player's hull touches this one: a kamikaze blows itself up.</summary>
    public void ProcessPlayerCollision()
    {
        if (!IsKamikaze || hitPoints <= 0 || Player.PlayerDead || PlayerInvisible) return;
        hitPoints = 0; // before the blast, which may set off others: they must not destroy this tank a second time
        float damage = EnemiesBalance.GetEnemyDamage(WeaponTypes.suicide, isBoss);
        new Blast(damage, Impulse: 5, Radius: 1.3f)
        {
            Trigger = ExplosionProcessor.ExplosionTrigger.enemy,
            DamageType = DamageTypes.suicideEnemyDamage,
        }.GoOff(TankBase.Position);
        ProcessEnemyDestruction(spawnCoins: false, showExplosion: false);
    }

    void ProcessEnemyDestruction(bool spawnCoins, bool showExplosion)
    {
        var at = TankBase.Position;
        bool isTurret = enemyType == turret;
        LevelState.comboController?.Kick(networkKillCombo: false);
        BushController.DestroyBushesNear(at);
        Profile.GameStatistics.IncreaseStat(isTurret ? GameStatistics.Stat.TowersDestroyed : GameStatistics.Stat.TanksDestroyed);
        Gameplay.enemiesTracker.UnTrack(this);
        if (Mode == GameplayMode.SurvivalLevel) Gameplay.SurvivalModeController?.ProcessEnemyTankDestruction();
        if (isTurret) Gameplay.ProcessLevelItemChange(at.X / GlobalCommons.GRID_SIZE, Gameplay.currentLevel.Count - 1 - at.Y / GlobalCommons.GRID_SIZE, '0');

        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_HARD);
        if (spawnCoins && moneyToDispense > 0) BonusesSpawner.SpawnCoinsBonus(at, moneyToDispense, increaseCoinCount: false);
        if (showExplosion)
        {
            Effects.CreateExplosionEffect(at, 1.5f, playSound: !isTurret, spawnDarkSmoke: true, explosionSoundVolume: 1);
            if (isTurret) Sound.PlaySpawnerExplosionSound();
        }
        Effects.SpawnSmoke(at, 5, 0.6f);
        Effects.SpawnExplosionDecal(at);
        if (isBoss) Effects.CreateBossDeathEffect(at);
        Effects.CreateTankExplodedEffect(at);
        Effects.CreateSpawnerExplodedEffect(at, isBoss || isTurret ? 0 : Dice.Range(0, 3));
        if (isBoss) WaveExploPostProcessing.ShowEffectForAll(at.XY());
        else Effects.CreateTankExplodedEffect(at);
        Gameplay.ProcessHitStopEffect();
        Owner.Destroy();
    }
}
