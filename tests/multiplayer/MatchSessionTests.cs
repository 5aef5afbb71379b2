using System.Numerics;
using Bravura.Protocol;
using static Bravura.Game.GlobalBalance;
using static Bravura.Game.NetplayMultiplayerController;

namespace Bravura.Tests;

public class MatchSessionTests
{
    static readonly string[] yard =
    [
        "999999999",
        "940010049",
        "900000009",
        "940060049",
        "999999999",
    ];

    static int[] Kills() => [.. Session!.ReadScore().ScoreRecords.Select(record => record.Score)];
    static string[] Lines() => [.. Stage.Find("GameplayTextMessagesHolder")!.Children.Select(line => line.Need<Label>().Text)];

    static void Dies(Party party, int victim, int killer, WeaponTypes weapon = WeaponTypes.cannon) =>
        party.Do(victim, _ => Session!.RaisePlayerKilledEvent(Netplay.Players[killer].UserId, Netplay.Me.UserId, (short)weapon));

    [Theory, InlineData(3), InlineData(4)]
    public void All_agree_on_map_ground_and_weather_and_start_apart(int players)
    {
        using var party = new Party(players);
        party.MeetAsFriends();
        MULTIPLAYER_WEATHERCHANCE = 1;
        party.StartCountdown();
        party.RunUntilAll(_ => Session!.IsUnderWay, atMost: 20);
        party.Game.Run(1);

        string map = string.Concat(Session!.MultiplayerLevel);
        Assert.Contains(players < 4 ? SmallMultiplayerMaps : MultiplayerMaps, known => string.Concat(known.lc!).Replace('\u0080', '4') == map);
        Assert.All(party.AskAll(_ => string.Concat(Gameplay.currentLevel)), own => Assert.Equal(map, own));
        Assert.Single(party.AskAll(_ => (Gameplay.enemiesTracker.AllDestObstacles.Count, Effects.WeatherSystemActive, Gameplay.isRaining)).Distinct());
        Assert.Equal(players, party.AskAll(_ => Player.TankBase.Position).Distinct().Count());
        Assert.Single(party.AskAll(_ => Ground()).Distinct());

        static string Ground()
        {
            var mesh = Gameplay.TileMaps[0].Owner.Need<MeshRenderer>().Mesh;
            var tiles = mesh.Points.Zip(mesh.TexturePoints).Chunk(4).Select(square => square[0]);
            return string.Join(' ', tiles.Where(tile => tile.Second.Y < 200 / 512f).Select(tile => tile.ToString()).Order()); // not the walls
        }
    }

    [Theory, InlineData(0f, false), InlineData(1f, true)]
    public void The_master_decides_on_weather_for_both_looks(float chance, bool blows)
    {
        using var party = new Party(2, othersTilted: true);
        party.MeetAsFriends();
        GlobalCommons._newParticleEffectsEnabled = false; // outside a match, such a game has no wind
        (MULTIPLAYER_WEATHERCHANCE, SmallMultiplayerMaps) = (chance, [new() { lc = [.. yard], sc = (int)TileMap.TilesType.DesertTiles }]);
        party.StartCountdown();
        party.RunUntilAll(_ => Session!.IsUnderWay, atMost: 20);
        Assert.Equal([blows, blows], party.AskAll(_ => Effects.WeatherSystemActive));
    }

    [Fact]
    public void Who_still_counts_down_when_the_walls_arrive_starts_at_once()
    {
        using var party = new Party(2, othersTilted: true);
        party.MeetAsFriends();
        SmallMultiplayerMaps = [new() { lc = [.. yard], sc = 0 }];
        party.Network.Delay = 500; // the guest hears of the start a second late
        party.StartCountdown();
        party.Game.Run(2);
        party.Network.Delay = 10;
        party.RunUntilAll(_ => Session!.IsUnderWay, atMost: 20);
        party.Game.Run(1);
        Assert.Equal([2, 2], party.AskAll(_ => Gameplay.enemiesTracker.AllDestObstacles.Count));
        Assert.Equal([false, false], party.AskAll(_ => Stage.First<Lobby>() != null));
    }

    [Fact]
    public void Two_kills_in_one_frame_both_count_and_the_next_master_counts_on()
    {
        using var party = new Party(4);
        party.StartMatch(yard);
        Dies(party, victim: 2, killer: 1);
        Dies(party, victim: 3, killer: 1);
        party.Game.Run(0.3f);
        Assert.All(party.AskAll(_ => Kills()), kills => Assert.Equal([0, 2, 0, 0], kills));
        Assert.Equal([Netplay.Players[1].Name, Netplay.Players[1].Name], Lines());

        string leaver = Netplay.Me.Name;
        Session!.LeaveForMainMenu();
        party.Game.Run(0.5f);
        Assert.Contains(Localized("PlayerDisconnected", "{val}", leaver), party.Ask(2, _ => Lines()));
        Dies(party, victim: 1, killer: 2); // now the last of three
        party.Game.Run(0.3f);
        Assert.Equal([0, 2, 0, 1], party.Ask(2, _ => Kills()));

        party.Do(1, _ => Session!.LeaveForMainMenu());
        party.Game.Run(0.1f);
        leaver = party.Ask(2, _ => Netplay.Me.Name);
        party.Do(2, _ => Session!.LeaveForMainMenu());
        party.Game.Run(0.5f);
        Assert.Equal(2, party.Ask(3, _ => Stage.First<MatchResultsScoreboardController>()!.CurrentPlayersPlace));
        Assert.Equal(Localized("PlayerDisconnected", "{val}", leaver), party.Ask(3, _ => Stage.Find<Label>("LeaverText")!.Text));
    }

    /// <summary>As when his laptop is closed: the server sees him off only after ten seconds.</summary>
    [Fact]
    public void Kills_count_once_though_the_master_has_fallen_silent()
    {
        using var party = new Party(3);
        party.StartMatch(yard);
        Dies(party, victim: 2, killer: 1);
        party.Game.Run(0.3f);
        party.LinkOf(0).IsSilent = true;
        Dies(party, victim: 2, killer: 1);
        party.Game.RunUntil(() => party.Ask(1, _ => Netplay.IsMaster), atMost: 12);
        party.Game.Run(0.3f);
        Assert.All([1, 2], index => Assert.Equal([0, 2, 0], party.Ask(index, _ => Kills())));
    }

    [Fact]
    public void Kills_that_the_master_no_longer_hears_count_in_no_game()
    {
        using var party = new Party(3);
        party.StartMatch(yard, seconds: 3);
        party.Network.Delay = 100;
        party.Game.RunUntil(() => Session!.GetMatchTimeLeft() < TimeSpan.FromSeconds(0.05));
        Dies(party, victim: 2, killer: 1);
        party.Game.RunUntil(() => !Netplay.InRoom);
        party.Network.Delay = 85; // a frame less: the next master hears of this one in the frame in which he takes over
        Dies(party, victim: 2, killer: 1);
        party.RunUntilAll(_ => Stage.First<MatchResultsScoreboardController>() != null);
        Assert.Equal([0, 0, 0], party.AskAll(_ => Stage.First<MatchResultsScoreboardController>()!.CurrentPlayersScore));
    }

    [Theory]
    [InlineData(0, 0)]  // the master, before he has built anything
    [InlineData(0, 1)]  // before he has told what the spawners give
    [InlineData(0, 60)] // before the barrels
    [InlineData(1, 0)]  // a guest, before he has a hull
    public void Who_loses_his_line_at_the_start_is_told_and_the_others_get_the_whole_map_once(int loser, int framesAfterStart)
    {
        using var party = new Party(3);
        party.MeetAsFriends();
        string row = $"94{EditorCharsHolder.MPShotgun}1{EditorCharsHolder.MPMinigun}649";
        SmallMultiplayerMaps = [new() { lc = ["99999999", row, "94000009", "99999999"] }];
        party.StartCountdown();
        party.Do(loser, game =>
        {
            game.RunUntil(() => Session!.GameStarted);
            game.Frames(framesAfterStart);
            Assert.Equal(framesAfterStart > 0, MatchObjects.SceneIsReady);
            Netplay.Disconnect(); // without telling the match, like a lost line
        });
        party.Game.Run(4);

        Assert.All([1 - loser, 2], index => party.Do(index, _ =>
        {
            Assert.Equal((2, row), (Gameplay.enemiesTracker.AllDestObstacles.Count, Gameplay.currentLevel[1]));
            Assert.Equal(["MinigunWeapon", "ShotgunWeapon"], Gameplay.enemiesTracker.AllBonuses.Select(it => $"{it.bonusType}").Order());
            Assert.True(Kills().Length >= 2);
        }));
        party.Do(loser, game =>
        {
            game.Read("MultiplayerDisconnected");
            game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        });
    }

    [Fact]
    public void The_next_master_chooses_anew_if_only_a_part_of_the_choice_has_arrived()
    {
        using var party = new Party(3);
        party.MeetAsFriends();
        party.StartCountdown();
        Netplay.Set(RoomPropsKey_Level, "444:0");
        Session!.LeaveForMainMenu();
        party.Do(2, game => game.RunUntil(() => Session!.IsUnderWay, atMost: 20));
    }

    [Fact]
    public void A_guest_ends_the_match_by_himself_if_the_master_does_not_and_is_paid_once()
    {
        using var party = new Party(2);
        party.StartMatch(yard, seconds: 5);
        Dies(party, victim: 0, killer: 1);
        Session!.Enabled = false;
        party.Do(1, game =>
        {
            game.RunUntil(() => Session!.GetMatchTimeLeft() == TimeSpan.Zero);
            game.Run(4);
            Assert.True(Netplay.InRoom);
            game.Run(2);
            Assert.Equal("", Stage.Find<Label>("LeaverText")!.Text);
            var ok = Stage.First<MatchResultsScoreboardController>()!.Owner.Need<Button>("OKButton");
            game.TapOnTop("OKButton");
            ok.Click();
            Assert.Single(Stage.All<MultiplayerRewardDialogController>());
            game.Run(1);
            game.Click("ContinueButton");
            game.RunUntil(() => Stage.First<MultiplayerPrivateGameLobbyController>() != null); // the next match
        });
    }

    /// <summary>As when summer time begins or ends, or when somebody corrects it.</summary>
    [Theory, InlineData(1), InlineData(-1)]
    public void A_match_does_not_heed_the_systems_clock(int hours)
    {
        using var party = new Party(2);
        party.StartMatch(yard);
        party.Game.Run(0.5f);
        var left = Session!.GetMatchTimeLeft();
        party.Game.SetClock(TimeSpan.FromHours(hours));
        Arena.HullOf(1).ApplyNetworkDamage(10, DamageTypes.bulletDamage, WeaponTypes.machinegun);
        party.Game.Run(1);
        Assert.True(party.Ask(1, _ => Player.HPPercentage) < 1);
        Assert.Equal(left.TotalSeconds - 1, Session.GetMatchTimeLeft().TotalSeconds, tolerance: 0.1);
        Assert.Equal((true, false), (Netplay.InRoom, Session.IsHighPing));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_closes_the_window_at_the_scoreboard_is_paid_once(bool wasMinimised)
    {
        using var party = new Party(2);
        party.StartMatch(yard, seconds: 3);
        Dies(party, victim: 1, killer: 0);
        Profile.MaxLevelIncome = 1000;
        party.Game.RunUntil(() => Stage.First<MatchResultsScoreboardController>() != null);
        if (wasMinimised)
        {
            GameLoop.TellPaused(true);
            GameLoop.TellPaused(false);
            party.Game.TapOnTop("OKButton");
        }
        GameLoop.TellClosing();
        party.Game.Restart();
        Assert.InRange(Profile.Money, 800, 900);
    }

    [Fact]
    public void Forged_and_malformed_events_change_nothing()
    {
        using var party = new Party(3);
        party.StartMatch(yard);
        string chat = Session!.ChatText;
        party.Do(1, _ =>
        {
            string me = Netplay.Me.UserId, master = Netplay.Players[0].UserId, third = Netplay.Players[2].UserId;
            (byte Code, object?[] Content)[] forgeries =
            [
                (NETPLAY_PLAYERKILLEDEVENT, [me, third, (short)WeaponTypes.cannon]), // not from the victim
                (NETPLAY_PLAYERKILLEDEVENT, [me, me, (short)WeaponTypes.cannon]),
                (NETPLAY_PLAYERKILLEDEVENT, [master, me, (short)WeaponTypes.suicide]),
                (NETPLAY_PLAYERKILLEDEVENT, [master, me, (short)999]),
                (NETPLAY_PLAYERKILLEDEVENT, ["nobody", me, (short)0]),
                (NETPLAY_PLAYERKILLEDEVENT, [master, me, 0]),
                (NETPLAY_CHAT_MESSAGE_EVENT, [2, new byte[] { 1, 2, 3 }]),
                (NETPLAY_CHAT_MESSAGE_EVENT, [2, Extensions.Zip(new('a', 1_000_000))]),
                (NETPLAY_CHAT_MESSAGE_EVENT, [2, "plain"]),
            ];
            foreach (var (code, content) in forgeries) Netplay.Raise(code, content, To.All, reliable: true);
            for (byte code = 0; code < 25; code++)
                foreach (object?[] content in new object?[][] { [], [null], ["", 1.5f, true, null] })
                    Netplay.Raise(code, content, To.All, reliable: true);
            Netplay.Spawn(Templates.Boulder2D.TemplatePath, new(3, 3, 0));
        });
        party.Game.Run(1);

        Assert.Equal([0, 0, 0], Kills());
        Assert.Equal(chat, Session.ChatText);
        Assert.Equal(2, Gameplay.enemiesTracker.AllDestObstacles.Count);
        Assert.All(party.AskAll(_ => Netplay.InRoom && !Gameplay.levelStateController.GameplayStopped), Assert.True);
    }

    [Theory]
    [InlineData(RoomPropsKey_Level, "404,404:x")]
    [InlineData(RoomPropsKey_Level, "404,404:7")]
    [InlineData(RoomPropsKey_Level, "404,40:0")]
    [InlineData(RoomPropsKey_Level, "404,4☃4:0")]
    [InlineData(RoomPropsKey_Level, "400,000:0")]
    [InlineData(RoomPropsKey_Level, 5)]
    [InlineData(RoomPropsKey_SendRate, 0)]
    [InlineData(RoomPropsKey_MatchDurationSec, "long")]
    [InlineData(PlayerPropsKey_InitialSpawnPoint, """{"Coords":{"x":"NaN","y":0,"z":0}}""")]
    public void Nonsense_from_the_master_leads_to_the_menu_with_a_message(string key, object value)
    {
        using var party = new Party(2);
        party.MeetAsFriends();
        party.StartCountdown();
        Session!.GenerateMultiplayerLevel();
        if (key != PlayerPropsKey_InitialSpawnPoint) Netplay.Set(key, value);
        else foreach (var player in Netplay.Players) Netplay.Set(player, key, value);
        party.Network.Delay = 200; // so that the guest does not find himself alone before his own countdown ends
        party.Do(1, game =>
        {
            game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
            game.Read("MultiplayerStartFailed");
            Assert.False(Netplay.IsConnected);
        });
    }

    [Fact]
    public void A_slow_line_shows_the_lag_sign_and_over_a_silent_one_shots_do_no_damage()
    {
        using var party = new Party(2);
        party.StartMatch(yard);
        var sign = Stage.Find<Picture>("LagIndicatorImage")!;
        Assert.False(sign.Enabled);
        party.Network.Delay = 150;
        party.Game.RunUntil(() => sign.Enabled, atMost: 2);
        party.Network.Delay = 20;
        party.Game.RunUntil(() => !sign.Enabled, atMost: 5);

        party.LinkOf(0).IsSilent = true;
        party.Game.Run(1.5f);
        Assert.False(Session!.IsDamageOverHarmlessPingThreshold);
        Session.UpdateLastDamageRPCSendAttemptTimestamp();
        Assert.True(Session.IsDamageOverHarmlessPingThreshold);
        Arena.HullOf(1).ApplyNetworkDamage(10, DamageTypes.bulletDamage, WeaponTypes.machinegun);
        party.LinkOf(0).IsSilent = false;
        party.Game.Run(1);
        Assert.Equal(1, party.Ask(1, _ => Player.HPPercentage));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_weapon_selector_of_a_match_closes_when_the_finger_lifts_but_waits_for_a_mouse_to_choose(bool mouse)
    {
        using var arena = new Arena(2);
        var game = arena.Party.Game;
        Gameplay.weaponsController.ProcessSkirmishWeaponPickup(WeaponTypes.shotgun);
        Gameplay.weaponsController.SelectWeapon(WeaponTypes.machinegun, playSound: false);
        game.Run(2);
        var button = Gameplay.gameplayUIController.WeaponSelectButton.Rect.ScreenPosition;
        void Hold(Vector2 point, bool down)
        {
            if (mouse) Controls.SetPointer(point, down);
            else Controls.SetTouch(7, point, down);
            game.Run(0.3f);
        }

        Hold(button, down: true);
        Assert.Equal((true, App.GameSpeed), (Gameplay.weaponsController.SelectorOpen, Clock.Scale));
        if (mouse) Hold(button, down: false);
        var shotgun = Stage.Find<Rect>("ShotgunButton")!.ScreenPosition;
        if (mouse)
        {
            Hold(shotgun, down: true);
            Hold(shotgun + new Vector2(6, 0), down: true);
            Assert.False(Gameplay.touchesController.ShootTouchController!.TouchActive);
            Hold(shotgun, down: false);
        }
        else game.Tap(shotgun);
        Assert.Equal((WeaponTypes.shotgun, !mouse), (Gameplay.weaponsController.SelectedWeapon, Gameplay.weaponsController.SelectorOpen));

        Hold(button, down: mouse);
        if (mouse)
            foreach (var (point, down) in new[] { (button, false), (Screen.Size / 3, true), (Screen.Size / 3, false) }) Hold(point, down);
        Assert.False(Gameplay.weaponsController.SelectorOpen);
    }

    [Fact]
    public void The_seed_and_the_texts_in_the_room_keep_their_form()
    {
        Assert.Equal(unchecked((int)0x98500190), GetLevelSeed("abc"));
        Assert.Equal("0000,0440:1", ConvertLevelToNetplayString(["0000", "0440"], TileMap.TilesType.WinterTiles));
        Assert.Equal("""{"Coords":{"x":1.09,"y":0,"z":0}}""", Json.Write(new SpawnInfo { Coords = new(1.09f, 0, 0) }));
        Assert.Equal("""{"ScoreRecords":[{"PlayerId":"a","Score":2}]}""",
            Json.Write(new ScoreTable { ScoreRecords = [new() { PlayerId = "a", Score = 2 }] }));
    }

    [Theory]
    [InlineData("444,444", 3)]
    [InlineData("444,44", 1)]
    [InlineData("444,444,0☃0", 1)]
    [InlineData("444,440", 1)]
    public void Remote_maps_count_up_to_the_first_unfit_one(string second, int taken)
    {
        using var game = new HeadlessGame();
        static string Packed(string rows) => Extensions.ScrambleZip(Json.Write(new MLC { lc = [.. rows.Split(',')] }));
        DataFolder.Write("settings.json", Json.Write(new { DT1 = Packed("444444"), DT2 = Packed(second), DT3 = Packed("444444") }));
        game.Boot();
        Assert.Equal(taken, MultiplayerMaps.Count);
        Assert.Equal(MultiplayerLevels.Small, SmallMultiplayerMaps);
    }
}
