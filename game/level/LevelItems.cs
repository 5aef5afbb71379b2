using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.LevelItem.Kinds;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>One row for each character of a level: its picture in the editor, the key of its name there, and what is built for it.</summary>
public static class LevelItems
{
    sealed record Row(string? Picture = null, string? NameKey = null, LevelItem? Builds = null);

    const string PortalPicture = "portal/#a25bf2";

    static readonly Sprites sprites = new(); // not the app's: these rows are read without an app too

    static readonly Dictionary<char, Row> rows = new()
    {
        // The builder places these itself
        [ClearChar] = new("editor-floor", "EditorItemDescription27"), // lighter than the editor's background: EditorItem.UpdateColor darkens it to match
        [BushChar] = new("bush-summer", "EditorItemDescription31"),
        [PlayerSpawnChar] = new("editor-player-spawn", "EditorItemDescription30"),

        // Walls that break
        [WallChar] = new("wall-brick", "EditorItemDescription22", new(Wall, Templates.BrickWall2D, Templates.brickWall)),
        [WallHarderChar] = new("wall-hard", "EditorItemDescription23", new(Wall, Templates.HarderBrickWall2D, Templates.harderBrickWall)),
        [SpecWallChar] = new("wall-special", "EditorItemDescription26", new(Wall, Templates.SpecialWall2D, Templates.specialWall)),
        [WoodenBlockChar] = new("wall-wood", "EditorItemDescriptionWoodblock", new(Wall, Templates.WoodenWall2D, Templates.woodenWall)),
        [IndestructableWallCrackedChar] = new("wall-steel-cracked", "EditorItemDescription25",
            new(Wall, Templates.CrackedIndestructibleWall2D, Templates.crackedIndestructableWall)),
        [CornerTopRightChar] = new("wall-brick-corner-top", "EditorItemDescription22",
            new(Wall, Templates.CornerTopRight2D, Templates.cornerTopRight)),
        [CornerTopLeftChar] = new("wall-brick-corner-top-left", "EditorItemDescription22",
            new(Wall, Templates.CornerTopLeft2D, Templates.cornerTopLeft)),
        [CornerBottomRightChar] = new("wall-brick-corner-bottom", "EditorItemDescription22",
            new(Wall, Templates.CornerBottomRight2D, Templates.cornerBottomRight)),
        [CornerBottomLeftChar] = new("wall-brick-corner-bottom-left", "EditorItemDescription22",
            new(Wall, Templates.CornerBottomLeft2D, Templates.cornerBottomLeft)),

        // Walls that last
        [IndestructableWallChar] = new("wall-steel", "EditorItemDescription24",
            new(Steel, Templates.IndestructableWall2D, Templates.indestructableWall)),
        [IndestructibleCornerTopRightChar] = new("wall-steel-corner-top", "EditorItemDescription24",
            new(Steel, Templates.IndestructibleCornerTopRight2D, Templates.indestructibleCornerTopRight)),
        [IndestructibleCornerTopLeftChar] = new("wall-steel-corner-top-left", "EditorItemDescription24",
            new(Steel, Templates.IndestructibleCornerTopLeft2D, Templates.indestructibleCornerTopLeft)),
        [IndestructibleCornerBottomRightChar] = new("wall-steel-corner-bottom", "EditorItemDescription24",
            new(Steel, Templates.IndestructibleCornerBottomRight2D, Templates.indestructibleCornerBottomRight)),
        [IndestructibleCornerBottomLeftChar] = new("wall-steel-corner-bottom-left", "EditorItemDescription24",
            new(Steel, Templates.IndestructibleCornerBottomLeft2D, Templates.indestructibleCornerBottomLeft)),

        // Things on the floor
        [ExplosiveBarrelChar] = new("barrel-exploding", "EditorItemDescription29",
            new(Thing, Templates.ExplodingBarrel2D, Templates.explodingBarrelTemplate)),
        [Boulder] = new("boulder", "EditorBoulderDesc", new(Thing, Templates.Boulder2D, Templates.Boulder)),
        [PitfallChar] = new("pit", "EditorPitfallDesc", new(Thing, Templates.PitfallTile)),
        [LevelGoal] = new(sprites.LevelGoal.SpritePath, "LevelTargetTxt",
            new(Thing, Templates.LevelGoal2D, Templates.LevelGoal) { SetUp = goal => Gameplay.levelGoalTransform = goal }),

        // Crates
        [BonusCrateChar] = new("crate-bonus", "EditorItemDescription28", Crate()),
        [SpecialPrizeCrateChar] =
            new(Builds: Crate() with { SetUp = crate => crate.Need<DestructableObstacleController>().InitSpecialPrizeCrate() }),
        [BonusCrate_HealthChar] = new(OnCrate("pickup-health"), "TutorialBonusRepairUnit", Crate(healthBonus)),
        [BonusCrate_FreezeChar] = new(OnCrate("pickup-blank/railgun", "icon-freeze"), "TutorialBonusFreeze", Crate(freezeBonus)),
        [BonusCrate_BombChar] = new(OnCrate("pickup-blank/red", "pickup-bomb-1"), "EditorItemDescriptionBomb", Crate(bombBonus)),
        [BonusCrate_ShotgunAmmoChar] = new(OnCrate("pickup-ammo-shotgun"), "BonusShotgunAmmo", Crate(ShotgunAmmoBonus)),
        [BonusCrate_RicochetAmmoChar] = new(OnCrate("pickup-ammo-ricochet"), "BonusRicochetAmmo", Crate(RicochetAmmoBonus)),
        [BonusCrate_TripleAmmoChar] = new(OnCrate("pickup-ammo-triple"), "BonusBlasterAmmo", Crate(TripleAmmoBonus)),
        [BonusCrate_ShockAmmoChar] = new(OnCrate("pickup-ammo-shocker"), "BonusPrismAmmo", Crate(ShockAmmoBonus)),
        [BonusCrate_MinigunAmmoChar] = new(OnCrate("pickup-ammo-minigun"), "BonusMinigunAmmo", Crate(MinigunAmmoBonus)),
        [BonusCrate_CannonAmmoChar] = new(OnCrate("pickup-ammo-cannon"), "BonusCannonAmmo", Crate(CannonAmmoBonus)),
        [BonusCrate_HomingRocketAmmoChar] = new(OnCrate("pickup-ammo-homing-rocket"), "BonusHomingMissileAmmo", Crate(HomingRocketAmmoBonus)),
        [BonusCrate_LaserAmmoChar] = new(OnCrate("pickup-ammo-laser"), "BonusLaserAmmo", Crate(LaserAmmoBonus)),
        [BonusCrate_GuidedRocketAmmoChar] = new(OnCrate("pickup-ammo-guided-rocket"), "BonusGuidedMissileAmmo", Crate(GuidedRocketAmmoBonus)),
        [BonusCrate_RailgunAmmoChar] = new(OnCrate("pickup-ammo-railgun"), "BonusRailgunAmmo", Crate(RailgunAmmoBonus)),
        [BonusCrate_MinesAmmoChar] = new(OnCrate("pickup-ammo-mines"), "BonusMinesAmmo", Crate(MinesAmmoBonus)),
        [BonusCrate_FlamethrowerAmmoChar] = new(OnCrate("pickup-ammo-flamethrower"), "BonusFlamethrowerAmmo", Crate(FlamethrowerAmmoBonus)),
        [BonusCrate_InvisibilityChar] = new(OnCrate("pickup-blank/violet", "icon-invisibility"), "TutorialBonusCloak", Crate(invisibilityBonus)),
        [BonusCrate_DoubleDamageChar] = new(OnCrate("pickup-blank/gold", "icon-double-damage"), "TutorialBonusDoubleDamage",
            Crate(doubleDamageBonus)),
        [BonusCrate_RevealMapChar] = new(OnCrate("pickup-blank/laser", "icon-vision"), "TutorialBonusRevealMap", Crate(revealMapBonus)),

        // Pickups that replace the player's own upgrades
        [SinglePlayerArmor] = new("pickup-armor", "UpgradeArmorHeaderTxt", new(Fixture, Templates.SkirmishArmorBonus)),
        [SinglePlayerSpeed] = new("pickup-speed", "UpgradeSpeedHeaderTxt", new(Fixture, Templates.SkirmishSpeedBonus)),
        [SinglePlayerMachinegun] = new("pickup-weapon-machinegun", "UpgradeMachinegunHeaderTxt", new(Fixture, Templates.machinegunWeaponBonus)),
        [SinglePlayerShotgun] = new("pickup-weapon-shotgun", "UpgradeShotgunHeaderTxt", new(Fixture, Templates.shotgunWeaponBonus)),
        [SinglePlayerMinigun] = new("pickup-weapon-minigun", "UpgradeMinigunHeaderTxt", new(Fixture, Templates.minigunWeaponBonus)),
        [SinglePlayerCannon] = new("pickup-weapon-cannon", "UpgradeCannonHeaderTxt", new(Fixture, Templates.cannonWeaponBonus)),
        [SinglePlayerHoming] = new("pickup-weapon-homing-rocket", "UpgradeHomingMslHeaderTxt", new(Fixture, Templates.homingRocketWeaponBonus)),
        [SinglePlayerMine] = new("pickup-weapon-mines", "UpgradeMinesHeaderTxt", new(Fixture, Templates.minesWeaponBonus)),
        [SinglePlayerGuided] = new("pickup-weapon-guided-rocket", "UpgradeGuidedMslHeaderTxt", new(Fixture, Templates.guidedRocketWeaponBonus)),
        [SinglePlayerLaser] = new("pickup-weapon-laser", "UpgradeLaserHeaderTxt", new(Fixture, Templates.laserWeaponBonus)),
        [SinglePlayerRailgun] = new("pickup-weapon-railgun", "UpgradeRailgunHeaderTxt", new(Fixture, Templates.railgunWeaponBonus)),
        [SinglePlayerRicochet] = new("pickup-weapon-ricochet", "UpgradeRicochetHeaderTxt", new(Fixture, Templates.RicochetWeaponBonus)),
        [SinglePlayerBlaster] = new("pickup-weapon-triple", "UpgradeTripleHeaderTxt", new(Fixture, Templates.TripleWeaponBonus)),
        [SinglePlayerPrism] = new("pickup-weapon-shocker", "UpgradeShockerHeaderTxt", new(Fixture, Templates.ShockWeaponBonus)),
        [SinglePlayerFlamethrower] = new("pickup-weapon-flamethrower", "UpgradeFlamethrowerHeaderTxt",
            new(Fixture, Templates.flamethrowerWeaponBonus)),

        // Switches and what they move: each needs a record, which tells what it switches and how
        [PressChar] = new("editor-ram", "EditorPressDesc", new(Switchable, Templates.GameplayPress2D, Templates.GameplayPress)),
        [SPECCHAR_LASERSHOOTER] = new("editor-laser-shooter", "EditorLaserShooterDesc",
            new(Switchable, Templates.LaserShooter2D, Templates.LaserShooter)),
        [LaserMirrorChar] = new("laser-mirror", "EditorLaserMirrorDesc", new(Switchable, Templates.LaserMirror2D, Templates.LaserMirror)),
        [RoundMirrorChar] = new("laser-mirror-round", "EditorLaserMirrorDesc",
            new(Switchable, Templates.LaserMirrorRound2D, Templates.LaserMirrorRound)),
        [SquareMirrorChar] = new("laser-mirror-square", "EditorLaserMirrorDesc",
            new(Switchable, Templates.LaserMirrorSquare2D, Templates.LaserMirrorSquare)),
        [DirectionalLaserTargetChar] = new("editor-laser-target", "EditorLaserTargetDesc", new(Switchable, Templates.LaserShooterTarget)),
        [RoundLaserTargetChar] = new("editor-laser-target-round", "EditorLaserTargetDesc",
            new(Switchable, Templates.RoundLaserShooterTarget2D, Templates.RoundLaserShooterTarget)),
        [FullSquareLaserTarget] = new("editor-laser-target-square", "EditorLaserTargetDesc",
            new(Switchable, Templates.FullSquareLaserShooterTarget2D, Templates.FullSquareLaserShooterTarget)),
        [GameplayButtonChar] = new("editor-floor-button", "EditorGameplayButtonDesc", new(Switchable, Templates.GameplayButton)),
        [ControlledGatesChar] = new("gates", "EditorControlledGatesDesc",
            new(Switchable, Templates.ControlledGates2D, Templates.ControlledGates)),
        [LaserHazard] = new("editor-laser-hazard", "EditorLaserHazardDesc", new(Switchable, Templates.LaserHazard2D, Templates.LaserHazard)),
        [ControlledBomb] = new("editor-controlled-bomb", "EditorControlledBombDesc",
            new(Switchable, Templates.ControlledBomb2D, Templates.ControlledBomb)),

        // Tanks
        [EnemySimpleTank1Char] = new("editor-enemy-machinegun", "EditorItemDescription32", Enemy(Tank, machinegun)),
        [EnemySimpleTank2Char] = new("editor-enemy-shotgun", "EditorItemDescription33", Enemy(Tank, shotgun)),
        [EnemySimpleTank3Char] = new("editor-enemy-minigun", "EditorItemDescription34", Enemy(Tank, minigun)),
        [EnemySimpleTank4Char] = new("editor-enemy-cannon", "EditorItemDescription35", Enemy(Tank, cannon)),
        [EnemySimpleTank5Char] = new("editor-enemy-homing-rocket", "EditorItemDescription36", Enemy(Tank, homingRocket)),
        [EnemySimpleTank6Char] = new("editor-enemy-laser", "EditorItemDescription37", Enemy(Tank, laser)),
        [EnemySimpleTank7Char] = new("editor-enemy-railgun", "EditorItemDescription38", Enemy(Tank, railgun)),
        [EnemySimpleTank8Char] = new("editor-enemy-ricochet", "EditorItemDescription39", Enemy(Tank, ricochet)),
        [EnemySimpleTank9Char] = new("editor-enemy-triple", "EditorItemDescription40", Enemy(Tank, triple)),
        [EnemySimpleTank10Char] = new("editor-enemy-shocker", "EditorItemDescription41", Enemy(Tank, shocker)),
        [EnemySimpleTank11Char] = new("editor-enemy-flamethrower", "EnemyTank11Desc", Enemy(Tank, flamethrower)),
        [GoldenTankChar] = new(Builds: Enemy(Tank, gold)),
        [EnemySCChar] = new("enemy-hull-suicide + enemy-turret-suicide@1.6", "EditorItemDescription51", Enemy(Tank, suicide)),
        [RandomEnemyChar] = new(Builds: Enemy(Tank, random)),

        // Fixed guns
        [Turret1Char] = new("editor-tower-machinegun", "EditorItemDescription8", Enemy(Turret, machinegun)),
        [Turret2Char] = new("editor-tower-shotgun", "EditorItemDescription9", Enemy(Turret, shotgun)),
        [Turret3Char] = new("editor-tower-minigun", "EditorItemDescription10", Enemy(Turret, minigun)),
        [Turret4Char] = new("editor-tower-cannon", "EditorItemDescription11", Enemy(Turret, cannon)),
        [Turret5Char] = new("editor-tower-homing-rocket", "EditorItemDescription12", Enemy(Turret, homingRocket)),
        [Turret6Char] = new("editor-tower-laser", "EditorItemDescription13", Enemy(Turret, laser)),
        [Turret7Char] = new("editor-tower-railgun", "EditorItemDescription14", Enemy(Turret, railgun)),
        [Turret8Char] = new("editor-tower-ricochet", "EditorItemDescription45", Enemy(Turret, ricochet)),
        [Turret9Char] = new("editor-tower-triple", "EditorItemDescription46", Enemy(Turret, triple)),
        [Turret10Char] = new("editor-tower-shocker", "EditorItemDescription47", Enemy(Turret, shocker)),
        [Turret11Char] = new("editor-tower-flamethrower", "EnemyTurret11Desc", Enemy(Turret, flamethrower)),
        [RandomTurretChar] = new(Builds: Enemy(Turret, random)),

        // Bosses
        [Boss1Char] = new("editor-boss-machinegun", "EditorItemDescription15", Enemy(Boss, machinegun)),
        [Boss2Char] = new("editor-boss-shotgun", "EditorItemDescription16", Enemy(Boss, shotgun)),
        [Boss3Char] = new("editor-boss-minigun", "EditorItemDescription17", Enemy(Boss, minigun)),
        [Boss4Char] = new("editor-boss-cannon", "EditorItemDescription18", Enemy(Boss, cannon)),
        [Boss5Char] = new("editor-boss-homing-rocket", "EditorItemDescription19", Enemy(Boss, homingRocket)),
        [Boss6Char] = new("editor-boss-laser", "EditorItemDescription20", Enemy(Boss, laser)),
        [Boss7Char] = new("editor-boss-railgun", "EditorItemDescription21", Enemy(Boss, railgun)),
        [Boss8Char] = new("editor-boss-ricochet", "EditorItemDescription42", Enemy(Boss, ricochet)),
        [Boss9Char] = new("editor-boss-triple", "EditorItemDescription43", Enemy(Boss, triple)),
        [Boss10Char] = new("editor-boss-shocker", "EditorItemDescription44", Enemy(Boss, shocker)),
        [Boss11Char] = new("editor-boss-flamethrower", "EnemyBoss11Desc", Enemy(Boss, flamethrower)),

        // Spawners
        [Spawner1Char] = new("spawner", "EditorItemDescription1", SpawnerOfKind(1)),
        [Spawner2Char] = new("spawner-shotgun", "EditorItemDescription2", SpawnerOfKind(2)),
        [Spawner3Char] = new("spawner-minigun", "EditorItemDescription3", SpawnerOfKind(3)),
        [Spawner4Char] = new("spawner-cannon", "EditorItemDescription4", SpawnerOfKind(4)),
        [Spawner5Char] = new("spawner-homing-rocket", "EditorItemDescription5", SpawnerOfKind(5)),
        [Spawner6Char] = new("spawner-laser", "EditorItemDescription6", SpawnerOfKind(6)),
        [Spawner7Char] = new("spawner-railgun", "EditorItemDescription7", SpawnerOfKind(7)),
        [Spawner8Char] = new("spawner-ricochet", "EditorItemDescription48", SpawnerOfKind(8)),
        [Spawner9Char] = new("spawner-triple", "EditorItemDescription49", SpawnerOfKind(9)),
        [Spawner10Char] = new("spawner-shocker", "EditorItemDescription50", SpawnerOfKind(10)),
        [Spawner11Char] = new("spawner-flamethrower", "EditorSpawner11Desc", SpawnerOfKind(11)),

        // The editor's tools
        [SPECCHAR_TELEPORT] = new(PortalPicture, "EditorItemDescription52"),
        [Bulldoze] = new(sprites.Bulldoze.SpritePath, "BulldozerTxt"),
        [SPECCHAR_FILL] = new(sprites.EditorMultiplayerShockerAmmo.SpritePath),

        // A match builds these itself. The palette does not offer them, but a level from elsewhere may hold them
        [MPPlayerSpawn] = new(sprites.MultiplayerPlayerSpawn.SpritePath),
        [MPDoubleDamage] = new(sprites.EditorMultiplayerDoubleDamage.SpritePath),
        [EditorMultiplayerHP] = new(sprites.EditorMultiplayerHP.SpritePath),
        [MPShotgun] = new("pickup-weapon-shotgun"),
        [MPMinigun] = new("pickup-weapon-minigun"),
        [MPCannon] = new("pickup-weapon-cannon"),
        [MPHoming] = new("pickup-weapon-homing-rocket"),
        [MPMine] = new("pickup-weapon-mines"),
        [MPGuided] = new("pickup-weapon-guided-rocket"),
        [MPLaser] = new("pickup-weapon-laser"),
        [MPRailgun] = new("pickup-weapon-railgun"),
        [MPRicochet] = new("pickup-weapon-ricochet"),
        [MPBlaster] = new("pickup-weapon-triple"),
        [MPPrism] = new("pickup-weapon-shocker"),
        [MPShotgunAmmo] = new(sprites.EditorMultiplayerShotgunAmmo.SpritePath),
        [MPMinigunAmmo] = new(sprites.EditorMultiplayerMinigunAmmo.SpritePath),
        [MPCannonAmmo] = new(sprites.EditorMultiplayerCannonAmmo.SpritePath),
        [MPHomingAmmo] = new(sprites.EditorMultiplayerHomingRocketAmmo.SpritePath),
        [MPMinesAmmo] = new(sprites.EditorMultiplayerMinesAmmo.SpritePath),
        [MPGuidedAmmo] = new(sprites.EditorMultiplayerGuidedRocketAmmo.SpritePath),
        [MPLaserAmmo] = new(sprites.EditorMultiplayerLaserAmmo.SpritePath),
        [MPRailgunAmmo] = new(sprites.EditorMultiplayerRailgunAmmo.SpritePath),
        [MPRicochetAmmo] = new(sprites.EditorMultiplayerRicochetAmmo.SpritePath),
        [MPBlasterAmmo] = new(sprites.EditorMultiplayerTripleAmmo.SpritePath),
        [MPShockerAmmo] = new(sprites.EditorMultiplayerShockerAmmo.SpritePath),
    };

    /// <summary>None if the character builds nothing.</summary>
    public static LevelItem? Of(char c) => EditorChars.IsPortalItemChar(c) ? PortalEnd(c) : rows.GetValueOrDefault(c)?.Builds;

    /// <summary>None if the editor has no picture for it.</summary>
    public static string? PictureOf(char c) => EditorChars.IsPortalItemChar(c) ? PortalPicture : rows.GetValueOrDefault(c)?.Picture;

    public static string? NameKeyOf(char c) => rows.GetValueOrDefault(c)?.NameKey;

    static string OnCrate(string token, string? icon = null) => $"crate-bonus + {token}@1.35" + (icon == null ? "" : $" + {icon}@.78");

    static LevelItem Crate() => new(Thing, Templates.BonusCrate2D, Templates.bonusCrateTemplate);

    static LevelItem Crate(BonusController.BonusType content) =>
        Crate() with { Kind = Fixture, SetUp = crate => crate.Need<DestructableObstacleController>().forcedBonus = content };

    static LevelItem Enemy(LevelItem.Kinds kind, WeaponTypes weapon) => new(kind, Templates.enemyTankTemplate)
    {
        Weapon = weapon,
        SetUp = enemy => enemy.Need<EnemyTankController>()
            .InitializeEnemy(kind == Turret ? EnemyTankController.EnemyTypes.turret : EnemyTankController.EnemyTypes.tank, weapon, kind == Boss),
    };

    static LevelItem SpawnerOfKind(int kind) => new(Spawner, Templates.EnemiesSpawner2D, Templates.enemiesSpawnerTemplate)
    {
        SetUp = spawner => spawner.Need<EnemySpawnerController>().InitializeSpawner(kind),
    };

    static LevelItem PortalEnd(char pair) => new(Portal, Templates.GameplayPortal) { SetUp = end => end.Need<PortalController>().Initialize(pair) };
}
