using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Game;

// What happens when the player's tank touches it
public partial class BonusController
{
    // Where the display shows what was gained, from the middle of its lower edge
    static readonly Vector2 FLYOUTPOSITION_AMMO = new(178, 36), FLYOUTPOSITION_HP = new(-178, 36), FLYOUTPOSITION_ACTIVEBONUS = new(0, 574);

    static readonly Dictionary<BonusType, WeaponTypes> WeaponBonusToWeaponType = new()
    {
        [ShotgunWeapon] = WeaponTypes.shotgun,
        [RicochetWeapon] = WeaponTypes.ricochet,
        [TripleWeapon] = WeaponTypes.triple,
        [ShockWeapon] = WeaponTypes.shocker,
        [MinigunWeapon] = WeaponTypes.minigun,
        [CannonWeapon] = WeaponTypes.cannon,
        [HomingRocketWeapon] = WeaponTypes.homingRocket,
        [LaserWeapon] = WeaponTypes.laser,
        [GuidedRocketWeapon] = WeaponTypes.guidedRocket,
        [RailgunWeapon] = WeaponTypes.railgun,
        [MinesWeapon] = WeaponTypes.mines,
        [MachinegunWeapon] = WeaponTypes.machinegun,
        [FlamethrowerWeapon] = WeaponTypes.flamethrower,
    };

    internal static readonly Dictionary<BonusType, WeaponTypes> ammoBonusToWeaponType = new()
    {
        [ShotgunAmmoBonus] = WeaponTypes.shotgun,
        [RicochetAmmoBonus] = WeaponTypes.ricochet,
        [TripleAmmoBonus] = WeaponTypes.triple,
        [ShockAmmoBonus] = WeaponTypes.shocker,
        [MinigunAmmoBonus] = WeaponTypes.minigun,
        [CannonAmmoBonus] = WeaponTypes.cannon,
        [HomingRocketAmmoBonus] = WeaponTypes.homingRocket,
        [LaserAmmoBonus] = WeaponTypes.laser,
        [GuidedRocketAmmoBonus] = WeaponTypes.guidedRocket,
        [RailgunAmmoBonus] = WeaponTypes.railgun,
        [MinesAmmoBonus] = WeaponTypes.mines,
        [FlamethrowerAmmoBonus] = WeaponTypes.flamethrower,
    };

    protected override void ContactStarted(Contact contact) => ProcessContact(contact.Other.Owner);
    protected override void TriggerEntered(Collider other) => ProcessContact(other.Owner);
    // An unhurt tank refuses health, but takes it when it is hurt while it stands there
    protected override void TriggerStayed(Collider other) => ProcessContact(other.Owner);

    public void ProcessContact(SceneObject other)
    {
        if (PickedUp || other.Layer != PhysicsLayers.PlayersTankBase.LayerId || Player.PlayerDead || !Collect()) return;
        PickedUp = true;
        CreateFlyoff();
        DestroyBonus();
    }

    /// <summary>False if the tank has no use for it: then it stays.</summary>
    bool Collect()
    {
        if (WeaponBonusToWeaponType.TryGetValue(bonusType, out var weapon))
        {
            PlayBonusSpecificPickupSound(bonusType);
            Gameplay.weaponsController.ProcessSkirmishWeaponPickup(weapon);
            ShowAmmoBonusPickupEffect();
            if (Session != null) return true; // in a match each weapon has one level only
            ShowLevel(Gameplay.weaponsController.WeaponsLevels[(int)weapon], GameplayTextMessagesController.WeaponTypeToGameplayTextIconType(weapon));
            return true;
        }
        if (ammoBonusToWeaponType.TryGetValue(bonusType, out weapon))
        {
            Sound.PlayAmmoPickupSound();
            ShowAmmoBonusPickupEffect();
            Gameplay.weaponsController.CollectAmmoBonus(weapon);
            return true;
        }
        switch (bonusType)
        {
            case coinBonus: CollectCoin(10); break;
            case bronzeCoinBonus: CollectCoin(GlobalBalance.COINVALUE_BRONZE); break;
            case goldenCoinBonus: CollectCoin(GlobalBalance.COINVALUE_GOLDEN); break;
            case platinumCoinBonus: CollectCoin(GlobalBalance.COINVALUE_PLATINUM); break;
            case healthBonus:
                if (Player.HPPercentage >= 1 && Session == null) return false;
                ShowBoost();
                Player.PickupHealthBonus();
                Effects.CreateHealEffect(Player.TankBase.Position);
                break;
            case freezeBonus:
                ShowBoost();
                LevelState.FreezeEnemies();
                Player.ObjectOnFireProcessor.Extinguish();
                break;
            case bombBonus when view == null: ExplodeBomb(); break;
            case invisibilityBonus:
                ShowBoost();
                LevelState.ProcessInvisibilityPickup();
                break;
            case doubleDamageBonus:
                ShowBoost();
                LevelState.ProcessDoubleDamagePickup();
                break;
            case revealMapBonus:
                ShowBoost();
                Gameplay.gameplayUIController.FlashScreen(force: false);
                Gameplay.visibilityController!.SlowlyRevealAll();
                break;
            case skirmishModeArmorBonus when Session == null: // a match sets armour and speed for level 0 only: an upgrade would do harm
                PlayBonusSpecificPickupSound(bonusType);
                Player.UpgradeTankArmor();
                ShowLevel(Player.CurrentArmorLevel, GameplayTextMessagesController.GameplayTextIconType.armor);
                Player.PickupHealthBonus();
                ShowAmmoBonusPickupEffect();
                break;
            case skirmishModeSpeedBonus when Session == null:
                PlayBonusSpecificPickupSound(bonusType);
                Player.UpgradeTankSpeed();
                ShowLevel(Player.CurrentSpeedLevel, GameplayTextMessagesController.GameplayTextIconType.speed);
                ShowAmmoBonusPickupEffect();
                break;
        }
        return true;
    }

    void CollectCoin(int money)
    {
        Gameplay.objectPools.InitializeLight(Owner.Position, null, 0.5f, 2, 0.15f);
        PlayBonusSpecificPickupSound(bonusType);
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.CoinsCollected);
        LevelState.currentGameStats?.PickupMoney(money, showUIText: true);
        if (bonusType != coinBonus) Effects.SpawnCoinFlyoffEffect(Owner.Position, bonusType);
    }

    /// <summary>Sound, jolt and flash of a pickup that helps the player.</summary>
    void ShowBoost()
    {
        PlayBonusSpecificPickupSound(bonusType);
        Gameplay.cameraController.ShakeCamera(CameraController.SHAKE_MEDIUM);
        Effects.CreateSpawnerSpawnEffect(Player.TankBase.Position);
    }

    /// <summary>In the tilted look nothing flies off to the display: a flash tells that it was taken.</summary>
    void ShowAmmoBonusPickupEffect()
    {
        if (TiltedLook) Effects.CreateSpawnerSpawnEffect((Owner.Position + Player.TankBase.Position) / 2);
    }

    static void ShowLevel(int level, GameplayTextMessagesController.GameplayTextIconType icon) =>
        Gameplay.GameplayTextMessagesController.ShowMessage("", "lvl" + level, icon);

    public static void PlayBonusSpecificPickupSound(BonusType bonusType)
    {
        switch (bonusType)
        {
            case coinBonus or bronzeCoinBonus or goldenCoinBonus or platinumCoinBonus: Sound.PlayCoinPickupSound(); break;
            case healthBonus: Sound.PlayHealthPickupSound(); break;
            case freezeBonus: Sound.PlayCrateFreezeSound(); break;
            case bombBonus or FlamethrowerAmmoBonus: break;
            case invisibilityBonus or doubleDamageBonus: Sound.PlayBonusPickupSound(); break;
            case revealMapBonus:
                Sound.PlayBonusPickupSound();
                Sound.PlayRadarBonusSound();
                break;
            default: Sound.PlayAmmoPickupSound(); break;
        }
    }

    /// <summary>Its picture flies to that part of the display which shows the gain.</summary>
    void CreateFlyoff()
    {
        if (TiltedLook || isCoin || bonusType is coinBonus or bombBonus) return;
        var target = bonusType switch
        {
            healthBonus or skirmishModeArmorBonus or skirmishModeSpeedBonus => FLYOUTPOSITION_HP,
            freezeBonus or invisibilityBonus or doubleDamageBonus or revealMapBonus => FLYOUTPOSITION_ACTIVEBONUS,
            _ => FLYOUTPOSITION_AMMO,
        };
        Templates.BonusFlyoffImageTemplate.Spawn(Gameplay.canvas.Owner).Need<BonusFlyoff>().InitFlyoff(Owner.Position, target, bonusSR.Sprite);
    }
}
