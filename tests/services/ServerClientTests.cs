using static Bravura.Game.AsyncRestCaller;
using static Bravura.Game.UserLevelsMenuController;
using Gate = Bravura.Game.SocialLoginAndServerAuthRequiredWindowController;

namespace Bravura.Tests;

public sealed class ServerClientTests : IDisposable
{
    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    static SocialWorker Worker => SocialWorker.instance!;
    static void LetPass(double seconds) => Clock.Wall = new FrameTime(Clock.Wall.GetUtcNow().AddSeconds(seconds - Clock.UnscaledTime));

    [Fact]
    public void Each_operation_sends_its_fields_in_order_and_the_server_understands_them()
    {
        using var server = new TestServer();
        game.UseServer(server.Address);
        game.Boot();
        Assert.Equal(2020, App.CurrentSessionServerDateTime?.Year);
        (Profile.PlayerID, LevelEditorController.LoadedCustomLevelID, LoadLevelMenu.CommentsRegion) = (TestServer.Admin, "1", "A B");

        WebAnswer Sends(WebCall? call, string expected, int status = 200)
        {
            Assert.False(call!.IsDone);
            game.Frames(1);
            string form = string.Concat(call.Form?.Select(field => $" {field.Key}={field.Value}") ?? []);
            Assert.Equal($"http://{server.Address}/{expected.Replace("ME", TestServer.Admin)}", call.Address + form);
            Assert.Equal(status, call.Answer!.Status);
            return call.Answer;
        }

        Sends(GetHandshakeResults(null), "handshake comm=handshake user_id=ME");
        Sends(AuthorizeWithApi("abc", null), "auth auth_code=abc", status: 404);
        Sends(GetServerMessages(null), "api comm=get_server_messages user_id=ME token=");
        Sends(TrackItemPurchase("tankbank"), "api comm=track_purchase user_id=ME item_id=tankbank token=");
        Sends(AddCompensation(TestServer.Admin, "coins", "5", null), "api comm=add_compensation player_id=ME item_id=coins item_count=5 token=");
        var gifts = Sends(GetCompensationInfo(null), "api comm=get_compensation user_id=ME token=");
        Assert.Equal("5", gifts.Read<List<CompensationItem>>()!.Single().item_count);

        var upload = Sends(ShareLevel("a+b/=&", "Änn", "迷路"), "api comm=add_with_id data=a+b/=& user=Änn level_name=迷路 player_id=ME token=");
        Assert.Equal(1, upload.Read<UploadResponse>()!.levelid);
        var level = Sends(GetLevel(1, null), "api comm=load_level level_id=1 token=").Read<LoadedLevelInfo>()!;
        Assert.Equal(("a+b/=&", "Änn", "迷路", Profile.PlayerID), (level.data, level.nickname, level.level_name, level.user_id));
        Sends(TrackLevelPlay(), "api comm=track_level_play id=1 token=");
        Sends(TrackLevelWin(), "api comm=track_level_win id=1 token=");
        Sends(LikeLevel(1, null), "api comm=like level_id=1 user_id=ME token=");
        Sends(ReportLevel(1, null), "api comm=report level_id=1 user_id=ME token=");
        Assert.Equal(1, Sends(GetLikesCount(1, null), "api comm=get_like_count level_id=1 token=").Read<LikesCountResponse>()!.likescount);
        string[] lists = ["latest", "hardest_*", "mostplayed_*", "mostliked_*", "random", "my", "latest"];
        foreach (var list in Enum.GetValues<LevelListType>())
            foreach (var period in Enum.GetValues<LevelListPeriodType>())
                Sends(GetUserLevelsList(list, period, 10, 2, null),
                    $"api comm=list_{lists[(int)list].Replace("*", $"{period}".ToLower())} list_page_size=10 list_page_index=2 user_id=ME token=");

        const string Comments = "comments/getComments?level_id=1&offset={0}&limit=10&featured_count=3&rating_threshold=4&region=A+B";
        Sends(PostLevelComment(new(0, Profile.PlayerID, "Hi", 0, 1, "Ann"), null),
            "comments/addComment user_id=ME text=Hi level_id=1 nickname=Ann region=A B token=");
        Assert.Equal("Hi", Sends(GetLevelComments(1, 0, null), string.Format(Comments, 0)).Read<List<CommentInfo>>()!.Single().text);
        Sends(GetLevelComments(1, 2, null), string.Format(Comments, 20));
        Sends(RateComment(1, -1, null), "comments/rateComment user_id=ME comment_id=1 rating=-1 token=", status: 403); // his own
        GlobalCommons.StartedInDevMode = true;
        Sends(DeleteComment(1, null), "comments/deleteComment comment_id=1 token=40928361");
        Sends(MarkLevelInappropriate("1", null), "api comm=mark_level_disabled id=1 token=40928361");
    }

    [Fact]
    public void A_server_on_this_machine_is_not_asked_through_the_systems_proxy()
    {
        using var server = new TestServer();
        var usual = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new System.Net.WebProxy("127.0.0.1:9"); // where nothing listens
        try
        {
            game.UseServer(server.Address);
            game.Boot();
            Assert.Equal(2020, App.CurrentSessionServerDateTime?.Year);
        }
        finally
        {
            HttpClient.DefaultProxy = usual;
        }
    }

    [Fact]
    public void The_handshake_is_tried_again_after_5_25_and_125_seconds_until_it_is_answered()
    {
        using var server = new TestServer();
        server.Stop();
        game.UseServer(server.Address);
        int Handshakes() => game.Requests.Count(request => request.Address.EndsWith("/handshake"));
        game.Load(Scenes.SCENECODE_GAMELOADING);
        game.Load(TestScenes.Green); // an almost empty scene, where frames run fast
        foreach (int pause in new[] { 5, 25, 125 })
        {
            game.Frames(1); // the last request still gets its refusal
            if (pause == 125) server.Start();
            var (before, since) = (Handshakes(), Clock.UnscaledTime);
            game.RunUntil(() => Handshakes() > before, atMost: 130);
            Assert.Equal(pause, Clock.UnscaledTime - since, tolerance: 0.1);
        }
        game.Frames(1);
        Assert.Equal(604800, App.HandshakeResponse?.token_ttl);
        App.RetryHandshake();
        Assert.Equal(4, Handshakes());
    }

    [Theory]
    [InlineData("", false, false), InlineData("", true, true)]
    [InlineData(""" , "is_eu_ip": true""", false, true), InlineData(""" , "is_ca_ip": true""", false, true)]
    public void The_handshake_tells_the_date_and_whether_consent_is_due(string region, bool forAll, bool due)
    {
        game.Boot();
        GlobalCommons.GDPR_FOR_ALL = forAll;
        App.ProcessHandshakeResults(new(true, 200, $$"""{ "current_ts": "86400"{{region}} }""", ""));
        Assert.Equal((new DateTime(1970, 1, 2), due), (Profile.DateStartedPlaying, App.MessagesController.ShowGDPRMessage));
    }

    [Fact]
    public void A_token_serves_until_shortly_before_its_end_and_refusals_make_the_next_try_wait()
    {
        game.Boot();
        App.TokenRefreshTimeSeconds = 3600;
        (int Status, string Text, int Delay)[] answers =
            [(0, "", 0), (404, "", 5), (200, "{", 25), (200, """{"token": ""}""", 625), (200, """{"token": "T"}""", 2), (500, "", 4)];
        foreach (var (status, text, delay) in answers)
        {
            Worker.ProcessServerAuthorizationResult(new(status == 200, status, text, ""));
            Assert.Equal(delay, Worker.AuthRetryDelaySec);
        }

        var token = Worker.ServerToken!;
        Worker.DropCurrentAccessTokenAndRequestAnother();
        Worker.DropCurrentAccessTokenAndRequestAnother(); // too soon, or the old token would be lost
        foreach (var (seconds, viable, aboutToExpire) in new[] { (3479, "T", false), (2, "T", true), (113, "T", true), (2, "", true) })
        {
            LetPass(seconds);
            Assert.Equal((viable, aboutToExpire), (Worker.GetViableToken(), token.IsAboutToExpire));
        }

        game.Requests.Clear();
        Worker.GetAnotherServerAuthCodeCallback("code");
        Worker.AuthorizeWithServer();
        Worker.AuthorizeWithServer();
        game.Run(3.9f);
        Assert.Empty(game.Requests);
        game.Run(0.3f);
        Assert.Equal("code", Assert.Single(game.Requests).Form![0].Value);
        Assert.Equal((false, ""), (Worker.ServerAuthRequestInProgress, Worker.ServerAuthCode));
    }

    [Fact]
    public void Only_where_a_token_is_required_a_dialog_bars_the_way_and_requests_are_not_sent()
    {
        game.Boot();
        int passed = 0;
        Gate.Show(() => passed++);
        Assert.Equal((1, false), (passed, Gate.IsOpen));

        SocialWorker.REQUIRE_AUTHENTICATION = true;
        Assert.Null(GetLevel(1, _ => Assert.Fail("Nobody is called back")));
        Assert.NotNull(GetHandshakeResults(null));
        Gate.Show(() => passed++);
        game.Run(0.5f);
        Assert.Contains("PlayServices", Stage.Find<Label>("MainText")!.Text);
        game.Press(Key.Escape);
        Assert.Equal((1, false), (passed, Gate.IsOpen));
    }

    [Fact]
    public void Two_fresh_profiles_with_the_same_dice_have_different_ids()
    {
        Dice.Seed(1);
        string first = new GlobalGameStats().PlayerID;
        Dice.Seed(1);
        Assert.NotEqual(first, new GlobalGameStats().PlayerID);
    }
}
