using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.GameplayButtonController;
using static Bravura.Game.LaserShooterTargetController;
using static Bravura.Game.LevelEditorController;
using static Bravura.Tests.EditorDesk;

namespace Bravura.Tests;

public sealed class EditingTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly EditorDesk desk;

    public EditingTests()
    {
        desk = new(game);
        desk.Open();
    }

    public void Dispose() => game.Dispose();

    void Drag(params Vector2[] points)
    {
        foreach (var point in points)
        {
            Controls.SetTouch(1, point, down: true);
            game.Frames(1);
        }
        Controls.SetTouch(1, points[^1], down: false);
        game.Frames(1);
    }

    [Fact]
    public void A_tap_edits_a_drag_scrolls_and_a_stroke_draws_all_that_it_crosses_but_the_border_and_what_is_covered()
    {
        Assert.Equal(new Point2(23, 13), desk.Editor.GetLevelDimensions());
        desk.Tap(3, 3);
        Drag(desk.PixelOf(4, 3), desk.PixelOf(4, 3) + new Vector2(25, -25)); // still a tap: too far only on the diagonal, which does not count
        Assert.Equal("90004000", desk.Rows[3][..8]);

        desk.Take(WallChar);
        var (before, place) = (desk.Rows, desk.PixelOf(6, 6));
        Drag(place, place + new Vector2(90, 0), place);
        Assert.Equal(before, desk.Rows);

        desk.Editor.ScrollView.NormalizedPosition = new(0, 0.5f);
        game.Click("DrawSwitch");
        place = desk.PixelOf(6, 6);
        Drag(desk.PixelOf(15, 5), desk.PixelOf(0, 5));
        Drag(desk.PixelOf(5, 9), desk.PixelOf(5, 11)); // ends under the tray
        Assert.Equal("91111111111111110000009", desk.Rows[5]);
        Assert.Equal("110", $"{desk[5, 9]}{desk[5, 10]}{desk[5, 11]}");
        Assert.Equal(place, desk.PixelOf(6, 6));
    }

    [Fact]
    public void Keys_turn_pages_and_things_close_one_screen_at_a_time_and_start_the_test()
    {
        desk.Tap(4, 6);
        desk.Put(LevelGoal, 9, 6);
        game.Click("ItemSelectorButton");
        foreach (var key in (Key[])[Key.Left, Key.Right, Key.Right, Key.Right, Key.Left, Key.Enter, Key.Right]) game.Press(key);
        game.Run(0.6f);
        game.Click("LaserShooter");
        game.Run(0.9f);

        desk.Tap(6, 4);
        game.Press(Key.Down);
        game.Press(Key.Escape);
        game.Run(0.5f);
        Assert.Equal(EditorItemMetadata.EditorItemDirection.Down, Record(6, 4).editorItemDirection);
        desk.Tap(6, 4);
        desk.CloseSetup("MoveButton");
        game.Press(Key.Enter);
        game.Run(0.5f);
        Assert.Equal(Scenes.SCENECODE_EDITOR, Stage.SceneName);

        game.Press(Key.Enter);
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_GAMEPLAY);
    }

    [Fact]
    public void A_level_with_too_many_foes_is_tested_after_a_question()
    {
        string wall = new('9', 28), spawners = new('5', 26);
        desk.Open(wall, $"9{spawners}9", $"94{spawners[1..]}9", wall);
        game.Click("PlayButton");
        Assert.StartsWith(Localized("EditorTooManyEnemies"), desk.Answer("YesButton"));
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_LOADING);
    }

    [Fact]
    public void Portals_come_and_go_in_pairs_and_take_the_lowest_free_character()
    {
        for (int x = 4; x < 7; x++)
        {
            desk.Put(SPECCHAR_TELEPORT, x, 4);
            desk.Tap(x, 4);
            desk.Tap(x, 6);
        }
        desk.Tap(5, 6); // after a finished pair the tool is the floor
        Assert.Equal(("À0Â", "À0Â"), (desk.Rows[4][4..7], desk.Rows[6][4..7]));

        desk.Put(SPECCHAR_TELEPORT, 8, 4);
        desk.Take(WallChar);
        desk.Put(SPECCHAR_TELEPORT, 9, 4);
        desk.Tap(10, 4);
        Assert.Equal("0ÁÁ", desk.Rows[4][8..11]);
        Assert.Equal("2", desk.Editor.ItemAt(new(9, 4)).IdText.Text);
    }

    [Fact]
    public void The_void_fill_spreads_sideways_only_and_never_into_the_border()
    {
        desk.Open("9f999", "9ff19", "91f19", "911f9", "99999");
        desk.Take(SPECCHAR_FILL);
        CanShareLevel = true;
        desk.Editor.LevelItemClick(desk.Editor.ItemAt(new(3, 1)));
        Assert.Equal(["9f999", "90009", "91019", "911f9", "99999"], desk.Rows);
        Assert.False(CanShareLevel);
    }

    [Theory]
    [InlineData(LevelResizeDirection.Left, 1, 0, 1, 5), InlineData(LevelResizeDirection.Right, 0, 0, 21, 5)]
    [InlineData(LevelResizeDirection.Up, 0, 1, 9, 1), InlineData(LevelResizeDirection.Down, 0, 0, 9, 11)]
    public void Resizing_keeps_all_but_what_it_cuts(LevelResizeDirection side, int right, int down, int edgeX, int edgeY)
    {
        var editor = desk.Editor;
        desk.Put(SPECCHAR_TELEPORT, 5, 5);
        desk.Tap(6, 5);
        desk.Put(GameplayButtonChar, 7, 7);
        var (small, button) = (desk.Rows, Record(7, 7));
        button.editorItemDirection = EditorItemMetadata.EditorItemDirection.Left;
        editor.UpdateMetadataLevelItems();
        Assert.False(editor.ShrinkLevel(side));

        Assert.True(editor.ExpandLevel(side));
        Assert.Equal("ÀÀ", desk.Rows[5 + down][(5 + right)..(7 + right)]);
        Assert.Same(button, Record(7 + right, 7 + down));
        Assert.Same(editor.ItemAt(button.coords).Owner, Assert.Single(editor.ScrollView.Content.Owner.Children, cell => cell.LocalRotation != 0));

        // On the added line: one end of a pair of portals, and a gate that the button opens
        bool sideways = edgeX != 9;
        Point2 edge = new(edgeX == 21 ? 22 : edgeX, edgeY == 11 ? 12 : edgeY), next = new(edge.x + (sideways ? 0 : 1), edge.y + (sideways ? 1 : 0));
        Assert.Equal(ClearChar, editor.ItemAt(edge).ItemChar);
        desk.Take(SPECCHAR_TELEPORT);
        foreach (var end in (Point2[])[edge, new(12, 8)]) editor.LevelItemClick(editor.ItemAt(end));
        desk.Take(ControlledGatesChar);
        editor.LevelItemClick(editor.ItemAt(next));
        desk.CloseSetup("BackButton");
        button.targetIds = [Record(next.x, next.y).id];

        foreach (var name in (string[])["ExpandBtn", $"Downsize{side}Button", "OKButton"]) game.Click(name);
        Assert.Equal(small, desk.Rows);
        Assert.Equal((new Point2(7, 7), 0), (Assert.Single(EditorItemMetadataItems!).coords, button.targetIds.Count));

        while (editor.ExpandLevel(side)) { }
        Assert.Equal(sideways ? new(40, 13) : new Point2(23, 40), editor.GetLevelDimensions());
    }

    [Fact]
    public void A_target_has_one_source_and_links_follow_what_is_moved_and_erased()
    {
        char[] things = [GameplayButtonChar, GameplayButtonChar, ControlledGatesChar, SPECCHAR_LASERSHOOTER, RoundLaserTargetChar];
        for (int i = 0; i < things.Length; i++) desk.Put(things[i], 4 + i, 5);
        static string Links() => string.Join(' ', EditorItemMetadataItems!.Select(it => $"{it.id}>{string.Concat(it.targetIds ?? [])}"));

        desk.Link((4, 5), (6, 5), (6, 5)); // the second click unlinks
        Assert.Equal("0> 1> 2> 3> 4>", Links());
        desk.Link((4, 5), (6, 5), (7, 5), (8, 5), (4, 5), (9, 9)); // a button cannot have the last three as targets
        Assert.Equal("0>23 1> 2> 3> 4>", Links());
        desk.Link((5, 5), (6, 5));
        desk.Link((7, 5), (8, 5), (6, 5));
        Assert.Equal("0>3 1>2 2> 3>4 4>", Links());
        desk.Link((8, 5), (7, 5));
        Assert.Equal("0> 1>2 2> 3> 4>3", Links());
        Assert.Equal([Color.White, Color.Parse("#00FF00")], [desk.Editor.ItemAt(new(4, 5)).ColorIndicatorImage.Tint,
            desk.Editor.ItemAt(new(6, 5)).ColorIndicatorImage.Tint]);

        desk.Take(WallChar); // with any tool but the bulldozer, a tap on a thing opens its settings
        desk.Tap(6, 5);
        desk.CloseSetup("MoveButton");
        desk.Tap(7, 5);
        Assert.Equal(("0> 1>2 2> 4>", ClearChar, ControlledGatesChar), (Links(), desk[6, 5], desk[7, 5]));

        desk.Put(Bulldoze, 7, 5);
        desk.Put(PressChar, 9, 7);
        Assert.Equal(("0> 1> 4> 2>", ClearChar), (Links(), desk[7, 5]));
        Assert.False(desk.Editor.ItemAt(new(7, 5)).ColorIndicatorImage.Owner.Active);
    }

    [Fact]
    public void Settings_go_straight_into_the_record_and_deleting_asks_first()
    {
        desk.Take(PressChar);
        desk.Tap(6, 6);
        var (press, speed) = (Record(6, 6), Stage.Find<Rect>("SpeedSelector")!);
        Assert.Equal("0.3", Stage.Find<Label>("SpeedSelectorValueText")!.Text);
        Drag(speed.ScreenPosition, speed.ScreenPosition + new Vector2(300, 0));
        foreach (var button in (string[])["LeftArrowButton", "ActiveButton", "CanDamageEnemiesButton"]) game.Click(button);
        Assert.Equal((0.3f, "0.1"), (press.pressLevelItemMetadata!.Speed, Stage.Find<Label>("SpeedSelectorValueText")!.Text));
        Assert.Equal((false, true, false), (press.activeOnStart, press.damageSettings!.damagesPlayer, press.damageSettings.damagesEnemies));

        game.Click("DeleteButton");
        desk.Answer("NoButton");
        desk.CloseSetup("BackButton");
        Assert.Equal(90, desk.Editor.ItemAt(new(6, 6)).Owner.LocalRotation, 0.1f);

        desk.Tap(6, 6);
        game.Click("DeleteButton");
        desk.Answer("YesButton");
        Assert.Equal((ClearChar, 0), (desk[6, 6], EditorItemMetadataItems!.Count));
    }

    [Fact]
    public void Each_box_and_slider_changes_its_own_setting_and_no_other()
    {
        (char Part, string Widget, Action<EditorItemMetadata> Change)[] settings =
        [
            (GameplayButtonChar, "HoldButton", it => it.buttonType = ButtonType.Hold),
            (GameplayButtonChar, "StaysPressedButton", it => it.buttonType = ButtonType.StaysPressed),
            (RoundLaserTargetChar, "HoldButton", it => it.laserShooterTargetLevelItemMetadata!.laserShooterTargetType = LaserShooterTargetType.Hold),
            (RoundMirrorChar, "MovableButton", it => it.movableRotatable!.movable = true),
            (RoundMirrorChar, "RotatebleButton", it => it.movableRotatable!.rotatable = true),
            (PressChar, "CanDamagePlayerButton", it => it.damageSettings!.damagesPlayer = false),
            (PressChar, "InitialDelaySelector", it => it.pressLevelItemMetadata!.InitialDelay = 3),
            (PressChar, "IntervalSelector", it => it.pressLevelItemMetadata!.Interval = 3),
            (LaserHazard, "InitialDelaySelector", it => it.laserHazardLevelItemMetadata!.InitialDelay = 3),
            (LaserHazard, "IntervalSelector", it => it.laserHazardLevelItemMetadata!.Interval = 3),
            (LaserHazard, "DurationSelector", it => it.laserHazardLevelItemMetadata!.Duration = 3),
            (ControlledBomb, "InitialDelaySelector", it => it.controlledBombLevelItemMetadata!.Delay = 3),
        ];
        foreach (var (part, widget, change) in settings)
        {
            desk.Take(part);
            desk.Tap(6, 6);
            var expected = Json.Read<EditorItemMetadata>(Json.Write(Record(6, 6)))!;
            change(expected);
            if (Stage.Find<UISliderController>(widget)?.Owner.Need<Rect>().ScreenPosition is { } at) Drag(at, at + new Vector2(300, 0));
            else game.Click(widget);
            Assert.Equal(Json.Write(expected), Json.Write(Record(6, 6)));
            desk.CloseSetup("BackButton");
            desk.Put(Bulldoze, 6, 6);
        }
    }

    [Fact]
    public void Every_part_of_the_palette_has_a_picture_and_a_name_and_can_be_placed()
    {
        foreach (char part in EditorChars.Pages.SelectMany(page => page.Values).Except([Placeholder, SPECCHAR_FILL, SPECCHAR_TELEPORT, Bulldoze]))
        {
            Assert.NotSame(EditorItem.GetItemSpriteFromChar(VoidChar), EditorItem.GetItemSpriteFromChar(part));
            Assert.True(GetDescriptionForChar(part) != "---", $"There is no text {LevelItems.NameKeyOf(part)}");
            desk.Put(part, 6, 6);
            Assert.Equal(part, desk[6, 6]);
            desk.Put(Bulldoze, 6, 6);
            Assert.Equal(ClearChar, desk[6, 6]);
        }
    }

    [Fact]
    public void Winning_a_level_never_locks_an_editor_part_again()
    {
        List<int> tiers = [];
        for (Profile.LevelsCompleted = 0; tiers.Count <= LevelsContainer.LevelsCount; Profile.LevelsCompleted++)
            tiers.Add(EditorItemsLevelResolver.ResolveCurrentItemsLevel());
        Assert.Equal(tiers.Order(), tiers);
        Assert.Equal(EditorChars.AllSpawnerChars.Length, tiers[^1]);
    }

    [Fact]
    public void The_campaign_unlocks_parts_and_says_so_once()
    {
        App.levelsContainer.oldAllLevels.allLevels[Profile.LevelsCompleted = 1] = ["45i"];
        for (int look = 0; look < 2; look++)
        {
            LevelSelectionMenuController.ShowNewEditorItemsAvailableMessage = false;
            EditorItemsLevelResolver.CheckLevelChanged();
            Assert.Equal(look == 0, LevelSelectionMenuController.ShowNewEditorItemsAvailableMessage);
        }

        desk.Open();
        game.Click("ItemSelectorButton");
        game.Run(0.6f);
        game.Click("Spawner4");
        Assert.Equal(Localized("EditorItemLockedTxt"), desk.Answer("OKButton"));
        game.Click("Page2Button");
        game.Run(0.6f);
        Assert.Null(Stage.Find("SinglePlayerFlamethrower")!.Child("Lock"));
        Assert.NotNull(Stage.Find("SinglePlayerHoming")!.Child("Lock"));
        game.Click("Page1Button");
        game.Run(0.6f);
        game.Click("Spawner3");
        game.Click("Wall"); // too late: the first choice counts
        game.Run(0.5f); // the palette still fades
        desk.Tap(6, 6);
        Assert.Equal(Spawner3Char, desk[6, 6]);
    }

    [Fact]
    public void The_palette_refuses_a_thirty_first_pair_of_portals()
    {
        string ends = string.Concat(Enumerable.Range(0xC0, 30).Select(code => (char)code));
        desk.Open(new('9', 32), $"9{ends}9", $"9{ends}9", new('9', 32));
        game.Click("ItemSelectorButton");
        game.Run(0.6f);
        game.Click("Teleport");
        Assert.Equal(Localized("CantPlacePortalMaxReached"), desk.Answer("OKButton"));
    }
}
