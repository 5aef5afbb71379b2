using static Bravura.Game.LevelEditorController;

namespace Bravura.Tests;

/// <summary>Works the level editor as a player does. Cells count from the top left.</summary>
public sealed class EditorDesk(HeadlessGame game)
{
    public LevelEditorController Editor => Stage.First<LevelEditorController>()!;

    /// <summary>What the grid shows, the top row first.</summary>
    public string[] Rows => Editor is var editor && editor.GetLevelDimensions() is var size
        ? [.. Enumerable.Range(0, size.y).Select(y => string.Concat(Enumerable.Range(0, size.x).Select(x => editor.ItemAt(new(x, y)).ItemChar)))]
        : [];

    public char this[int x, int y] => Editor.ItemAt(new(x, y)).ItemChar;

    public static EditorItemMetadata Record(int x, int y) => GetItemMetadataForCoords(new(x, y))!;

    /// <summary>Opens a new own level: these rows, the top one first, or an empty one.</summary>
    public void Open(params string[] rows)
    {
        if (!GlobalCommons.instance.IsAlive()) game.Boot();
        EditorLevelSelectionSceneController.AddNewLevelAndProceedToEditor(
            new() { Name = "Test", LevelItems = rows.Length == 0 ? null : [.. rows.Reverse()] }, proceedToEditor: true);
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
    }

    public void GoTo(string scene)
    {
        App.StateFaderController.ChangeSceneTo(scene);
        game.WaitForScene(scene);
    }

    public void Take(char tool) => Editor.SelectItem(tool, EditorItem.GetItemSpriteFromChar(tool));

    public Vector2 PixelOf(int x, int y) => Editor.ItemAt(new(x, y)).Image.Rect.ScreenPosition;

    public void Tap(int x, int y) => game.Tap(PixelOf(x, y));

    /// <summary>Places a part; if that opens its settings, closes them again.</summary>
    public void Put(char tool, int x, int y)
    {
        Take(tool);
        Tap(x, y);
        if (Stage.First<EditorItemSetupDialogController>() != null) CloseSetup("BackButton");
    }

    public void CloseSetup(string button)
    {
        game.Tap(Stage.First<EditorItemSetupDialogController>()!.Owner.Need<Rect>(button).ScreenPosition);
        game.RunUntil(() => Stage.First<EditorItemSetupDialogController>() == null);
    }

    /// <summary>Opens the settings of the source, and taps these cells as its targets.</summary>
    public void Link((int X, int Y) source, params (int X, int Y)[] targets)
    {
        Tap(source.X, source.Y);
        CloseSetup("SelectTargetsButton");
        foreach (var (x, y) in targets) Tap(x, y);
        game.Click("ExitTargetSelectionButton");
    }

    public void StartTest()
    {
        game.Click("PlayButton");
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_GAMEPLAY && Gameplay.LevelFullyInitialized);
    }

    public void WaitForResult()
    {
        game.WaitForResults(atMost: 20);
        game.Run(1.2f);
    }

    /// <summary>Presses that button of the message or question on the screen, and returns its text.</summary>
    public string Answer(string button)
    {
        game.Run(0.8f);
        var dialog = Stage.First<ConfirmationWindow>()?.Owner ?? Stage.First<SimpleUIMessageController>()!.Owner;
        string text = dialog.GetBelow<Label>()!.Text;
        game.Tap(dialog.Need<Rect>(button).ScreenPosition);
        game.RunUntil(() => !dialog.IsAlive());
        return text;
    }

    /// <summary>Kills the program and starts it again, up to the list of own levels.</summary>
    public void Restart()
    {
        game.Restart();
        GoTo(Scenes.SCENECODE_EDITORLEVELSELECTION);
    }
}
