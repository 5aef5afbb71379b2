using static Bravura.Game.DestructableObstacleTypes;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

// What becomes of an obstacle without hit points: walls open ways, crates drop a pickup, barrels blow up and set off others
public partial class DestructableObstacleController
{
    const float BARREL_EXPLOSION_TIMEOUT_MIN = 0.2f, BARREL_EXPLOSION_TIMEOUT_MAX = 0.6f; // seconds of fuse
    const float ChainInterval = 1.2f; // a barrel set off so soon after another one is part of a chain
    const float BarrelImpulse = 5, BarrelRadius = 2.2f;

    float explosiveBarrelExplodeTimeout, levelCompleteBreakTimeout;
    float? explosiveBarrelHitTimestamp; // its fuse burns since then
    bool brokeHere; // in a match: this game has dealt with its end or, for a barrel, lit its fuse

    static void Count(GameStatistics.Stat stat) => Profile.GameStatistics.IncreaseStat(stat);

    /// <param name="onlyForShow">Shows what happened in the game of a match's master, which alone drops the pickup and breaks further walls.</param>
    void ProcessDestructionLogic(DamageTypes damageType, bool onlyForShow = false)
    {
        brokeHere = true;
        Gameplay.enemiesTracker.UnTrack(this);
        var at = Owner.Position;
        var camera = Gameplay.cameraController;
        switch (destructableObstacleType)
        {
            case explosiveBarrel:
                LightFuse();
                return; // it stands until that has burnt down
            case bonusCrate:
                BreakCrate(damageType);
                if (!onlyForShow) SpawnBonus();
                break;
            case brickWall:
                Crumble(Effects.SpawnWallShards);
                ClearCell();
                break;
            case cornerBrickWall:
                Crumble(Effects.SpawnWallShards, smoke: 1, darkSmoke: 2);
                ClearCell();
                break;
            case harderBrickWall:
                Crumble(Effects.SpawnHarderWallShards);
                ClearCell();
                break;
            case woodenWall:
                Crumble(Effects.SpawnCrateShards);
                ClearCell();
                break;
            case specialWall:
                Crumble(Effects.SpawnSpecialWallShards);
                if (!onlyForShow) BreakSpecialWallsAround();
                Gameplay.tutorialController?.IncreaseSpecialGatesCrashed();
                ClearCell();
                break;
            case crackedIndestructibleWall:
                if (isSecretRoomWall) Gameplay.visibilityController!.ReinitVisibilityCoversGraphics();
                if (isSecretRoomWall) ThreeDimensionalAvatarController.ShowSecretRoom();
                Crumble(Effects.SpawnSpecialWallShards);
                ClearCell();
                break;
            case boulder:
                Sound.HeardAt(at)?.PlayBrickSound();
                Effects.ProcessDestructableObstacleDestructionEffect(at);
                camera.ShakeCamera(CameraController.SHAKE_LIGHT, at);
                break;
            default: // the housings
                Effects.CreateExplosionEffect(at, 1, playSound: true, spawnDarkSmoke: true, explosionSoundVolume: 1);
                camera.ShakeCamera(CameraController.SHAKE_LIGHT, at);
                ShutDownMechanism();
                break;
        }
        Owner.DestroyEverywhere();
    }

    // --- walls ---

    void Crumble(Action<Vector3> spawnShards, int smoke = 2, int darkSmoke = 3)
    {
        var at = Owner.Position;
        Effects.SpawnSmoke(at, smoke, 0.3f);
        Effects.CreateDarkSmokeEffect(at, darkSmoke, 0.3f);
        Count(GameStatistics.Stat.WallsDestroyed);
        if (destructableObstacleType == woodenWall) Sound.HeardAt(at)?.PlayCrateCrashSound();
        else Sound.HeardAt(at)?.PlayBrickSound();
        spawnShards(at);
        Effects.ProcessDestructableObstacleDestructionEffect(at);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_LIGHT, destructableObstacleType is harderBrickWall or woodenWall ? null : at);
    }

    void ClearCell() => Gameplay.ProcessLevelItemChange(Owner.Position.X / GRID_SIZE,
        Gameplay.currentLevel.Count - 1 - Owner.Position.Y / GRID_SIZE, EditorCharsHolder.ClearChar);

    /// <summary>They fall as a group, one after the other within this call.</summary>
    void BreakSpecialWallsAround()
    {
        foreach (var way in GridNeighbors.Ways)
            if (Physics.OverlapPoint(Owner.Position2D + way,
                LayerMasks.onlyDestructableObstaclesLayerMask)?.Owner.Get<DestructableObstacleController>() is { destructableObstacleType: specialWall } wall)
                wall.ApplyDamage(PracticallyIndestructible, DamageTypes.whatnotDamage);
    }

    // --- crates ---

    void BreakCrate(DamageTypes damageType)
    {
        var at = Owner.Position;
        Effects.SpawnCrateShards(at);
        Effects.SpawnSmoke(at, 2, 0.3f);
        LevelState.comboController?.Kick(networkKillCombo: false);
        if (damageType != DamageTypes.levelCompletePopDamage) Count(GameStatistics.Stat.BonusCratesPopped);
        Sound.HeardAt(at)?.PlayCrateCrashSound();
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_MEDIUM, at);
        Effects.ProcessDestructableObstacleDestructionEffect(at);
        Gameplay.tutorialController?.HideCrateTutorialMessages();
    }

    void SpawnBonus()
    {
        if (isSpecialPrizeCrate) BonusesSpawner.SpawnCoinsBonus(Owner.Position, MoneyLootCounter.GetSpecialCrateCoinsLoot(), increaseCoinCount: true);
        else if (forcedBonus is { } bonus) BonusesSpawner.SpawnSpecificBonus(Owner.Position, bonus);
        else BonusesSpawner.SpawnRandomBonus(Owner.Position);
    }

    /// <summary>After victory crates open by themselves, so that nothing in them is lost.</summary>
    void CheckLevelCompleteBreak()
    {
        if (destructableObstacleType != bonusCrate || isSpecialPrizeCrate || !LevelState.LevelCompletionPending) return;
        if (Clock.PhysicsTime - LevelState.levelCompletedTimestamp < levelCompleteBreakTimeout) return;
        if (Mode is GameplayMode.EditorLevel or GameplayMode.CustomLevel) return;
        ApplyDamage(PracticallyIndestructible, DamageTypes.levelCompletePopDamage);
    }

    // --- barrels ---

    /// <summary>The first of a chain goes off at once, the others one after the other.</summary>
    void LightFuse()
    {
        float now = Clock.PhysicsTime;
        bool partOfChain = now - Gameplay.LastTimeExplosiveBarrelTriggered <= ChainInterval;
        explosiveBarrelHitTimestamp = partOfChain ? now : now - BARREL_EXPLOSION_TIMEOUT_MAX;
        Gameplay.LastTimeExplosiveBarrelTriggered = now;
        Gameplay.tutorialController?.HideBarrelTutorialMessage();
    }

    bool CheckBarrelExplosion()
    {
        if (explosiveBarrelHitTimestamp is not { } lit || Clock.PhysicsTime - lit < explosiveBarrelExplodeTimeout) return false;
        var at = Owner.Position;
        LevelState.comboController?.Kick(networkKillCombo: false);
        Count(GameStatistics.Stat.BarrelsExploded);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_HARD);
        Sound.HeardAt(at)?.PlaySpawnerExplosionSound();
        Owner.DestroyEverywhere(); // before the blast, which would push it
        new Blast(GlobalBalance.GetExplBarrelDamage(), BarrelImpulse, BarrelRadius)
        {
            DamageType = DamageTypes.explosiveBarrelDamage,
            Silent = true,
            Wave = true,
            Shared = true,
            SharedDecal = true,
        }.GoOff(at);
        Effects.SpawnExplosionDecal(at);
        Effects.CreateTankExplodedEffect(at);
        Effects.CreateSpawnerExplodedEffect(at);
        Gameplay.ProcessHitStopEffect();
        return true;
    }
}
