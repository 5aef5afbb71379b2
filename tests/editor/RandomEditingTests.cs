using static Bravura.Game.LevelEditorController;

namespace Bravura.Tests;

public class RandomEditingTests
{
    const int Actions = 800;

    static readonly char[] things = [.. EditorChars.Pages[2].Values.Where(part => EditorItemSetupDialogController.PresetOf(part) != null)];
    static readonly char[] tools = [.. things, .. "~~~~~~¿¿44¾X510000I"];

    [Fact]
    public void Whatever_is_done_the_level_stays_sound_and_opens_again_as_it_was_left()
    {
        using var game = new HeadlessGame();
        var desk = new EditorDesk(game);
        var random = new Random(3);
        desk.Open();
        for (int action = 1; action <= Actions; action++)
        {
            var editor = desk.Editor;
            var (size, records) = (editor.GetLevelDimensions(), EditorItemMetadataItems!);
            EditorItem AnyCell() => editor.ItemAt(new(random.Next(1, Math.Min(size.x - 1, 9)), random.Next(1, Math.Min(size.y - 1, 9))));
            EditorItemMetadata AnyRecord() => records[random.Next(records.Count)];
            switch (random.Next(20))
            {
                case 0: editor.ExpandLevel((LevelResizeDirection)random.Next(4)); break;
                case 1 or 2: editor.ShrinkLevel((LevelResizeDirection)random.Next(4)); break;
                case 3 or 4 when records.Count > 0:
                    editor.SwitchItemCursorMode(AnyRecord(), EditorItemCursorMode.Movement);
                    editor.LevelItemClick(AnyCell());
                    break;
                case 5 or 6 or 7 when records.Count > 0:
                    editor.SwitchItemCursorMode(AnyRecord(), EditorItemCursorMode.TargetSelection);
                    for (int tap = 0; tap < 4; tap++) editor.LevelItemClick(editor.ItemAt(AnyRecord().coords));
                    editor.SwitchItemCursorMode(null, EditorItemCursorMode.Default);
                    break;
                default:
                    if (random.Next(2) == 0) desk.Take(tools[random.Next(tools.Length)]);
                    editor.LevelItemClick(AnyCell());
                    Stage.First<EditorItemSetupDialogController>()?.Owner.Destroy();
                    break;
            }
            game.Frames(1);
            if (action % 200 == 0) CheckAndReopen(game, desk, test: action % 400 == 0);
        }
    }

    static void CheckAndReopen(HeadlessGame game, EditorDesk desk, bool test)
    {
        var rows = LevelToWorkWith = desk.Editor.GetLevelList();
        var (shown, records, settings) = (desk.Rows, EditorItemMetadataItems!, Json.Write(EditorItemMetadataItems));
        string cells = string.Concat(rows);
        Assert.All(cells.Where(EditorChars.IsPortalItemChar).CountBy(portal => portal), pair => Assert.Equal(2, pair.Value));
        Assert.Equal(cells.Count(things.Contains), records.Count);
        Assert.All(records, record => Assert.Equal(record.itemChar, desk[record.coords.x, record.coords.y]));
        Assert.Distinct(records.SelectMany(record => record.targetIds ?? []));
        Assert.Empty(records.SelectMany(record => record.targetIds ?? []).Except(records.Select(record => record.id)));

        bool playable = ValidateLevel(rows, silent: true) != LevelValidationResult.Fail;
        Assert.Equal(playable, LoadCustomLevel(GetLevelForUploading()));
        if (playable && test)
        {
            desk.StartTest();
            game.Run(0.5f);
            desk.GoTo(Scenes.SCENECODE_EDITOR); // playing changes nothing
            Assert.Equal(shown, desk.Rows);
            Assert.Equal(settings, Json.Write(EditorItemMetadataItems));
        }
        else GameLoop.TellClosing();

        desk.Restart();
        game.Click("EditButton");
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
        Assert.Equal(shown, desk.Rows);
        Assert.Equal(settings, Json.Write(EditorItemMetadataItems));
    }
}
