namespace Bravura.Game;

// What it looks like. Every state shows some of these widgets, so each carries its own decoration.
public partial class MultiplayerPrivateGameLobbyController
{
    [Template("Templates/UI/Multiplayer/MultiplayerPrivateGameLobby")]
    static SceneObject Lobby() => new("MultiplayerPrivateGameLobby")
    {
        new Rect("all"), new Group(), new MultiplayerPrivateGameLobbyController(),
        OnlineLooks.Camp("summer"),
        new SceneObject("RoomIdText") // one object, so that the sign comes and goes with its words
        {
            new Rect("C", 0, 198, 240, 56), Looks.Plate(), new Label("", 36) { Tint = Looks.Gold, TakesTaps = false },
        },
        Looks.Ribbon("Header", new("C", 0, 252, 500, 76), "OnlineWithFriends", 36),

        // Connecting, creating, joining
        OnlineLooks.Radar(new("C", 0, -10, 256, 268)),

        // The choice
        OnlineLooks.Card("CreateGameButton", new("C", -186, 16, 340, 310), "orange", "lobby-new", "LobbyCreate", "LobbyCreateHint"),
        new SceneObject("MessageInputFieldBG")
        {
            new Rect("C", 186, 16, 340, 310), Looks.Panel(1),
            Looks.Image("Ticket", new("C", 0, 100, 144, 72), "lobby-ticket"),
            Looks.Words("Hint", new("C", 0, 48, 290, 28), 21, "LobbyJoinHint"),
            Looks.Field("GameIDInputField", new("C", 0, -5, 280, 66), MAX_ROOM_ID_LENGTH, "LobbyNumberPlaceholder", 36, alignX: 0),
        },
        Looks.Wide("JoinGameButton", new("C", 186, -70, 280, 76), "green", "key", "LobbyJoin", 32),
        Looks.Words("Rules", new("C", 0, 193, 700, 34), 18, "OnlineRules", color: Color.Ink),
        Looks.Button("RegionButton", new("C", 0, -226, 290, 64), "violet", "globe", "", 22),

        // In the room
        Looks.Wide("StartGameButton", new("C", 0, -222, 330, 92), "green", "play", "LobbyStart", 40),
        ReadyButton(),
        Looks.Words("VersionAndRegionText", new("C/L", 132, 188, 250, 22), 16, color: Color.Ink, alignX: -1),
        OnlineLooks.BackButton(),
        OnlineLooks.FeedbackButton(),
    };

    static SceneObject ReadyButton()
    {
        var button = Looks.Button("ReadyButton", new("C", 0, -222, 330, 92), "orange", scale: 0.85f);
        button.Add(Looks.Image("Box", new("L", 52, 5, 58, 58), "ui-check-off"));
        button.Add(Looks.Image("CheckboxImage", new("L", 52, 5, 54, 54), "lobby-tick")); // dark while the player is not ready
        button.Add(Looks.Text("Text", new("C", 34, 5, 212, 48), 32, "LobbyReady"));
        return button;
    }
}
