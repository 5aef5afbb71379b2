namespace Bravura.Game;

/// <summary>The gate before everything online. It stands open unless the game server requires a token: then it asks for the sign-in.</summary>
public class SocialLoginAndServerAuthRequiredWindowController : Component
{
    public enum CurrentState { Init, PromptedSocialLogin, WaitingForSocialLogin, WaitingForServerLogin }

    const float FadeDuration = 0.25f, Patience = 10; // seconds

    public required SceneObject WaitIndicatorImage, LoginButton;

    public CurrentState State { get; private set; }

    Action? successCallback;
    TimeSpan? connectionHintDue;

    /// <summary>While this window is open, signing in shows no messages of its own.</summary>
    public static bool IsOpen => Stage.First<SocialLoginAndServerAuthRequiredWindowController>() != null;

    public static bool CanProceed => !SocialWorker.REQUIRE_AUTHENTICATION ||
        SocialWorker.instance?.GetViableToken() is { Length: > 0 } && PlayerBalance.MultiplayerGameBalance != null &&
        NetplayMultiplayerController.MultiplayerMaps.Count > 0 && NetplayMultiplayerController.SmallMultiplayerMaps.Count > 0 &&
        NetplayMultiplayerController.VersionCode != -1;

    public static void Show(Action successCallback)
    {
        if (CanProceed) successCallback();
        else if (SocialWorker.instance.IsAlive())
            Templates.SocialLoginAndServerAuthRequiredWindow.Open<SocialLoginAndServerAuthRequiredWindowController>().Initialize(successCallback);
    }

    void Initialize(Action onSuccess)
    {
        successCallback = onSuccess;
        WaitIndicatorImage.Active = LoginButton.Active = false;
        LoginButton.Arm(SignIn, Feel.Still).OnKey(Key.Enter);
        Owner.Arm("BackButton", Owner.Destroy, Feel.Still, backKey: true);
        Owner.Appear(FadeDuration);
    }

    protected override void Update()
    {
        switch (State)
        {
            case CurrentState.Init or CurrentState.WaitingForSocialLogin when !SocialWorker.SocialAuthenticated:
                Enter(SocialWorker.SocialAuthenticationInProgress ? CurrentState.WaitingForSocialLogin : CurrentState.PromptedSocialLogin);
                break;
            case CurrentState.Init or CurrentState.WaitingForServerLogin when CanProceed:
                successCallback?.Invoke();
                Owner.Destroy();
                break;
            case CurrentState.Init or CurrentState.WaitingForSocialLogin:
                Enter(CurrentState.WaitingForServerLogin);
                break;
            case CurrentState.WaitingForServerLogin when Clock.Elapsed > connectionHintDue:
                connectionHintDue = null;
                Owner.Write("MainText", Localized("AuthDialogCheckConnection"));
                break;
        }
    }

    void SignIn()
    {
        SocialWorker.StartAuthenticationProcess();
        Enter(CurrentState.WaitingForSocialLogin);
    }

    void Enter(CurrentState next)
    {
        if (next == State) return;
        State = next;
        connectionHintDue = Clock.Elapsed + TimeSpan.FromSeconds(Patience);
        LoginButton.Active = next == CurrentState.PromptedSocialLogin;
        WaitIndicatorImage.Active = !LoginButton.Active;
        Owner.Write("MainText", next switch
        {
            CurrentState.PromptedSocialLogin => Localized("AuthDialogLoginRequiredSocialService", "{val}", SocialWorker.GetSocialServiceName()),
            CurrentState.WaitingForSocialLogin => Localized("AuthDialogWaitingSocial"),
            _ => Localized("AuthDialogWaitingServer"),
        });
    }

    [Template("Templates/UI/SocialLoginAndServerAuthRequiredWindow")]
    static SceneObject Window()
    {
        // Only one of these two shows at a time, so they share a place.
        var spinner = Looks.Spinner("WaitIndicatorImage", new("C", 0, -76, 88, 88));
        var login = Looks.Wide("LoginButton", new("C", 0, -76, 290, 84), "green", "key", "SignInButton", 32);
        return new("SocialLoginAndServerAuthRequiredWindow")
        {
            new Rect("all"), new Group(),
            new SocialLoginAndServerAuthRequiredWindowController { WaitIndicatorImage = spinner, LoginButton = login },
            Looks.Dim(),
            new SceneObject("ControlsContainer")
            {
                new Rect("C", 0, -16, 600, 320), Looks.Panel(),
                Looks.Image("Cloud", new("T", 0, 10, 190, 136), "cloud-big"),
                Looks.Image("Key", new("T", 84, -30, 72, 72), "icon-key"),
                Looks.Words("MainText", new("C", 0, 30, 520, 100), 30),
                spinner, login,
                Looks.Round("BackButton", new("C", -226, -76, 72), "violet", "back"),
            },
        };
    }
}
