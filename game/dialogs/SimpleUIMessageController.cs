namespace Bravura.Game;

/// <summary>A text and a button that closes it. Ask for one through <see cref="MessagesController"/>.</summary>
public class SimpleUIMessageController : Component
{
    const float FadeInOutDuration = 0.15f;

    public static bool Active;

    SceneObject messageText = null!, okButton = null!;
    Action? action;

    public static void ShowMessage(ShowSimpleMessageRequest request) =>
        Templates.SimpleUIMessage.Open<SimpleUIMessageController>().InitializeMessage(request);

    void InitializeMessage(ShowSimpleMessageRequest request)
    {
        Active = true;
        action = request.Action;
        if (request.DarkBG) Owner.Need<Picture>("ScaledBG").Alpha = 1;

        messageText = Owner.Need("MessageText");
        LocalizedText.Show(messageText, request.MessageText);
        messageText.Need<Label>().Alpha = 0;
        okButton = Owner.Need("OKButton").OnKey(Key.Enter, Key.Escape);
        okButton.Need<Group>().Alpha = 0;

        Owner.Appear(FadeInOutDuration).Then(FadeInControls);
    }

    void FadeInControls()
    {
        ControlsAnimator.FadeInControl(messageText, new(0, -20), 1, FadeInOutDuration);
        ControlsAnimator.FadeInControl(okButton, new(0, -20), 1, FadeInOutDuration, delay: 0.05f, onComplete: () => okButton.Arm(OKButtonClick));
    }

    void OKButtonClick()
    {
        Owner.Disarm("OKButton");
        Owner.Vanish(FadeInOutDuration, () =>
        {
            Active = false;
            action?.Invoke(); // may ask for the next message
        });
    }

    [Template("Templates/UI/Messages/SimpleUIMessage")]
    static SceneObject SimpleUIMessage() => new("SimpleUIMessage")
    {
        new Rect("all"), new Group(), new SimpleUIMessageController(),
        Looks.Dim("ScaledBG"),
        Box(),
    };

    /// <summary>Without a key, code writes its "MessageText".</summary>
    public static SceneObject Box(string key = "") => new("ControlsContainer")
    {
        new Rect("C", 0, 10, 600, 250), Looks.Panel(),
        Looks.Words("MessageText", new("C", 0, 18, 520, 150), 30, key),
        Looks.Button("OKButton", new("B", 0, 4, 180, 84), "green", "check", scale: 0.8f),
    };
}
