namespace Bravura.Game;

/// <summary>Tells a player who plays with taps what a tap does, until the first gate has fallen.</summary>
public class SimpleControlsTutorialController : Component
{
    const float TextRotationPeriod = 4, FirstTextAfter = 2.5f, TextFadeTime = 0.25f; // seconds

    Group group = null!;
    Label text = null!;
    bool startedFadingOut;

    protected override void Started()
    {
        if (Profile.TutorialCompleted || !Profile.UseSimpleControls || Mode != GameplayMode.TutorialLevel)
        {
            Owner.Destroy();
            return;
        }
        group = Owner.Need<Group>();
        group.Alpha = 0;
        text = Owner.Need<Label>("SimpleTutorialText");
        StartRoutine(ShowTexts());
    }

    IEnumerator<Wait> ShowTexts()
    {
        Show("NewTutorTapToMove");
        yield return Wait.Until(() => Player is { PlayerActive: true });
        yield return Wait.RealSeconds(FirstTextAfter);
        group.FadeTo(1, TextFadeTime);
        yield return Wait.Seconds(2 * TextFadeTime); // the period counts from the start of one change to that of the next
        for (bool aboutShooting = true; ; aboutShooting = !aboutShooting)
        {
            yield return Wait.Seconds(TextRotationPeriod - TextFadeTime);
            text.FadeTo(0, TextFadeTime);
            yield return Wait.Seconds(TextFadeTime);
            Show(aboutShooting ? "NewTutorTapToShoot" : "NewTutorTapToMove");
            text.FadeTo(1, TextFadeTime);
        }
    }

    void Show(string key) => LocalizedText.Show(text.Owner, Localized(key));

    public void ProcessGatesCrashed()
    {
        if (startedFadingOut) return;
        startedFadingOut = true;
        Tween.KillAll(group);
        group.FadeTo(0, 0.33f).Then(Owner.Destroy);
    }

    [Template("Templates/Tutorial/GUI/SimpleControlsTutorial")]
    static SceneObject Overlay() => new("SimpleControlsTutorial")
    {
        new Rect("T", 0, -58, 460, 64), new Group(), Looks.Plate(), new SimpleControlsTutorialController(),
        new SceneObject("SimpleTutorialText") { new Rect("C", 0, 0, 420, 44), new RichLabel("", 26) },
    };
}
