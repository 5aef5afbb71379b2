namespace Bravura.Tests;

/// <summary>The credits, and what lies behind them: gifts, mail and the tools of developers.</summary>
public sealed class CreditsTests : IDisposable
{
    readonly HeadlessGame game = new();

    public CreditsTests() => game.Boot();
    public void Dispose() => game.Dispose();

    static string Gifts(string items) =>
        Json.Write(items.Split(' ').Select(item => item.Split('=')).Select(it => new CompensationItem { item_id = it[0], item_count = it[1] }));

    [Fact]
    public void An_admin_sends_two_gifts_and_the_player_gets_two_messages()
    {
        using var server = new TestServer();
        game.UseServer(server.Address);
        DebugMenuController.ShowMenu();
        Assert.Equal("incorrect player id length", Send("dab-cdef", "5"));
        Assert.StartsWith("server returned error: ", Send("dab-cdef-234", "5")); // no admin
        Profile.PlayerID = TestServer.Admin;
        App.HandshakeResponse = null;
        App.RetryHandshake();
        game.RunUntil(() => App.HandshakeResponse != null);
        Assert.Equal("successfully added compensation", Send("dab-cdef-234", "500"));
        Assert.Equal("successfully added compensation", Send("DAB CDEF 234", "70"));
        game.Click("CloseButton");

        Profile.PlayerID = "DABCDEF234";
        game.TapOnTop("InfoButton");
        Assert.Equal("PID: DAB-CDEF-234", Stage.Find<Label>("VersionText")!.Text);
        int requests = game.Requests.Count;
        for (int i = 0; i < 2; i++) Stage.Find<Button>("CompensationButton")!.Click();
        Assert.Equal(requests + 1, game.Requests.Count);
        Assert.Equal(["Coins for you: 500", "Coins for you: 70"], [game.ReadMessage(), game.ReadMessage()]);
        Assert.Equal(570, Profile.Money);
        game.Click("CompensationButton");
        game.Read("CreditsNoGifts");

        string Send(string player, string count)
        {
            Stage.Find<TextInput>("CompensationsPlayerIdInputField")!.Text = player;
            Stage.Find<TextInput>("CompensationsItemCountInputField")!.Text = count;
            game.Click("AddCompensationButton");
            return game.ReadMessage();
        }
    }

    [Fact]
    public void A_gift_that_is_under_way_arrives_though_the_window_closes()
    {
        using var server = new TestServer();
        game.UseServer(server.Address);
        Profile.PlayerID = TestServer.Admin;
        AsyncRestCaller.GetHandshakeResults(null);
        game.Frames(1);
        AsyncRestCaller.AddCompensation(TestServer.Admin, "coins", "9", null);
        game.TapOnTop("InfoButton");
        Stage.Find<Button>("CompensationButton")!.Click();
        GameLoop.TellClosing();
        game.Restart();
        Assert.Equal(9, Profile.Money);
    }

    [Fact]
    public void Without_a_server_the_gifts_button_says_so()
    {
        game.TapOnTop("InfoButton");
        game.Click("CompensationButton");
        game.Read("APIErrorMessage");
    }

    [Theory]
    [InlineData("coins=-5 levelscompleted=-1", 0, 0, 0)]
    [InlineData("coins=99999999999 coins=2000000000 coinpack5=0 levelscompleted=9999", Compensations.MostCoins, LevelsContainer.LevelsCount, 0)]
    [InlineData("coinpack1=0 coinpack6=0 tank=1 setpis=3,1", 160000, 0, 3)]
    [InlineData("coins=5 setpis=3 coins=7", 5, 0, 0)]
    [InlineData("levelscompleted=4 coins=many levelscompleted=9", 0, 4, 0)]
    public void Gifts_stay_within_their_ranges_and_stop_at_what_cannot_be_read(string items, int money, int levels, int indicator)
    {
        Compensations.Grant("<html>");
        Compensations.Grant(Gifts(items));
        game.Restart();
        Assert.Equal((money, levels, indicator), (Profile.Money, Profile.LevelsCompleted, Profile.ProgressIndicator));
    }

    [Theory]
    [InlineData("", "", false), InlineData("121", "121", true), InlineData("121", "1211", false)]
    public void Only_the_whole_code_unlocks_the_tools(string code, string taps, bool unlocks)
    {
        CreditsController.DeveloperUnlockCode = code;
        game.TapOnTop("InfoButton");
        foreach (char corner in taps) game.Click($"dbg{corner}");
        game.Click("Font2LicenseButton");
        Assert.Equal((unlocks, !unlocks), (Profile.EnableDM, Stage.Find("Notice") != null));
    }

    [Theory, InlineData("", false, false), InlineData("", true, true), InlineData("121", false, true)]
    public void Developer_mode_is_off_in_a_start_without_an_unlock_code_or_the_dev_option(string code, bool dev, bool on)
    {
        Profile.EnableDM = true;
        App.SaveGame();
        DataFolder.Write("settings.json", $$"""{"DEVELOPER_UNLOCK_CODE": "{{code}}"}""");
        game.Restart(beforeStart: () => GlobalCommons.StartedInDevMode = dev);
        Assert.Equal(on, Profile.EnableDM);
        App.SaveGame();
        game.Restart(beforeStart: () => GlobalCommons.StartedInDevMode = true);
        Assert.True(Profile.EnableDM);
    }

    [Fact]
    public void The_mail_button_needs_an_address_and_fills_in_who_writes()
    {
        game.TapOnTop("InfoButton");
        Assert.Null(Stage.Find("FeedbackButton"));
        game.TapOnTop("OKButton");

        string? opened = null;
        (Addresses.SupportMail, Device.OpenAddress, Device.Language) = ("help@example.org", address => (opened = address) != null, SystemLanguage.Dutch);
        game.TapOnTop("InfoButton");
        game.TapOnTop("FeedbackButton", thenWait: 1);
        game.Click("YesButton");
        Assert.Equal($"mailto:help@example.org?subject=Support%20id%20%23{Profile.PlayerID}%20v%20{Device.Version}%20NL&body=Hello%2C%0D%0A", opened);
    }

    [Fact]
    public void Feedback_that_cannot_be_sent_says_so_and_leaves_the_buttons_alive()
    {
        FeedbackMenuController.Show();
        game.Click("FeedbackButton");
        game.Read("EmptyFeedback");
        Stage.Find<TextInput>("InputField")!.Text = "More tanks!";
        game.Click("FeedbackButton");
        game.Read("FeedbackError");
        game.Click("OKButton");
        Assert.Null(Stage.Find("FeedbackMenu"));
    }

    [Fact]
    public void Resetting_the_game_gives_a_new_id_and_keeps_the_developers_switches()
    {
        (Profile.Money, string id) = (500, Profile.PlayerID);
        DebugMenuController.ShowMenu();
        game.Click("DisableVisionCoversButton");
        game.Click("ResetGameButton");
        game.Run(0.5f);
        Assert.Equal((0, true, true, 240), (Profile.Money, Profile.EnableDM, DebugFlags.disableVisionCovers, Profile.StaticMovementPadPositionX));
        Assert.NotEqual(id, Profile.PlayerID);
        game.Click("DebugMinusButton");
        Assert.Equal("59", Stage.Find<Label>("DebugText")!.Text);
    }
}
