using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// What it looks like
public partial class EditorItem
{
    /// <summary>In canvas units. The four places of the colour mark fit this size only.</summary>
    public const float Side = 60;

    // In the order of the kinds 1 to 11
    static readonly string[] weapons =
        ["machinegun", "shotgun", "minigun", "cannon", "homing-rocket", "laser", "railgun", "ricochet", "triple", "shocker", "flamethrower"];

    // Only the cell's own picture takes taps.
    [Template("Templates/UI/Editor/LevelEditorItem")]
    static SceneObject Cell()
    {
        var image = new Picture("editor-empty") { KeepShape = true };
        var number = Looks.Text("IdText", new("C", 0, 0, 48, 40), 32);
        var mark = Looks.Decor("ColorIndicatorImage", new("BR", 0, 0, 30, 30), "editor-link-mark");
        number.Active = mark.Active = false;
        return new("LevelEditorItem")
        {
            new Rect("C", 0, 0, Side, Side), image, number, mark,
            new EditorItem { Image = image, IdText = number.Need<Label>(), ColorIndicatorImage = mark.Need<Picture>() },
        };
    }

    public static Sprite? GetItemSpriteFromChar(char c) => RegisteredPictureOf(c)?._Sprite ?? Sprite.Need(PictureOf(c));

    /// <summary>The palette does not offer those of matches, but a level from elsewhere may hold them.</summary>
    static SpriteInfo? RegisteredPictureOf(char c) => c switch
    {
        LevelGoal => App.Sprites.LevelGoal,
        Bulldoze => App.Sprites.Bulldoze,
        MPPlayerSpawn => App.Sprites.MultiplayerPlayerSpawn,
        MPDoubleDamage => App.Sprites.EditorMultiplayerDoubleDamage,
        EditorMultiplayerHP => App.Sprites.EditorMultiplayerHP,
        MPShotgunAmmo => App.Sprites.EditorMultiplayerShotgunAmmo,
        MPMinigunAmmo => App.Sprites.EditorMultiplayerMinigunAmmo,
        MPCannonAmmo => App.Sprites.EditorMultiplayerCannonAmmo,
        MPHomingAmmo => App.Sprites.EditorMultiplayerHomingRocketAmmo,
        MPMinesAmmo => App.Sprites.EditorMultiplayerMinesAmmo,
        MPGuidedAmmo => App.Sprites.EditorMultiplayerGuidedRocketAmmo,
        MPLaserAmmo => App.Sprites.EditorMultiplayerLaserAmmo,
        MPRailgunAmmo => App.Sprites.EditorMultiplayerRailgunAmmo,
        MPRicochetAmmo => App.Sprites.EditorMultiplayerRicochetAmmo,
        MPBlasterAmmo => App.Sprites.EditorMultiplayerTripleAmmo,
        MPShockerAmmo or SPECCHAR_FILL => App.Sprites.EditorMultiplayerShockerAmmo,
        _ => null,
    };

    /// <summary>The picture of a character; the crossed cell for void, and for one that the editor does not know.</summary>
    static string PictureOf(char c) => c switch
    {
        ClearChar => "editor-floor", // lighter than the mat: its shade brings it down to that
        PlayerSpawnChar => "editor-player-spawn",
        WallChar => "wall-brick",
        WallHarderChar => "wall-hard",
        WoodenBlockChar => "wall-wood",
        SpecWallChar => "wall-special",
        IndestructableWallChar => "wall-steel",
        IndestructableWallCrackedChar => "wall-steel-cracked",
        CornerTopRightChar => "wall-brick-corner-top",
        CornerTopLeftChar => "wall-brick-corner-top-left",
        CornerBottomRightChar => "wall-brick-corner-bottom",
        CornerBottomLeftChar => "wall-brick-corner-bottom-left",
        IndestructibleCornerTopRightChar => "wall-steel-corner-top",
        IndestructibleCornerTopLeftChar => "wall-steel-corner-top-left",
        IndestructibleCornerBottomRightChar => "wall-steel-corner-bottom",
        IndestructibleCornerBottomLeftChar => "wall-steel-corner-bottom-left",
        BushChar => "bush-summer",
        BonusCrateChar => "crate-bonus",
        ExplosiveBarrelChar => "barrel-exploding",
        Boulder => "boulder",
        EnemySCChar => "enemy-hull-suicide + enemy-turret-suicide@1.6",

        SPECCHAR_LASERSHOOTER => "editor-laser-shooter",
        LaserMirrorChar => "laser-mirror",
        RoundMirrorChar => "laser-mirror-round",
        SquareMirrorChar => "laser-mirror-square",
        DirectionalLaserTargetChar => "editor-laser-target",
        RoundLaserTargetChar => "editor-laser-target-round",
        FullSquareLaserTarget => "editor-laser-target-square",
        GameplayButtonChar => "editor-floor-button",
        ControlledGatesChar => "gates",
        PitfallChar => "pit",
        PressChar => "editor-ram",
        LaserHazard => "editor-laser-hazard",
        ControlledBomb => "editor-controlled-bomb",

        SinglePlayerArmor => "pickup-armor",
        SinglePlayerSpeed => "pickup-speed",
        SinglePlayerMachinegun => "pickup-weapon-machinegun",
        SinglePlayerShotgun or MPShotgun => "pickup-weapon-shotgun",
        SinglePlayerMinigun or MPMinigun => "pickup-weapon-minigun",
        SinglePlayerFlamethrower => "pickup-weapon-flamethrower",
        SinglePlayerCannon or MPCannon => "pickup-weapon-cannon",
        SinglePlayerHoming or MPHoming => "pickup-weapon-homing-rocket",
        SinglePlayerMine or MPMine => "pickup-weapon-mines",
        SinglePlayerGuided or MPGuided => "pickup-weapon-guided-rocket",
        SinglePlayerLaser or MPLaser => "pickup-weapon-laser",
        SinglePlayerRailgun or MPRailgun => "pickup-weapon-railgun",
        SinglePlayerRicochet or MPRicochet => "pickup-weapon-ricochet",
        SinglePlayerBlaster or MPBlaster => "pickup-weapon-triple",
        SinglePlayerPrism or MPPrism => "pickup-weapon-shocker",

        BonusCrate_FreezeChar => Crate("pickup-blank/railgun", "icon-freeze"),
        BonusCrate_HealthChar => Crate("pickup-health"),
        BonusCrate_BombChar => Crate("pickup-blank/red", "pickup-bomb-1"),
        BonusCrate_RevealMapChar => Crate("pickup-blank/laser", "icon-vision"),
        BonusCrate_DoubleDamageChar => Crate("pickup-blank/gold", "icon-double-damage"),
        BonusCrate_InvisibilityChar => Crate("pickup-blank/violet", "icon-invisibility"),
        BonusCrate_ShotgunAmmoChar => Crate("pickup-ammo-shotgun"),
        BonusCrate_RicochetAmmoChar => Crate("pickup-ammo-ricochet"),
        BonusCrate_TripleAmmoChar => Crate("pickup-ammo-triple"),
        BonusCrate_ShockAmmoChar => Crate("pickup-ammo-shocker"),
        BonusCrate_MinigunAmmoChar => Crate("pickup-ammo-minigun"),
        BonusCrate_CannonAmmoChar => Crate("pickup-ammo-cannon"),
        BonusCrate_HomingRocketAmmoChar => Crate("pickup-ammo-homing-rocket"),
        BonusCrate_LaserAmmoChar => Crate("pickup-ammo-laser"),
        BonusCrate_GuidedRocketAmmoChar => Crate("pickup-ammo-guided-rocket"),
        BonusCrate_RailgunAmmoChar => Crate("pickup-ammo-railgun"),
        BonusCrate_MinesAmmoChar => Crate("pickup-ammo-mines"),
        BonusCrate_FlamethrowerAmmoChar => Crate("pickup-ammo-flamethrower"),

        _ when c == SPECCHAR_TELEPORT || EditorChars.IsPortalItemChar(c) => "portal/#a25bf2",
        _ when Weapon(EditorChars.AllEnemySimpleTankChars, c) is { } weapon => $"editor-enemy-{weapon}",
        _ when Weapon(EditorChars.AllTurretChars, c) is { } weapon => $"editor-tower-{weapon}",
        _ when Weapon(EditorChars.AllBossChars, c) is { } weapon => $"editor-boss-{weapon}",
        _ when Weapon(EditorChars.AllSpawnerChars, c) is { } weapon => c == Spawner1Char ? "spawner" : $"spawner-{weapon}",
        _ => "editor-empty",
    };

    static string Crate(string token, string? icon = null) => $"crate-bonus + {token}@1.35" + (icon == null ? "" : $" + {icon}@.78");

    static string? Weapon(char[] kinds, char c) => weapons.ElementAtOrDefault(Array.IndexOf(kinds, c));
}
