using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Bravura.Game;

// What the room and its players know about the match, and its start
public partial class NetplayMultiplayerController
{
    // Only the master writes these
    public const string RoomPropsKey_Level = "lvl";            // text, see MatchMaps
    public const string RoomPropsKey_MatchDurationSec = "mdr"; // int
    public const string RoomPropsKey_Score = "scr";            // a ScoreTable in JSON
    public const string RoomPropsKey_StartCountdown = "sc";    // bool, among friends
    public const string RoomPropsKey_ChatText = "ct";          // zipped text
    public const string RoomPropsKey_SendRate = "sr";          // int
    public const string RoomPropsKey_Weather = "wr";           // bool
    public const string RoomPropsKey_ForceStartMatch = "fs";   // bool, among strangers

    public const string PlayerPropsKey_IsReady = "rd";            // bool
    public const string PlayerPropsKey_TurretColor = "tClr";      // "#RRGGBB"
    public const string PlayerPropsKey_BodyColor = "bClr";        // the same
    public const string PlayerPropsKey_Invis = "vsb";             // bool
    public const string PlayerPropsKey_SelectedWeapon = "wpn";    // WeaponTypes as a byte
    public const string PlayerPropsKey_InitialSpawnPoint = "isp"; // a SpawnInfo in JSON, from the master
    public const string PlayerPropsKey_DoubleDamageActive = "dd"; // bool

    public const int FewestPlayersOnLargeMaps = 4;
    const int DevModeMatchDuration = 300, LongestMatch = 3600; // seconds
    const int HighestSendRate = 1000;

    /// <summary>The rows as they were at the start, the lowest first.</summary>
    public List<string> MultiplayerLevel { get; private set; } = [];
    public TileMap.TilesType MultiplayerLevelTilesType { get; private set; }
    /// <summary>Whatever chance decides with it is the same in all games.</summary>
    public int LevelSeed { get; private set; }
    /// <summary>Where the own tank begins.</summary>
    public Vector3 InitialSpawnPoint { get; private set; }
    public bool GameStarted { get; private set; }
    public RoomBuilder RoomBuilder { get; } = new();
    /// <summary>So long shots and damage are gathered before they are sent.</summary>
    public TimeSpan DataSendTimespan { get; private set; } = TimeSpan.FromMilliseconds(100);

    TimeSpan GameStartedTimestamp, LastTimeAssignedSpawnpoints = Clock.Elapsed - TimeSpan.FromSeconds(1);
    TimeSpan StartedMatchDurationTS;

    /// <summary>None if it is absent, or outside a room. The master may have put anything there.</summary>
    public object? GetRoomProperty(string key) => Netplay.Get(key);
    public void SetRoomProperty(string key, object? value) => Netplay.Set(key, value);
    public object? GetLocalPlayerProperty(string key) => Netplay.Me[key];
    public void SetLocalPlayerProperty(string key, object? val) => Netplay.Set(Netplay.Me, key, val);

    void SetDefaultUserProperties()
    {
        SetLocalPlayerProperty(PlayerPropsKey_TurretColor, Profile.PlayersTankTurretColor);
        SetLocalPlayerProperty(PlayerPropsKey_BodyColor, Profile.PlayersTankBodyColor);
        SetLocalPlayerProperty(PlayerPropsKey_Invis, false);
        SetLocalPlayerProperty(PlayerPropsKey_SelectedWeapon, (byte)Gameplay.weaponsController.SelectedWeapon);
        SetLocalPlayerProperty(PlayerPropsKey_InitialSpawnPoint, null);
        SetLocalPlayerProperty(PlayerPropsKey_IsReady, null);
        SetLocalPlayerProperty(PlayerPropsKey_DoubleDamageActive, null);
    }

    // --- the master prepares ---

    /// <summary>Once a room: a new master keeps the choice of the old one, if all of it has arrived.</summary>
    public void GenerateMultiplayerLevel()
    {
        if (!Netplay.IsMaster || RoomHasMatch) return;
        var map = Dice.Pick(Netplay.Players.Count < FewestPlayersOnLargeMaps ? SmallMultiplayerMaps : MultiplayerMaps);
        List<string> rows = [.. map.lc!.Select(row => row.Replace(EditorCharsHolder.MPPlayerSpawn, EditorCharsHolder.PlayerSpawnChar))];
        SetRoomProperty(RoomPropsKey_Level, ConvertLevelToNetplayString(rows, (TileMap.TilesType)map.sc));
        SetRoomProperty(RoomPropsKey_Weather, Dice.Value < MULTIPLAYER_WEATHERCHANCE);
        SetRoomProperty(RoomPropsKey_MatchDurationSec, GlobalCommons.IsDevMode ? DevModeMatchDuration : MULTIPLAYER_FFA_MATCH_DURATION_SEC);
        SetRoomProperty(RoomPropsKey_SendRate, MULTIPLAYER_SENDRATE);
    }

    public static string ConvertLevelToNetplayString(List<string> rows, TileMap.TilesType season) => $"{string.Join(',', rows)}:{(int)season}";

    /// <summary>Has everybody a start? If not, the master deals them all anew.</summary>
    public bool ProcessPlayersSpawnCoords()
    {
        if (Netplay.Players.All(player => player[PlayerPropsKey_InitialSpawnPoint] != null)) return true;
        if (!Netplay.IsMaster || Clock.Elapsed - LastTimeAssignedSpawnpoints < TimeSpan.FromSeconds(1)) return false;
        LastTimeAssignedSpawnpoints = Clock.Elapsed;
        if (RoomsMap is not { } map) return false;
        var starts = MatchMaps.Starts(map.lc!);
        Dice.Shuffle(starts);
        foreach (var (player, start) in Netplay.Players.Zip(starts))
            Netplay.Set(player, PlayerPropsKey_InitialSpawnPoint, Json.Write(new SpawnInfo { Coords = new(start.X, start.Y, 0) }));
        return false;
    }

    /// <summary>None if it is absent or unfit.</summary>
    MLC? RoomsMap => MatchMaps.Parse(GetRoomProperty(RoomPropsKey_Level) as string) is { } map && MatchMaps.IsFit(map, Netplay.Players.Count) ? map : null;

    // --- everybody starts ---

    public bool CheckGameStartOtherwiseDisconnect()
    {
        if (Netplay.Players.Count > 1) return true;
        DisconnectExplicitly();
        return false;
    }

    bool RoomHasMatch =>
        GetRoomProperty(RoomPropsKey_Level) != null && GetRoomProperty(RoomPropsKey_MatchDurationSec) != null && GetRoomProperty(RoomPropsKey_SendRate) != null;

    /// <summary>For a lobby, in each frame after its countdown, until <see cref="GameStarted"/>.</summary>
    public void StartWhenPrepared()
    {
        if (!RoomHasMatch) GenerateMultiplayerLevel();
        else if (ProcessPlayersSpawnCoords() || RoomsMap == null) StartOrGiveUp(); // on an unfit map nobody would ever get a start
    }

    /// <summary>
    /// Another game wants to make an object in this one. If that game has begun the match while this one still counts down, this one
    /// begins at once too: the object needs a level.
    /// </summary>
    bool AdmitObject(string template, RoomPlayer? whose, Vector3 at)
    {
        if (!SharedTemplates.Contains(template)) return false;
        if (!GameStarted && RoomHasMatch && GetLocalPlayerProperty(PlayerPropsKey_InitialSpawnPoint) != null) StartOrGiveUp();
        if (!GameStarted || !Limits.MayMake(template, whose)) return false;
        if (whose == null) RoomBuilder.NoteMade(at);
        return true;
    }

    void StartOrGiveUp()
    {
        if (GameStarted || DisconnectedExplicitly) return;
        if (LoadCustomLevelAndStartGame())
        {
            SetCallbacks(null, null, null); // the lobby is over
            Gameplay.levelBuilder.ProceedToMultiplayerMatch();
            return;
        }
        Screens.Tell("MultiplayerStartFailed");
        LeaveForMainMenu();
    }

    /// <summary>False if the master has written nonsense.</summary>
    public bool LoadCustomLevelAndStartGame()
    {
        if (GetRoomProperty(RoomPropsKey_MatchDurationSec) is not (int seconds and > 0 and <= LongestMatch)
            || GetRoomProperty(RoomPropsKey_SendRate) is not (int sendRate and > 0 and <= HighestSendRate)
            || RoomsMap is not { lc: { } rows } map
            || Netplay.Me[PlayerPropsKey_InitialSpawnPoint].AsRecord<SpawnInfo>()?.Coords is not { } coords) return false;
        var start = new Vector3(coords.x, coords.y, 0);
        if (!MatchMaps.Starts(rows).Exists(cell => Vector3.Distance(cell, start) < 0.01f)) return false;

        StartedMatchDurationTS = TimeSpan.FromSeconds(seconds);
        DataSendTimespan = TimeSpan.FromMilliseconds(Math.Round(1000.0 / sendRate));
        MultiplayerLevel = rows;
        MultiplayerLevelTilesType = (TileMap.TilesType)map.sc;
        LevelSeed = GetLevelSeed(rows[0]);
        InitialSpawnPoint = start;
        GameStarted = true;
        GameStartedTimestamp = Clock.Elapsed;
        MetricsInitializer.Instance.LogEvent(PrivateRoomMode
            ? MetricsInitializer.MetricsEvent.start_multiplayer_private
            : MetricsInitializer.MetricsEvent.start_multiplayer_freeforall);
        if (Netplay.IsMaster) WriteFirstScore();
        return true;
    }

    public static int GetLevelSeed(string FirstRow) => BinaryPrimitives.ReadInt32LittleEndian(MD5.HashData(Encoding.UTF8.GetBytes(FirstRow)));

    /// <summary>Each game counts from its own start.</summary>
    TimeSpan EndOfMatch => GameStartedTimestamp + StartedMatchDurationTS;

    public TimeSpan GetMatchTimeLeft() => EndOfMatch - Clock.Elapsed is var left && left > TimeSpan.Zero ? left : TimeSpan.Zero;
}
