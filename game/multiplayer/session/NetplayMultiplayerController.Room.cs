using Bravura.Protocol;

namespace Bravura.Game;

// The connection and the room, and what a lobby hears of them
public partial class NetplayMultiplayerController
{
    /// <summary>Connected: in a room. Disconnected: at the server, but in no room. Connecting: a room has been asked for.</summary>
    public enum MultiplayerStatus { Connected, Disconnected, Uninitted, Connecting }

    /// <summary>The code and the message say why it failed, if it did.</summary>
    public delegate void RoomCallback(bool success, short returnCode, string message);

    public const string BEST_REGION_ID = "Best";
    const float ReconnectDelay = 0.1f; // seconds

    public static string currentPrivateGameRegion = BEST_REGION_ID;

    public MultiplayerStatus CurrentStatus { get; private set; } = MultiplayerStatus.Uninitted;
    /// <summary>The player has left; the line was not lost.</summary>
    public bool DisconnectedExplicitly { get; private set; }

    Action<bool>? InitialConnectionCallback;
    RoomCallback? CreateRoomCallback, JoinRoomCallback;
    RoomPlayer? lastToLeave;
    bool askedToCreate;

    public void SetCallbacks(Action<bool>? connected, RoomCallback? created, RoomCallback? joined)
    {
        InitialConnectionCallback = connected;
        CreateRoomCallback = created;
        JoinRoomCallback = joined;
    }

    // --- asking ---

    public void ProcessBasicInitAndConnectToNetplay()
    {
        if (Netplay.IsConnected)
        {
            Netplay.Disconnect();
            After(ReconnectDelay, ConnectToNetplay);
        }
        else ConnectToNetplay();
    }

    void ConnectToNetplay()
    {
        bool anywhere = !PrivateRoomMode || currentPrivateGameRegion == BEST_REGION_ID;
        Netplay.Connect(VersionCode, Profile.FilteredNickname, anywhere ? null : currentPrivateGameRegion);
    }

    public void JoinRandomRoom()
    {
        (CurrentStatus, askedToCreate) = (MultiplayerStatus.Connecting, false);
        Netplay.JoinRandom();
    }

    public void JoinRoom(string roomName)
    {
        (CurrentStatus, askedToCreate) = (MultiplayerStatus.Connecting, false);
        Netplay.Join(roomName.ToUpperInvariant());
    }

    /// <summary>Strangers find only a room without an id.</summary>
    public void CreateRoom(string roomId = "")
    {
        (CurrentStatus, askedToCreate) = (MultiplayerStatus.Connecting, true);
        Netplay.Create(roomId.ToUpperInvariant(), SelectedMaxPlayers, listed: roomId == "");
    }

    public void LeaveRoom()
    {
        CurrentStatus = MultiplayerStatus.Disconnected;
        Netplay.Leave();
    }

    public void DisconnectExplicitly()
    {
        DisconnectedExplicitly = true;
        Netplay.Disconnect();
    }

    // --- hearing ---

    void Listen()
    {
        Netplay.Connected += OnConnected;
        Netplay.Disconnected += OnDisconnected;
        Netplay.Joined += OnJoined;
        Netplay.Refused += OnRefused;
        Netplay.Left += OnLeft;
        Netplay.Entered += OnEntered;
        Netplay.Gone += OnGone;
        Netplay.MasterChanged += OnMasterChanged;
        Netplay.RoomPropertyChanged += OnRoomPropertyChanged;
        Netplay.Heard += ProcessNetplayEvent;
        Netplay.MaySpawn = AdmitObject;
    }

    void StopListening()
    {
        Netplay.Connected -= OnConnected;
        Netplay.Disconnected -= OnDisconnected;
        Netplay.Joined -= OnJoined;
        Netplay.Refused -= OnRefused;
        Netplay.Left -= OnLeft;
        Netplay.Entered -= OnEntered;
        Netplay.Gone -= OnGone;
        Netplay.MasterChanged -= OnMasterChanged;
        Netplay.RoomPropertyChanged -= OnRoomPropertyChanged;
        Netplay.Heard -= ProcessNetplayEvent;
        Netplay.MaySpawn = Netplay.Never;
    }

    void OnConnected()
    {
        CurrentStatus = MultiplayerStatus.Disconnected;
        SetDefaultUserProperties();
        InitialConnectionCallback?.Invoke(true);
    }

    void OnDisconnected()
    {
        if (DisconnectedExplicitly) return;
        if (GameStarted) TellOfLostMatch();
        else InitialConnectionCallback?.Invoke(false);
    }

    static void TellOfLostMatch() => App.MessagesController.ShowSimpleMessage(Localized("MultiplayerDisconnected"), darkBG: true,
        action: () => App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU));

    void OnJoined(bool created)
    {
        AllMatchPlayers.AddRange(Netplay.Players);
        if (created)
        {
            CreateRoomCallback?.Invoke(true, 0, "");
            AppendChatText(Localized("PlayerJoined", "{val}", Netplay.Me.Name), SystemLine);
        }
        SetDefaultUserProperties();
        CurrentStatus = MultiplayerStatus.Connected;
        JoinRoomCallback?.Invoke(true, 0, "");
    }

    void OnRefused(Refusal why)
    {
        CurrentStatus = MultiplayerStatus.Disconnected;
        (askedToCreate ? CreateRoomCallback : JoinRoomCallback)?.Invoke(false, (short)why, why.ToString());
    }

    void OnLeft()
    {
        CurrentStatus = MultiplayerStatus.Disconnected;
        if (GameStarted) Netplay.Disconnect(); // kicked in the moment of the start
    }

    void OnEntered(RoomPlayer player)
    {
        AllMatchPlayers.Add(player);
        Announce("PlayerJoined", player);
    }

    void OnGone(RoomPlayer player)
    {
        lastToLeave = player;
        Announce("PlayerDisconnected", player);
    }

    void Announce(string key, RoomPlayer player)
    {
        string line = Localized(key, "{val}", player.Name);
        Gameplay.GameplayTextMessagesController.ShowMessage(line);
        if (Netplay.IsMaster) AppendChatText(line, SystemLine);
    }

    void OnMasterChanged()
    {
        if (Netplay.IsMaster) TakeOverBattle();
        foreach (var bonus in Stage.All<BonusController>()) bonus.ProcessMasterClientSwitch();
    }

    static void OnRoomPropertyChanged(string key)
    {
        if (key == RoomPropsKey_ChatText) Stage.First<MultiplayerChatController>()?.UpdateText();
    }
}
