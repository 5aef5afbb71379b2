namespace Bravura.Game;

/// <summary>A text and a button that closes it. Ask for one through <see cref="MessagesController"/>.</summary>
public class SimpleUIMessageController : Component
{
    const float FadeInOutDuration = 0.15f;

    public static bool Active;

    Group group = null!;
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

        group = Owner.Need<Group>();
        group.Alpha = 0;
        group.FadeTo(1, FadeInOutDuration).Unscaled().Then(FadeInControls);
    }

    void FadeInControls()
    {
        ControlsAnimator.FadeInControl(messageText, new(0, -20), 1, FadeInOutDuration);
        ControlsAnimator.FadeInControl(okButton, new(0, -20), 1, FadeInOutDuration, delay: 0.05f, onComplete: () => okButton.Arm(OKButtonClick));
    }

    void OKButtonClick()
    {
        Owner.Disarm("OKButton");
        group.FadeTo(0, FadeInOutDuration).Unscaled().Then(() =>
        {
            Active = false;
            action?.Invoke(); // may ask for the next message
            Owner.Destroy();
        });
    }

    [Template("Templates/UI/Messages/SimpleUIMessage")]
    static SceneObject SimpleUIMessage() => new("SimpleUIMessage")
    {
        new Rect("all"), new Group(), new SimpleUIMessageController(),
        Looks.Dim("ScaledBG"),
        new SceneObject("ControlsContainer")
        {
            new Rect("C", 0, 10, 600, 250), Looks.Panel(),
            Looks.Text("MessageText", new("C", 0, 18, 520, 150), 30, weight: TextWeight.Bold),
            Looks.Button("OKButton", new("B", 0, 4, 180, 84), "green", "check", scale: 0.8f),
        },
    };
}
