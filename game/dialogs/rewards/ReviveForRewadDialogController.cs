namespace Bravura.Game;

/// <summary>Offers a destroyed tank to fight on, for an ad.</summary>
public class ReviveForRewadDialogController : Component
{
    // widget, and the seconds after which it comes in
    static readonly (string Name, float Delay)[] entrance =
    [
        ("HeaderText", 0),
        ("DescriptionText", 0.15f),
        ("HealthIcon3", 0.25f),
        ("HealthIcon1", 0.35f),
        ("HealthIcon2", 0.45f),
        ("WatchRewadButton", 0.55f),
        ("ContinueButton", 0.65f),
    ];
    const float FadeInTime = 0.33f, FadeOutTime = 0.3f;

    Action<bool>? decided;

    /// <summary>In levels that players have built, a revive is offered whatever the player's failures and progress.</summary>
    static bool IsAlwaysEligible(GameplayMode mode) => mode is GameplayMode.CustomLevel or GameplayMode.EditorLevel;

    public static bool IsModeEligibleForRevive(GameplayMode mode, int sequentalFailsCount) => IsAlwaysEligible(mode)
        || mode is GameplayMode.RegularLevel or GameplayMode.ArenaLevel && sequentalFailsCount >= AdsProcessor.ReviveRewadFailCountRequirement;

    /// <summary>May the tank that has just been destroyed be revived for an ad?</summary>
    public static bool IsOffered => App.AdsProcessor is { AdsSystemRequirementsMet: true } && Player.RevivesLeft > 0
        && IsModeEligibleForRevive(Mode, Profile.SequentalFailsCount)
        && (Profile.LevelsCompleted >= AdsProcessor.ReviveRewadLevelsCompletedRequirement || IsAlwaysEligible(Mode));

    /// <summary>One of the two is called, once, when the dialog has gone.</summary>
    public static void Show(Action successCallback, Action failureCallback)
    {
        var dialog = Templates.ReviveForRewadDialog.Open<ReviveForRewadDialogController>();
        dialog.decided = revived => (revived ? successCallback : failureCallback)();
        dialog.Owner.Appear(FadeInTime);
        foreach (var (name, delay) in entrance)
            ControlsAnimator.FadeInControl(dialog.Owner.Need(name), new(0, 15), 0.8f, 0.35f, FadeInTime + delay,
                onComplete: name == entrance[^1].Name ? dialog.ArmButtons : null);
    }

    void ArmButtons()
    {
        Owner.Arm("WatchRewadButton", WatchButtonClick, Feel.Still).Add(FlareSliderEffectController.New());
        Owner.Arm("ContinueButton", () => Close(revived: false), Feel.Still, backKey: true);
    }

    void WatchButtonClick()
    {
        if (!App.AdsProcessor!.CanShowRewardedAd)
        {
            Screens.Tell("RewadNotAvailable");
            return;
        }
        Owner.Disarm("WatchRewadButton", "ContinueButton");
        App.AdsProcessor.ShowRewardedVideo(ProcessAdResult, restoreMusicOnComplete: true);
    }

    void ProcessAdResult(AdDisplayResult result)
    {
        var (pays, message) = AdVerdict.Of(result);
        if (message == null) Close(pays);
        else App.MessagesController.ShowSimpleMessage(message, action: () => Close(pays));
    }

    void Close(bool revived)
    {
        if (this.IsAlive()) Owner.Vanish(FadeOutTime, () => decided?.Invoke(revived));
    }

    [Template("Templates/UI/ReviveForRewadDialog")]
    static SceneObject Dialog()
    {
        var icon = Looks.Image("RewadIcon", new("L", 56, 5, 66, 66), "icon-film");
        var spinner = Looks.Spinner("SpinnerImage", new("L", 56, 5, 58, 58));
        return new("ReviveForRewadDialog")
        {
            new Rect("all"), new Group(), new ReviveForRewadDialogController(),
            Looks.Dim(alpha: 0.88f),
            Looks.Image("Sun", new("C", 0, 50, 316, 316), "online-sun"),
            Looks.PlayersTank(new("C", 0, 14, 136, 136), heading: -14, turretTurn: -25),
            Looks.Image("Wrench", new("C", 80, -26, 84, 84), "icon-wrench"),
            Looks.Text("HeaderText", new("C", 0, 240, 720, 66), 54, "ReviveHeader"),
            Looks.Image("HealthIcon1", new("C", -104, 112, 80, 80), "icon-heart"),
            Looks.Image("HealthIcon2", new("C", 104, 112, 80, 80), "icon-heart"),
            Looks.Image("HealthIcon3", new("C", 0, 140, 112, 112), "icon-heart"),
            Looks.Text("DescriptionText", new("C", 0, -126, 720, 40), 26, "ReviveText"),
            new SceneObject("WatchRewadButton")
            {
                new Rect("C", 122, -214, 340, 96), new Group(), Looks.ButtonFace("orange", 0.85f), new Button(),
                new AdReadySign { Ready = icon, Waiting = spinner }, icon, spinner,
                Looks.Text("Text", new("C", 36, 5, 220, 56), 36, "ReviveButton"),
            },
            Looks.Wide("ContinueButton", new("C", -180, -214, 224, 76), "violet", "cross", "ReviveGiveUp", 24),
        };
    }
}
