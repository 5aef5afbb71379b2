namespace Bravura.Game;

/// <summary>How a button moves when it is clicked: not at all, outwards, inwards, or as one that leads to another screen.</summary>
public enum Feel { Still, Bump, Dent, Press }

/// <summary>The verbs that all screens and dialogs share. What they are made of stands in <see cref="Looks"/>.</summary>
public static class Screens
{
    /// <summary>Where dialogs open: the part of the scene's canvas that is safe from notches.</summary>
    public static SceneObject Root => App.CanvasBoundsController.UIRectTransform;

    /// <summary>Opens a dialog above all that is there, and gives its controller. For the dialog's own static <c>Show</c>.</summary>
    public static T Open<T>(this TemplateInfo dialog) where T : class => dialog.Spawn(Root).Need<T>();

    /// <summary>Fades a dialog in that has a group.</summary>
    public static Tween Appear(this SceneObject dialog, float seconds)
    {
        var group = dialog.Need<Group>();
        group.Alpha = 0;
        return group.FadeTo(1, seconds).Unscaled();
    }

    /// <summary>Fades it out and ends it. If it is deaf meanwhile, its buttons do nothing.</summary>
    public static void Vanish(this SceneObject dialog, float seconds, Action? then = null, bool deaf = true)
    {
        var group = dialog.Need<Group>();
        group.Interactable = !deaf;
        Tween.KillAll(group);
        group.FadeTo(0, seconds).Unscaled().Then(() =>
        {
            then?.Invoke();
            dialog.Destroy();
        });
    }

    /// <summary>Ticks the box of that name, or clears it.</summary>
    public static void Tick(this SceneObject screen, string box, bool on) =>
        screen.Need<Picture>(box).Sprite = Sprite.Need(on ? "ui-check-on" : "ui-check-off");

    /// <summary>Adds children to a widget that a function has made.</summary>
    public static SceneObject With(this SceneObject it, params SceneObject[] children)
    {
        foreach (var child in children) it.Add(child);
        return it;
    }

    /// <summary>Gives a widget words that are the same in every language.</summary>
    public static SceneObject Saying(this SceneObject widget, string words, string label = "Text")
    {
        (widget.Get<Label>() ?? widget.Need<Label>(label)).Text = words;
        return widget;
    }

    /// <summary>From now on the button of that name moves, clicks and acts. The back key may press it too.</summary>
    public static SceneObject Arm(this SceneObject screen, string button, Action action, Feel feel = Feel.Bump, bool backKey = false) =>
        screen.Need(button).Arm(action, feel, backKey);

    public static SceneObject Arm(this SceneObject button, Action action, Feel feel = Feel.Bump, bool backKey = false) => button.Bind(() =>
    {
        button.Answer(feel);
        action();
    }, backKey);

    /// <summary>The action without movement and click sound, for a button that may refuse, or that answers in a way of its own.</summary>
    public static SceneObject Bind(this SceneObject screen, string button, Action action, bool backKey = false) =>
        screen.Need(button).Bind(action, backKey);

    public static SceneObject Bind(this SceneObject button, Action action, bool backKey = false)
    {
        button.Need<Button>().Clicked += action;
        return backKey ? button.OnKey(Key.Escape) : button;
    }

    /// <summary>
    /// These keys press the button too, while a finger could: Enter for the one that leads on, Escape for the one that closes or leads back,
    /// left and right for those that turn pages. A button that costs real money never gets a key.
    /// </summary>
    public static SceneObject OnKey(this SceneObject button, params ReadOnlySpan<Key> keys)
    {
        button.Need<Button>().Keys.AddRange(keys);
        return button;
    }

    /// <summary>Moves the button and plays the click sound.</summary>
    public static void Answer(this SceneObject button, Feel feel = Feel.Bump)
    {
        if (feel == Feel.Bump) ControlsAnimator.BumpControl(button);
        else if (feel == Feel.Dent) ControlsAnimator.BumpControl(button, bumpScale: -0.2f);
        else if (feel == Feel.Press) ControlsAnimator.PressControl(button);
        Sound.PlayButtonClickSound();
    }

    /// <summary>The answer of a button that is locked or used up. It shakes too: the sound may be off.</summary>
    public static void Refuse(this SceneObject button)
    {
        Sound.PlayNotAvailableSound();
        var place = button.Need<Rect>();
        Tween.KillAll(place, complete: true); // else quick clicks would leave it elsewhere
        place.Shake(0.1f, 15);
    }

    /// <summary>These buttons do nothing any more: their dialog is closing.</summary>
    public static void Disarm(this SceneObject screen, params ReadOnlySpan<string> buttons)
    {
        foreach (var button in buttons) screen.Need<Button>(button).ClearClicks();
    }

    /// <summary>Does something lie over this button, a dialog perhaps, that would take a tap on it?</summary>
    public static bool IsCovered(this SceneObject button) =>
        Taps.Top(button.Need<Rect>().ScreenPosition) is { } top && top.Owner.GetAbove<Button>()?.Owner != button;

    /// <summary>Writes words of the player's language into the text of that name.</summary>
    public static void Write(this SceneObject screen, string text, string words) => LocalizedText.Show(screen.Need(text), words);

    /// <summary>Queues a message with the text of a key.</summary>
    public static void Tell(string key, Action? then = null) => App.MessagesController.ShowSimpleMessage(Localized(key), action: then);

    /// <summary>Queues a question with the text of a key.</summary>
    public static void Ask(string key, Action? yes, Action? no = null) => App.MessagesController.ShowConfirmationDialog(Localized(key), yes, no);
}
