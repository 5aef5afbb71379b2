namespace Bravura.Game;

// The tuning of online play. The remote settings overwrite most of it.
public partial class NetplayMultiplayerController
{
    /// <summary>The menus offer online play.</summary>
    public static bool MULTIPLAYER_ENABLED;
    /// <summary>Also with strangers.</summary>
    public static bool MULTIPLAYER_FFA_ENABLED = true;
    /// <summary>Only games with the same code can meet; -1: this version can meet none.</summary>
    public static int VersionCode = -1;

    // The lobby
    public static int MULTIPLAYER_MAXPLAYERS_FFA = 5, MULTIPLAYER_MAXPLAYERS_PRIVATE = 6;
    /// <summary>So long strangers wait for more of them.</summary>
    public static int MULTIPLAYER_FFA_FORCED_START_SEC = 90;
    /// <summary>That wait begins anew with each who comes.</summary>
    public static bool MULTIPLAYER_FFA_RESETTIMEONJOIN;

    // The match
    /// <summary>The small ones are for fewer than four players.</summary>
    public static List<MLC> MultiplayerMaps = [], SmallMultiplayerMaps = [];
    /// <summary>Of private matches too.</summary>
    public static int MULTIPLAYER_FFA_MATCH_DURATION_SEC = 300;
    public static float MULTIPLAYER_WEATHERCHANCE = 0.2f;
    public static float MULTIPLAYER_MAX_BUSH_ALPHA = 1;
    /// <summary>There is no fog.</summary>
    public static bool MULTIPLAYER_DISABLEVISIBILITY = true;
    /// <summary>Whether crates may hold invisibility.</summary>
    public static bool MULTIPLAYER_INVISIBILITY_PRIVATEROOMS = true, MULTIPLAYER_INVISIBILITY_PUBLICROOMS;
    public static int MULTIPLAYER_RESPAWN_MILLIS = 2000;
    /// <summary>A tank comes back at one of so many starts that are farthest from its rivals.</summary>
    public static int MULTIPLAYER_SPAWNERSTAKE = 2;
    /// <summary>Who dies loses all weapons but the machinegun, else only the one in use.</summary>
    public static bool MULTIPLAYER_REMOVE_ALL_WEAPONS;
    /// <summary>Seconds by which forced ads may follow each other sooner between matches.</summary>
    public static int MULTIPLAYER_INTERSTITIAL_REDUCTION;

    // The line
    /// <summary>How often in a second shots and damage are sent.</summary>
    public static int MULTIPLAYER_SENDRATE = 11;
    /// <summary>A longer round trip shows the lag sign; after a longer silence a player does no damage. Both in ms.</summary>
    public static int HIGH_PING_THRESHOLD = 200, HARMLESS_PING_THRESHOLD = 1200;
    /// <summary>During a match, the map is checked again and again for walls that are gone but still drawn.</summary>
    public static bool MULTIPLAYER_TRAVERSE_TILEMAP = true;
}
