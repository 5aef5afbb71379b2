namespace Bravura.Game;

/// <summary>
/// What a phone would lay over the game: an ad, the store, a question of consent. It has a canvas of its own, so it takes taps while
/// the scene takes none, and outlives a change of scene. It is answered once, with yes or no.
/// </summary>
public abstract class PhoneSheet : Component
{
    const int AboveAllEffects = 100;

    Action<bool>? answered;

    protected static T Open<T>(TemplateInfo template, Action<bool> answered) where T : PhoneSheet
    {
        var canvas = Stage.Spawn(new SceneObject("Phone") { new Canvas { Overlay = true, Order = AboveAllEffects } });
        canvas.KeepAlive();
        var sheet = template.Spawn(canvas).Need<T>();
        sheet.answered = answered;
        return sheet;
    }

    protected void Answer(bool yes)
    {
        var tell = answered;
        answered = null;
        Owner.Parent!.Destroy();
        tell?.Invoke(yes);
    }

    /// <summary>Paper with ink, so that nobody takes it for a part of the game's world.</summary>
    protected static Picture Paper() => Looks.Sliced("store-sheet", 32, 1.1f);

    /// <summary>The yellow box that says what is only pretended here.</summary>
    protected static SceneObject Notice(float y, string icon, string words) => new("Notice")
    {
        new Rect("T", 0, y, 560, 84), Looks.Sliced("ui-selected", 32, 0.7f),
        Looks.Image("Icon", new("L", 50, 0, 56, 56), icon),
        Looks.Words("NoticeText", new("L/L", 94, 0, 446, 66), 24, words, Color.Ink, alignX: -1),
    };

    protected static void Rise(SceneObject sheet) => ControlsAnimator.FadeInControl(sheet, new(0, -400), 1, 0.2f, withAlpha: false);
}
