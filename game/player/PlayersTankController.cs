namespace Bravura.Game;

/// <summary>
/// The player's tank. It builds its hull, which the physics moves, and its turret, which follows the hull. Its own object never
/// moves: where the player is, <see cref="TankBase"/> tells.
/// </summary>
public partial class PlayersTankController : GameplayEntity, IHurtable, FlashableItem
{
    public enum AvatarVisibilityState { Invisible, Visible, Transparent }

    public const float LOW_PLAYER_HP_TRESHHOLD = 0.25f, EXTREMELY_LOW_PLAYER_HP_TRESHHOLD = 0.1f;

    const float AimingConeAngle = 15, AimingConeRange = 6;
    const int NoUpgradesSpeedLevel = 5;

    /// <summary>Indexed by <see cref="WeaponTypes"/>.</summary>
    public Sprite?[] PlayerTurretsSprites = [];
    /// <summary>Two, which make the tracks run.</summary>
    public Sprite[] PlayerBaseSprites = [];
    public Sprite? PlayersBaseDestroyedSprite;

    public SceneObject TankBase = null!, TankTurret = null!;
    SpriteRenderer tankBaseSR = null!, tankTurretSR = null!;
    /// <summary>None in the flat look.</summary>
    public TankAvatars? avatars;
    Body baseRB = null!;
    BoxCollider hull = null!;

    public Color TurretColor { get; private set; }
    public Color BodyColor { get; private set; }

    /// <summary>False until the level stands.</summary>
    public bool PlayerActive;
    /// <summary>Upgrades in force in this level.</summary>
    public int CurrentSpeedLevel, CurrentArmorLevel;

    public ObjectOnFireProcessor ObjectOnFireProcessor = null!;
    ObjectOnFireProcessor IHurtable.Fire => ObjectOnFireProcessor;
    public PitfallAnimationController PitfallAnimationController = null!;
    ObjectPositionsTracker objectPositionsTracker = null!;
    ItemFlasher itemFlasher = null!;
    readonly Foreground foreground = new(radius: 0.5f, layerBelow: SortingLayers.TankMovePointer);
    TracksAnimation tracks = null!;
    readonly AimingConeController aimingConeController = new();

    protected override void Created()
    {
        lastTimeEmittedSmoke = Clock.PhysicsTime;
        itemFlasher = new(this);
        Templates.aimingLineTemplate.Spawn();

        if (Gameplay.NoUpgradesMode) CurrentSpeedLevel = NoUpgradesSpeedLevel;
        else if (Mode != GameplayMode.SkirmishLevel) (CurrentSpeedLevel, CurrentArmorLevel) = (Profile.TankSpeedLevel, Profile.TankArmorLevel);
        UpdateTankArmorStat(initial: true);
        UpdateTankSpeedStat();

        TankBase = MatchObjects.Spawn(Templates.PlayerTankBase2D, Templates.playerTankBaseTemplate, Owner.Position, parent: Owner);
        TankBase.Add(foreground); // not in the template, of which rivals are made too
        TankTurret = Templates.playerTurretTemplate.Spawn(Owner);
        (tankBaseSR, tankTurretSR) = (TankBase.Need<SpriteRenderer>(), TankTurret.Need<SpriteRenderer>());
        tankBaseSR.Tint = BodyColor = ColorOf(Profile.PlayersTankBodyColor);
        tankTurretSR.Tint = TurretColor = ColorOf(Profile.PlayersTankTurretColor);
        avatars = TankAvatars.Of(TankBase, TankTurret);
        avatars?.ShowPlayersHull(BodyColor);
        PitfallAnimationController = new([tankBaseSR, tankTurretSR], ProcessPitfallResurrect, null);
        objectPositionsTracker = new(TankBase);
        tracks = new(tankBaseSR, PlayerBaseSprites, avatars?.Hull);
        BodyRandomRotationSetter.RandomlyRotate(TankBase);
        BodyRandomRotationSetter.RandomlyRotate(TankTurret);

        baseRB = TankBase.Need<Body>();
        hull = TankBase.Need<BoxCollider>();
        SetTurretSprite();
        SetAlpha(AvatarVisibilityState.Invisible);
        initialTurretScale = TankTurret.Scale;
        DamageMultiplier = ProgressIndicatorHelper.GetDamageMultiplier();
        ObjectOnFireProcessor = new(OnFireDamage, TankBase, flammable: false, isPlayer: true, damageMultiplier: 0.18f, setBushesNearbyOnFire: true);
    }

    internal static Color ColorOf(string text) => Color.TryParse(text, out var color) ? color : Color.Parse(GlobalGameStats.DefaultPlayerBodyColor);

    /// <summary>The level stands: the tank appears, and obeys.</summary>
    public void ActivatePlayer()
    {
        SetAlpha(AvatarVisibilityState.Visible);
        if (LevelBuilder.PerksEnabled) Sound.PlayEnemySpawnSound();
        Effects.CreateSpawnerSpawnEffect(TankBase.Position);
        PlayerActive = true;
        Gameplay.playerActivationTime = Clock.PhysicsTime;
    }

    protected override void Update()
    {
        if (!TankBase.IsAlive()) return; // the room of a match has closed, and its things are gone
        PlaceTurret(TankTurret, TankBase, ref turretShiftFactor);
        bool running = PlayerActive && !PlayerDead && !Gameplay.levelStateController.GameplayStopped;
        aimingConeController.UpdateData(running, TankBase.Position, TankTurret.Rotation + 90, AimingConeAngle, AimingConeRange);

        ObjectOnFireProcessor.Update();
        EmitSmoke();
        BushController.CheckPlayerHidden();
        if (!PlayerDead && !PitfallAnimationController.animationInProgress) objectPositionsTracker.Update(); // a wreck may slide anywhere
        itemFlasher.Update();
        if (!itemFlasher.ItemFlashed && !PlayerDead && baseRB.Velocity.LengthSquared() > 1e-10f) tracks.Update();

        if (running && !Gameplay.GamePaused && !PerkSelectionDialogController.DialogIsOpen
            && Profile.EngineSoundEnabled && !PitfallAnimationController.animationInProgress
            && Gameplay.weaponSwitchController.CurrentState == WeaponSwitchController.WeaponSwitchControllerState.Off)
            Sound.UpdateEngineSound(baseRB.Velocity.LengthSquared() > 0.1f);

        if (PlayerDead) ProcessDeath();
        else if (UpdateVelocityAndProcessPath()) UpdateTurretRotation();
    }

    AvatarVisibilityState visibilityState = AvatarVisibilityState.Visible;

    public void SetAlpha(AvatarVisibilityState state)
    {
        visibilityState = state;
        avatars?.SetVisibilityState(state);
        if (avatars != null) return;
        tankBaseSR.Alpha = tankTurretSR.Alpha = state switch
        {
            AvatarVisibilityState.Invisible => 0,
            AvatarVisibilityState.Transparent => 0.5f,
            _ => 1,
        };
    }

    public void FlashItem() => SetFlash(true);
    public void UnflashItem() => SetFlash(false);

    void SetFlash(bool flash)
    {
        tankBaseSR.Flash = tankTurretSR.Flash = flash;
        avatars?.SetFlash(flash);
    }

    public override GameplayEntityType GetGameplayEntityType() => GameplayEntityType.PlayersTank;
    public override Body? GetRigidBody2D() => baseRB;
}
