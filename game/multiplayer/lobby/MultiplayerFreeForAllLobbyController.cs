using static Bravura.Game.NetplayMultiplayerController;

namespace Bravura.Game;

/// <summary>The lobby for strangers. It finds an open room or makes one; nobody presses start, the master's clock does.</summary>
public partial class MultiplayerFreeForAllLobbyController : Lobby
{
    public enum LobbyState
    {
        Started, ConnectingToNetplay, InitializingConnection, JoiningRoom, CreatingRoom, Connected, WaitingForPlayers, Countdown, StartingGame,
    }

    const float ListDrop = 48, StatusBesideChatX = -201;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(45); // with a master who does not start

    public LobbyState State { get; private set; }

    TimeSpan EnteredWaitingStateTS = Clock.Elapsed, joinedRoomAt;
    int EnteredWaitingStatePlayersCount = -1;
    bool TriedJoining;
    int failures; // to connect, in a row
    SceneObject radar = null!, status = null!;
    Label roomName = null!;
    string shownStatus = "";

    public static TimeSpan AutostartTimespan => TimeSpan.FromSeconds(GlobalCommons.IsDevMode ? 5 : MULTIPLAYER_FFA_FORCED_START_SEC);

    public static void ShowDialog() => Templates.MultiplayerFreeForAllLobby.Spawn(Screens.Root);

    protected override void Open()
    {
        radar = Owner.Need("WaitIndicatorImage");
        status = Owner.Need("JoiningGameText");
        roomName = Owner.Need<Label>("RoomNameText");
        Netplay.Disconnect();
        Match.SetCallbacks(ProcessNetplayConnectionCallback, ProcessNetplayCreateRoomCallback, ProcessNetplayJoinRoomCallback);
        PlayersList = MultiplayerPlayersListController.Show(Owner, new(MinimumPlayersToShow: 2), this);
        PlayersList.Owner.Need<Rect>().Position -= new Vector2(0, ListDrop);
    }

    // --- finding a room: joining and making one take turns until one succeeds ---

    void ProcessNetplayConnectionCallback(bool ok) =>
        (State, failures) = ok ? (LobbyState.InitializingConnection, 0) : (LobbyState.Started, failures + 1);

    void ProcessNetplayJoinRoomCallback(bool ok, short returnCode, string message) =>
        State = ok ? LobbyState.Connected : LobbyState.InitializingConnection;

    void ProcessNetplayCreateRoomCallback(bool ok, short returnCode, string message)
    {
        if (!ok) TriedJoining = false;
        State = ok ? LobbyState.Connected : LobbyState.InitializingConnection;
    }

    protected override void Step()
    {
        if (GlobalCommons.IsDevMode) roomName.Text = Netplay.Region;
        bool chatting = ShowChat(State == LobbyState.WaitingForPlayers && Netplay.Players.Count > 1);
        var place = status.Need<Rect>();
        place.Position = place.Position with { X = chatting ? StatusBesideChatX : 0 };

        switch (State)
        {
            case LobbyState.Started:
                State = LobbyState.ConnectingToNetplay;
                TriedJoining = false;
                Countdown = null;
                radar.Active = true;
                Say(Localized(Netplay.ServerDiffers ? "MultiplayerSameVersion" : failures > 1 ? "CheckInternetConnection" : "OnlineConnecting"));
                Match.ProcessBasicInitAndConnectToNetplay();
                break;
            case LobbyState.InitializingConnection when TriedJoining:
                State = LobbyState.CreatingRoom;
                Match.CreateRoom();
                break;
            case LobbyState.InitializingConnection:
                (State, TriedJoining) = (LobbyState.JoiningRoom, true);
                Match.JoinRandomRoom();
                break;
            case LobbyState.Connected:
                (State, joinedRoomAt) = (LobbyState.WaitingForPlayers, Clock.Elapsed);
                break;
            case LobbyState.WaitingForPlayers or LobbyState.StartingGame when RoomLeadsNowhere:
                State = LobbyState.ConnectingToNetplay;
                Netplay.Disconnect(); // which leads back to Started, as when the line is lost
                break;
            case LobbyState.WaitingForPlayers:
                UpdateWaitingForPlayersState();
                break;
            case LobbyState.Countdown:
                Match.GenerateMultiplayerLevel();
                if (!CountdownLeadsToMatch()) break;
                State = LobbyState.StartingGame;
                Say(Localized("MultiplayerStartingGame"));
                break;
            case LobbyState.StartingGame:
                Match.StartWhenPrepared();
                break;
        }
    }

    bool IsStartForced => Match.GetRoomProperty(RoomPropsKey_ForceStartMatch) is true;
    bool RoomLeadsNowhere => Netplay.IsMaster ? !IsStartForced && Netplay.IsRoomShut && Netplay.Players.Count < 2 : IsStartOverdue;
    bool IsStartOverdue => IsOverdue(EnteredWaitingStateTS) && IsOverdue(joinedRoomAt); // the first may date from an earlier room

    static bool IsOverdue(TimeSpan since) => Clock.Elapsed - since > AutostartTimespan + patience;

    /// <summary>Each game shows the seconds by its own clock, but only the master's clock starts the match.</summary>
    void UpdateWaitingForPlayersState()
    {
        int players = Netplay.Players.Count;
        radar.Active = players < 2;
        if (players > EnteredWaitingStatePlayersCount && MULTIPLAYER_FFA_RESETTIMEONJOIN) EnteredWaitingStateTS = Clock.Elapsed;
        EnteredWaitingStatePlayersCount = players;

        var left = AutostartTimespan - (Clock.Elapsed - EnteredWaitingStateTS);
        int seconds = (int)Math.Ceiling(left.TotalSeconds);
        Say(players < 2 || seconds < 0 ? Localized("MultiplayerWaitingForPlayers") : Localized("ForceStartIn", "{val}", $"{seconds}"));

        if (Netplay.IsMaster && players >= 2 && left < TimeSpan.Zero)
        {
            Netplay.SetOpen(false); // first: should the line break between the two, no match starts in an open room
            Match.SetRoomProperty(RoomPropsKey_ForceStartMatch, true);
        }
        if (!IsStartForced) return; // a new master starts too if the old one had decided to
        State = LobbyState.Countdown;
        Countdown = new();
        radar.Active = false;
        Say("");
    }

    void Say(string words)
    {
        if (words != shownStatus) LocalizedText.Show(status, shownStatus = words);
    }
}
