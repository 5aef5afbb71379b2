using Bravura.Protocol;
using static Bravura.Game.NetplayMultiplayerController;

namespace Bravura.Game;

/// <summary>The lobby for friends. One makes a room and reads its number aloud, the others type it; when all are ready, he starts.</summary>
public partial class MultiplayerPrivateGameLobbyController : Lobby
{
    /// <summary>Started: at the server, choosing between making a room and joining one.</summary>
    public enum LobbyState { Started, ConnectingToMaster, CreatingGame, JoiningGame, WaitingForPlayers, Countdown, StartingGame }

    const int MIN_ROOM_ID_LENGTH = 3, MAX_ROOM_ID_LENGTH = 12;
    static readonly Color NotReadyColor = Color.Parse("#525252");
    static readonly string[] choice = ["CreateGameButton", "JoinGameButton", "RegionButton", "MessageInputFieldBG", "Rules"];

    static readonly Dictionary<string, string> regionNames = new()
    {
        ["asia"] = "Asia",
        ["au"] = "Australia",
        ["cae"] = "Canada East",
        ["eu"] = "Europe",
        ["in"] = "India",
        ["jp"] = "Japan",
        ["kr"] = "South Korea",
        ["ru"] = "Russia",
        ["rue"] = "Russia East",
        ["sa"] = "South America",
        ["tr"] = "Turkey",
        ["us"] = "United States East",
        ["usw"] = "United States West",
        ["za"] = "South Africa",
    };

    public LobbyState State { get; private set; }

    TextInput idInput = null!;
    SceneObject startButton = null!, readyButton = null!;
    string roomId = "";
    bool PlayerReady, ignoreDisconnectMsg;

    public static void Show() => Templates.MultiplayerPrivateGameLobby.Spawn(Screens.Root);

    protected override void Open()
    {
        Owner.Arm("CreateGameButton", () => ChangeStateTo(LobbyState.CreatingGame), Feel.Still);
        Owner.Arm("JoinGameButton", ProcessJoinButtonClick, Feel.Still);
        Owner.Arm("RegionButton", ProcessRegionButtonClick, Feel.Still);
        startButton = Owner.Arm("StartGameButton", ProcessStartGameButtonClick, Feel.Still).OnKey(Key.Enter);
        readyButton = Owner.Arm("ReadyButton", () => SetReady(!PlayerReady)).OnKey(Key.Enter);
        idInput = Owner.Need<TextInput>("GameIDInputField");
        idInput.Done += _ => Owner.Need<Button>("JoinGameButton").Click();
        Match.SetCallbacks(ProcessNetplayConnectionCallback, ProcessNetplayCreateRoomCallback, ProcessNetplayJoinRoomCallback);
        Reconnect();
    }

    void Reconnect()
    {
        ignoreDisconnectMsg = Netplay.IsConnected;
        Netplay.Disconnect();
        ChangeStateTo(LobbyState.ConnectingToMaster);
    }

    void ChangeStateTo(LobbyState state)
    {
        State = state;
        switch (state)
        {
            case LobbyState.Started:
                SetReady(false);
                PlayersList?.Owner.Destroy();
                PlayersList = null;
                Owner.Need("RegionButton").Saying($"Region: {currentPrivateGameRegion}");
                break;
            case LobbyState.ConnectingToMaster:
                Match.ProcessBasicInitAndConnectToNetplay();
                break;
            case LobbyState.CreatingGame:
                Match.CreateRoom(roomId = $"{Random.Shared.Next(1000, 9999)}"); // a secret, so not from the game's dice, which a seed repeats
                break;
            case LobbyState.JoiningGame:
                Match.JoinRoom(idInput.Text);
                break;
            case LobbyState.WaitingForPlayers:
                PlayersList ??= MultiplayerPlayersListController.Show(Owner, new(1, EnableKicking: true, EnableReadyState: true), this);
                break;
            case LobbyState.Countdown:
                App.SaveGame();
                PlayersList!.MoveTo(0);
                Countdown = new();
                break;
        }
        ShowWidgetsOfState();
    }

    void ShowWidgetsOfState()
    {
        foreach (string name in choice) Owner.Need(name).Active = State == LobbyState.Started;
        Owner.Need("WaitIndicatorImage").Active = State is LobbyState.ConnectingToMaster or LobbyState.CreatingGame or LobbyState.JoiningGame;
        Owner.Need("RoomIdText").Saying($"ID: {Netplay.RoomName}").Active = State == LobbyState.WaitingForPlayers;
        Owner.Need("VersionAndRegionText")
            .Saying(State >= LobbyState.WaitingForPlayers ? $"v {Device.Version} region: {ToHumanReadableRegion(Netplay.Region)}" : "");
        ShowRoomButtons();
    }

    void ShowRoomButtons()
    {
        startButton.Active = State == LobbyState.WaitingForPlayers && Netplay.IsMaster;
        readyButton.Active = State == LobbyState.WaitingForPlayers && !Netplay.IsMaster;
    }

    protected override void Step()
    {
        ShowChat(State == LobbyState.WaitingForPlayers);
        switch (State)
        {
            case LobbyState.WaitingForPlayers when Match.GetRoomProperty(RoomPropsKey_StartCountdown) is true: // also for a guest who has become master since
                ChangeStateTo(LobbyState.Countdown);
                break;
            case LobbyState.WaitingForPlayers:
                ShowRoomButtons(); // the master may have gone
                SetReady(PlayerReady || Netplay.IsMaster);
                break;
            case LobbyState.Countdown when CountdownLeadsToMatch():
                ChangeStateTo(LobbyState.StartingGame);
                break;
            case LobbyState.StartingGame:
                Match.StartWhenPrepared();
                break;
        }
    }

    // --- what the server answers ---

    void ProcessNetplayConnectionCallback(bool ok)
    {
        if (ok) ChangeStateTo(LobbyState.Started);
        else if (ignoreDisconnectMsg) ignoreDisconnectMsg = false;
        else if (State == LobbyState.Started && HomeServer.IsOwn) Reconnect(); // the host may have started ./serve just now
        else
        {
            string reasons = Netplay.ServerDiffers ? "" : $"{Localized("MessageCloudSaveTimeout")}\n\n{Localized("CheckInternetConnection")}\n";
            App.MessagesController.ShowSimpleMessage(reasons + Localized("MultiplayerSameVersion"));
            Leave();
        }
    }

    void ProcessNetplayCreateRoomCallback(bool ok, short returnCode, string message)
    {
        if (ok) TellInTheDark(Localized("PrivateGameCreated", "{val}", $"\n{roomId}\n", "{reg}", ToHumanReadableRegion(Netplay.Region)));
        else if (returnCode == (short)Refusal.TooManyTries) TellInTheDark(Localized("MultiplayerTooManyTries"));
        ChangeStateTo(ok ? LobbyState.WaitingForPlayers : LobbyState.Started);
    }

    void ProcessNetplayJoinRoomCallback(bool ok, short returnCode, string message)
    {
        if (returnCode == (short)Refusal.TooManyTries) TellInTheDark(Localized("MultiplayerTooManyTries"));
        else if (!ok) TellInTheDark(Localized("MultiplayerRoomDoesNotExist", "{val}", idInput.Text));
        ChangeStateTo(ok ? LobbyState.WaitingForPlayers : LobbyState.Started);
    }

    static void TellInTheDark(string words) => App.MessagesController.ShowSimpleMessage(words, darkBG: true);

    // --- the choice ---

    void ProcessJoinButtonClick()
    {
        string? fault = idInput.Text switch
        {
            { Length: > MAX_ROOM_ID_LENGTH } => Localized("MultiplayerRoomIDValidationMaxLength", "{val}", $"{MAX_ROOM_ID_LENGTH}"),
            { Length: < MIN_ROOM_ID_LENGTH } => Localized("MultiplayerRoomIDValidationMinLength", "{val}", $"{MIN_ROOM_ID_LENGTH}"),
            var id when !id.All(char.IsDigit) => Localized("MultiplayerRoomIDValidationWrongChars"),
            _ => null,
        };
        if (fault == null) ChangeStateTo(LobbyState.JoiningGame);
        else App.MessagesController.ShowSimpleMessage(fault);
    }

    void ProcessRegionButtonClick()
    {
        var regions = Netplay.Regions;
        if (regions.Count == 0) return;
        ListSelectorController.Show([BEST_REGION_ID, .. regions.Select(ToHumanReadableRegion)], "Region", index =>
        {
            currentPrivateGameRegion = index == 0 ? BEST_REGION_ID : regions[index - 1];
            if (!Match.DisconnectedExplicitly) Reconnect();
        }, doNotFixArabic: true, scaleDown: true);
    }

    /// <summary>The letters at the start of a region's code tell where it is.</summary>
    public static string ToHumanReadableRegion(string code) =>
        regionNames.GetValueOrDefault(string.Concat(code.TakeWhile(char.IsLetter))) ?? code.ToUpperInvariant();

    // --- in the room ---

    void SetReady(bool ready)
    {
        PlayerReady = ready;
        readyButton.Need<Picture>("CheckboxImage").Tint = ready ? Color.White : NotReadyColor;
        if (Match.GetLocalPlayerProperty(PlayerPropsKey_IsReady) as bool? != ready) Match.SetLocalPlayerProperty(PlayerPropsKey_IsReady, ready);
    }

    void ProcessStartGameButtonClick()
    {
        if (Netplay.Players.Count < 2) Screens.Tell("LobbyAlone");
        else if (Netplay.Players.Any(player => player[PlayerPropsKey_IsReady] is not true)) Screens.Tell("PrivateLobbyNotReady");
        else
        {
            Netplay.SetOpen(false);
            Match.SetRoomProperty(RoomPropsKey_StartCountdown, true);
            ChangeStateTo(LobbyState.Countdown);
        }
    }

    public override bool ShowKickButtons() => State == LobbyState.WaitingForPlayers;

    public override void KickPlayer(RoomPlayer player)
    {
        if (State == LobbyState.WaitingForPlayers) Match.RaiseKickEvent(player);
    }

    public void ProcessPlayerKickedEvent()
    {
        if (State != LobbyState.WaitingForPlayers) return;
        Screens.Tell("PrivateLobbyKicked");
        Match.LeaveRoom();
        ChangeStateTo(LobbyState.Started);
    }
}
