using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.LevelItem.Kinds;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

/// <summary>One row for each character that builds something. Floor, bushes and the player's start are the builder's own.</summary>
public static class LevelItems
{
    static readonly Dictionary<char, LevelItem> rows = new()
    {
        // Walls that break
        [WallChar] = new(Wall, Templates.BrickWall2D, Templates.brickWall),
        [WallHarderChar] = new(Wall, Templates.HarderBrickWall2D, Templates.harderBrickWall),
        [SpecWallChar] = new(Wall, Templates.SpecialWall2D, Templates.specialWall),
        [WoodenBlockChar] = new(Wall, Templates.WoodenWall2D, Templates.woodenWall),
        [IndestructableWallCrackedChar] = new(Wall, Templates.CrackedIndestructibleWall2D, Templates.crackedIndestructableWall),
        [CornerTopRightChar] = new(Wall, Templates.CornerTopRight2D, Templates.cornerTopRight),
        [CornerTopLeftChar] = new(Wall, Templates.CornerTopLeft2D, Templates.cornerTopLeft),
        [CornerBottomRightChar] = new(Wall, Templates.CornerBottomRight2D, Templates.cornerBottomRight),
        [CornerBottomLeftChar] = new(Wall, Templates.CornerBottomLeft2D, Templates.cornerBottomLeft),

        // Walls that last
        [IndestructableWallChar] = new(Steel, Templates.IndestructableWall2D, Templates.indestructableWall),
        [IndestructibleCornerTopRightChar] =
            new(Steel, Templates.IndestructibleCornerTopRight2D, Templates.indestructibleCornerTopRight),
        [IndestructibleCornerTopLeftChar] =
            new(Steel, Templates.IndestructibleCornerTopLeft2D, Templates.indestructibleCornerTopLeft),
        [IndestructibleCornerBottomRightChar] =
            new(Steel, Templates.IndestructibleCornerBottomRight2D, Templates.indestructibleCornerBottomRight),
        [IndestructibleCornerBottomLeftChar] =
            new(Steel, Templates.IndestructibleCornerBottomLeft2D, Templates.indestructibleCornerBottomLeft),

        // Things on the floor
        [ExplosiveBarrelChar] = new(Thing, Templates.ExplodingBarrel2D, Templates.explodingBarrelTemplate),
        [Boulder] = new(Thing, Templates.Boulder2D, Templates.Boulder),
        [PitfallChar] = new(Thing, Templates.PitfallTile),
        [LevelGoal] = new(Thing, Templates.LevelGoal2D, Templates.LevelGoal) { SetUp = goal => Gameplay.levelGoalTransform = goal },

        // Crates
        [BonusCrateChar] = Crate(),
        [SpecialPrizeCrateChar] = Crate() with { SetUp = crate => crate.Need<DestructableObstacleController>().InitSpecialPrizeCrate() },
        [BonusCrate_HealthChar] = Crate(healthBonus),
        [BonusCrate_FreezeChar] = Crate(freezeBonus),
        [BonusCrate_BombChar] = Crate(bombBonus),
        [BonusCrate_ShotgunAmmoChar] = Crate(ShotgunAmmoBonus),
        [BonusCrate_RicochetAmmoChar] = Crate(RicochetAmmoBonus),
        [BonusCrate_TripleAmmoChar] = Crate(TripleAmmoBonus),
        [BonusCrate_ShockAmmoChar] = Crate(ShockAmmoBonus),
        [BonusCrate_MinigunAmmoChar] = Crate(MinigunAmmoBonus),
        [BonusCrate_CannonAmmoChar] = Crate(CannonAmmoBonus),
        [BonusCrate_HomingRocketAmmoChar] = Crate(HomingRocketAmmoBonus),
        [BonusCrate_LaserAmmoChar] = Crate(LaserAmmoBonus),
        [BonusCrate_GuidedRocketAmmoChar] = Crate(GuidedRocketAmmoBonus),
        [BonusCrate_RailgunAmmoChar] = Crate(RailgunAmmoBonus),
        [BonusCrate_MinesAmmoChar] = Crate(MinesAmmoBonus),
        [BonusCrate_FlamethrowerAmmoChar] = Crate(FlamethrowerAmmoBonus),
        [BonusCrate_InvisibilityChar] = Crate(invisibilityBonus),
        [BonusCrate_DoubleDamageChar] = Crate(doubleDamageBonus),
        [BonusCrate_RevealMapChar] = Crate(revealMapBonus),

        // Pickups that replace the player's own upgrades
        [SinglePlayerArmor] = new(Fixture, Templates.SkirmishArmorBonus),
        [SinglePlayerSpeed] = new(Fixture, Templates.SkirmishSpeedBonus),
        [SinglePlayerMachinegun] = new(Fixture, Templates.machinegunWeaponBonus),
        [SinglePlayerShotgun] = new(Fixture, Templates.shotgunWeaponBonus),
        [SinglePlayerMinigun] = new(Fixture, Templates.minigunWeaponBonus),
        [SinglePlayerCannon] = new(Fixture, Templates.cannonWeaponBonus),
        [SinglePlayerHoming] = new(Fixture, Templates.homingRocketWeaponBonus),
        [SinglePlayerMine] = new(Fixture, Templates.minesWeaponBonus),
        [SinglePlayerGuided] = new(Fixture, Templates.guidedRocketWeaponBonus),
        [SinglePlayerLaser] = new(Fixture, Templates.laserWeaponBonus),
        [SinglePlayerRailgun] = new(Fixture, Templates.railgunWeaponBonus),
        [SinglePlayerRicochet] = new(Fixture, Templates.RicochetWeaponBonus),
        [SinglePlayerBlaster] = new(Fixture, Templates.TripleWeaponBonus),
        [SinglePlayerPrism] = new(Fixture, Templates.ShockWeaponBonus),
        [SinglePlayerFlamethrower] = new(Fixture, Templates.flamethrowerWeaponBonus),

        // Switches and what they move: each needs a record, which tells what it switches and how
        [PressChar] = new(Switchable, Templates.GameplayPress2D, Templates.GameplayPress),
        [SPECCHAR_LASERSHOOTER] = new(Switchable, Templates.LaserShooter2D, Templates.LaserShooter),
        [LaserMirrorChar] = new(Switchable, Templates.LaserMirror2D, Templates.LaserMirror),
        [RoundMirrorChar] = new(Switchable, Templates.LaserMirrorRound2D, Templates.LaserMirrorRound),
        [SquareMirrorChar] = new(Switchable, Templates.LaserMirrorSquare2D, Templates.LaserMirrorSquare),
        [DirectionalLaserTargetChar] = new(Switchable, Templates.LaserShooterTarget),
        [RoundLaserTargetChar] = new(Switchable, Templates.RoundLaserShooterTarget2D, Templates.RoundLaserShooterTarget),
        [FullSquareLaserTarget] = new(Switchable, Templates.FullSquareLaserShooterTarget2D, Templates.FullSquareLaserShooterTarget),
        [GameplayButtonChar] = new(Switchable, Templates.GameplayButton),
        [ControlledGatesChar] = new(Switchable, Templates.ControlledGates2D, Templates.ControlledGates),
        [LaserHazard] = new(Switchable, Templates.LaserHazard2D, Templates.LaserHazard),
        [ControlledBomb] = new(Switchable, Templates.ControlledBomb2D, Templates.ControlledBomb),

        // Tanks
        [EnemySimpleTank1Char] = Enemy(Tank, machinegun),
        [EnemySimpleTank2Char] = Enemy(Tank, shotgun),
        [EnemySimpleTank3Char] = Enemy(Tank, minigun),
        [EnemySimpleTank4Char] = Enemy(Tank, cannon),
        [EnemySimpleTank5Char] = Enemy(Tank, homingRocket),
        [EnemySimpleTank6Char] = Enemy(Tank, laser),
        [EnemySimpleTank7Char] = Enemy(Tank, railgun),
        [EnemySimpleTank8Char] = Enemy(Tank, ricochet),
        [EnemySimpleTank9Char] = Enemy(Tank, triple),
        [EnemySimpleTank10Char] = Enemy(Tank, shocker),
        [EnemySimpleTank11Char] = Enemy(Tank, flamethrower),
        [GoldenTankChar] = Enemy(Tank, gold),
        [EnemySCChar] = Enemy(Tank, suicide),
        [RandomEnemyChar] = Enemy(Tank, random),

        // Fixed guns
        [Turret1Char] = Enemy(Turret, machinegun),
        [Turret2Char] = Enemy(Turret, shotgun),
        [Turret3Char] = Enemy(Turret, minigun),
        [Turret4Char] = Enemy(Turret, cannon),
        [Turret5Char] = Enemy(Turret, homingRocket),
        [Turret6Char] = Enemy(Turret, laser),
        [Turret7Char] = Enemy(Turret, railgun),
        [Turret8Char] = Enemy(Turret, ricochet),
        [Turret9Char] = Enemy(Turret, triple),
        [Turret10Char] = Enemy(Turret, shocker),
        [Turret11Char] = Enemy(Turret, flamethrower),
        [RandomTurretChar] = Enemy(Turret, random),

        // Bosses
        [Boss1Char] = Enemy(Boss, machinegun),
        [Boss2Char] = Enemy(Boss, shotgun),
        [Boss3Char] = Enemy(Boss, minigun),
        [Boss4Char] = Enemy(Boss, cannon),
        [Boss5Char] = Enemy(Boss, homingRocket),
        [Boss6Char] = Enemy(Boss, laser),
        [Boss7Char] = Enemy(Boss, railgun),
        [Boss8Char] = Enemy(Boss, ricochet),
        [Boss9Char] = Enemy(Boss, triple),
        [Boss10Char] = Enemy(Boss, shocker),
        [Boss11Char] = Enemy(Boss, flamethrower),

        // Spawners
        [Spawner1Char] = SpawnerOfKind(1),
        [Spawner2Char] = SpawnerOfKind(2),
        [Spawner3Char] = SpawnerOfKind(3),
        [Spawner4Char] = SpawnerOfKind(4),
        [Spawner5Char] = SpawnerOfKind(5),
        [Spawner6Char] = SpawnerOfKind(6),
        [Spawner7Char] = SpawnerOfKind(7),
        [Spawner8Char] = SpawnerOfKind(8),
        [Spawner9Char] = SpawnerOfKind(9),
        [Spawner10Char] = SpawnerOfKind(10),
        [Spawner11Char] = SpawnerOfKind(11),
    };

    /// <summary>None if the character builds nothing.</summary>
    public static LevelItem? Of(char c) => EditorChars.IsPortalItemChar(c) ? PortalEnd(c) : rows.GetValueOrDefault(c);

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
