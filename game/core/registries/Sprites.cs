namespace Bravura.Game;

/// <summary>A picture that code puts on things while the game runs. Its sprite is null if assets/pictures has none of that name.</summary>
public sealed class SpriteInfo(string path)
{
    public string SpritePath => path;
    public Sprite? _Sprite => Sprite.Load(path);
}

/// <summary>A picture with a twin for the tilted look. Which one is shown follows the player's choice at each look-up.</summary>
public sealed record SpriteResolver(SpriteInfo Flat, SpriteInfo Perspective)
{
    public SpriteInfo SpriteInfo => Profile.PerspectiveModeEnabled ? Perspective : Flat;
}

/// <summary>The pictures that code puts on things while the game runs, by name. The app keeps one: <see cref="GlobalCommons.Sprites"/>.</summary>
public sealed class Sprites
{
    public readonly SpriteInfo CheckboxChecked = new("Sprites/UI/CheckboxChecked");
    public readonly SpriteInfo CheckboxUnchecked = new("Sprites/UI/CheckboxUnchecked");
    public readonly SpriteInfo RoundSwitchLeft = new("Sprites/UI/RoundSwitchLeft");
    public readonly SpriteInfo RoundSwitchRight = new("Sprites/UI/RoundSwitchRight");
    public readonly SpriteInfo UIArrow = new("Sprites/UI/UIArrow");
    public readonly SpriteInfo UIArrowEmpty = new("Sprites/UI/UIArrowEmpty");
    public readonly SpriteInfo UnfavoriteButton = new("Sprites/UI/UnfavoriteButton");
    public readonly SpriteInfo FavoriteButton = new("Sprites/UI/FavoriteButton");
    public readonly SpriteInfo RadioChecked = new("Sprites/UI/RadioChecked");
    public readonly SpriteInfo RadioUnchecked = new("Sprites/UI/RadioUnchecked");
    public readonly SpriteInfo EnemyVisionButtonDisabled = new("Sprites/UI/EnemyVisibilityInactiveSquare");
    public readonly SpriteInfo EnemyVisionButtonEnabled = new("Sprites/UI/EnemyVisibilityActiveSquare");
    public readonly SpriteInfo GameplayButtonPressed = new("Sprites/Gameplay/buttonOnUpperLayer");
    public readonly SpriteInfo GameplayButtonUnpressed = new("Sprites/Gameplay/buttonOffUpperLayer");
    public readonly SpriteInfo ParticlesSpriteSheetPerspective = new("Sprites/Gameplay/ParticlesSpriteSheetPerspective");
    public readonly SpriteInfo DesertTile = new("Sprites/Gameplay/DesertTile");
    public readonly SpriteInfo GrassTile = new("Sprites/Gameplay/GrassTile");
    public readonly SpriteInfo SnowTile = new("Sprites/Gameplay/SnowTile");

    public readonly SpriteInfo AmmoUpPerkIcon = new("Sprites/UI/PerkIcons/AmmoUp");
    public readonly SpriteInfo ArmorUpPerkIcon = new("Sprites/UI/PerkIcons/ArmorUp");
    public readonly SpriteInfo BackwardsShotPerkIcon = new("Sprites/UI/PerkIcons/BackwardsShot");
    public readonly SpriteInfo DamageUpPerkIcon = new("Sprites/UI/PerkIcons/DamageUp");
    public readonly SpriteInfo FastBulletsPerkIcon = new("Sprites/UI/PerkIcons/FastBullets");
    public readonly SpriteInfo FireBulletsPerkIcon = new("Sprites/UI/PerkIcons/FireBullets");
    public readonly SpriteInfo MoreCoinsPerkIcon = new("Sprites/UI/PerkIcons/MoreCoins");
    public readonly SpriteInfo RagePerkIcon = new("Sprites/UI/PerkIcons/Rage");
    public readonly SpriteInfo ShootingSpeedPerkIcon = new("Sprites/UI/PerkIcons/ShootingSpeed");
    public readonly SpriteInfo SideShotsPerkIcon = new("Sprites/UI/PerkIcons/SideShots");
    public readonly SpriteInfo SlowEnemiesPerkIcon = new("Sprites/UI/PerkIcons/SlowEnemies");
    public readonly SpriteInfo SlowEnemyBulletsPerkIcon = new("Sprites/UI/PerkIcons/SlowEnemyBullets");
    public readonly SpriteInfo ShortsightedEnemiesPerkIcon = new("Sprites/UI/PerkIcons/ShortsightedEnemies");
    public readonly SpriteInfo XRayVisionPerkIcon = new("Sprites/UI/PerkIcons/XRayVision");

    public readonly SpriteResolver Armor = WeaponIcon("Armor");
    public readonly SpriteResolver Speed = WeaponIcon("Speed");
    public readonly SpriteResolver Suicide = new(new("Sprites/UI/WeaponIcons/Spawner_objective"), new("Sprites/UI/WeaponIcons/Spawner_objective"));

    public readonly SpriteInfo WhitePix = new("Sprites/WhitePix");
    public readonly SpriteInfo TankmanSmiling = new("Sprites/Tankman/TankmanSmiling");

    /// <summary>By <see cref="LittleTarget.TargetTypes"/>.</summary>
    public readonly SpriteInfo[] ObjectiveSprites =
    [
        new("Sprites/Gameplay/Objectives/Money_objective"),
        new("Sprites/Gameplay/Objectives/Spawner_objective"),
        new("Sprites/Gameplay/Objectives/Tank_objective"),
        new("Sprites/Gameplay/Objectives/Crate_objective"),
        new("Sprites/Gameplay/Objectives/Blocks_objective"),
        new("Sprites/Gameplay/Objectives/Barrel_objective"),
        new("Sprites/Gameplay/Objectives/Turret_objective"),
    ];

    /// <summary>Spawner of level 1 to 11, at index level - 1.</summary>
    public readonly SpriteInfo[] Spawners = [.. Enumerable.Range(1, 11).Select(level => new SpriteInfo($"Sprites/Gameplay/Spawners/Spawner{level}"))];
    public readonly SpriteInfo[] SpawnersDamaged =
        [.. Enumerable.Range(1, 11).Select(level => new SpriteInfo($"Sprites/Gameplay/Spawners/SpawnerDamaged{level}"))];

    // Two frames of running tracks each
    public readonly SpriteInfo[] BossBase_Blaster = BossBase("Blaster");
    public readonly SpriteInfo[] BossBase_Cannon = BossBase("Cannon");
    public readonly SpriteInfo[] BossBase_HomingRocket = BossBase("HomingRocket");
    public readonly SpriteInfo[] BossBase_Laser = BossBase("Laser");
    public readonly SpriteInfo[] BossBase_Machinegun = BossBase("Machinegun");
    public readonly SpriteInfo[] BossBase_Minigun = BossBase("Minigun");
    public readonly SpriteInfo[] BossBase_Prism = BossBase("Railgun"); // a boss with a shocker stands on the railgun's hull
    public readonly SpriteInfo[] BossBase_Railgun = BossBase("Railgun");
    public readonly SpriteInfo[] BossBase_Ricochet = BossBase("Ricochet");
    public readonly SpriteInfo[] BossBase_Shotgun = BossBase("Shotgun");

    public readonly SpriteInfo BossTurret_Blaster = new("Sprites/Gameplay/Bosses/BossTurret_Blaster");
    public readonly SpriteInfo BossTurret_Cannon = new("Sprites/Gameplay/Bosses/BossTurret_Cannon");
    public readonly SpriteInfo BossTurret_Flamethrower = new("Sprites/Gameplay/Bosses/BossTurret_Flamethrower");
    public readonly SpriteInfo BossTurret_HomingRocket = new("Sprites/Gameplay/Bosses/BossTurret_HomingRocket");
    public readonly SpriteInfo BossTurret_Laser = new("Sprites/Gameplay/Bosses/BossTurret_Laser");
    public readonly SpriteInfo BossTurret_Machinegun = new("Sprites/Gameplay/Bosses/BossTurret_Machinegun");
    public readonly SpriteInfo BossTurret_Minigun = new("Sprites/Gameplay/Bosses/BossTurret_Minigun");
    public readonly SpriteInfo BossTurret_Prism = new("Sprites/Gameplay/Bosses/BossTurret_Prism");
    public readonly SpriteInfo BossTurret_Railgun = new("Sprites/Gameplay/Bosses/BossTurret_Railgun");
    public readonly SpriteInfo BossTurret_Ricochet = new("Sprites/Gameplay/Bosses/BossTurret_Ricochet");
    public readonly SpriteInfo BossTurret_Shotgun = new("Sprites/Gameplay/Bosses/BossTurret_Shotgun");

    public readonly SpriteInfo LevelGoal = new("Sprites/Editor/LevelGoal");
    public readonly SpriteInfo Bulldoze = new("Sprites/Editor/Bulldoze");
    public readonly SpriteInfo MultiplayerPlayerSpawn = new("Sprites/Editor/PlayerSpawnPoint");
    public readonly SpriteInfo EditorMultiplayerHP = new("Sprites/Editor/HealthBonus");
    public readonly SpriteInfo EditorMultiplayerDoubleDamage = new("Sprites/Editor/DoubleDamageBonus");
    public readonly SpriteInfo EditorMultiplayerShotgunAmmo = new("Sprites/Editor/ShotgunAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerMinigunAmmo = new("Sprites/Editor/MinigunAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerCannonAmmo = new("Sprites/Editor/CannonAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerHomingRocketAmmo = new("Sprites/Editor/HomingRocketAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerMinesAmmo = new("Sprites/Editor/MineAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerGuidedRocketAmmo = new("Sprites/Editor/GuidedRocketAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerLaserAmmo = new("Sprites/Editor/LaserAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerRailgunAmmo = new("Sprites/Editor/RailgunAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerRicochetAmmo = new("Sprites/Editor/RicochetAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerTripleAmmo = new("Sprites/Editor/BlasterAmmoBonus");
    public readonly SpriteInfo EditorMultiplayerShockerAmmo = new("Sprites/Editor/PrismaAmmoBonus");

    public readonly SpriteResolver blasterWeaponIcon = WeaponIcon("Blaster");
    public readonly SpriteResolver cannonWeaponIcon = WeaponIcon("Cannon");
    public readonly SpriteResolver guidedRocketWeaponIcon = WeaponIcon("GuidedRocket");
    public readonly SpriteResolver hommingRocketWeaponIcon = WeaponIcon("HommingRocket");
    public readonly SpriteResolver laserWeaponIcon = WeaponIcon("Laser");
    public readonly SpriteResolver machinegunWeaponIcon = WeaponIcon("Machinegun");
    public readonly SpriteResolver mineWeaponIcon = WeaponIcon("Mine");
    public readonly SpriteResolver minigunWeaponIcon = WeaponIcon("Minigun");
    public readonly SpriteResolver prismWeaponIcon = WeaponIcon("Prism");
    public readonly SpriteResolver railGunWeaponIcon = WeaponIcon("RailGun");
    public readonly SpriteResolver ricochetWeaponIcon = WeaponIcon("Ricochet");
    public readonly SpriteResolver shotgunWeaponIcon = WeaponIcon("Shotgun");
    public readonly SpriteResolver flamethrowerWeaponIcon = WeaponIcon("Flamethrower");

    public readonly SpriteInfo New3DFloorsDesert2 = new("Sprites/New3DFloors/New3DFloorsDesert2");
    public readonly SpriteInfo New3DFloorsDesert3 = new("Sprites/New3DFloors/New3DFloorsDesert3");
    public readonly SpriteInfo New3DFloorsSnow2 = new("Sprites/New3DFloors/New3DFloorsSnow2");
    public readonly SpriteInfo New3DFloorsSnow3 = new("Sprites/New3DFloors/New3DFloorsSnow3");
    public readonly SpriteInfo New3DFloorsSummer1 = new("Sprites/New3DFloors/New3DFloorsSummer1");
    public readonly SpriteInfo New3DFloorsSummer3 = new("Sprites/New3DFloors/New3DFloorsSummer3");

    public readonly Dictionary<PerksState.PerkType, SpriteInfo> SpriteIcons;
    public readonly Dictionary<WeaponTypes, SpriteResolver> WeaponSprites;
    public readonly Dictionary<GameplayTextMessagesController.GameplayTextIconType, SpriteResolver> GameplayTextIconSprites;

    public Sprites()
    {
        SpriteIcons = new()
        {
            [PerksState.PerkType.AmmoUp] = AmmoUpPerkIcon,
            [PerksState.PerkType.ArmorUp] = ArmorUpPerkIcon,
            [PerksState.PerkType.BackwardsShot] = BackwardsShotPerkIcon,
            [PerksState.PerkType.DamageUp] = DamageUpPerkIcon,
            [PerksState.PerkType.FastBullets] = FastBulletsPerkIcon,
            [PerksState.PerkType.FireBullets] = FireBulletsPerkIcon,
            [PerksState.PerkType.MoreCoins] = MoreCoinsPerkIcon,
            [PerksState.PerkType.Rage] = RagePerkIcon,
            [PerksState.PerkType.ShootingSpeed] = ShootingSpeedPerkIcon,
            [PerksState.PerkType.SideShots] = SideShotsPerkIcon,
            [PerksState.PerkType.SlowEnemies] = SlowEnemiesPerkIcon,
            [PerksState.PerkType.SlowEnemyBullets] = SlowEnemyBulletsPerkIcon,
            [PerksState.PerkType.ShortsightedEnemies] = ShortsightedEnemiesPerkIcon,
            [PerksState.PerkType.XRayVision] = XRayVisionPerkIcon,
        };
        WeaponSprites = new()
        {
            [WeaponTypes.machinegun] = machinegunWeaponIcon,
            [WeaponTypes.shotgun] = shotgunWeaponIcon,
            [WeaponTypes.minigun] = minigunWeaponIcon,
            [WeaponTypes.cannon] = cannonWeaponIcon,
            [WeaponTypes.homingRocket] = hommingRocketWeaponIcon,
            [WeaponTypes.mines] = mineWeaponIcon,
            [WeaponTypes.guidedRocket] = guidedRocketWeaponIcon,
            [WeaponTypes.laser] = laserWeaponIcon,
            [WeaponTypes.railgun] = railGunWeaponIcon,
            [WeaponTypes.suicide] = Suicide,
            [WeaponTypes.ricochet] = ricochetWeaponIcon,
            [WeaponTypes.triple] = blasterWeaponIcon,
            [WeaponTypes.shocker] = prismWeaponIcon,
            [WeaponTypes.flamethrower] = flamethrowerWeaponIcon,
        };
        GameplayTextIconSprites = new()
        {
            [GameplayTextMessagesController.GameplayTextIconType.armor] = Armor,
            [GameplayTextMessagesController.GameplayTextIconType.speed] = Speed,
        };
    }

    static SpriteResolver WeaponIcon(string name) => new(new($"Sprites/UI/WeaponIcons/{name}"), new($"Sprites/UI/NewWeaponIcons/{name}"));

    static SpriteInfo[] BossBase(string name) => [new($"Sprites/Gameplay/Bosses/BossBase_{name}1"), new($"Sprites/Gameplay/Bosses/BossBase_{name}2")];

    public Sprite? GetPerkIcon(PerksState.PerkType perk) => SpriteIcons[perk]._Sprite;

    /// <summary>Weapons that nobody carries, gold and random, show the machinegun.</summary>
    public Sprite? GetWeaponSprite(WeaponTypes weapon) => WeaponSprites.GetValueOrDefault(weapon, machinegunWeaponIcon).SpriteInfo._Sprite;

    public Sprite? GetSpriteForGameplayTextIcon(GameplayTextMessagesController.GameplayTextIconType icon) =>
        GameplayTextIconSprites.GetValueOrDefault(icon, Suicide).SpriteInfo._Sprite;

    /// <summary>Weapons without a turret for bosses show the machinegun's.</summary>
    public Sprite? GetBossTurretSpriteForEnemy(WeaponTypes weapon) => (weapon switch
    {
        WeaponTypes.machinegun => BossTurret_Machinegun,
        WeaponTypes.shotgun => BossTurret_Shotgun,
        WeaponTypes.minigun => BossTurret_Minigun,
        WeaponTypes.cannon => BossTurret_Cannon,
        WeaponTypes.homingRocket => BossTurret_HomingRocket,
        WeaponTypes.laser => BossTurret_Laser,
        WeaponTypes.railgun => BossTurret_Railgun,
        WeaponTypes.ricochet => BossTurret_Ricochet,
        WeaponTypes.triple => BossTurret_Blaster,
        WeaponTypes.shocker => BossTurret_Prism,
        WeaponTypes.flamethrower => BossTurret_Flamethrower,
        _ => new($"boss-turret-{weapon.PictureName()}"),
    })._Sprite ?? BossTurret_Machinegun._Sprite;

    /// <summary>The two frames of its running tracks. Weapons without a hull for bosses, as the flamethrower, turn on the machinegun's.</summary>
    public Sprite?[] GetBossBaseSpritesForEnemy(WeaponTypes weapon)
    {
        var frames = weapon switch
        {
            WeaponTypes.shotgun => BossBase_Shotgun,
            WeaponTypes.minigun => BossBase_Minigun,
            WeaponTypes.cannon => BossBase_Cannon,
            WeaponTypes.homingRocket => BossBase_HomingRocket,
            WeaponTypes.laser => BossBase_Laser,
            WeaponTypes.railgun => BossBase_Railgun,
            WeaponTypes.ricochet => BossBase_Ricochet,
            WeaponTypes.triple => BossBase_Blaster,
            WeaponTypes.shocker => BossBase_Prism,
            _ => BossBase_Machinegun,
        };
        return [frames[0]._Sprite, frames[1]._Sprite];
    }
}
