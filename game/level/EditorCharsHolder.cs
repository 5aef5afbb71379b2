namespace Bravura.Game;

/// <summary>The characters of level rows, one for each thing that a cell can hold. Saved and shared levels use them: none may ever change.</summary>
public static class EditorCharsHolder
{
    // Online matches
    public const char MPPlayerSpawn = '\u0080';
    public const char MPDoubleDamage = '\u0081';
    public const char EditorMultiplayerHP = '\u0082';
    public const char MPShotgun = '\u0083';
    public const char MPMinigun = '\u0084';
    public const char MPCannon = '\u0099';
    public const char MPHoming = '\u0086';
    public const char MPMine = '\u0087';
    public const char MPGuided = '\u0088';
    public const char MPLaser = '\u0089';
    public const char MPRailgun = '\u008A';
    public const char MPRicochet = '\u008B';
    public const char MPBlaster = '\u008C';
    public const char MPPrism = '\u008D';
    public const char MPShotgunAmmo = '\u008E';
    public const char MPMinigunAmmo = '\u008F';
    public const char MPCannonAmmo = '\u0090';
    public const char MPHomingAmmo = '\u0091';
    public const char MPMinesAmmo = '\u0092';
    public const char MPGuidedAmmo = '\u0093';
    public const char MPLaserAmmo = '\u0094';
    public const char MPRailgunAmmo = '\u0095';
    public const char MPRicochetAmmo = '\u0096';
    public const char MPBlasterAmmo = '\u0097';
    public const char MPShockerAmmo = '\u0098';

    // Enemies. For tanks, turrets and bosses the same number means the same weapon; a spawner's number is its level
    public const char Spawner1Char = '5';
    public const char Spawner2Char = 'h';
    public const char Spawner3Char = 'i';
    public const char Spawner4Char = 'j';
    public const char Spawner5Char = 'k';
    public const char Spawner6Char = 'l';
    public const char Spawner7Char = 'm';
    public const char Spawner8Char = 'O';
    public const char Spawner9Char = 'P';
    public const char Spawner10Char = 'Q';
    public const char Spawner11Char = '⌐';
    public const char Boss1Char = 'n';
    public const char Boss2Char = 'o';
    public const char Boss3Char = 'p';
    public const char Boss4Char = 'q';
    public const char Boss5Char = 'r';
    public const char Boss6Char = 's';
    public const char Boss7Char = 't';
    public const char Boss8Char = 'U';
    public const char Boss9Char = 'V';
    public const char Boss10Char = 'W';
    public const char Boss11Char = '¬';
    public const char Turret1Char = 'u';
    public const char Turret2Char = 'v';
    public const char Turret3Char = 'w';
    public const char Turret4Char = 'x';
    public const char Turret5Char = 'y';
    public const char Turret6Char = 'z';
    public const char Turret7Char = 'A';
    public const char Turret8Char = 'R';
    public const char Turret9Char = 'S';
    public const char Turret10Char = 'T';
    public const char Turret11Char = '½';
    public const char EnemySimpleTank1Char = 'X';
    public const char EnemySimpleTank2Char = 'Y';
    public const char EnemySimpleTank3Char = 'Z';
    public const char EnemySimpleTank4Char = '!';
    public const char EnemySimpleTank5Char = '*';
    public const char EnemySimpleTank6Char = '#';
    public const char EnemySimpleTank7Char = '$';
    public const char EnemySimpleTank8Char = '%';
    public const char EnemySimpleTank9Char = '^';
    public const char EnemySimpleTank10Char = '&';
    public const char EnemySimpleTank11Char = '¼';
    public const char GoldenTankChar = 'F';
    public const char EnemySCChar = '(';

    // Things on the floor
    public const char PlayerSpawnChar = '4';
    public const char ClearChar = '0';
    public const char RandomTurretChar = '3';
    public const char BushChar = 'I';
    public const char BonusCrateChar = '7';
    public const char SpecialPrizeCrateChar = 'H';
    public const char RandomEnemyChar = '2';
    public const char ExplosiveBarrelChar = '6';
    public const char VoidChar = 'f'; // no ground: outside the level or, while it is played, where a pit gave way

    // Switches and what they move
    public const char LaserMirrorChar = '\u009B';
    public const char DirectionalLaserTargetChar = '\u009C';
    public const char GameplayButtonChar = '\u009D';
    public const char ControlledGatesChar = '\u009E';
    public const char PitfallChar = '\u009F';
    public const char RoundMirrorChar = '\u00A0';
    public const char PressChar = '¢';
    public const char RoundLaserTargetChar = '£';
    public const char SquareMirrorChar = '¤';
    public const char LaserHazard = '¥';
    public const char Boulder = '¦';
    public const char FullSquareLaserTarget = '§';
    public const char Placeholder = '\u00A8';
    public const char ControlledBomb = '©';

    // Pickups that replace the player's own upgrades
    public const char SinglePlayerArmor = 'ª';
    public const char SinglePlayerSpeed = '\u00B8';
    public const char SinglePlayerMachinegun = '·';
    public const char SinglePlayerShotgun = '¹';
    public const char SinglePlayerMinigun = '\u00AD';
    public const char SinglePlayerCannon = '®';
    public const char SinglePlayerHoming = '\u00AF';
    public const char SinglePlayerMine = '°';
    public const char SinglePlayerGuided = '±';
    public const char SinglePlayerLaser = '²';
    public const char SinglePlayerRailgun = '³';
    public const char SinglePlayerRicochet = '´';
    public const char SinglePlayerBlaster = 'µ';
    public const char SinglePlayerPrism = '¶';
    public const char SinglePlayerFlamethrower = 'º';

    // Walls
    public const char IndestructibleCornerBottomRightChar = 'D';
    public const char IndestructibleCornerBottomLeftChar = 'E';
    public const char IndestructibleCornerTopRightChar = 'B';
    public const char IndestructibleCornerTopLeftChar = 'C';
    public const char IndestructableWallChar = '9';
    public const char CornerBottomRightChar = 'c';
    public const char CornerBottomLeftChar = 'd';
    public const char CornerTopRightChar = 'a';
    public const char CornerTopLeftChar = 'b';
    public const char WallHarderChar = '8';
    public const char WallChar = '1';
    public const char IndestructableWallCrackedChar = 'g';
    public const char SpecWallChar = 'e';
    public const char WoodenBlockChar = '┐';

    // Tools of the editor and the rest
    public const char SPECCHAR_FILL = '@';
    public const char SPECCHAR_TELEPORT = '~';
    public const char SPECCHAR_LASERSHOOTER = '\u009A';
    public const char LevelGoal = '¾';
    public const char Bulldoze = '¿';

    // Crates of known content
    public const char BonusCrate_FreezeChar = '╛';
    public const char BonusCrate_HealthChar = '╜';
    public const char BonusCrate_BombChar = '╝';
    public const char BonusCrate_RevealMapChar = '╗';
    public const char BonusCrate_DoubleDamageChar = '║';
    public const char BonusCrate_InvisibilityChar = '╣';
    public const char BonusCrate_ShotgunAmmoChar = '╕';
    public const char BonusCrate_RicochetAmmoChar = '╖';
    public const char BonusCrate_TripleAmmoChar = '╢';
    public const char BonusCrate_ShockAmmoChar = '╡';
    public const char BonusCrate_MinigunAmmoChar = '┤';
    public const char BonusCrate_CannonAmmoChar = '│';
    public const char BonusCrate_HomingRocketAmmoChar = '▓';
    public const char BonusCrate_LaserAmmoChar = '▒';
    public const char BonusCrate_GuidedRocketAmmoChar = '░';
    public const char BonusCrate_RailgunAmmoChar = '»';
    public const char BonusCrate_MinesAmmoChar = '«';
    public const char BonusCrate_FlamethrowerAmmoChar = '¡';
}
