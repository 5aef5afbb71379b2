namespace Bravura.Game;

/// <summary>
/// One lesson about a stick: a panel on the side of the thumb that uses it, with a picture of what to do. It dims while the player does
/// so, and disappears once he has learned it.
/// </summary>
public abstract class StickTutorialController(string lesson, string ring) : Component
{
    const float SwingLength = 30, SwingTime = 0.33f;

    Group group = null!;
    Picture background = null!;
    Picture? touch, touchCenter;
    bool isTeaching;

    protected bool tutorialCompleted;

    /// <summary>A new player with sticks learns them. Everybody else does without these panels.</summary>
    public static bool IsNeeded => Mode == GameplayMode.TutorialLevel && !Profile.TutorialCompleted && !Profile.UseSimpleControls;

    protected abstract TouchController? Stick { get; }

    protected override void Started()
    {
        if (!IsNeeded)
        {
            Owner.Destroy();
            return;
        }
        group = Owner.Need<Group>();
        background = Owner.Children[^1].Need<Picture>();
        touch = Owner.Find($"{lesson}TutorialTouch")?.Get<Picture>();
        touchCenter = Owner.Find(ring)?.Get<Picture>();
        TutorialPanels.Prepare(background.Owner, lesson);
    }

    protected IEnumerator<Wait> Teach(float slidersAfter)
    {
        After(slidersAfter, () => TutorialPanels.ActivateAllBsis(background.Owner), unscaled: true);
        yield return Wait.Seconds(0.5f);
        TutorialPanels.ShowBackground(background.Owner).Ease(Ease.Linear);
        yield return Wait.Seconds(0.5f);

        BackgroundShown();
        touch?.FadeTo(1, 0.2f).Delay(0.3f);
        touchCenter?.FadeTo(1, 0.2f).Delay(0.3f);
        background.Owner.Need<Label>($"{lesson}TutorialText").FadeTo(1, 0.2f);
        background.Owner.Need<Label>($"{lesson}TutoriaDescriptionlText").FadeTo(1, 0.2f).Delay(0.1f);
        if (touch != null) yield return Wait.Seconds(1);
        isTeaching = true;
        if (touch == null || touchCenter == null) yield break;

        for (var home = touch.Rect.Position; ;)
        {
            yield return Wait.Seconds(SwingTime);
            touch.Rect.MoveTo(home + Angles.Direction(Dice.Range(0f, 360f)) * SwingLength, SwingTime).Ease(Ease.Linear);
            yield return Wait.Seconds(SwingTime * 2);
            touch.Rect.MoveTo(home, SwingTime).Ease(Ease.Linear);
            yield return Wait.Seconds(SwingTime);
        }
    }

    protected virtual void BackgroundShown() { }

    protected override void Update()
    {
        if (!isTeaching) return;
        bool held = Device.HasTouchScreen && Stick is { TouchActive: true };
        CheckLesson(held);
        if (touch != null) touch.Alpha = Vectors.Towards(touch.Alpha, held ? 0 : 1, 2 * TutorialPanels.FadeSpeed * Clock.Delta);
        if (touchCenter != null) touchCenter.Alpha = touch!.Alpha;
        if (TutorialPanels.Fade(group, held, tutorialCompleted)) Finish();
    }

    /// <summary>Counts what the player does, and sets tutorialCompleted once he has learned it.</summary>
    protected abstract void CheckLesson(bool stickHeld);
    protected abstract void Finish();
}
