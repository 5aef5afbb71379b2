namespace Bravura.Game;

/// <summary>A question with yes and no. Ask it through <see cref="MessagesController"/>.</summary>
public class ConfirmationWindow : Component
{
    public static bool Active;

    SceneObject headerText = null!, yesButton = null!, noButton = null!;

    public static void ShowConfirmation(ShowConfirmationDialogRequest request) =>
        Templates.ConfirmationWindow.Open<ConfirmationWindow>().Initialize(request);

    void Initialize(ShowConfirmationDialogRequest request)
    {
        Active = true;
        headerText = Owner.Need("HeaderText");
        LocalizedText.Show(headerText, request.Question);
        headerText.Need<Label>().Alpha = 0;
        yesButton = Owner.Need("YesButton");
        noButton = Owner.Need("NoButton");
        yesButton.Need<Group>().Alpha = noButton.Need<Group>().Alpha = 0;

        Owner.Appear(0.15f).Then(() => FadeInControls(request));
    }

    void FadeInControls(ShowConfirmationDialogRequest request)
    {
        Enter(headerText, moveDelay: 0, fadeDelay: 0);
        Enter(noButton, moveDelay: 0.1f, fadeDelay: 0.1f);
        Enter(yesButton, moveDelay: 0.2f, fadeDelay: 0.15f, onComplete: () => // the last to arrive
        {
            yesButton.Arm(() => ClosePanel(request.YesEvent), Feel.Still).OnKey(Key.Enter);
            noButton.Arm(() => ClosePanel(request.NoEvent), Feel.Still, backKey: true);
        });
    }

    static void Enter(SceneObject control, float moveDelay, float fadeDelay, Action? onComplete = null)
    {
        ControlsAnimator.FadeInControl(control, default, 1, 0.15f, fadeDelay);
        ControlsAnimator.FadeInControl(control, new(0, -20), 1, 0.15f, moveDelay, withAlpha: false, onComplete);
    }

    void ClosePanel(Action? answer)
    {
        answer?.Invoke();
        Owner.Disarm("YesButton", "NoButton");
        Owner.Vanish(0.33f, () => Active = false);
    }

    [Template("Templates/UI/ConfirmationWindow")]
    static SceneObject Window() => new("ConfirmationWindow")
    {
        new Rect("all"), new Group(), new ConfirmationWindow(),
        Looks.Dim("ScaledBG"),
        new SceneObject("ControlsContainer")
        {
            new Rect("C", 0, 10, 600, 250), Looks.Panel(),
            Looks.Text("HeaderText", new("C", 0, 18, 520, 150), 40),
            Looks.Button("NoButton", new("B", -112, 4, 180, 84), "violet", "cross", scale: 0.8f),
            Looks.Button("YesButton", new("B", 112, 4, 180, 84), "green", "check", scale: 0.8f),
        },
    };
}
