using System.Net;
using Bravura.Protocol;
using static Bravura.Game.GlobalCommons;
using static Bravura.Game.NetplayMultiplayerController;
using static Bravura.Tests.MatchParty;
using PrivateState = Bravura.Game.MultiplayerPrivateGameLobbyController.LobbyState;

namespace Bravura.Tests;

public class LobbyTests
{
    static List<MultiplayerPlayersListItemController> Rows() => Stage.All<MultiplayerPlayersListItemController>();
    static string[] Chat() => Stage.First<MultiplayerChatController>()!.Owner.Need<Label>("MessagesScrollView/Viewport/Content/Text").Text.Split('\n');
    static string Status() => Stage.Find<Label>("JoiningGameText")!.Text;
    static MatchResultsScoreboardController? Scoreboard => Stage.First<MatchResultsScoreboardController>();

    [Fact]
    public void Strangers_go_from_the_menu_through_a_match_to_their_reward_and_into_the_next_lobby()
    {
        using var party = new Party(3);
        var own = party.Game;
        party.Each(game =>
        {
            game.Boot();
            (Profile.TutorialCompleted, Profile.MaxLevelIncome) = (true, 1000);
            game.Load(Scenes.SCENECODE_MAINMENU);
            game.Run(2);
            game.Click("SkirmishButton");
            game.Run(0.6f);
        });
        own.Click("GlobalGameButton");
        own.RunUntil(() => Netplay.InRoom);
        (MULTIPLAYER_FFA_FORCED_START_SEC, MULTIPLAYER_FFA_MATCH_DURATION_SEC, MULTIPLAYER_FFA_RESETTIMEONJOIN) = (3, 8, true);
        own.Run(5);
        Assert.Equal(Localized("MultiplayerWaitingForPlayers"), Status()); // alone, however long
        Assert.Empty(Rows());

        foreach (var other in party.Others) other.Do(game => game.Click("GlobalGameButton"));
        own.RunUntil(() => Rows().Count == 3);
        own.Run(0.1f);
        Assert.Equal(Localized("ForceStartIn", "{val}", "3"), Status());
        own.RunUntil(() => Stage.First<CountdownNumeralController>() != null, atMost: 4.1f);
        Assert.Equal("5", Stage.First<CountdownNumeralController>()!.Owner.Need<Label>("Text").Text);
        party.RunUntilAll(_ => Session!.IsUnderWay);

        foreach (var (victim, killer) in new[] { (2, 1), (2, 0), (0, 1) })
            party.Do(victim, _ => Session!.RaisePlayerKilledEvent(Netplay.Players[killer].UserId, Netplay.Me.UserId, 0));
        party.RunUntilAll(_ => Scoreboard != null);
        own.Run(0.5f);
        Assert.Equal("00:00", Stage.Find<Label>("MatchTimerText")!.Text);
        Assert.Equal([(2, 2, 1), (1, 1, 1), (2, 3, 1)],
            party.AskAll(_ => (Scoreboard!.CurrentPlayersPlace, Profile.AvgMultplPlace, Profile.TtlMltplrMatchesFnshd)));

        int[] before = party.AskAll(_ => Profile.Money);
        party.Each(game => game.TapOnTop("OKButton", thenWait: 1));
        int[] paid = [.. party.AskAll(_ => Profile.Money).Zip(before, (now, was) => now - was)];
        Assert.InRange(paid[0], 300, 400);
        Assert.InRange(paid[1], 800, 900);
        Assert.Equal(0, paid[2]);
        Assert.Equal($"{paid[0]}", Stage.Find<Label>("EarningsText")!.Text);

        party.Do(1, game =>
        {
            game.Restart(); // it was saved at once
            Assert.Equal(before[1] + paid[1], Profile.Money);
        });
        own.WaitForAd();
        own.Click("RewardedAdButton");
        Assert.Equal(2 * paid[0], PlayRewardedAdSceneController.NextRewardValue);
        own.Watch(AdDisplayResult.Finished);
        own.RunUntil(() => Stage.Find("BackButton") != null);
        Assert.Equal(before[0] + 3 * paid[0], Profile.Money);
        own.Run(0.5f);
        own.Click("BackButton");
        own.RunUntil(() => Rows().Count == 2); // with the player who got no reward, and so was back first
    }

    [Fact]
    public void Strangers_who_come_at_once_meet_and_find_each_other_again_after_a_lost_line()
    {
        using var party = new Party(2);
        party.Each(game => game.Boot());
        party.Each(_ =>
        {
            (App.gameplayMode, App._MultiplayerMode) = (GameplayMode.SkirmishLevel, MultiplayerMode.Global);
            Stage.Load(Scenes.SCENECODE_GAMEPLAY);
        });
        party.RunUntilAll(_ => Rows().Count == 2);
        party.LinkOf(0).Break();
        party.Game.RunUntil(() => !Netplay.InRoom);
        party.RunUntilAll(_ => Rows().Count == 2);
    }

    [Fact]
    public void An_open_battle_that_finds_no_server_says_so()
    {
        using var game = new HeadlessGame();
        game.Boot();
        (App.gameplayMode, App._MultiplayerMode) = (GameplayMode.SkirmishLevel, MultiplayerMode.Global);
        game.Load(Scenes.SCENECODE_GAMEPLAY);
        game.RunUntil(() => Status() == Localized("CheckInternetConnection"));
    }

    [Fact]
    public void A_stranger_is_sent_neither_to_friends_nor_to_another_version()
    {
        using var party = new Party(3);
        party.Each(game => game.Boot());
        party.Game.EnterLobby(MultiplayerMode.Private);
        party.Game.Click("CreateGameButton");
        party.Game.ReadMessage();
        party.Do(2, _ => VersionCode++);
        foreach (var stranger in party.Others) stranger.Do(game => game.EnterLobby(MultiplayerMode.Global));
        Assert.Equal([1, 1, 1], party.AskAll(_ => Netplay.Players.Count));
    }

    [Fact]
    public void Strangers_give_up_on_a_master_who_never_starts_and_meet_in_another_room()
    {
        using var party = new Party(3);
        party.Each(game => game.Boot());
        party.Game.EnterLobby(MultiplayerMode.Global);
        MULTIPLAYER_FFA_FORCED_START_SEC = 10_000;
        party.Game.Run(30); // alone, which does not count
        string? room = Netplay.RoomName;
        bool[] InHisRoom() => party.AskAll(_ => Netplay.RoomName == room);

        party.Do(1, game => game.EnterLobby(MultiplayerMode.Global));
        party.Game.Run(110);
        party.Do(2, game => game.EnterLobby(MultiplayerMode.Global));
        party.Do(2, _ => MULTIPLAYER_FFA_FORCED_START_SEC = 0); // to this guest the master is overdue after 45 s, to the other after 135 s
        party.Game.Run(20);
        Assert.Equal([true, true, true], InHisRoom());
        party.Game.Run(10);
        Assert.Equal([true, false, true], InHisRoom());
        party.RunUntilAll(_ => Netplay.InRoom && Netplay.RoomName != room, atMost: 20); // the master too, once he is alone
        party.Game.RunUntil(() => party.Ask(1, _ => Session!.IsUnderWay));
    }

    [Fact]
    public void A_stranger_also_gives_up_on_a_master_who_counts_down_but_chooses_no_map()
    {
        using var party = new Party(2);
        party.Each(game => game.EnterLobby(MultiplayerMode.Global));
        string? room = Netplay.RoomName;
        Stage.First<Lobby>()!.Enabled = false;
        Netplay.Set(RoomPropsKey_ForceStartMatch, true);
        party.Do(1, game => game.RunUntil(() => Netplay.InRoom && Netplay.RoomName != room, atMost: 140));
    }

    [Fact]
    public void A_room_that_is_no_longer_offered_still_starts_with_those_it_has()
    {
        using var party = new Party(2);
        party.Each(game =>
        {
            game.EnterLobby(MultiplayerMode.Global);
            MULTIPLAYER_FFA_FORCED_START_SEC = 130;
        });
        party.Game.RunUntil(() => Netplay.IsRoomShut, atMost: 122);
        party.RunUntilAll(_ => Session!.IsUnderWay && Netplay.Players.Count == 2, atMost: 20);
        Assert.Equal(2, party.Network.Links.Count);
    }

    [Theory, InlineData("JoinGameButton"), InlineData("CreateGameButton")]
    public void Who_has_tried_too_many_numbers_is_told_to_wait(string button)
    {
        using var party = new Party(1);
        party.Network.From = IPAddress.Parse("127.0.0.9");
        party.Game.EnterLobby(MultiplayerMode.Private);
        party.Game.Run(0.5f);
        using var neighbour = party.Network.Dial("", version: 1);
        for (int i = 0; i < 100; i++) neighbour.Send(new RoomRequest(Op.Join, $"{i}", 0, false, "", []).Pack().Written, reliable: true);
        Stage.Find<TextInput>("GameIDInputField")!.Text = "1234";
        party.Game.Click(button);
        party.Game.Read("MultiplayerTooManyTries");
        Assert.Equal(PrivateState.Started, PrivateLobby.State);
    }

    [Fact]
    public void The_host_starts_only_with_friends_who_are_ready_and_may_send_one_away()
    {
        using var party = new Party(2);
        var host = party.Game;
        party.MeetAsFriends();
        string id = Netplay.RoomName!;
        Assert.InRange(int.Parse(id), 1000, 9998);
        Assert.Equal([false, true], Rows().Select(row => row.Owner.Need("KickButton").Active));
        Assert.True(party.Ask(1, _ => Stage.Find("KickButton") == null && Stage.Find("StartGameButton") == null));

        party.Do(1, game =>
        {
            game.Click("ReadyButton");
            game.Run(0.5f);
            game.Click("ReadyButton");
            Session!.RaiseKickEvent(Netplay.Master!); // only the host may
        });
        host.Run(0.5f);
        host.Click("StartGameButton");
        host.Read("PrivateLobbyNotReady");

        host.Click("KickButton");
        party.Do(1, game => game.Read("PrivateLobbyKicked"));
        Assert.Single(Rows());
        host.Click("StartGameButton");
        host.Read("LobbyAlone");

        party.Do(1, game => game.Enter("GameIDInputField", id));
        host.RunUntil(() => Rows().Count == 2);
        host.Click("OKButton");
        party.Do(1, game => game.RunUntil(() => Stage.Find("StartGameButton") != null && Netplay.Me[PlayerPropsKey_IsReady] is true));
    }

    [Theory]
    [InlineData("12", "MultiplayerRoomIDValidationMinLength", "3")]
    [InlineData("12a4", "MultiplayerRoomIDValidationWrongChars", "")]
    [InlineData("0123", "MultiplayerRoomDoesNotExist", "0123")]
    public void A_wrong_room_number_is_answered_with_the_reason(string typed, string key, string value)
    {
        using var party = new Party(1);
        party.Game.EnterLobby(MultiplayerMode.Private);
        party.Game.Enter("GameIDInputField", typed);
        Assert.Equal(Localized(key, "{val}", value), party.Game.ReadMessage());
        Assert.Equal(PrivateState.Started, PrivateLobby.State);
    }

    [Fact]
    public void A_change_of_region_reconnects_silently_but_a_lost_line_is_reported()
    {
        using var party = new Party(1);
        var game = party.Game;
        game.EnterLobby(MultiplayerMode.Private);
        game.Click("RegionButton");
        game.Run(0.5f);
        game.Tap(Stage.All<Label>().Last(label => label.Text == "LOCAL").Rect.ScreenPosition);
        game.Run(1);
        Assert.Equal(("local", 2, PrivateState.Started), (currentPrivateGameRegion, party.Network.Links.Count, PrivateLobby.State));
        Assert.False(SimpleUIMessageController.Active);

        party.LinkOf(0).Break();
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
        Assert.Contains(Localized("CheckInternetConnection"), game.ReadMessage());
    }

    [Theory, InlineData(MultiplayerMode.Private), InlineData(MultiplayerMode.Global)]
    public void Who_meets_a_server_of_another_edition_learns_that_versions_differ(MultiplayerMode mode)
    {
        using var party = new Party(1);
        var game = party.Game;
        game.EnterLobby(mode);
        party.LinkOf(0).MeetsOtherEdition = true;
        party.LinkOf(0).Break();
        if (mode == MultiplayerMode.Private) Assert.Equal(Localized("MultiplayerSameVersion"), game.ReadMessage());
        else game.RunUntil(() => Stage.All<Label>().Exists(label => label.Text == Localized("MultiplayerSameVersion")));
    }

    [Fact]
    public void A_host_without_a_room_goes_on_with_the_server_that_replaces_the_games_own()
    {
        using var party = new Party(1);
        var game = party.Game;
        game.EnterLobby(MultiplayerMode.Private);
        HomeServer.UseSleeping(new("http://127.0.0.1:9/"), () => Task.CompletedTask);
        party.LinkOf(0).Break();
        game.Run(1);
        Assert.False(SimpleUIMessageController.Active);
        game.Click("CreateGameButton");
        game.ReadMessage();

        party.Network.Links[^1].Break(); // a lost room cannot be restored
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
    }

    [Fact]
    public void The_chat_is_filtered_names_the_true_sender_keeps_fifty_lines_and_outlasts_a_flood()
    {
        using var party = new Party(2);
        party.MeetAsFriends();
        string[] names = [.. Netplay.Players.Select(player => player.Name)];
        party.Do(1, game =>
        {
            game.Enter("MessageInputField", "5hit");
            Netplay.Raise(GlobalBalance.NETPLAY_CHAT_MESSAGE_EVENT, [SystemLine, Extensions.Zip("a\nHost: b")], To.All, reliable: true);
            game.Run(0.5f);
        });
        string[] expected = ["", .. names.Select(name => Localized("PlayerJoined", "{val}", name)), $"{names[1]}: oooo", $"{names[1]}: a Host: b"];
        Assert.All(party.AskAll(_ => Chat()), lines => Assert.Equal(expected, lines));

        party.Do(1, game =>
        {
            for (int i = 0; i < 60 * 100; i++)
            {
                Session!.RaiseChatMessageEvent(string.Concat(Enumerable.Range(0, LongestChatLine).Select(_ => (char)Dice.Range(0x4e00, 0x9000))));
                game.Frames(1);
            }
        });
        party.Game.Enter("MessageInputField", "still here");
        party.Game.Run(0.5f);
        Assert.Equal((MAX_CHAT_LINES, $"{names[0]}: still here"), (Chat().Length, Chat()[^1]));
    }

    [Theory]
    [InlineData(MultiplayerMode.Private, 0f), InlineData(MultiplayerMode.Private, 3f)]
    [InlineData(MultiplayerMode.Global, 0f), InlineData(MultiplayerMode.Global, 3f)]
    public void The_countdown_lets_nobody_in_and_leads_to_the_match_though_the_master_leaves(MultiplayerMode mode, float after)
    {
        using var party = new Party(4);
        if (mode == MultiplayerMode.Private)
        {
            party.MeetAsFriends();
            party.StartCountdown();
        }
        else StartAmongStrangers(party);
        using var latecomer = party.Network.Dial("", VersionCode);
        latecomer.Send(new RoomRequest(Op.Join, Netplay.RoomName!, 0, false, "", []).Pack().Written, reliable: true);
        party.Game.Run(after);
        var chosen = Netplay.Get(RoomPropsKey_Level);
        Session!.LeaveForMainMenu();
        party.Game.Run(10);

        Assert.Equal(4, party.Ask(3, _ => Session!.AllMatchPlayers.Count));
        Assert.All(party.Others, other => Assert.True(other.Ask(_ => Session!.IsUnderWay && Gameplay.enemiesTracker.AllDestObstacles.Count > 0)));
        if (chosen != null) Assert.Equal(chosen, party.Ask(3, _ => Netplay.Get(RoomPropsKey_Level)));
    }

    static void StartAmongStrangers(Party party)
    {
        party.Each(game => game.EnterLobby(MultiplayerMode.Global));
        party.Game.Run(0.2f);
        MULTIPLAYER_FFA_FORCED_START_SEC = 0;
        party.Game.RunUntil(() => Netplay.Get(RoomPropsKey_ForceStartMatch) is true);
    }

    [Fact]
    public void Who_is_alone_at_the_end_of_the_countdown_returns_to_the_menu()
    {
        using var party = new Party(2);
        StartAmongStrangers(party);
        party.Do(1, game => game.Click("OKButton"));
        party.Game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
        Assert.False(Netplay.IsConnected);
    }

    [Theory, InlineData(MultiplayerMode.Global, false), InlineData(MultiplayerMode.Private, true)]
    public void Minimising_leaves_strangers_but_not_friends(MultiplayerMode mode, bool stays)
    {
        using var party = new Party(1);
        party.Game.EnterLobby(mode);
        GameLoop.TellFocused(false);
        party.Game.Run(0.5f);
        Assert.True(Netplay.IsConnected);
        GameLoop.TellPaused(true);
        party.Game.Run(0.5f);
        Assert.Equal((stays, stays), (Netplay.IsConnected, Stage.SceneName == Scenes.SCENECODE_GAMEPLAY));
    }

    [Fact]
    public void A_name_that_was_typed_for_a_shared_level_reaches_the_room_filtered()
    {
        using var party = new Party(2);
        party.Game.Boot();
        Profile.LevelShareNickname = "Mr 5hit";
        party.MeetAsFriends();
        Assert.Equal(["Mr oooo", "Mr oooo"], party.AskAll(_ => Netplay.Players[0].Name));
    }

    [Theory, InlineData("Pickle", "Pickle"), InlineData("", "Before"), InlineData("a rude one", "a oooo one")]
    public void The_nickname_is_kept_filtered_and_never_empty(string typed, string kept)
    {
        using var game = new HeadlessGame();
        DataFolder.Write("settings.json", """{ "PROFANITY_FILTER_ITEMS": "rude" }""");
        game.Boot();
        Profile.LevelShareNickname = "Before";
        MultiplayerPlayerSettingsDialogController.ShowDialog();
        game.Run(0.6f);
        game.Enter("LevelIdInputField", typed);
        game.TapOnTop("OKButton");
        game.Restart();
        Assert.Equal(kept, Profile.MultiplayerNickname);
    }
}
