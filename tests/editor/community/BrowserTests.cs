using Bravura.Server;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.LevelEditorController;
using static Bravura.Tests.CommunityDesk;

namespace Bravura.Tests;

public sealed class BrowserTests : IDisposable
{
    readonly TestServer server = new();
    readonly HeadlessGame game = new();
    readonly CommunityDesk desk;

    public BrowserTests() => (desk = new(game)).Boot(server.Address);

    public void Dispose()
    {
        using (server) game.Dispose();
    }

    void Share(Caller author, string name, string data = ShortDrive) => TestServer.Wait(server.Levels.Add(author, "Ann", name, data));

    void ShareMany(Caller author, int count)
    {
        for (int i = 1; i <= count; i++) Share(author, $"Level {i}");
    }

    [Theory]
    [InlineData("MyLevelsButton", 25, new[] { 10, 20, 25, 25 }, 3)]
    [InlineData("MyLevelsButton", 20, new[] { 10, 20, 20, 20 }, 3)]
    [InlineData("HardestButton", 125, new[] { 10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110, 110 }, 11)]
    public void A_list_grows_page_by_page_until_its_end(string tab, int levels, int[] rows, int pages)
    {
        ShareMany(Me, levels);
        desk.Enter();
        desk.Choose(tab);
        foreach (int expected in rows)
        {
            Assert.Equal(expected, desk.Rows.Count);
            desk.ScrollToEnd(desk.Browser.Owner);
        }
        Assert.Equal(1 + pages, desk.Asked("list_").Count);
        Assert.Null(Stage.First<LevelsListLoadingItemController>());
        Assert.Equal((false, true), (desk.Rows[0].Owner.Active, desk.Rows[^1].Owner.Active));
    }

    [Fact]
    public void Each_list_and_period_is_asked_for_once_in_five_minutes()
    {
        desk.Enter();
        foreach (string button in "Latest MostLiked Selector Selector Selector Latest MostLiked MyLevels".Split(' ')) desk.Choose(button + "Button");
        Assert.NotNull(Stage.Find<Label>("NoOwnLevelsText"));
        desk.Choose("MostLikedButton");
        game.Skip(TimeSpan.FromMinutes(5));
        desk.Leave();
        desk.Enter();

        // The cache tells lists apart by the chosen period too, so the newest levels are asked for again after that has changed.
        Assert.Equal("latest mostliked_weekly mostliked_monthly latest my mostliked_monthly",
            string.Join(' ', desk.Asked("list_").Select(call => Field(call, "comm")["list_".Length..])));
    }

    [Fact]
    public void Without_a_server_the_browser_keeps_trying_and_can_be_left()
    {
        Share(Stranger, "Щука <b>");
        server.Stop();
        desk.Enter();
        game.Run(5);
        Assert.NotNull(Stage.Find<Picture>("CheckConnectionBG"));
        desk.Leave();
        game.Run(5);
        Assert.Equal(3, desk.Asked("list_").Count);

        desk.Enter();
        server.Start();
        game.Run(4.5f);
        Assert.Null(Stage.Find<Picture>("CheckConnectionBG"));
        Assert.Equal(["\"SHHuka <b>\" - Ann"], desk.RowTexts);
    }

    [Theory]
    [InlineData("load_level")]
    [InlineData("get_like_count")]
    public void The_late_answer_for_closed_details_does_not_change_the_level_that_is_played(string late)
    {
        Share(Stranger, "Slow", "99999,94¾09,99999:1:2");
        Share(Stranger, "Quick");
        desk.Enter();
        game.HoldBackAnswers(call => Asks(call, late) && Field(call, "level_id") == "1");
        desk.OpenRow(1);
        game.Press(Key.Escape);
        game.Run(0.5f);
        desk.OpenRow(0);
        game.HoldBackAnswers(null);
        game.Run(0.5f);

        desk.Play();
        Assert.Equal(("2", "9400¾09", TileMap.TilesType.WinterTiles), (LoadedCustomLevelID, LoadedCustomLevel![1], Gameplay._tilesType));
        Assert.Equal(0.5f, ProgressIndicatorHelper.GetDamageMultiplier());
    }

    [Fact]
    public void The_details_of_a_level_that_cannot_be_loaded_say_why_and_can_only_be_closed()
    {
        Share(Stranger, "No start", "999,9X9,999:1:0");
        desk.Enter();
        foreach (var (id, reason) in ((string, string)[])
                 [
                     ("1", "LoadingCustomFailed"), ("77", "LoadingCustomNoLevelForID"), ("0", "LoadingCustomNoLevelForID"),
                     ("2", "MessageCloudSaveTimeout"),
                 ])
        {
            if (id == "2") server.Stop();
            desk.Search(id);
            Assert.Equal(($"id: {id}", Localized(reason)), (desk.Text("LevelIdText"), desk.Text("ByText")));
            Assert.Equal(["CancelButton"], desk.Popup.GetAllBelow<Button>().Where(it => it.Running).Select(it => it.Owner.Name));
            desk.ClosePopup();
        }
        Assert.Null(LoadedCustomLevel);
        desk.Search("12a");
        game.Read("NonIntLevelIdTextError");
    }

    [Fact]
    public void Favourites_outlast_a_restart_in_the_order_of_their_choice()
    {
        ShareMany(Stranger, 3);
        desk.Enter();
        foreach (int row in (int[])[2, 1, 0, 1])
        {
            desk.OpenRow(row);
            game.Click("AddRemoveFavoritesButton");
            desk.ClosePopup();
        }
        desk.Choose("FavoriteLevelsButton");
        desk.Leave();
        game.Restart();

        desk.Enter();
        Assert.Equal(3, desk.Rows.Count); // it never opens with the favourites
        game.Requests.Clear();
        desk.Choose("FavoriteLevelsButton");
        Assert.Equal(["\"Level 1\" - Ann", "\"Level 3\" - Ann"], desk.RowTexts);
        Assert.Empty(game.Requests);
    }

    [Fact]
    public void A_favourite_that_is_gone_can_be_taken_off_the_list()
    {
        ShareMany(Stranger, 1);
        desk.Enter();
        desk.OpenRow(0);
        game.Click("AddRemoveFavoritesButton");
        desk.ClosePopup();
        TestServer.Wait(server.Levels.Disable(1, Stranger));

        desk.Choose("FavoriteLevelsButton");
        desk.OpenRow(0);
        game.Click("AddRemoveFavoritesButton");
        desk.ClosePopup();
        Assert.Empty(desk.Rows);
        Assert.Equal(Localized("NoFavoritesText"), Stage.Find<Label>("NoOwnLevelsText")?.Text);
        Assert.Empty(FileSystemHelper.LoadData<UserLevelsSaveData>(FileSystemHelper.identificator_userlevels)!.FavoriteLevels);
    }

    [Fact]
    public void Replies_are_cut_to_what_our_own_server_would_send()
    {
        string endless = string.Concat(Enumerable.Repeat("abc ", 1000)), name = endless[..20];
        void Reply(string request, object reply)
        {
            desk.Asked(request)[^1].Complete(new(true, 200, Json.Write(reply), ""));
            game.Run(2);
        }

        ShareMany(Stranger, 1);
        game.HoldBackAnswers(call => !Asks(call, "get_like_count"));
        desk.Enter();
        Reply("list_", Enumerable.Repeat(new UserLevelInfo { id = 1, nickname = endless, level_name = endless }, 30));
        Assert.Equal(Enumerable.Repeat($"\"{name}\" - {name}", 10), desk.RowTexts);

        desk.OpenRow(0);
        Reply("load_level", new LoadedLevelInfo { id = 1, data = ShortDrive, nickname = endless, level_name = endless });
        Assert.Equal(($"\"{name}\"", name), (desk.Text("LevelNameText"), desk.Text("NicknameText")));

        Reply("getComments", Enumerable.Range(1, 30).Select(id => new CommentInfo(id, "-", endless, 0, 1, endless)));
        Assert.Equal((10, endless[..1999], endless[..64]), (desk.Comments.Count, desk.Text("CommentText"), desk.Text("AuthorNicknameText")));
    }

    [Fact]
    public void The_level_of_a_stranger_can_be_played_but_not_edited()
    {
        static (bool Play, bool Edit) Offered() => (Stage.Find("PlayButton") != null, Stage.Find("EditButton") != null);
        ShareMany(Stranger, 1);
        desk.Enter();
        desk.OpenRow(0);
        Assert.Equal((true, false), Offered());
        desk.ClosePopup();
        desk.Search("1");
        Assert.Equal((true, false), Offered());
    }

    [Fact]
    public void Own_levels_can_be_deleted_and_copied_into_the_editor()
    {
        string row = $"94{GameplayButtonChar}{ControlledGatesChar}{LevelGoal}09", records = Extensions.PackLevelMetadata(
        [
            new(0) { itemChar = GameplayButtonChar, coords = new(2, 1), targetIds = [1] },
            new(1) { itemChar = ControlledGatesChar, coords = new(3, 1), activeOnStart = false },
        ]);
        Share(Me, "Level 1", Json.Write(new LevelUploadData(Extensions.ScrambleZip($"9999999,{row},9999999:1:0"), records)));
        Share(Me, "Level 2");
        desk.Enter();
        Assert.Null(Stage.Find<Button>("DeleteButton"));
        desk.Choose("MyLevelsButton");
        server.Stop();
        game.Click("DeleteButton");
        new EditorDesk(game).Answer("YesButton");
        game.Read("APIErrorMessage");

        server.Start();
        desk.Search("1");
        desk.ClosePopup();
        game.Click("DeleteButton");
        Assert.EndsWith("\"Level 2\" - Ann\nid: 2", new EditorDesk(game).Answer("YesButton"));
        desk.WaitForList();
        Assert.Equal(["\"Level 1\" - Ann"], desk.RowTexts);
        Assert.Equal(UserLevelsMenuController.LevelListType.My, desk.Browser.CurrentLevelListType);
        Assert.Null(Stage.First<LoadLevelMenu>());

        desk.OpenRow(0);
        Assert.Equal(Localized("OwnCustomLevelWasNeverPlayed"), desk.Text("SuccessfulPercentageText"));
        game.Click("EditButton");
        game.Read("LevelCopyCreated");
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
        game.Click("BackButton");
        var copy = Assert.Single(EditorLevelSelectionSceneController.editorLevelsSaveData.EditorLevels);
        Assert.Equal(("Level 1 copy", row), (copy.Name, copy.LevelItems![1]));
        Assert.Equal([("1", true), ("", false)], copy.MetadataItems!.Select(it => (string.Concat(it.targetIds ?? []), it.activeOnStart)));

        new EditorDesk(game).GoTo(Scenes.SCENECODE_USERLEVELS);
        Assert.Null(Stage.First<LoadLevelMenu>());
    }

    [Theory]
    [InlineData("Щука Объект Ъ", null, "SHHuka Obekt '", "SHHuka Obekt '")]
    [InlineData("«Ёж» — №1 Эхо Йё Ѓ é", "DE", "YOzh - #1 Exo Jyo G é", "JOzh - #1 EHkho JJjo Ѓ é")]
    [InlineData("Щука", "KZ", "Щука", "Щука")]
    [InlineData("Щука", "", "Щука", "Щука", SystemLanguage.Russian)]
    [InlineData("Щука", null, "Щука", "Щука", SystemLanguage.Russian)]
    [InlineData("Щука", "DE", "SHHuka", "SHHuka", SystemLanguage.Russian)]
    public void Cyrillic_names_become_latin_unless_the_players_country_or_else_his_language_uses_them(
        string name, string? country, string iso, string gost, SystemLanguage language = SystemLanguage.English)
    {
        LocalizationManager.Instance.SetCurrentLanguage(language);
        App.HandshakeResponse = country == null ? null : new() { country_code = country };
        Assert.Equal((iso, gost), (Transliteration.Front(name), Transliteration.Front(name, TransliterationType.Gost)));
    }
}
