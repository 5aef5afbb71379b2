namespace Bravura.Game;

// What it looks like. The players list, the chat and the numerals are templates of their own.
public partial class MultiplayerFreeForAllLobbyController
{
    [Template("Templates/UI/Multiplayer/MultiplayerFreeForAllLobby")]
    static SceneObject Lobby() => new("MultiplayerFreeForAllLobby")
    {
        new Rect("all"), new Group(), new MultiplayerFreeForAllLobbyController(),
        OnlineLooks.Camp("desert"),
        OnlineLooks.Header(new("C", 0, 244, 500, 80), "OnlineOpenBattle"),
        Looks.Text("JoiningGameText", new("C", 0, 144, OnlineLooks.ColumnWidth, 44), 34, "OnlineConnecting"),
        OnlineLooks.Radar(new("C", 0, -30, 256, 268)),
        new SceneObject("Rules")
        {
            new Rect("C", 0, -226, 560, 64), Looks.Plate(),
            Looks.Image("Icon", new("L", 40, 1, 46, 46), "icon-trophy"),
            Looks.Words("Text", new("C", 24, 0, 456, 48), 22, "OnlineRules"),
        },
        Looks.Words("RoomNameText", new("B", 0, 16, 400, 22), 16, color: Color.Ink),
        OnlineLooks.BackButton(),
        OnlineLooks.FeedbackButton(),
    };
}
