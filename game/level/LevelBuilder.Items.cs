using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EnemyTankController.EnemyTypes;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Game;

// Everything that appears after the flash: enemies, crates, barrels, switches, portals
public partial class LevelBuilder
{
    const int ItemsInOneFrame = 3;

    static readonly Dictionary<char, BonusController.BonusType> crateContents = new()
    {
        [BonusCrate_HealthChar] = healthBonus, [BonusCrate_FreezeChar] = freezeBonus, [BonusCrate_BombChar] = bombBonus,
        [BonusCrate_ShotgunAmmoChar] = ShotgunAmmoBonus, [BonusCrate_RicochetAmmoChar] = RicochetAmmoBonus, [BonusCrate_TripleAmmoChar] = TripleAmmoBonus,
        [BonusCrate_ShockAmmoChar] = ShockAmmoBonus, [BonusCrate_MinigunAmmoChar] = MinigunAmmoBonus, [BonusCrate_CannonAmmoChar] = CannonAmmoBonus,
        [BonusCrate_HomingRocketAmmoChar] = HomingRocketAmmoBonus, [BonusCrate_LaserAmmoChar] = LaserAmmoBonus, [BonusCrate_GuidedRocketAmmoChar] = GuidedRocketAmmoBonus,
        [BonusCrate_RailgunAmmoChar] = RailgunAmmoBonus, [BonusCrate_MinesAmmoChar] = MinesAmmoBonus, [BonusCrate_FlamethrowerAmmoChar] = FlamethrowerAmmoBonus,
        [BonusCrate_InvisibilityChar] = invisibilityBonus, [BonusCrate_DoubleDamageChar] = doubleDamageBonus, [BonusCrate_RevealMapChar] = revealMapBonus,
    };

    static readonly Dictionary<char, TemplateInfo> pickups = new()
    {
        [SinglePlayerArmor] = Templates.SkirmishArmorBonus, [SinglePlayerSpeed] = Templates.SkirmishSpeedBonus,
        [SinglePlayerMachinegun] = Templates.machinegunWeaponBonus, [SinglePlayerShotgun] = Templates.shotgunWeaponBonus, [SinglePlayerMinigun] = Templates.minigunWeaponBonus,
        [SinglePlayerCannon] = Templates.cannonWeaponBonus, [SinglePlayerHoming] = Templates.homingRocketWeaponBonus, [SinglePlayerMine] = Templates.minesWeaponBonus,
        [SinglePlayerGuided] = Templates.guidedRocketWeaponBonus, [SinglePlayerLaser] = Templates.laserWeaponBonus, [SinglePlayerRailgun] = Templates.railgunWeaponBonus,
        [SinglePlayerRicochet] = Templates.RicochetWeaponBonus, [SinglePlayerBlaster] = Templates.TripleWeaponBonus, [SinglePlayerPrism] = Templates.ShockWeaponBonus,
        [SinglePlayerFlamethrower] = Templates.flamethrowerWeaponBonus,
    };

    /// <summary>These need a record, which tells what they switch and how.</summary>
    static readonly Dictionary<char, TemplateInfo> switchables = new()
    {
        [PressChar] = Templates.GameplayPress2D, [SPECCHAR_LASERSHOOTER] = Templates.LaserShooter2D,
        [LaserMirrorChar] = Templates.LaserMirror2D, [RoundMirrorChar] = Templates.LaserMirrorRound2D, [SquareMirrorChar] = Templates.LaserMirrorSquare2D,
        [DirectionalLaserTargetChar] = Templates.LaserShooterTarget, [RoundLaserTargetChar] = Templates.RoundLaserShooterTarget2D, [FullSquareLaserTarget] = Templates.FullSquareLaserShooterTarget2D,
        [GameplayButtonChar] = Templates.GameplayButton, [ControlledGatesChar] = Templates.ControlledGates2D, [LaserHazard] = Templates.LaserHazard2D, [ControlledBomb] = Templates.ControlledBomb2D,
    };

    /// <summary>Weapon of each kind of enemy, in the order of the characters.</summary>
    static readonly WeaponTypes[] weaponOfKind = [machinegun, shotgun, minigun, cannon, homingRocket, laser, railgun, ricochet, triple, shocker, flamethrower, gold, suicide];

    readonly List<ComponentWithMetadata> ComponentWithMetadataItems = [];
    List<LevelSpawnItem>? LevelSpawnItems;
    bool LevelSpawnItemsSorted;

    static bool IsSpawnItem(char item) =>
        item is RandomTurretChar or ExplosiveBarrelChar or BonusCrateChar or SpecialPrizeCrateChar or RandomEnemyChar or PitfallChar or Boulder or LevelGoal
        || switchables.ContainsKey(item) || EditorChars.IsPortalItemChar(item) || EditorChars.AllBossChars.Contains(item)
        || EditorChars.AllEnemySimpleTankChars.Contains(item) || EditorChars.AllSpawnerChars.Contains(item) || EditorChars.AllTurretChars.Contains(item);

    /// <summary>The first time it only lists them. Then a few in each frame, the nearest first.</summary>
    void SpawnItems()
    {
        if (!fightSignShown && !pendingPerkSelectionDialog)
        {
            fightSignShown = true;
            ShowFightSign();
        }
        if (LevelSpawnItems == null)
        {
            LevelSpawnItems = [];
            for (int row = 0; row < currentLevel.Count; row++)
                for (int column = 0; column < currentLevel[row].Length; column++)
                    if (IsSpawnItem(currentLevel[row][column])) LevelSpawnItems.Add(new(currentLevel[row][column], new(column, row)));
            return;
        }
        if (CheckInitFail()) return;
        if (LevelSpawnItems.Count == 0)
        {
            phaseThreeInitialized = true;
            return;
        }
        if (!LevelSpawnItemsSorted)
        {
            LevelSpawnItemsSorted = true;
            LevelSpawnItems = [.. LevelSpawnItems.OrderBy(item => Vector3.DistanceSquared(item.coords.Position, playerSpawnPt.Position))];
            foreach (var item in LevelSpawnItems)
                if (item.itemChar == PressChar) SpawnItem(item); // all at once, before the rest
            LevelSpawnItems.RemoveAll(item => item.itemChar == PressChar);
        }
        int count = Math.Min(ItemsInOneFrame, LevelSpawnItems.Count);
        for (int i = 0; i < count; i++) SpawnItem(LevelSpawnItems[i]);
        LevelSpawnItems.RemoveRange(0, count);
    }

    void SpawnItem(LevelSpawnItem item)
    {
        char it = item.itemChar;
        if (switchables.TryGetValue(it, out var switchable)) SpawnSwitchable(item, switchable);
        else if (EditorChars.IsPortalItemChar(it)) Spawn(Templates.GameplayPortal).Need<PortalController>().Initialize(it);
        else if (KindIn(EditorChars.AllSpawnerChars) is { } level) Spawn(Templates.EnemiesSpawner2D).Need<EnemySpawnerController>().InitializeSpawner(level + 1);
        else if (KindIn(EditorChars.AllEnemySimpleTankChars) is { } soldier) SpawnEnemy(tank, weaponOfKind[soldier], isBoss: false);
        else if (KindIn(EditorChars.AllTurretChars) is { } tower) SpawnEnemy(turret, weaponOfKind[tower], isBoss: false);
        else if (KindIn(EditorChars.AllBossChars) is { } boss) SpawnEnemy(tank, weaponOfKind[boss], isBoss: true);
        else
            switch (it)
            {
                case RandomEnemyChar: SpawnEnemy(tank, random, isBoss: false); break;
                case RandomTurretChar: SpawnEnemy(turret, random, isBoss: false); break;
                case ExplosiveBarrelChar: Spawn(Templates.ExplodingBarrel2D); break;
                case BonusCrateChar: Spawn(Templates.BonusCrate2D); break;
                case SpecialPrizeCrateChar: Spawn(Templates.BonusCrate2D).Need<DestructableObstacleController>().InitSpecialPrizeCrate(); break;
                case Boulder: Spawn(Templates.Boulder2D); break;
                case PitfallChar: Spawn(Templates.PitfallTile); break;
                case LevelGoal: Gameplay.levelGoalTransform = Spawn(Templates.LevelGoal2D); break;
            }

        int? KindIn(char[] kinds) => Array.IndexOf(kinds, it) is var kind and >= 0 ? kind : null;
        SceneObject Spawn(TemplateInfo template) => template.Spawn(item.coords.Position);
        void SpawnEnemy(EnemyTankController.EnemyTypes type, WeaponTypes weapon, bool isBoss) =>
            Spawn(Templates.enemyTankTemplate).Need<EnemyTankController>().InitializeEnemy(type, weapon, isBoss);
    }

    /// <summary>Without its record a switchable thing is left out.</summary>
    void SpawnSwitchable(LevelSpawnItem item, TemplateInfo template)
    {
        var cell = new Point2(item.coords.x, currentLevel.Count - 1 - item.coords.y);
        if (currentLevelMetadata?.Find(record => record.coords == cell) is not { } record)
        {
            DebugHelper.Log("could not find corresponding level item metadata");
            unknownCharsPresent = true;
            return;
        }
        var component = template.Spawn(item.coords.Position).Need<ComponentWithMetadata>();
        component.Init(record);
        ComponentWithMetadataItems.Add(component);
    }
}
