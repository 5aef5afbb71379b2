namespace Bravura.Game;

/// <summary>
/// What both lobbies do alike. A lobby covers the scene of the level, in which nothing stands yet; it counts down, and goes when the
/// match begins.
/// </summary>
public abstract class Lobby : Component, IMultiplayerLobbyController
{
    /// <summary>Where the list of players stands while the chat is beside it.</summary>
    protected const float LeftColumnX = -199;

    protected static NetplayMultiplayerController Match => Session!;

    protected MultiplayerPlayersListController? PlayersList;
    protected CountdownController? Countdown;
    MultiplayerChatController? chat;

    public virtual void KickPlayer(RoomPlayer player) { }
    public virtual bool ShowKickButtons() => false;

    protected sealed override void Created()
    {
        CreditsController.ArmFeedbackButton(Owner.Need("FeedbackButton"));
        Owner.Arm("OKButton", Leave, Feel.Still, backKey: true);
        if (Profile.SimpleControlsChosen) Stage.Spawn(ControlsHint(), Owner);
        Owner.Appear(0.25f);
        Open();
    }

    protected sealed override void Update()
    {
        if (Match.GameStarted) Owner.Destroy();
        else if (!Match.DisconnectedExplicitly)
        {
            Countdown?.Update();
            Step();
        }
    }

    protected abstract void Open();
    /// <summary>In each frame, until the match begins or the player leaves.</summary>
    protected abstract void Step();

    /// <summary>Only wide screens have room for a chat. True if it is there.</summary>
    protected bool ShowChat(bool wanted)
    {
        if (wanted && chat == null && Extensions.IsWidescreen)
        {
            chat = MultiplayerChatController.Show(Owner);
            PlayersList?.MoveTo(LeftColumnX);
        }
        else if (!wanted && chat != null)
        {
            chat.Owner.Destroy();
            chat = null;
        }
        return chat != null;
    }

    /// <summary>True when it is over and there is somebody to play with. Who is alone by then goes back to the menu.</summary>
    protected bool CountdownLeadsToMatch()
    {
        if (!Countdown!.IsCompleted) return false;
        if (Match.CheckGameStartOtherwiseDisconnect()) return true;
        Leave();
        return false;
    }

    /// <summary>For players who have chosen CLICK TO DRIVE, which matches do not have.</summary>
    static SceneObject ControlsHint() => new("ControlsHint")
    {
        new Rect("B", 0, 16, 560, 28), Looks.Plate(), Looks.Words("Text", new("C", 0, 0, 530, 22), 17, "LobbyControlsHint"),
    };

    protected static void Leave() => Match.LeaveForMainMenu();
}
