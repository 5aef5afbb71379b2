using static Bravura.Game.LevelEditorController;
using static Bravura.Tests.CommunityDesk;

namespace Bravura.Tests;

public sealed class SharingTests : IDisposable
{
    readonly TestServer server = new();
    readonly HeadlessGame game = new();
    readonly CommunityDesk desk;

    public SharingTests() => (desk = new(game)).Boot(server.Address);

    public void Dispose()
    {
        using (server) game.Dispose();
    }

    static SceneObject Dialog => Stage.First<UploadingProgressMenu>()!.Owner;

    (int Plays, int Wins, int Likes) Counts =>
        TestServer.Wait(server.Levels.Load(1)) is { } level ? (level.Plays, level.Wins, TestServer.Wait(server.Levels.Likes(1))) : default;

    [Fact]
    public void One_player_shares_a_level_and_another_finds_wins_and_likes_it()
    {
        Profile.ProgressIndicator = 10; // the author takes 1.5 times the damage
        desk.BuildWinAndOpenDialog();
        game.TapOnTop("OKButton");
        game.Read("MessageEnterPlayerName");
        Dialog.Need<TextInput>("PlayerNameInputField").Text = "A name of more than twenty letters";
        App.CachedWebRequests.CachedListLevelsRequests.Add(new() { ResultTimestamp = Clock.Elapsed });
        game.TapOnTop("OKButton");
        Assert.Empty(App.CachedWebRequests.CachedListLevelsRequests); // they lack the new level
        Assert.Equal(Localized("LevelIDIsTxt") + 1, Dialog.Need<Label>("UploadedLevelId").Text);
        Assert.Equal((false, "A name of more than twenty letters"), (CanShareLevel, Profile.LevelShareNickname));
        game.TapOnTop("OKButton");
        Assert.Null(Stage.First<UploadingProgressMenu>());

        game.Click("ShareButton");
        Assert.Equal($"{Localized("LevelAlreadyShared")}\n{Localized("LevelIDIsTxt")}1", game.ReadMessage());
        new EditorDesk(game).Put(EditorCharsHolder.WallChar, 3, 1);
        game.Click("ShareButton");
        game.Read("EditorCompleteToShare");

        string address = server.Address;
        using (var other = new OtherGame(seed: 2))
            other.Do(there =>
            {
                var visitor = new CommunityDesk(there);
                visitor.Boot(address);
                visitor.Enter();
                Assert.Equal(["\"Test\" - A name of more than "], visitor.RowTexts);
                visitor.OpenRow(0);
                Assert.Equal(Localized("CustomLevelWasNeverPlayed"), visitor.Text("SuccessfulPercentageText"));
                visitor.Play();
                Assert.Equal(1.5f, ProgressIndicatorHelper.GetDamageMultiplier());
                visitor.DriveRightAndWin();
                there.Click("LikeButton");
                there.Read("SuccessfulVoteMsg");
                there.Click("ReportButton");
                new EditorDesk(there).Answer("YesButton");
                there.Read("ThanksForLevelReport");
                there.Click("ContinueButton");

                visitor.WaitForList(); // with the details open again
                Assert.Equal(("1 play", "1 like", "100% have won it"),
                    (visitor.Text("GameplayCountText"), visitor.Text("LikeCountText"), visitor.Text("SuccessfulPercentageText")));
                visitor.ClosePopup();
                visitor.Leave();
                visitor.Enter();
                Assert.Null(Stage.First<LoadLevelMenu>());
            });
        Assert.Equal((1, 1, 1), Counts);
        Assert.Contains(server.Lines, line => line.Contains("Level 1 is reported"));

        new EditorDesk(game).GoTo(Scenes.SCENECODE_USERLEVELS);
        desk.Search("1");
        desk.Play();
        desk.DriveRightAndWin();
        Assert.Equal((1, 1, 1), Counts);
        Assert.Empty(desk.Asked("track_level"));

        server.Stop();
        game.Click("LikeButton");
        game.Read("APIErrorMessage");
        server.Start();
        game.Click("LikeButton"); // can be tried again
        game.Read("SuccessfulVoteMsg");
    }

    [Fact]
    public void The_names_of_player_and_level_are_filtered_on_upload()
    {
        desk.BuildWinAndOpenDialog();
        Dialog.Need<TextInput>("PlayerNameInputField").Text = "Mr 5hit";
        Dialog.Need<TextInput>("LevelNameInputField").Text = "5hit maze";
        game.TapOnTop("OKButton");
        new EditorDesk(game).GoTo(Scenes.SCENECODE_USERLEVELS);
        desk.WaitForList();
        Assert.Equal(["\"oooo maze\" - Mr oooo"], desk.RowTexts);
    }

    [Theory]
    [InlineData(0, "", true)]
    [InlineData(200, "{}", false)]
    [InlineData(200, "<html>", false)]
    public void An_upload_has_failed_if_the_answer_has_no_id(int status, string text, bool canTryAgain)
    {
        desk.BuildWinAndOpenDialog();
        Dialog.Need<TextInput>("PlayerNameInputField").Text = "Ann";
        Dialog.Need<TextInput>("LevelNameInputField").Text = "Maze";
        game.HoldBackAnswers(call => true);
        game.TapOnTop("OKButton");
        desk.Asked("add_with_id")[0].Complete(new(status == 200, status, text, ""));
        game.Frames(1);

        Assert.Equal(Localized("LevelUploadFailTxt"), Dialog.Need<Label>("LevelCodeText").Text);
        Assert.Equal((false, "", canTryAgain), (Dialog.Need("ShareButton").Active, Profile.LevelShareNickname, CanShareLevel));
        game.TapOnTop("OKButton");
        if (!canTryAgain) return;
        game.Click("ShareButton");
        Assert.Equal(("Ann", "Maze"), (Dialog.Need<TextInput>("PlayerNameInputField").Text, Dialog.Need<TextInput>("LevelNameInputField").Text));
    }

    [Theory]
    [InlineData("in the editor"), InlineData("in the dialog"), InlineData("in a test"), InlineData("after a change")]
    public void An_upload_whose_dialog_was_closed_arrives_once_and_tells_the_levels_number(string moment)
    {
        desk.BuildWinAndOpenDialog();
        Dialog.Need<TextInput>("PlayerNameInputField").Text = "Ann";
        game.HoldBackAnswers(call => Asks(call, "add_with_id"));
        game.TapOnTop("OKButton");
        game.Press(Key.Escape);
        Assert.Null(Stage.First<UploadingProgressMenu>());

        var editor = new EditorDesk(game);
        if (moment == "in the dialog") game.Click("ShareButton");
        if (moment == "in a test") editor.StartTest();
        if (moment == "after a change") editor.Put(EditorCharsHolder.WallChar, 3, 1);
        game.HoldBackAnswers(null);
        game.Run(1);
        if (moment == "in the dialog")
        {
            Assert.Equal(Localized("LevelIDIsTxt") + 1, Dialog.Need<Label>("UploadedLevelId").Text);
            game.TapOnTop("OKButton");
        }
        else
        {
            if (moment == "in a test")
            {
                Assert.False(MessagesController.IsOpen);
                editor.GoTo(Scenes.SCENECODE_EDITOR);
            }
            Assert.Equal($"{Localized("LevelUploadCompleteTxt")}\n{Localized("LevelIDIsTxt")}1", game.ReadMessage());
        }

        game.Click("ShareButton");
        if (moment == "after a change") game.Read("EditorCompleteToShare");
        else Assert.Equal($"{Localized("LevelAlreadyShared")}\n{Localized("LevelIDIsTxt")}1", game.ReadMessage());
        Assert.Equal("Ann", Profile.LevelShareNickname);
        Assert.Single(desk.Asked("add_with_id"));
    }

    [Theory]
    [InlineData(null, "")]
    [InlineData("none:", "LoadingCustomNoLevelForID")]
    [InlineData("id:1::data:4X:1:0::levelname:a::nickname:b::playcount:1::wincount:1::more:1", "LoadingCustomNoLevelForID")]
    [InlineData("id:1::data:4X:1:0::levelname:a::nickname:b::playcount:many::wincount:1", "LoadingCustomNoLevelForID")]
    [InlineData("id:1::data:X:1:0::levelname:a::nickname:b::playcount:1::wincount:1", "LoadingCustomIncompatible")]
    public void The_older_level_service_loads_a_level_or_says_why_not(string? reply, string reason)
    {
        TestServer.Wait(server.Levels.Add(Stranger, "Ann", "Maze", ShortDrive));
        var dialog = LoadUserLevelMenu.Show().Owner;
        game.Frames(1);
        game.TapOnTop("OKButton");
        game.Read("MessageEnterLevelID");
        dialog.Need<TextInput>("PlayerNameInputField").Text = "1";
        game.HoldBackAnswers(call => reply != null);
        game.TapOnTop("OKButton");
        if (reply != null) desk.Asked("readext")[0].Complete(new(true, 200, reply, ""));
        game.Frames(1);

        Assert.Equal(reply == null ? "\"Maze\" - Ann" : Localized(reason), dialog.Need<Label>(reply == null ? "HeaderText" : "LevelCodeText").Text);
        game.TapOnTop("OKButton", thenWait: 5);
        Assert.False(dialog.IsAlive());
        Assert.Equal(reply == null ? 1 : 0, Counts.Plays);
    }

    [Theory]
    [InlineData(true, "Level marked inappropriate")]
    [InlineData(false, "Failed to mark level 2 inappropriate: 403 Forbidden")]
    public void An_admins_audit_disables_only_levels_that_cannot_be_played(bool admin, string marking)
    {
        foreach (string data in (string[])[ShortDrive, "nonsense", ShortDrive]) TestServer.Wait(server.Levels.Add(Stranger, "Ann", "Maze", data));
        if (admin) Profile.PlayerID = TestServer.Admin;
        AsyncRestCaller.GetHandshakeResults(null);
        game.HoldBackAnswers(call => Asks(call, "load_level") && Field(call, "level_id") == "3");
        var audit = DBTraverseHelper.Start(1, 4, Path.Combine(server.Folder, "reports"));
        game.RunUntil(() => desk.Asked("load_level").Count == 3);
        desk.Asked("load_level")[2].Complete(new(true, 200, "<html>", ""));
        game.RunUntil(() => !audit.IsAlive());

        Assert.Equal(
            [
                "Parsing levels 1 to 4", "", "Level 1 seems alright...", "LEVEL FAIL: VALIDATION ERROR, id=2, marking as inappropriate", marking,
                "LEVEL FAIL: PARSE ERROR OR MISSING LEVEL, id=3", "Error requesting level 4", "Completed processing levels",
            ],
            File.ReadAllLines(audit.FilePath));
        Assert.Equal([true, !admin, true], Enumerable.Range(1, 3).Select(id => TestServer.Wait(server.Levels.Load(id)) != null));
    }
}
