using static Bravura.Game.DamageTypes;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

// Hit points, and what becomes of the tank without them
public partial class PlayersTankController
{
    const float smokeEmitTimeout = 0.08f; // seconds
    const float HealthPickupShare = 1 / 3.86f, FallShare = 1 / 5f;
    const float CoinsDistance = GRID_SIZE / 4;
    const float SkirmishHPCoefficient = 0.25f;
    internal const string DestroyedTankBaseSortingLayerName = SortingLayers.TankMovePointer; // below living tanks
    const float RecentlyAttackedTimespanThreshold = 2; // seconds

    /// <summary>A settings profile may allow more.</summary>
    public static int REVIVES_MAX = 1;

    public int RevivesLeft = REVIVES_MAX;

    float hitPoints = 1, hitPointsMax = 1;
    float deathTimeStamp, lastTimeEmittedSmoke;
    DamageTypes deathByDamageType;
    bool ProcessedFailAction;
    double LastAttackedTimestamp = double.MinValue;

    public float MaxHP => hitPointsMax;
    public float HPPercentage => PlayerDead ? 0 : hitPoints / hitPointsMax;
    public bool PlayerDead => hitPoints <= 0;
    public bool UsedRevive => RevivesLeft < REVIVES_MAX;
    public bool WasAttackedRecently => Clock.UnscaledTime - LastAttackedTimestamp < RecentlyAttackedTimespanThreshold;
    /// <summary>Factor for most damage: the better somebody plays, the more hits hurt.</summary>
    public float DamageMultiplier { get; private set; } = 1;
    public float GetPlayerDamageMultiplier() => DamageMultiplier;

    /// <summary>Keeps the share of health, unless it is the first call.</summary>
    void UpdateTankArmorStat(bool initial)
    {
        float coefficient = Mode == GameplayMode.SkirmishLevel ? SkirmishHPCoefficient : PlayerBalance.HP_COEFFICIENT > 0.5f ? PlayerBalance.HP_COEFFICIENT : 1;
        float max = coefficient * PlayerBalance.armorUpgradeValues[CurrentArmorLevel];
        hitPoints = initial ? max : hitPoints / hitPointsMax * max;
        hitPointsMax = max;
    }

    /// <summary>For this level only.</summary>
    public void UpgradeTankArmor()
    {
        if (CurrentArmorLevel < PlayerBalance.MaxArmorUpgradeLevel) CurrentArmorLevel++;
        UpdateTankArmorStat(initial: false);
    }

    public void ActivateArmorUpPerk() => hitPoints = hitPointsMax *= PerksState.ArmorUpMultiplier;

    public void PickupHealthBonus()
    {
        if (PlayerDead) return;
        ObjectOnFireProcessor.Extinguish();
        float share = Mode == GameplayMode.SkirmishLevel && PlayerBalance.MultiplayerGameBalance is { } match
            ? 1 / match.HPBonusFraction
            : HealthPickupShare;
        hitPoints = MathF.Min(hitPointsMax, hitPoints + hitPointsMax * share);
        ShowHealth();
    }

    void ShowHealth() => Gameplay.gameplayUIController.UpdatePlayerHP(HPPercentage);

    // --- damage ---

    void IHurtable.ApplyDamage(float damage, DamageTypes type) => ApplyDamageAndCheckDead(damage, type);

    /// <summary>True if the tank is destroyed by it.</summary>
    public bool ApplyDamageAndCheckDead(float amount, DamageTypes damageType, bool ignoreDamageMultiplier = false)
    {
        LastAttackedTimestamp = Clock.UnscaledTime;
        var level = Gameplay.levelStateController;
        if (PlayerDead || level.LevelCompletionPending || level.GameplayStopped) return false; // who has won cannot lose any more

        if (!ignoreDamageMultiplier && damageType is not (explosiveBarrelDamage or suicideEnemyDamage or bombBonusDamage or fallDamage))
            amount *= DamageMultiplier;
        if (damageType != fallDamage && Clock.Scale > 0.1f) itemFlasher.Flash(fromSelection: false);
        Sound.PlayEnemyHitSound(damageType);
        if (Mode != GameplayMode.TutorialLevel) hitPoints = MathF.Max(0, hitPoints - amount);
        ShowHealth();
        if (PlayerDead) Die(damageType);
        return PlayerDead;
    }

    void OnFireDamage(float amount) => ApplyDamageAndCheckDead(amount, fireDamage);

    void EmitSmoke()
    {
        if (PitfallAnimationController.animationInProgress || PlayerDead && deathByDamageType == fallDamage) return;
        if (HPPercentage > PerksState.RageThreshold || Clock.PhysicsTime - lastTimeEmittedSmoke < smokeEmitTimeout) return;
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        Effects.SpawnSmoke(TankBase.Position, 1, 0.3f);
    }

    // --- pits ---

    public override bool ProcessPitfall()
    {
        if (PlayerDead || PitfallAnimationController.animationInProgress) return false;
        ApplyDamageAndCheckDead(hitPointsMax * FallShare, fallDamage);
        ObjectOnFireProcessor.Extinguish();
        DropCurrentPath();
        Gameplay.levelStateController.HidePlayerFromAllEnemies();
        return PitfallAnimationController.AnimatePitfall();
    }

    /// <summary>The fall is over: who survived it comes back a little earlier on the way.</summary>
    void ProcessPitfallResurrect()
    {
        if (PlayerDead) return;
        Sound.PlayEnemySpawnSound();
        PitfallAnimationController.RestoreSpriteRenderersAndColliders();
        SetAlpha(visibilityState); // it may be invisible
        TankBase.Position = TankTurret.Position = objectPositionsTracker.GetPrevPosition(2); // else the turret is over the pit for a frame
        Effects.CreateSpawnerSpawnEffect(TankBase.Position);
    }

    // --- the end ---

    void Die(DamageTypes damageType)
    {
        deathByDamageType = damageType;
        deathTimeStamp = Clock.PhysicsTime;
        UnflashItem();
        foreground.Enabled = false; // its own blast may cover it
        var level = Gameplay.levelStateController;
        level.DisableInvisibility();
        if (damageType != fallDamage) // else it lies in the pit
        {
            tankTurretSR.Enabled = false;
            if (damageType != explosionDamage) Sound.PlayExplosionSound();
            tankBaseSR.Sprite = PlayersBaseDestroyedSprite;
            avatars?.ShowPlayersWreck();
            tankBaseSR.Layer = DestroyedTankBaseSortingLayerName;
            ProcessDestroyedTankEffetcsAt(TankBase.Position);
            Session?.RaiseWaveEffectEvent(TankBase.Position2D);
        }
        level.HidePlayerFromAllEnemies();
        if (Gameplay.weaponsController.ActiveGuidedRocket is { } rocket && rocket.IsAlive()) rocket.DestroyRocket();

        if (Session != null)
        {
            DropWeapon();
            return;
        }
        Sound.ToggleMusic(SoundManager.MusicType.JingleMusic, doFadeIn: false);
        DropCoins();
    }

    /// <summary>The others may pick it up.</summary>
    void DropWeapon()
    {
        var weapons = Gameplay.weaponsController;
        if (weapons.SelectedWeapon == WeaponTypes.machinegun) return;
        Session!.RaiseWeaponBonusSpawnEvent(weapons.SelectedWeapon, TankBase.Position);
        weapons.RemoveSelectedWeapon();
    }

    void DropCoins()
    {
        foreach (var aside in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY])
            BonusesSpawner.SpawnCoinsBonus(TankBase.Position + aside * CoinsDistance, Dice.Range(10, 150), increaseCoinCount: false);
    }

    public static void ProcessDestroyedTankEffetcsAt(Vector3 point)
    {
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_VERYHARD);
        Effects.CreateExplosionEffect(point, 1, playSound: Sound.HeardAt(point) != null, spawnDarkSmoke: true, 1);
        Effects.SpawnSmoke(point, 5, 0.6f);
        Effects.SpawnExplosionDecal(point);
        WaveExploPostProcessing.ShowEffectAt(point.X, point.Y);
        Gameplay.ProcessHitStopEffect();
    }

    /// <summary>In each frame after the tank's end: checks whether the objective was reached all the same, then offers a second chance or
    /// shows the results. In a match, asks for the next life.</summary>
    void ProcessDeath()
    {
        var level = Gameplay.levelStateController;
        level.CheckObjective(deathTimeStamp);
        if (level.GameplayStopped || PitfallAnimationController.animationInProgress) return;
        float since = Clock.PhysicsTime - deathTimeStamp;
        if (Session is { } match)
        {
            if (since >= NetplayMultiplayerController.MULTIPLAYER_RESPAWN_MILLIS / 1000f) match.RequestRespawn();
            return;
        }
        if (ProcessedFailAction || since < LevelStateController.LEVELRESULTSTIMEOUT_FAILED) return;
        ProcessedFailAction = true;
        if (ReviveForRewadDialogController.IsOffered) OfferRevive();
        else ProcessFailedLevelResults();
    }

    void OfferRevive()
    {
        Effects.StopRain();
        ReviveForRewadDialogController.Show(() => RevivePlayer(), ProcessFailedLevelResults);
    }

    public void ProcessFailedLevelResults()
    {
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.SecondsSpentPlaying, (int)MathF.Ceiling(Clock.SceneTime));
        Gameplay.levelStateController.ShowLevelResultsPanel();
    }

    /// <summary>At a place given, or at the last safe one on its way.</summary>
    public void RevivePlayer(Vector3? position = null)
    {
        RevivesLeft--;
        DropCurrentPath();
        Gameplay.touchesController.DropForceSelectedEntity();
        TankBase.Position = TankTurret.Position = position ?? objectPositionsTracker.GetPrevPosition(0);
        if (position != null) Gameplay.cameraController.SetOnPlayerImmediately();
        hitPoints = hitPointsMax;
        LaserHazardController.TemporarilyDisableAllLaserHazards();
        LaserShooterController.TemporarilyDisableAllLaserShooters();
        PitfallAnimationController.RestoreSpriteRenderersAndColliders();
        ProcessedFailAction = false;
        Sound.ToggleMusic(SoundManager.MusicType.GameplayMusic);
        tankTurretSR.Enabled = true;
        tankBaseSR.Sprite = PlayerBaseSprites[0];
        avatars?.ShowPlayersHull(BodyColor);
        tankBaseSR.Layer = SortingLayers.Tanks;
        foreground.Enabled = true;

        ShowHealth();
        Gameplay.cameraController.ResetCameraRotationAfterRevival();
        Gameplay.gameplayUIController.FlashScreen(force: false);
        Effects.CreateSpawnerSpawnEffect(TankBase.Position, ignoreChecks: true);
        Gameplay.levelStateController.DropDoubleDamage();
        if (Session != null)
        {
            Sound.PlayEnemySpawnSound();
            return;
        }
        Gameplay.levelStateController.FreezeEnemies();
        Sound.PlayCrateFreezeSound();
        Sound.PlaySpawnerExplosionSound();
    }
}
