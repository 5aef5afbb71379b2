using Bravura.Server;

namespace Bravura.Tests;

/// <summary>Works the browser of community levels as a player does.</summary>
public sealed class CommunityDesk(HeadlessGame game)
{
    /// <summary>A level that is won by driving to the right. In it the player takes half the damage.</summary>
    public const string ShortDrive = "9999999,9400¾09,9999999:0.5:1";

    public static readonly Caller Stranger = new("DSTRANGER1");
    public static Caller Me => new(Profile.PlayerID);

    public UserLevelsMenuController Browser => Stage.First<UserLevelsMenuController>()!;
    public SceneObject Popup => Stage.All<LoadLevelMenu>().Last().Owner;
    public List<LevelsListItemController> Rows => [.. Browser.Owner.GetAllBelow<LevelsListItemController>().Where(row => row.IsAlive())];
    public string[] RowTexts => [.. Rows.Select(row => row.Owner.Need<Label>("LevelItemText").Text)];
    public List<SceneObject> Comments => [.. Popup.Need("Content").Children.Where(child => child.IsAlive() && child.Name == "CommentBlock")];

    /// <summary>A text in the details of a level; empty if it is hidden.</summary>
    public string Text(string name) => Popup.Need(name) is { ActiveInScene: true } text ? text.Need<Label>().Text : "";

    /// <summary>The requests so far whose command or address holds this.</summary>
    public List<WebCall> Asked(string what) => game.Requests.FindAll(call => Asks(call, what));
    public static bool Asks(WebCall call, string what) => (call.Form is [{ Key: "comm" } first, ..] ? first.Value : call.Address).Contains(what);
    public static string Field(WebCall call, string key) => call.Form!.Single(field => field.Key == key).Value;

    public void Boot(string server)
    {
        game.UseServer(server);
        game.Boot();
        Profile.tutorialCompleted = true; // only then does the menu have the button of the browser
        App.SaveGame();
        game.Load(Scenes.SCENECODE_MAINMENU);
        game.Run(0.5f);
    }

    /// <summary>From the main menu.</summary>
    public void Enter()
    {
        game.Run(1.5f);
        game.Click("OtherPlayersLevelsButton");
        WaitForList();
    }

    public void WaitForList()
    {
        game.WaitForScene(Scenes.SCENECODE_USERLEVELS);
        game.Run(2);
    }

    public void Leave()
    {
        game.Click("MenuButton");
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
    }

    public void Choose(string button)
    {
        game.Click(button);
        game.Run(2);
    }

    public void OpenRow(int index) => Tap(Rows[index].Owner);

    public void Search(string id)
    {
        var field = Browser.Owner.Need<TextInput>("LevelIdInputField");
        field.Text = "";
        game.Tap(field.Rect.ScreenPosition);
        Write(id);
    }

    /// <summary>Types into the focused field, and ends with Enter or Escape.</summary>
    public void Write(string text, Key end = Key.Enter)
    {
        Controls.Typed = text;
        game.Frames(2);
        game.Press(end);
        game.Run(1);
    }

    public void Tap(SceneObject widget)
    {
        game.Tap(widget.Need<Rect>().ScreenPosition);
        game.Run(1);
    }

    public void ClosePopup()
    {
        game.Press(Key.Escape);
        game.Run(0.5f);
        Assert.Null(Stage.First<LoadLevelMenu>());
    }

    public void ScrollToEnd(SceneObject screen)
    {
        screen.GetBelow<ScrollView>()!.NormalizedPosition = default;
        game.Run(2);
    }

    /// <summary>Makes a level in the editor, wins it and opens the dialog that uploads it.</summary>
    public void BuildWinAndOpenDialog()
    {
        var editor = new EditorDesk(game);
        editor.Open("9999999", "9000009", "9400¾09", "9000009", "9999999");
        editor.StartTest();
        DriveRightAndWin();
        game.Click("ShareButton");
        game.WaitForScene(Scenes.SCENECODE_EDITOR);
    }

    /// <summary>From the details, up to the moment in which the player may drive.</summary>
    public void Play()
    {
        game.Click("PlayButton");
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_GAMEPLAY && Gameplay.LevelFullyInitialized);
    }

    /// <summary>Up to the results of a community level, or of a test from the editor.</summary>
    public void DriveRightAndWin()
    {
        Controls.SetKey(Key.D, true);
        game.RunUntil(() => Stage.First<LevelResultsController>() != null || Stage.First<EditorLevelCompletedMenu>() != null, atMost: 20);
        Controls.ReleaseAll();
        game.Run(4);
    }
}
