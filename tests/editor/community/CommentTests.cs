using Bravura.Server;
using static Bravura.Tests.CommunityDesk;

namespace Bravura.Tests;

public sealed class CommentTests : IDisposable
{
    readonly TestServer server = new();
    readonly HeadlessGame game = new();
    readonly CommunityDesk desk;

    public CommentTests()
    {
        TestServer.Wait(server.Levels.Add(Stranger, "Ann", "Maze", ShortDrive));
        (desk = new(game)).Boot(server.Address);
        desk.Enter();
    }

    public void Dispose()
    {
        using (server) game.Dispose();
    }

    static string Draft() => Stage.First<KeyboardSheet>()!.Owner.Need<TextInput>("Input").Text;

    int Comment(Caller author, string text) => TestServer.Wait(server.Comments.Add(1, LoadLevelMenu.OtherRegionCode, author, "Bob", text))!.Value;

    string[] Thread => [.. desk.Comments.Select(block => block.Need<Label>("CommentText").Text)];

    [Fact]
    public void Votes_are_cast_turned_withdrawn_and_remembered()
    {
        int id = Comment(Stranger, "Too easy");
        for (int i = 0; i < 5; i++) TestServer.Wait(server.Comments.Rate(id, new($"DCRITIC00{i}"), -1));
        desk.OpenRow(0);
        foreach (var (arrow, sent, score, alpha) in ((string, int, string, float)[])
                 [("Like", 1, "-4", 1), ("Dislike", -1, "-6", 0.4f), ("Dislike", 0, "-5", 1), ("Like", 1, "-4", 1)])
        {
            desk.Choose(arrow + "Button");
            Assert.Equal(($"{sent}", score, alpha),
                (Field(desk.Asked("rateComment")[^1], "rating"), desk.Text("RatingText"), desk.Comments[0].Need<Group>().Alpha));
        }

        game.HoldBackAnswers(call => Asks(call, "rateComment"));
        game.Click("DislikeButton");
        desk.ClosePopup();
        desk.OpenRow(0);
        game.HoldBackAnswers(null);
        game.Run(0.1f);
        Assert.Equal(("-6", App.Sprites.UIArrow._Sprite), (desk.Text("RatingText"), desk.Popup.Need<Picture>("DislikeButton").Sprite));
        desk.Choose("LikeButton");

        game.Restart();
        desk.Enter();
        desk.OpenRow(0);
        Assert.Equal(("-4", App.Sprites.UIArrow._Sprite), (desk.Text("RatingText"), desk.Popup.Need<Picture>("LikeButton").Sprite));

        server.Stop();
        game.Click("LikeButton");
        game.Read("MessageCloudSaveTimeout");
        Assert.Equal(("-4", 1), (desk.Text("RatingText"), UserLevelsMenuController.userRatingsSaveData.VoteOn(id)));
    }

    [Fact]
    public void A_comment_is_posted_unless_it_is_empty_or_cancelled()
    {
        desk.OpenRow(0);
        Assert.Equal(Localized("NoCommentsText"), desk.Text("NoCommentsText"));
        foreach (var (text, end) in ((string, Key)[])
                 [("Never mind", Key.Escape), (" <i> ", Key.Enter), ("Well  <b>played</b>", Key.Enter)])
        {
            game.Click("CommentButton");
            desk.Write(text, end);
            Assert.Null(Stage.First<KeyboardSheet>());
        }
        Assert.Single(desk.Asked("addComment"));
        Assert.Equal(["Well played"], Thread);
        Assert.Equal("", desk.Text("NoCommentsText"));

        desk.Choose("LikeButton"); // nobody votes on his own comment
        Assert.Empty(desk.Asked("rateComment"));

        game.Click("CommentButton");
        desk.Write(string.Concat(Enumerable.Repeat("long text ", 300)));
        Assert.InRange(Thread[1].Length, 1999, 2000);
    }

    [Fact]
    public void A_comment_that_was_not_sent_is_there_for_the_next_try()
    {
        Comment(Stranger, "Too easy");
        desk.OpenRow(0);
        server.Stop();
        desk.Choose("ReplyButton");
        desk.Write("not at all");
        game.Read("CommentNotSent");
        desk.Choose("ReplyButton");
        Assert.Equal("Bob, not at all", Draft());
        desk.Write("", Key.Escape);
        desk.ClosePopup();

        server.Start();
        desk.OpenRow(0);
        desk.Choose("CommentButton");
        desk.Write("!");
        Assert.Equal(["Too easy", "Bob, not at all!"], Thread);
        desk.Choose("CommentButton");
        Assert.Equal("", Draft());
    }

    [Theory, InlineData("see www.example.com"), InlineData("Hard...but fun")]
    public void What_looks_like_a_link_is_not_posted_but_kept_to_be_corrected(string text)
    {
        desk.OpenRow(0);
        game.Click("CommentButton");
        desk.Write(text);
        Assert.Empty(desk.Asked("addComment"));
        game.Click("CommentButton");
        Assert.Equal(text, Draft());
    }

    [Fact]
    public void A_comment_and_the_name_on_it_are_filtered()
    {
        Profile.LevelShareNickname = "Mr 5hit";
        desk.OpenRow(0);
        game.Click("CommentButton");
        desk.Write("Oh 5hit");
        desk.ClosePopup();
        desk.OpenRow(0); // as the server has it
        Assert.Equal(("Mr oooo", "Oh oooo"), (desk.Text("AuthorNicknameText"), desk.Text("CommentText")));
    }

    [Fact]
    public void More_comments_are_asked_for_only_after_a_full_page_and_none_shows_twice()
    {
        for (int i = 1; i <= 23; i++) Comment(Stranger, $"Comment {i}");
        desk.OpenRow(0);
        Assert.Equal(10, Thread.Length);
        desk.Choose("ReplyButton");
        desk.Write("thanks");
        for (int i = 0; i < 4; i++) desk.ScrollToEnd(desk.Popup);

        Assert.Equal((24, "Bob, thanks", "Comment 23"), (Thread.Length, Thread[10], Thread[^1]));
        Assert.Equal(3, desk.Asked("getComments").Count);
        Assert.Equal((false, ""), (desk.Comments[0].Active, desk.Text("LevelIdText")));
        desk.Choose("UpButton");
        Assert.Equal((true, "id: 1"), (desk.Comments[0].Active, desk.Text("LevelIdText")));
    }

    [Fact]
    public void A_comment_disappears_only_once_the_server_has_deleted_it_and_leaves_no_gap()
    {
        Comment(Me, "One\nof two lines");
        Comment(Me, "Two");
        desk.OpenRow(0);
        var first = desk.Comments[0].Need<Rect>().Position;
        server.Stop();
        game.Click("DeleteButton");
        game.Read("MessageCloudSaveTimeout");
        Assert.Equal(2, Thread.Length);

        server.Start();
        desk.Choose("DeleteButton");
        game.Run(1);
        Assert.Equal(["Two"], Thread);
        Assert.Equal(first.Y, desk.Comments[0].Need<Rect>().Position.Y, 0.01f);

        desk.Choose("DeleteButton");
        Assert.Equal((Localized("NoCommentsText"), 480), (desk.Text("NoCommentsText"), desk.Popup.Need<Rect>("Content").Size.Y));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Deleting_a_comment_hides_none_of_the_next_page(bool justWritten)
    {
        for (int i = 1; i <= 15; i++) Comment(i == 1 && !justWritten ? Me : Stranger, $"{i}");
        desk.OpenRow(0);
        if (justWritten) // no page has brought it yet
        {
            game.HoldBackAnswers(call => Asks(call, "getComments"));
            game.Click("CommentButton");
            desk.Write("Oops");
        }
        desk.Choose("DeleteButton");
        game.HoldBackAnswers(null);
        desk.ScrollToEnd(desk.Popup);
        game.Run(1);
        Assert.Equal(Enumerable.Range(1, 15).Skip(justWritten ? 0 : 1).Select(i => $"{i}"), Thread);
    }

    [Fact]
    public void Comments_lose_tags_needless_spaces_and_the_ends_of_overlong_words()
    {
        string word = new('a', 45);
        foreach (var (written, shown) in ((string, string)[])
                 [
                     ("  <b>bold</b> 1 < 2 ", "bold 1 < 2"), ("a > b <x <y> c", "a > b c"), ("<i> trimmed first", " trimmed first"),
                     ("a   b\n\n\nc \n d", "a b\nc \n d"), ($"{word}bbb x\n{word}", $"{word} x\n{word}"), ($"{word}<i>b", word),
                     ($"{word[1..]}😀", word[1..]), (new('戦', 60), new('戦', 60)), (new('ก', 60), new('ก', 60)),
                 ])
            Assert.Equal(shown, CommentBlockController.ProcessCommentString(written));
    }

    [Fact]
    public void The_region_of_comments_follows_country_and_language()
    {
        Assert.Equal("OTHER", LoadLevelMenu.CommentsRegion); // since the handshake
        var own = Device.Language;
        foreach (var (country, language, byLanguage, developer, region) in ((string, SystemLanguage, bool, bool, string)[])
                 [
                     ("RU", SystemLanguage.English, true, false, "RU"), ("DE", SystemLanguage.Russian, true, false, "RU"),
                     ("DE", SystemLanguage.Russian, false, false, "OTHER"), ("RU", SystemLanguage.Russian, true, true, ""),
                 ])
        {
            (Device.Language, LoadLevelMenu.SplitCommentsBasedOnDeviceLanguage, Profile.EnableDM) = (language, byLanguage, developer);
            LoadLevelMenu.CommentsRegion = "";
            LoadLevelMenu.ProcessCommentsRegionSelection(country);
            Device.Language = own;
            Assert.Equal(region, LoadLevelMenu.CommentsRegion);
        }
    }
}
