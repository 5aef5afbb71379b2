using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// What each part is called
public partial class LevelEditorController
{
    public static string GetDescriptionForChar(char c) => c switch
    {
        SPECCHAR_FILL => "voidfill",
        VoidChar => "Wololo",
        _ when EditorChars.MultiplayerItems.ContainsValue(c) => "meh",
        _ => Localized(DescriptionKey(c) ?? throw new ArgumentException($"no description specified for level item char: {c} {(int)c}")),
    };

    static string? DescriptionKey(char c) => c switch
    {
        WallChar or CornerTopRightChar or CornerTopLeftChar or CornerBottomRightChar or CornerBottomLeftChar => "EditorItemDescription22",
        WallHarderChar => "EditorItemDescription23",
        IndestructableWallChar or IndestructibleCornerTopRightChar or IndestructibleCornerTopLeftChar
            or IndestructibleCornerBottomRightChar or IndestructibleCornerBottomLeftChar => "EditorItemDescription24",
        IndestructableWallCrackedChar => "EditorItemDescription25",
        SpecWallChar => "EditorItemDescription26",
        ClearChar => "EditorItemDescription27",
        BonusCrateChar => "EditorItemDescription28",
        ExplosiveBarrelChar => "EditorItemDescription29",
        PlayerSpawnChar => "EditorItemDescription30",
        BushChar => "EditorItemDescription31",
        EnemySCChar => "EditorItemDescription51",
        SPECCHAR_TELEPORT => "EditorItemDescription52",
        WoodenBlockChar => "EditorItemDescriptionWoodblock",

        SPECCHAR_LASERSHOOTER => "EditorLaserShooterDesc",
        LaserMirrorChar or RoundMirrorChar or SquareMirrorChar => "EditorLaserMirrorDesc",
        DirectionalLaserTargetChar or RoundLaserTargetChar or FullSquareLaserTarget => "EditorLaserTargetDesc",
        GameplayButtonChar => "EditorGameplayButtonDesc",
        ControlledGatesChar => "EditorControlledGatesDesc",
        PitfallChar => "EditorPitfallDesc",
        PressChar => "EditorPressDesc",
        LaserHazard => "EditorLaserHazardDesc",
        Boulder => "EditorBoulderDesc",
        ControlledBomb => "EditorControlledBombDesc",
        LevelGoal => "LevelTargetTxt",
        Bulldoze => "BulldozerTxt",

        SinglePlayerArmor => "UpgradeArmorHeaderTxt",
        SinglePlayerSpeed => "UpgradeSpeedHeaderTxt",
        SinglePlayerMachinegun => "UpgradeMachinegunHeaderTxt",
        SinglePlayerShotgun => "UpgradeShotgunHeaderTxt",
        SinglePlayerMinigun => "UpgradeMinigunHeaderTxt",
        SinglePlayerCannon => "UpgradeCannonHeaderTxt",
        SinglePlayerHoming => "UpgradeHomingMslHeaderTxt",
        SinglePlayerMine => "UpgradeMinesHeaderTxt",
        SinglePlayerGuided => "UpgradeGuidedMslHeaderTxt",
        SinglePlayerLaser => "UpgradeLaserHeaderTxt",
        SinglePlayerRailgun => "UpgradeRailgunHeaderTxt",
        SinglePlayerRicochet => "UpgradeRicochetHeaderTxt",
        SinglePlayerBlaster => "UpgradeTripleHeaderTxt",
        SinglePlayerPrism => "UpgradeShockerHeaderTxt",
        SinglePlayerFlamethrower => "UpgradeFlamethrowerHeaderTxt",

        BonusCrate_FreezeChar => "TutorialBonusFreeze",
        BonusCrate_HealthChar => "TutorialBonusRepairUnit",
        BonusCrate_BombChar => "EditorItemDescriptionBomb",
        BonusCrate_RevealMapChar => "TutorialBonusRevealMap",
        BonusCrate_DoubleDamageChar => "TutorialBonusDoubleDamage",
        BonusCrate_InvisibilityChar => "TutorialBonusCloak",
        BonusCrate_ShotgunAmmoChar => "BonusShotgunAmmo",
        BonusCrate_RicochetAmmoChar => "BonusRicochetAmmo",
        BonusCrate_TripleAmmoChar => "BonusBlasterAmmo",
        BonusCrate_ShockAmmoChar => "BonusPrismAmmo",
        BonusCrate_MinigunAmmoChar => "BonusMinigunAmmo",
        BonusCrate_CannonAmmoChar => "BonusCannonAmmo",
        BonusCrate_HomingRocketAmmoChar => "BonusHomingMissileAmmo",
        BonusCrate_LaserAmmoChar => "BonusLaserAmmo",
        BonusCrate_GuidedRocketAmmoChar => "BonusGuidedMissileAmmo",
        BonusCrate_RailgunAmmoChar => "BonusRailgunAmmo",
        BonusCrate_MinesAmmoChar => "BonusMinesAmmo",
        BonusCrate_FlamethrowerAmmoChar => "BonusFlamethrowerAmmo",

        _ => EnemyKey(c, EditorChars.AllSpawnerChars, 1, 48, "EditorSpawner11Desc")
            ?? EnemyKey(c, EditorChars.AllTurretChars, 8, 45, "EnemyTurret11Desc")
            ?? EnemyKey(c, EditorChars.AllBossChars, 15, 42, "EnemyBoss11Desc")
            ?? EnemyKey(c, EditorChars.AllEnemySimpleTankChars, 32, 39, "EnemyTank11Desc"),
    };

    /// <summary>The texts of kinds 1 to 7 are numbered in a row, and so are those of kinds 8 to 10.</summary>
    static string? EnemyKey(char c, char[] kinds, int ofFirst, int ofEighth, string ofEleventh) => (Array.IndexOf(kinds, c) + 1) switch
    {
        >= 1 and <= 7 and var kind => $"EditorItemDescription{ofFirst + kind - 1}",
        >= 8 and <= 10 and var kind => $"EditorItemDescription{ofEighth + kind - 8}",
        11 => ofEleventh,
        _ => null,
    };
}
