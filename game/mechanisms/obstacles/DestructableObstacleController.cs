using static Bravura.Game.DestructableObstacleTypes;

namespace Bravura.Game;

/// <summary>What shots break and tanks cannot pass: walls, crates, barrels, boulders, and the housings of lasers and gates.</summary>
public partial class DestructableObstacleController : GameplayEntity, IHurtable, FlashableItem, HPBarBearer
{
    const float PracticallyIndestructible = 100500;

    // Set by the template
    public DestructableObstacleTypes destructableObstacleType;
    /// <summary>False: only a press breaks it.</summary>
    public bool TakesDamage = true;
    /// <summary>Burns until nothing is left of it.</summary>
    public bool flammable;
    /// <summary>Its character in the level's rows.</summary>
    public char LevelMapChar;

    /// <summary>What is in this crate, if that is certain.</summary>
    public BonusController.BonusType? forcedBonus;
    public ItemFlasher ItemFlasher = null!;
    public ObjectOnFireProcessor ObjectOnFireProcessor = null!;
    ObjectOnFireProcessor IHurtable.Fire => ObjectOnFireProcessor;

    float hitPoints, hitPointsMax;
    bool drawnByTileMap, isSpecialPrizeCrate, isSecretRoomWall;
    PitfallAnimationController pitfallAnimationController = null!;
    SpriteRenderer spriteRenderer = null!;
    ThreeDimensionalAvatarController? avatar; // in the tilted look
    Body? rigidBody;
    SmallHPBar? hpBar; // made with the first hit: most walls never need one

    static LevelStateController LevelState => Gameplay.levelStateController;

    public float HpMax => hitPointsMax;
    public bool IsBroken => hitPoints <= 0;
    public bool IsStatic => GetRigidBody2D() == null;
    public bool IsWallSegment =>
        destructableObstacleType is brickWall or harderBrickWall or specialWall or crackedIndestructibleWall or cornerBrickWall or woodenWall;
    bool IsCrateOrBarrel => destructableObstacleType is bonusCrate or explosiveBarrel;
    public bool ModifiesMapAsNotPassable => ControlledGatesController is not { GatesClosed: false };
    public ControlledGatesController? ControlledGatesController { get; private set; }
    public bool StopsRailgunBeam => destructableObstacleType is laserShooter or laserMirror or laserTarget or controlledGates or laserHazard or boulder;

    /// <summary>For the template of a gate, laser, mirror or target.</summary>
    public static DestructableObstacleController Housing(DestructableObstacleTypes type) =>
        new() { destructableObstacleType = type, TakesDamage = false };

    protected override void Created()
    {
        rigidBody = Get<Body>();
        ControlledGatesController = Get<ControlledGatesController>();
        spriteRenderer = Owner.Need<SpriteRenderer>();
        avatar = Owner.Avatar();
        ObjectOnFireProcessor = new(ProcessFireDamage, Owner, flammable, isPlayer: false, damageMultiplier: 1, setBushesNearbyOnFire: true);
        pitfallAnimationController = new([spriteRenderer], null, OnFallComplete);
        ItemFlasher = new(this);
        hitPoints = hitPointsMax = GetInitialHitPoints();
        levelCompleteBreakTimeout = Dice.Range(0.2f, 0.8f);
        explosiveBarrelExplodeTimeout = Dice.Range(BARREL_EXPLOSION_TIMEOUT_MIN, BARREL_EXPLOSION_TIMEOUT_MAX);
        var lighting = LightingSettings.Instance;
        if (Owner.KeepGlow("Point Light") is { } glow)
            (glow.Intensity, glow.Range) = (lighting.DestructableObstacleLightIntensity, lighting.DestructableObstacleLightRange);
        Gameplay.enemiesTracker.Track(this);
        if (IsCrateOrBarrel) Gameplay.effectsSpawner?.CreateSpawnerSpawnEffect(Owner.Position);
        if (Get<NetView>() is { } view) EnterMatch(view);
    }

    float GetInitialHitPoints() => destructableObstacleType switch
    {
        explosiveBarrel => GlobalBalance.GetExplBarrelHP(),
        bonusCrate => GlobalBalance.GetCrateHP(),
        brickWall => GlobalBalance.GetWallHP(),
        cornerBrickWall => GlobalBalance.GetWallHP() / 2,
        harderBrickWall => GlobalBalance.GetHarderWallHP(),
        specialWall => GlobalBalance.GetSpecWallHP(),
        crackedIndestructibleWall => GlobalBalance.GetCrackedIndestrWallHP(),
        woodenWall => GlobalBalance.GetWoodenWallHP(),
        laserShooter or laserMirror or laserTarget or controlledGates or laserHazard or boulder => PracticallyIndestructible,
        _ => throw new InvalidOperationException("InitDestructableObstacle failed"),
    };

    /// <summary>At the flash that ends the level's opening. From then on the level's mesh shows the walls; their own pictures only flash when hit.</summary>
    public void ProcessAfterFlashSetup()
    {
        drawnByTileMap = TileMap.IsDestructableTileType(TileMap.GetTileTypeFromItemChar(LevelMapChar));
        spriteRenderer.Enabled = !drawnByTileMap;
    }

    public void InitSpecialPrizeCrate()
    {
        isSpecialPrizeCrate = true;
        if (Mode is GameplayMode.RegularLevel or GameplayMode.ArenaLevel) avatar?.HideInSecretRoom(); // other modes have no secret room
    }

    public void SetSecretRoomWall() => isSecretRoomWall = true;
    /// <summary>Makes the level show what stands here.</summary>
    public void CheckTilemapItem() => Gameplay.CheckDestobstItem(this);

    protected override void Update()
    {
        ObjectOnFireProcessor.Update();
        hpBar?.Update(Owner.Position2D, visible: hitPoints > 0 && Clock.Scale > 0.1f);
        if (CheckBarrelExplosion()) return;
        CheckLevelCompleteBreak();
        ItemFlasher.Update();
        DamageDataQueue?.SendIfDue();
    }

    // --- damage ---

    public void ApplyDamage(float amount, DamageTypes dmgType) => TakeDamage(LevelState.doubleDamageActive ? amount * 2 : amount, dmgType);

    void TakeDamage(float amount, DamageTypes dmgType)
    {
        if (hitPoints <= 0 || !TakesDamage && dmgType != DamageTypes.pressDamage) return;
        if (Owner.IsCopy())
        {
            DamageDataQueue!.Add(amount, (short)dmgType);
            NoteHit();
            return;
        }
        ItemFlasher.Flash(fromSelection: false);
        if (Gameplay.tutorialController?.CheckDamageAllowed(destructableObstacleType) == false) return;

        hitPoints = MathF.Max(0, hitPoints - amount);
        ShowHPBar();
        PlayHitSound(dmgType);
        if (hitPoints == 0) ProcessDestructionLogic(dmgType);
    }

    public void ProcessFireDamage(float damage) => ApplyDamage(damage, DamageTypes.fireDamage);

    void PlayHitSound(DamageTypes dmgType)
    {
        bool heard = Sound.HeardAt(Owner.Position) != null;
        if (IsWallSegment) Sound.PlayBulletHitObstacleSound(dmgType, networkPropagate: true, heard);
        else if (destructableObstacleType == bonusCrate) Sound.PlayCrateHitSound(dmgType, networkPropagate: true, heard);
        else if (destructableObstacleType == explosiveBarrel) Sound.PlayBarrelHitSound(dmgType, networkPropagate: true, heard);
    }

    public void ShowHPBar()
    {
        // It would give the secret room away
        if (destructableObstacleType != crackedIndestructibleWall) (hpBar ??= new(Owner)).ShowHit(hitPoints / hitPointsMax, least: 0);
    }

    public void FlashItem()
    {
        spriteRenderer.Enabled = spriteRenderer.Flash = true;
        avatar?.UpdateMaterials(flash: true);
    }

    public void UnflashItem()
    {
        avatar?.UpdateMaterials(flash: false);
        spriteRenderer.Flash = false;
        spriteRenderer.Enabled = !drawnByTileMap;
    }

    // --- pits ---

    public override GameplayEntityType GetGameplayEntityType() => GameplayEntityType.DestructableObstacle;
    public override Body? GetRigidBody2D() => rigidBody.IsAlive() ? rigidBody : null; // lasers, mirrors and targets that are fixed have lost it

    public override bool ProcessPitfall()
    {
        if (hitPoints <= 0 || pitfallAnimationController.AnimationInProgress) return false;
        Sound.HeardAt(Owner.Position)?.playGameplaySound(Sounds.pitfallSound);
        ShutDownMechanism();
        ObjectOnFireProcessor.Extinguish();
        return pitfallAnimationController.AnimatePitfall();
    }

    void ShutDownMechanism()
    {
        Get<LevelLaser>()?.DisableEverythingAndDestroyComponent();
        Get<LaserMirrorController>()?.DisableColliders();
        Get<LaserShooterTargetController>()?.ShutDown();
    }

    void OnFallComplete()
    {
        Gameplay.enemiesTracker.UnTrack(this);
        Owner.DestroyEverywhere();
    }
}
