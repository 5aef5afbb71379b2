using System.Reflection;
using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>The characters of level rows in groups, in the order of the editor's palette, and the check that a level holds no others.</summary>
public static class EditorChars
{
    // In these four the place in the list is the kind: the first is kind 1.
    public static readonly char[] AllEnemySimpleTankChars =
    [
        EnemySimpleTank1Char, EnemySimpleTank2Char, EnemySimpleTank3Char, EnemySimpleTank4Char,
        EnemySimpleTank5Char, EnemySimpleTank6Char, EnemySimpleTank7Char,
        EnemySimpleTank8Char, EnemySimpleTank9Char, EnemySimpleTank10Char, EnemySimpleTank11Char, GoldenTankChar, EnemySCChar,
    ];
    public static readonly char[] AllTurretChars =
    [
        Turret1Char, Turret2Char, Turret3Char, Turret4Char, Turret5Char, Turret6Char, Turret7Char, Turret8Char, Turret9Char, Turret10Char, Turret11Char,
    ];
    public static readonly char[] AllBossChars =
    [
        Boss1Char, Boss2Char, Boss3Char, Boss4Char, Boss5Char, Boss6Char, Boss7Char, Boss8Char, Boss9Char, Boss10Char, Boss11Char,
    ];
    public static readonly char[] AllSpawnerChars =
    [
        Spawner1Char, Spawner2Char, Spawner3Char, Spawner4Char, Spawner5Char, Spawner6Char, Spawner7Char,
        Spawner8Char, Spawner9Char, Spawner10Char, Spawner11Char,
    ];

    public static readonly char[] AllIndestructableChars =
    [
        IndestructibleCornerBottomRightChar, IndestructibleCornerBottomLeftChar, IndestructibleCornerTopRightChar,
        IndestructibleCornerTopLeftChar, IndestructableWallChar, PressChar,
    ];
    public static readonly char[] AllDestructableChars =
    [
        CornerBottomRightChar, CornerBottomLeftChar, CornerTopRightChar, CornerTopLeftChar, WallHarderChar,
        WallChar, IndestructableWallCrackedChar, SpecWallChar, WoodenBlockChar,
    ];

    /// <summary>A level that holds one of these is played without the player's own upgrades.</summary>
    public static readonly char[] ItemsDisablingUpgrades =
    [
        SinglePlayerArmor, SinglePlayerBlaster, SinglePlayerCannon, SinglePlayerGuided, SinglePlayerHoming,
        SinglePlayerLaser, SinglePlayerMachinegun, SinglePlayerMine,
        SinglePlayerMinigun, SinglePlayerPrism, SinglePlayerRailgun, SinglePlayerRicochet, SinglePlayerShotgun, SinglePlayerSpeed, SinglePlayerFlamethrower,
    ];

    static readonly FieldInfo[] constants = typeof(EditorCharsHolder).GetFields(); // in the order of that file
    static readonly Dictionary<string, char> byName = constants.ToDictionary(field => field.Name, field => (char)field.GetRawConstantValue()!);

    /// <summary>Things that only maps for online matches hold, by name.</summary>
    public static readonly OrderedDictionary<string, char> MultiplayerItems = Table([
        "MPPlayerSpawn", "MPDoubleDamage", "EditorMultiplayerHP",
        "MPShotgun", "MPMinigun", "MPCannon", "MPHoming", "MPMine", "MPGuided", "MPLaser", "MPRailgun", "MPRicochet", "MPBlaster", "MPPrism",
        "MPShotgunAmmo", "MPMinigunAmmo", "MPCannonAmmo", "MPHomingAmmo", "MPMinesAmmo", "MPGuidedAmmo",
        "MPLaserAmmo", "MPRailgunAmmo", "MPRicochetAmmo", "MPBlasterAmmo", "MPShockerAmmo"]);

    /// <summary>The pages of the editor's palette: name of the button, character. Eleven to a row; placeholders keep a slot empty.</summary>
    public static readonly OrderedDictionary<string, char>[] Pages =
    [
        Table([
            "Clear", "PlayerSpawnPoint", "CornerBottomRight", "CornerBottomLeft", "IndestructibleCornerBottomRight",
            "IndestructibleCornerBottomLeft", "WallHarder", "Wall", "WoodenBlock", "Bush", "Teleport",
            "BonusCrate", "ExplosiveBarrel", "CornerTopRight", "CornerTopLeft", "IndestructibleCornerTopRight",
            "IndestructibleCornerTopLeft", "IndestructableWall", "IndestructableWallCracked", "SpecWall", "EnemySC", "Boulder",
            .. Run("EnemySimpleTank", 1, 11),
            .. Run("Turret", 1, 11),
            .. Run("Boss", 1, 11),
            .. Run("Spawner", 1, 11),
            "FillBtn"]),
        Table([
            .. Run("Placeholder", 50, 60),
            .. Run("Placeholder", 70, 80),
            .. Run("Placeholder", 1, 4), "SinglePlayerArmor", "Placeholder5", "SinglePlayerSpeed", .. Run("Placeholder", 20, 30), .. Run("Placeholder", 6, 11),
            "SinglePlayerMachinegun", "SinglePlayerShotgun", "SinglePlayerMinigun", "SinglePlayerFlamethrower",
            "SinglePlayerCannon", "SinglePlayerHoming", "SinglePlayerMine", .. Run("Placeholder", 12, 15),
            "SinglePlayerGuided", "SinglePlayerLaser", "SinglePlayerRailgun", "SinglePlayerRicochet", "SinglePlayerBlaster", "SinglePlayerPrism"]),
        Table([
            "Placeholderc", "BonusCrate_Freeze", "BonusCrate_Health", "BonusCrate_Bomb", "BonusCrate_RevealMap", "BonusCrate_DoubleDamage",
            "BonusCrate_Invisibility", "BonusCrate_ShotgunAmmo", "BonusCrate_RicochetAmmo", "BonusCrate_TripleAmmo", "Placeholderd",
            "Placeholdera", "BonusCrate_ShockAmmo", "BonusCrate_MinigunAmmo", "BonusCrate_CannonAmmo", "BonusCrate_HomingRocketAmmo",
            "BonusCrate_LaserAmmo", "BonusCrate_GuidedRocketAmmo", "BonusCrate_RailgunAmmo", "BonusCrate_MinesAmmo",
            "BonusCrate_FlamethrowerAmmo",
            .. Run("Placeholder", 1, 13), "LaserShooter", "LaserMirror", "RoundMirror", "SquareMirror",
            "RoundLaserTarget", "FullSquareLaserTarget", "Placeholder14", "LevelGoal",
            .. Run("Placeholder", 21, 34), "GameplayButton", "ControlledGates", "Pitfall", "Press",
            "LaserHazard", "ControlledBomb", "Placeholder35", "Bulldoze"]),
    ];

    static IEnumerable<string> Run(string stem, int first, int last) => Enumerable.Range(first, last - first + 1).Select(number => stem + number);

    static OrderedDictionary<string, char> Table(IEnumerable<string> names)
    {
        var table = new OrderedDictionary<string, char>();
        foreach (var name in names) table.Add(name, CharOf(name));
        return table;
    }

    static char CharOf(string entry) => entry switch
    {
        "PlayerSpawnPoint" => PlayerSpawnChar,
        "Teleport" => SPECCHAR_TELEPORT,
        "FillBtn" => SPECCHAR_FILL,
        "LaserShooter" => SPECCHAR_LASERSHOOTER,
        _ when entry.StartsWith("Placeholder") => Placeholder,
        _ => byName.TryGetValue(entry + "Char", out char it) ? it : byName[entry],
    };

    public static bool IsPortalItemChar(char c) => EditorCharRanges.Portals.Contains(c);

    /// <summary>Every character that a level may hold.</summary>
    public static List<char> GetAllItemChars()
    {
        var portals = EditorCharRanges.Portals;
        return [.. constants.Select(field => byName[field.Name]),
            .. Enumerable.Range(portals.RangeStart, portals.RangeEnd - portals.RangeStart + 1).Select(code => (char)code)];
    }

    /// <summary>Does this game know every character of these rows?</summary>
    public static bool ValidateLevel(List<string> levelRows)
    {
        var known = GetAllItemChars().ToHashSet();
        return levelRows.All(row => row.All(known.Contains));
    }

    /// <summary>No character may mean two things.</summary>
    public static bool ValidateItems()
    {
        var seen = new HashSet<char>();
        bool result = true;
        foreach (char c in GetAllItemChars())
        {
            if (seen.Add(c)) continue;
            DebugHelper.Log($"duplicate char: {(int)c}");
            result = false;
        }
        DebugHelper.Log(result ? "editor chars are fine" : "duplicates in editor chars");
        return result;
    }
}
