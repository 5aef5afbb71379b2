namespace Bravura.Game;

// What it looks like
public partial class MultiplayerSettingsDialogController
{
    [Template("Templates/UI/MainMenu/MultiplayerSettingsDialog")]
    static SceneObject Dialog() => new("MultiplayerSettingsDialog")
    {
        new Rect("all"), new Group(), new MultiplayerSettingsDialogController(),
        Looks.Dim(),
        new SceneObject("Panel") { new Rect("C", 0, -4, 750, 496), Looks.Panel() },
        OnlineLooks.Header(new("C", 0, 240, 400, 80), "OnlineButton"),
        OnlineLooks.Card("GlobalGameButton", new("C", -172, 42, 330, 296), "green", "online-open", "OnlineOpenBattle", "OnlineOpenBattleHint"),
        OnlineLooks.Card("PrivateGameButton", new("C", 172, 42, 330, 296), "orange", "online-friends", "OnlineWithFriends", "OnlineWithFriendsHint"),
        Looks.Wide("PlayerSetupButton", new("C", 0, -166, 380, 78), "violet", "paint", "OnlinePlayerSetup", 26),
        Looks.Round("OKButton", new("C", -296, -166, 76), "violet", "back"),
        Looks.Round("FeedbackButton", new("C", 300, -166, 62), "violet", "mail"),
    };
}
