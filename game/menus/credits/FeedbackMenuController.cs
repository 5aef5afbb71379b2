namespace Bravura.Game;

/// <summary>A form in which the player writes to the makers. No screen opens it, because the game server has no request for it.</summary>
public class FeedbackMenuController : Component
{
    const int TextLimit = 300;

    public static void Show() => Templates.FeedbackMenu.Spawn(Screens.Root);

    protected override void Created() => SetButtonListenersState(true);

    void SetButtonListenersState(bool listening)
    {
        Owner.Disarm("OKButton", "FeedbackButton");
        if (!listening) return;
        Owner.Arm("OKButton", Owner.Destroy, Feel.Still, backKey: true).OnKey(Key.Enter);
        Owner.Arm("FeedbackButton", FeedbackButtonClick, Feel.Still);
    }

    void FeedbackButtonClick()
    {
        string text = Owner.Need<TextInput>("InputField").Text;
        if (text == "" || text == Localized("FeedbackTextPlaceholder"))
        {
            Screens.Tell("EmptyFeedback");
            return;
        }
        SetButtonListenersState(false);
        After(0, () => ProcessFeedbackResult(new(false, 0, "", "There is nowhere to send it")), unscaled: true);
    }

    /// <summary>After a failure the text stays, for another try.</summary>
    public void ProcessFeedbackResult(WebAnswer answer)
    {
        bool taken = answer is { Success: true, Text: "success" };
        Screens.Tell(taken ? "FeedbackThankYou" : "FeedbackError");
        if (taken) Owner.Destroy();
        else SetButtonListenersState(true);
    }

    [Template("Templates/UI/MainMenu/FeedbackMenu")]
    static SceneObject Menu() => new("FeedbackMenu")
    {
        new Rect("all"), new FeedbackMenuController(),
        Looks.Dim(),
        new SceneObject("Panel") { new Rect("C", 0, 10, 680, 380), Looks.Panel() },
        Looks.Ribbon("Title", new("C", 0, 196, 420, 80), "CreditsFeedback", 36),
        new SceneObject("InputField")
        {
            new Rect("C", 0, 16, 600, 250), Looks.FieldFace(), new TextInput { MaxLength = TextLimit, Multiline = true },
            Lines("Placeholder", "FeedbackTextPlaceholder", Color.Parse("#a79bb4")),
            Lines("Text", "", Color.Ink),
        },
        Looks.Image("Mascot", new("C", 292, 150, 109, 112), "mascot-face"),
        Looks.Button("OKButton", new("C", -152, -176, 124, 76), "violet", "cross"),
        Looks.Wide("FeedbackButton", new("C", 80, -176, 290, 88), "green", "send", "FeedbackSend", 36),
    };

    static SceneObject Lines(string name, string key, Color color)
    {
        var text = Looks.Words(name, new("all", -16, -4, -80, -40), 24, key, color, alignX: -1);
        text.Need<Label>().AlignY = 1;
        return text;
    }
}
