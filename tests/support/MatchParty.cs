namespace Bravura.Tests;

/// <summary>Takes the games of a <see cref="Party"/> into an online match. The first game is the master.</summary>
public static class MatchParty
{
    /// <summary>Boots all games, lets them meet in a private room, and runs until the level stands in each.</summary>
    /// <param name="rows">A map of the test's own, the top row first, with a '4' for each player; else one of the game's.</param>
    public static void StartMatch(this Party party, string[]? rows = null, int seconds = 300)
    {
        party.Each(game =>
        {
            if (!GlobalCommons.instance.IsAlive()) game.Boot();
            (App.gameplayMode, App._MultiplayerMode) = (GameplayMode.SkirmishLevel, GlobalCommons.MultiplayerMode.Private);
            game.Load(Scenes.SCENECODE_GAMEPLAY);
            Session!.ProcessBasicInitAndConnectToNetplay();
            game.RunUntil(() => Netplay.IsConnected);
        });
        NetplayMultiplayerController.MULTIPLAYER_FFA_MATCH_DURATION_SEC = seconds;
        if (rows != null) NetplayMultiplayerController.MultiplayerMaps = NetplayMultiplayerController.SmallMultiplayerMaps = [new() { lc = [.. rows.Reverse()], sc = 0 }];
        Session!.CreateRoom("1234");
        party.Game.RunUntil(() => Netplay.InRoom);
        party.Each(game =>
        {
            if (!Netplay.InRoom) Session!.JoinRoom("1234");
            game.RunUntil(() => Netplay.InRoom);
        });
        party.Game.Run(1);
        party.RunUntilAll(_ =>
        {
            if (!Session!.GameStarted) Session.StartWhenPrepared();
            return Session.IsUnderWay;
        }, atMost: 20);
    }
}
