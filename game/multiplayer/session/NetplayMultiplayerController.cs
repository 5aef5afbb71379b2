namespace Bravura.Game;

/// <summary>
/// An online match, from the lobby to the scoreboard. The server only passes things on: each game drives its own tank, and the room's
/// master chooses the map, keeps score and chat, brings the pickups and ends the match. Whatever comes from another game is checked.
/// </summary>
public partial class NetplayMultiplayerController : Component
{
    /// <summary>So long after his own time is up, a guest waits for the master to end the match.</summary>
    static readonly TimeSpan MastersGrace = TimeSpan.FromSeconds(5);

    public readonly bool PrivateRoomMode = App._MultiplayerMode == GlobalCommons.MultiplayerMode.Private;
    /// <summary>Everybody who was ever in the room, in the order of coming.</summary>
    public readonly List<RoomPlayer> AllMatchPlayers = [];
    public readonly PlayerLimits Limits = new();
    /// <summary>This game's line is slow, or has gone quiet.</summary>
    public bool IsHighPing { get; private set; }

    bool DisabledVisibility, ReportedMatchEnded;
    long LastDamageRPCSendAttemptTimestamp;

    public int SelectedMaxPlayers => PrivateRoomMode ? MULTIPLAYER_MAXPLAYERS_PRIVATE : MULTIPLAYER_MAXPLAYERS_FFA;
    /// <summary>The match has begun and its level stands.</summary>
    public bool IsUnderWay => GameStarted && Gameplay.LevelFullyInitialized;
    /// <summary>For the results: who has ended the match before its time, by leaving this player alone.</summary>
    public RoomPlayer? LastRivalToLeave => GetMatchTimeLeft() > MastersGrace ? lastToLeave : null;

    protected override void Created() => Listen();
    protected override void Destroyed() => StopListening();

    protected override void Started()
    {
        if (GlobalCommons.IsDevMode) TrafficOverlay.Show();
    }

    protected override void Update()
    {
        IsHighPing = Netplay.RoundTrip > HIGH_PING_THRESHOLD || IsDamageOverHarmlessPingThreshold;
        if (IsHighPing) Gameplay.gameplayUIController.LagIndicatorImageController.ShowIndicator();
        if (IsUnderWay)
        {
            LiftFog();
            if (Netplay.IsMaster) RunMastersBattle();
            if (Netplay.InRoom) CheckMatchEnd();
        }
        UpdateBattle();
    }

    void LiftFog()
    {
        if (DisabledVisibility || !MULTIPLAYER_DISABLEVISIBILITY) return;
        DisabledVisibility = true;
        Gameplay.visibilityController!.RevealAllImmediate();
    }

    /// <summary>The master ends the match in his own game only, and leaves. So each of the others becomes master in turn, and ends by his own clock.</summary>
    void CheckMatchEnd()
    {
        var end = Netplay.IsMaster ? EndOfMatch : EndOfMatch + MastersGrace;
        if (ReportedMatchEnded || Netplay.Players.Count >= 2 && Clock.Elapsed < end) return;
        ReportedMatchEnded = true;
        Gameplay.EndMultiplayerMatch();
        RaiseMatchEndedEvent();
    }

    // --- a line that has gone quiet: the others seem to stand still, and must not be easy prey ---

    public void UpdateLastDamageRPCSendAttemptTimestamp() => LastDamageRPCSendAttemptTimestamp = Netplay.Now;

    public bool IsDamageOverHarmlessPingThreshold =>
        Netplay.InRoom && Netplay.Now - Netplay.LastReceipt > HARMLESS_PING_THRESHOLD && Netplay.LastReceipt < LastDamageRPCSendAttemptTimestamp;

    // --- leaving ---

    /// <summary>The window was minimised: among strangers the player leaves the match. Friends wait for him, and so does the scoreboard.</summary>
    public void ProcessFocusLost()
    {
        if (!PrivateRoomMode && !DisconnectedExplicitly) LeaveForMainMenu(immediate: true);
    }

    public void LeaveForMainMenu(bool immediate = false)
    {
        DisconnectExplicitly();
        FadeOutLockerController.AddLocker(Screens.Root);
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU, immediate);
    }
}
