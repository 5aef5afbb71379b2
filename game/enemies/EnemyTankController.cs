using static Bravura.Game.EnemyTankController.EnemyTypes;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>
/// An enemy: a tank that drives or a turret that stands, with one weapon; it may be a boss. Its object stays where it was made,
/// hull and turret move. Here is what it is made of; the other files tell how it thinks, sees, drives and dies.
/// </summary>
public partial class EnemyTankController : GameplayEntity, IHurtable, FlashableItem, HPBarBearer
{
    public enum EnemyState { spawning, idling, moving, chasingVisiblePlayer, chasingInvisiblePlayer, lostPlayer }
    public enum EnemyTypes { tank, turret }

    const float Never = float.MinValue;
    const float BossBoxSize = 0.7692308f, BoxShrinking = 0.8f;
    internal const float BossScale = 1.18f; // enlarges the collider only, as far as a boss can still turn round in a corridor

    public static float AdditionalBossHPMultiplier = 1; // remote settings may change it

    public EnemyTypes enemyType;
    public WeaponController weaponController = null!;
    public SceneObject TankBase = null!, TankTurret = null!;
    public ItemFlasher ItemFlasher = null!;
    public ObjectOnFireProcessor ObjectOnFireProcessor = null!;
    ObjectOnFireProcessor IHurtable.Fire => ObjectOnFireProcessor;
    public EnemyEmojisController _enemyEmojisController = null!;
    PitfallAnimationController pitfallAnimationController = null!;
    Body baseRB = null!;
    SpriteRenderer baseSR = null!, turretSR = null!;
    /// <summary>None in the flat look.</summary>
    public TankAvatars? avatars;
    bool isBoss, canMove, immediateRolloutFlag;

    public bool IsBoss => isBoss;

    static LevelStateController LevelState => Gameplay.levelStateController;
    static SceneObject PlayersHull => Player.TankBase;

    Vector2 HullPosition => TankBase.Position2D;
    bool IsKamikaze => weaponController.WeaponType == suicide;
    bool IsFalling => pitfallAnimationController.animationInProgress;
    /// <summary>It neither thinks nor moves. Fire thaws.</summary>
    public bool IsFrozenAndNotOnFire => LevelState.IsFreezeActive && !ObjectOnFireProcessor.IsOnFire;

    public override GameplayEntityType GetGameplayEntityType() => GameplayEntityType.EnemyTank;
    public override Body? GetRigidBody2D() => baseRB;

    // --- before its first frame ---

    public void InitializeEnemy(EnemyTypes enemyType, WeaponTypes weaponType, bool isBoss)
    {
        (this.enemyType, this.isBoss) = (enemyType, isBoss);
        SetupWeapon(weaponType);
    }

    /// <summary>It drives off at once: it stands on its spawner.</summary>
    public void RollOut() => immediateRolloutFlag = true;

    public void SetupWeapon(WeaponTypes weapon)
    {
        if (weapon == WeaponTypes.random)
        {
            SetRandomWeapon();
            return;
        }
        var row = EnemyWeapons.Of(weapon) ?? throw new ArgumentException("unknown enemy weapon type");
        weaponController = row.Make(this);
        minimumPlayerDistanceWhileChasing = weaponController.MinimumPlayerDistanceWhileChasing * Dice.Range(0.9f, 1.1f);
    }

    public void SetRandomWeapon()
    {
        ReadOnlySpan<WeaponTypes> all = [machinegun, shotgun, minigun, cannon, homingRocket, laser, railgun, suicide, gold];
        int count = enemyType == turret ? all.Length - 2 : all.Length; // the last two are for tanks: one rams the player, the other one flees
        SetupWeapon(all[Dice.Range(0, count)]);
    }

    // --- set-up ---

    /// <summary>The order matters: the box shrinks after a boss has got its own, and hit points need the weapon.</summary>
    protected override void Started()
    {
        doStrafe = Profile.LevelsCompleted >= 15 && Profile.AvailableWeaponsCount > 1;
        _enemyEmojisController = new();
        ItemFlasher = new(this);
        lastTimeEmittedSmoke = lastTimeEnabled = lastTimeEnabledChecked = lastTimeToldOthers = Clock.PhysicsTime;

        InitBaseAndTurret();
        InitTurretRotation();
        SetCanMove();
        Gameplay.enemiesTracker.Track(this);
        hpBar = new(Owner);
        freezeIce = Templates.enemyFreezeTemplate.Spawn(Owner).Need<SpriteRenderer>();
        freezeIce.Enabled = false;
        if (isBoss) freezeIce.Owner.LocalScale = new(1.25f);
        TankBase.Active = TankTurret.Active = false; // until the first look whether they are on screen

        if (isBoss) MakeBoss();
        TankBase.Need<BoxCollider>().Size *= BoxShrinking;
        InitializeTankParams();
        if (enemyType == tank) BodyRandomRotationSetter.RandomlyRotate(TankBase);
        BodyRandomRotationSetter.RandomlyRotate(TankTurret);

        if (!FieldOfView.IsAlive())
        {
            FieldOfView = Templates.FieldOfView.Spawn().Need<FieldOfView>();
            FieldOfView.Height = -0.005f;
        }
        ObjectOnFireProcessor = new(OnFireDamage, TankBase, flammable: false, isPlayer: false, damageMultiplier: 1, setBushesNearbyOnFire: true);
        EnemyTankBaseController.SetupLight(weaponController.WeaponType, TankBase);
        pitfallAnimationController = new([baseSR, turretSR, freezeIce], null, ProcessPitfallComplete);
    }

    public void SetCanMove() => canMove = enemyType == tank;

    public void MakeBoss()
    {
        if (enemyType != tank || weaponController.WeaponType is suicide or gold) return;
        weaponController.BossWeapon = true;
        TankBase.Need<BoxCollider>().Size = new(BossBoxSize);
        TankBase.Scale = BossScale;
        baseSR.Size = baseSR.Sprite!.WorldSize / BossScale;
    }

    void InitBaseAndTurret()
    {
        TankBase = (enemyType == turret
            ? Templates.ForLook(Templates.EnemyTurretBase2D, Templates.enemyTurretBaseTemplate)
            : Templates.ForLook(Templates.EnemyTankBase2D, Templates.enemyTankBaseTemplate)).Spawn(Owner);
        TankTurret = Templates.enemyTurretTemplate.Spawn(Owner);
        baseRB = TankBase.Need<Body>();
        (baseSR, turretSR) = (TankBase.Need<SpriteRenderer>(), TankTurret.Need<SpriteRenderer>());

        var weapon = weaponController.WeaponType;
        avatars = TankAvatars.Of(TankBase, TankTurret, isBoss && Templates.bossTankTurretTemplates3D.ContainsKey(weapon));
        avatars?.ShowFoe(weapon, tower: enemyType == turret);
        if (enemyType == tank)
        {
            var pictures = isBoss ? App.Sprites.GetBossBaseSpritesForEnemy(weapon) : EnemyTemplates.HullFrames(weapon);
            baseSR.Sprite = pictures[0];
            tracks = new(baseSR, pictures, avatars?.Hull);
        }
        else if (avatars == null) TankTurret.Scale = 1.2f;
        turretSR.Sprite = isBoss ? App.Sprites.GetBossTurretSpriteForEnemy(weapon) : EnemyTemplates.Turret(weapon);
    }

    /// <summary>The farther the player has come, the better enemies see, aim and drive.</summary>
    void InitializeTankParams()
    {
        var weapon = weaponController.WeaponType;
        bool isTurret = enemyType == turret, simpleControls = Profile.UseSimpleControls;
        int levelsBefore = App.SelectedLevelBalanceFactor - 1;

        reactionTimeout = Dice.Range(0.1f, 0.2f);
        hitPointsMax = EnemiesBalance.GetEnemyHP(weapon);
        if (isTurret) hitPointsMax *= GlobalBalance.turretHPCoeff;
        if (isBoss) hitPointsMax *= EnemiesBalance.BossHPCoeff * AdditionalBossHPMultiplier;
        hitPoints = hitPointsMax;

        sightDistance = MathF.Min(5 + levelsBefore * 0.06f, 6) * EnemiesBalance.GetEnemySightFactor(weapon)
            * (simpleControls ? EnemiesBalance.ENEMYSIGHTDISTANCE_SIMPLE : EnemiesBalance.ENEMYSIGHTDISTANCE_ARCADE);
        currentSightDistance = tellOthersDistance = sightDistance;
        hurrySightDistance = sightDistance * (isTurret ? 1.5f : 1.2f);
        alertDistance = sightDistance * 2;
        currentSightAngle = simpleControls ? EnemiesBalance.ENEMYSIGHTANGLE_SIMPLE : EnemiesBalance.ENEMYSIGHTANGLE_ARCADE;
        sightAngle = currentSightAngle * 1.5f;

        turretRotationFactorHurry = MathF.Min(5 + levelsBefore * 0.17f, 8) * EnemiesBalance.GetEnemyTurretSpeedFactor(weapon) * (isTurret ? 0.5f : 1);
        moveForceHurry = IsKamikaze ? MathF.Min(35 + levelsBefore * 0.2f, 45) : MathF.Min(16 + levelsBefore * 0.4f, 30);
        moneyToDispense = weapon == gold ? 0 : MoneyLootCounter.GetEnemyMoneyLoot(forSurvival: false) * (isBoss ? 3 : 1);
    }

    // --- for its weapon and for effects ---

    public Vector3 GetBarrelPoint() => avatars?.Turret.GetBarrelPoint() ?? TankBase.Position + (TankTurret.Up * 0.5f).AtZ(0);
    /// <summary>Where spent shells leave the turret.</summary>
    public SceneObject GetSleevesEmitPointTransform() => avatars?.Turret.GetSleevesEmitPoint() ?? TankTurret;
    public Vector3 GetEmojiPosition() => TankBase.Position + new Vector3(0, GlobalCommons.EnemyEmojiOffset, 0);
    /// <summary>The shot's recoil.</summary>
    public void SetMaxTurretShiftFactor() => turretShiftFactor = GlobalCommons.MaxTankTurretShiftFactor;
}
