using static Bravura.Game.GlobalCommons;
using static Bravura.Game.NetplayMultiplayerController;
using PrivateState = Bravura.Game.MultiplayerPrivateGameLobbyController.LobbyState;

namespace Bravura.Tests;

/// <summary>Takes the games of a <see cref="Party"/> through a lobby into an online match, as players do. The first game is the master.</summary>
public static class MatchParty
{
    public static MultiplayerPrivateGameLobbyController PrivateLobby => Stage.First<MultiplayerPrivateGameLobbyController>()!;

    /// <summary>Boots all games, lets them meet in a private room, and runs until the level stands in each.</summary>
    /// <param name="rows">A map of the test's own, the top row first, with a '4' for each player; else one of the game's.</param>
    public static void StartMatch(this Party party, string[]? rows = null, int seconds = 300)
    {
        party.MeetAsFriends();
        MULTIPLAYER_FFA_MATCH_DURATION_SEC = seconds;
        if (rows != null) MultiplayerMaps = SmallMultiplayerMaps = [new() { lc = [.. rows.Reverse()], sc = 0 }];
        party.StartCountdown();
        party.RunUntilAll(_ => Session!.IsUnderWay, atMost: 20);
    }

    public static void MeetAsFriends(this Party party)
    {
        party.Each(game => game.EnterLobby(MultiplayerMode.Private));
        party.Game.Click("CreateGameButton");
        party.Game.ReadMessage();
        string id = Netplay.RoomName!;
        foreach (var other in party.Others)
            other.Do(game =>
            {
                game.Enter("GameIDInputField", id);
                game.RunUntil(() => PrivateLobby.State == PrivateState.WaitingForPlayers);
            });
        party.Game.Run(0.5f);
    }

    public static void StartCountdown(this Party party)
    {
        foreach (var other in party.Others) other.Do(game => game.Click("ReadyButton"));
        party.Game.RunUntil(() => Netplay.Players.All(player => player[PlayerPropsKey_IsReady] is true));
        party.Game.Click("StartGameButton");
    }

    /// <summary>Runs until a private lobby lets the player create or join a game, or until a public one has found a room.</summary>
    public static void EnterLobby(this HeadlessGame game, MultiplayerMode mode)
    {
        if (!instance.IsAlive()) game.Boot();
        (App.gameplayMode, App._MultiplayerMode) = (GameplayMode.SkirmishLevel, mode);
        game.Load(Scenes.SCENECODE_GAMEPLAY);
        game.RunUntil(() => mode == MultiplayerMode.Private ? PrivateLobby.State == PrivateState.Started : Netplay.InRoom);
    }

    /// <summary>Types into a field, in place of what stood there, and presses Enter.</summary>
    public static void Enter(this HeadlessGame game, string field, string text)
    {
        var input = Stage.Find<TextInput>(field)!;
        input.Text = "";
        game.Tap(input.Rect.ScreenPosition);
        Controls.Typed = text;
        game.Frames(1);
        game.Press(Key.Enter);
    }
}
