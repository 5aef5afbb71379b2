using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.EditorLevelSelectionSceneController;
using static Bravura.Game.LevelEditorController;

namespace Bravura.Tests;

public sealed class OwnLevelsTests : IDisposable
{
    const string List = Scenes.SCENECODE_EDITORLEVELSELECTION;

    readonly HeadlessGame game = new();
    readonly EditorDesk desk;

    public OwnLevelsTests() => desk = new(game);
    public void Dispose() => game.Dispose();

    static IEnumerable<string?> Names => editorLevelsSaveData.EditorLevels.Select(level => level.Name);

    void BuildOnFirst()
    {
        game.Click("EditButton");
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
    }

    void DriveRightToTheEnd()
    {
        Controls.SetKey(Key.D, down: true);
        desk.WaitForResult();
        Controls.SetKey(Key.D, down: false);
    }

    [Fact]
    public void A_level_is_built_won_renamed_and_found_again_and_may_be_shared_until_it_changes()
    {
        game.Boot();
        desk.GoTo(List);
        game.Click("AddLevelButton");
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
        game.Click("PlayButton");
        Assert.Equal(Localized("EditorStartingPointNotSpecified"), desk.Answer("OKButton"));

        desk.Tap(4, 6);
        desk.Put(GameplayButtonChar, 6, 6);
        desk.Put(ControlledGatesChar, 9, 6);
        desk.Put(LevelGoal, 11, 6);
        desk.Link((6, 6), (9, 6));
        desk.StartTest();
        DriveRightToTheEnd();
        game.Click("OKButton");
        game.WaitForScene(Scenes.SCENECODE_EDITOR);

        foreach (var button in (string[])["SceneryButton", "WinterButton", "OKButton"]) game.Click(button);
        Assert.True(CanShareLevel);
        foreach (var button in (string[])["ExpandBtn", "ResizeLeftButton", "OKButton", "ShareButton"]) game.Click(button);
        Assert.Equal(Localized("EditorCompleteToShare"), desk.Answer("OKButton"));

        var built = desk.Rows;
        game.Press(Key.Escape);
        game.WaitForScene(List);
        game.Tap(Stage.Find<Rect>("LevelNameInputField")!.ScreenPosition);
        Controls.Typed = "0";
        game.Press(Key.Enter);
        desk.Restart();
        Assert.Equal(["Level 10"], Names);
        BuildOnFirst();
        Assert.Equal(built, desk.Rows);
        Assert.Equal([EditorDesk.Record(10, 6).id], EditorDesk.Record(7, 6).targetIds);
        Assert.Equal(TileMap.TilesType.WinterTiles, LevelToWorkWithTilesType);
    }

    [Theory]
    [InlineData("paint"), InlineData("settings"), InlineData("new"), InlineData("another level")]
    public void Each_change_takes_the_right_to_share_away(string change)
    {
        desk.Open();
        desk.Put(ControlledGatesChar, 6, 6);
        CanShareLevel = true;
        desk.Put(ClearChar, 5, 5); // floor on floor is no change
        Assert.True(CanShareLevel);

        if (change == "another level") desk.Open();
        else if (change != "new") desk.Put(WallChar, change == "paint" ? 5 : 6, 6);
        else
        {
            game.Click("NewButton");
            desk.Answer("YesButton");
            game.WaitForScene(Scenes.SCENECODE_EDITOR);
            Assert.Equal((ClearChar, 0), (desk[6, 6], EditorItemMetadataItems!.Count));
        }
        Assert.False(CanShareLevel);
    }

    [Fact]
    public void The_level_saved_last_is_listed_first_and_each_is_saved_and_deleted_in_its_own_entry()
    {
        game.Boot();
        foreach (var (name, age) in ((string, int)[])[("old", 2), ("older", 3), ("recent", 1)])
            AddLevel(new() { Name = name, Date = Clock.Wall.GetLocalNow().AddDays(-age) });
        desk.GoTo(List);
        Assert.Equal(["recent", "old", "older"], Names);

        game.Tap(Stage.All<EditorLevelsListItemController>().Last().Owner.Need<Rect>("EditButton").ScreenPosition);
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
        game.Click("BackButton");
        game.WaitForScene(List);
        Assert.Equal(["older", "recent", "old"], Names);
        Assert.Equal([true, false, false], editorLevelsSaveData.EditorLevels.Select(level => level.LevelItems != null));

        game.Tap(Stage.All<EditorLevelsListItemController>()[1].Owner.Need<Rect>("DeleteButton").ScreenPosition);
        Assert.Contains("\"recent\"", desk.Answer("YesButton"));
        desk.Restart();
        Assert.Equal(["older", "old"], Names);
    }

    [Fact]
    public void A_lost_test_gives_no_right_to_share()
    {
        desk.Open("999999", "940009", "999999", "90¾009", "999999");
        desk.StartTest();
        Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.whatnotDamage);
        desk.WaitForResult();
        game.Click("ShareButton");
        Assert.Equal(Localized("EditorCompleteToShare"), desk.Answer("OKButton"));
        Assert.False(CanShareLevel || OpenUploadMenu);
    }

    [Theory]
    [InlineData("autosave", "1ÀÀ"), InlineData("minimised", "1ÀÀ"), InlineData("close", "100"), InlineData("crash", "000")]
    public void A_drawing_survives_a_close_and_once_autosaved_a_crash(string end, string expected)
    {
        desk.Open();
        desk.Put(WallChar, 5, 5);
        desk.Put(SPECCHAR_TELEPORT, 6, 5);
        if (end == "close") GameLoop.TellClosing();
        if (end == "autosave") AutoSaveInterval = 1;
        if (end is "autosave" or "minimised")
        {
            WaitUntilSaved();
            desk.Tap(7, 5); // the other end of the portal
            WaitUntilSaved();
        }
        desk.Restart();
        BuildOnFirst();
        Assert.Equal(expected, desk.Rows[5][5..8]);

        void WaitUntilSaved()
        {
            if (end == "minimised") GameLoop.TellPaused(true);
            game.Run(1.5f);
        }
    }

    [Theory]
    [InlineData("back"), InlineData("close"), InlineData("close in the test")]
    public void A_downloaded_level_is_edited_as_a_copy_that_harms_no_own_level(string end)
    {
        desk.Open("999", "919", "999");
        game.Click("BackButton");
        game.WaitForScene(List);
        if (end != "back") desk.Restart();
        Assert.True(LoadCustomLevel("9999999,9400009,9000009,9F000¾9,9999999:1:1"));
        LoadedCustomLevelMetadataItems = [new(0) { itemChar = PressChar, coords = new(50, 2) }];
        (LoadPlayersCustomLevel, PlayersCustomLevelName, AutoSaveInterval) = (true, "Maze", 0);
        desk.GoTo(Scenes.SCENECODE_EDITOR);
        desk.Put(WallChar, 3, 2);
        desk.StartTest();
        if (end != "close in the test") desk.GoTo(Scenes.SCENECODE_EDITOR);
        if (end == "back") game.Click("BackButton");
        else GameLoop.TellClosing();
        game.Run(0.5f);
        Assert.Equal(("9000009", 1), (LoadedCustomLevel![2], LoadedCustomLevelMetadataItems.Count));

        desk.Restart();
        Assert.Equal(["Maze copy", "Test"], Names);
        Assert.Equal(["9999999,9400009,9001009,9F000¾9,9999999", "999,919,999"],
            editorLevelsSaveData.EditorLevels.Select(level => string.Join(',', level.LevelItems!)));
    }

    [Theory]
    [InlineData("none", "autosave", 0), InlineData("none", "test", 0)]
    [InlineData("paint", "autosave", 1), InlineData("paint", "test", 1), InlineData("season", "autosave", 1)]
    public void The_copy_of_a_downloaded_level_survives_a_crash_once_it_has_changed(string change, string savedBy, int copies)
    {
        game.Boot();
        Assert.True(LoadCustomLevel("9999999,9400009,9000009,9F000¾9,9999999:1:0"));
        (LoadPlayersCustomLevel, PlayersCustomLevelName) = (true, "Maze");
        desk.GoTo(Scenes.SCENECODE_EDITOR);
        if (change == "paint") desk.Put(WallChar, 3, 2);
        if (change == "season")
            foreach (var button in (string[])["SceneryButton", "WinterButton", "OKButton"]) game.Click(button);
        if (savedBy == "test") desk.StartTest();
        else
        {
            AutoSaveInterval = 1;
            game.Run(3);
        }
        game.Restart();
        Assert.Equal(Enumerable.Repeat("Maze copy", copies), Names);
        Assert.All(editorLevelsSaveData.EditorLevels, copy => Assert.Equal(change == "paint" ? "9001009" : "9000009", copy.LevelItems![2]));
    }

    [Fact]
    public void A_failing_autosave_is_reported_only_once()
    {
        desk.Open();
        Directory.CreateDirectory(DataFolder.In("lvls.dat.new")); // in the way of the file
        AutoSaveInterval = 1;
        game.Read("OwnLevelsSaveFailed");
        game.Run(3);
        Assert.False(SimpleUIMessageController.Active);
    }

    [Fact]
    public void A_level_that_only_the_saved_game_has_joins_the_list_but_not_again_after_it_was_deleted()
    {
        game.Boot();
        LevelToWorkWith = ["999", "949", "999"];
        App.SaveGame();
        desk.Restart();
        Assert.Equal(["Level 1"], Names);
        Assert.Matches("""^\{"EditorLevels":\[\{"LevelItems":\["999","949","999"\],"TilesType":0,"Pan":\{"x":0,"y":0\},"Name":"Level 1","Date":"""
            + """ "[-\d]{10}T[:\d]{8}(\.\d*[1-9])?[-+]\d\d:\d\d"\}\]\}$""".Trim(), Extensions.ScrambleUnzip(DataFolder.ReadText("lvls.dat")!));

        game.Click("DeleteButton");
        desk.Answer("YesButton");
        desk.Restart();
        Assert.Empty(Names);
    }

    [Theory]
    [InlineData("Level 2|Level 10", "Level 11"), InlineData("My Level 3|Level 3 copy|Stage 7|", "Level 1")]
    public void A_new_level_takes_the_next_number(string names, string expected)
    {
        editorLevelsSaveData.EditorLevels.AddRange(names.Split('|').Select(name => new EditorLevelContainer { Name = name }));
        Assert.Equal(expected, GetNewLevelName());
    }

    [Fact]
    public void Levels_built_meanwhile_on_another_computer_are_kept_once_each()
    {
        const string File = FileSystemHelper.identificator_editorlevels;
        desk.Open();
        AddLevel(new() { Name = "Deleted here" });
        var elsewhere = FileSystemHelper.LoadData<EditorLevelsSaveData>(File)!;
        editorLevelsSaveData.EditorLevels.RemoveAt(1);
        elsewhere.EditorLevels.Add(new() { Name = "Built there" });
        foreach (string row in (string[])["1", "11", "111"])
        {
            elsewhere.EditorLevels[^1].LevelItems = [row];
            DataFolder.Write(File, FileSystemHelper.PrepareSaveData(elsewhere));
            for (int i = 0; i < 2; i++) SaveLocalLevels();
        }
        game.Restart();
        Assert.Equal(["Test", "Built there"], Names);
        Assert.Equal(["111"], editorLevelsSaveData.EditorLevels[1].LevelItems);
    }
}
