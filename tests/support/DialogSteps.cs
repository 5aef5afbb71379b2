namespace Bravura.Tests;

/// <summary>What a player does with dialogs.</summary>
static class DialogSteps
{
    /// <summary>Waits for the next message, closes it and gives its words.</summary>
    public static string ReadMessage(this HeadlessGame game)
    {
        game.RunUntil(() => SimpleUIMessageController.Active);
        game.Run(0.5f);
        var message = Stage.First<SimpleUIMessageController>()!.Owner;
        string words = message.Need<Label>("MessageText").Text;
        game.Press(Key.Escape);
        game.RunUntil(() => !message.IsAlive());
        return words;
    }

    /// <summary>The next message must be the text of this key.</summary>
    public static void Read(this HeadlessGame game, string key) => Assert.Equal(Localized(key), game.ReadMessage());

    /// <summary>Taps the newest widget of that name, since several dialogs have an "OKButton", and lets things settle.</summary>
    public static void TapOnTop(this HeadlessGame game, string name, float thenWait = 0.5f)
    {
        game.Tap(Stage.All<Rect>().Last(widget => widget.Owner.Name == name).ScreenPosition);
        game.Run(thenWait);
    }
}
