namespace Bravura.Game;

/// <summary>Two cards with a switch between them, for a setting of the profile. A rim slides behind the chosen one.</summary>
sealed class TwoWayChoice(SceneObject dialog, Func<bool> isRight, Action<bool> choose)
{
    const float SlideTime = 0.2f;

    readonly SceneObject screen = dialog;
    readonly float cardX = MathF.Abs(dialog.Need<Rect>("SelectedItemIndicator").Position.X);

    public void Arm(string leftCard, string rightCard)
    {
        screen.Arm(leftCard, () => Choose(false), Feel.Still);
        screen.Arm(rightCard, () => Choose(true), Feel.Still);
        screen.Arm("ControlsSwitchButton", () => Choose(!isRight()), Feel.Still);
    }

    void Choose(bool right)
    {
        choose(right);
        Show();
    }

    public void Show(bool immediate = false)
    {
        screen.Need<Picture>("ControlsSwitchButton").Sprite = Sprite.Need(isRight() ? "ui-switch-right" : "ui-switch-left");
        Slide(screen.Need<Rect>("SelectedItemIndicator"), isRight() ? cardX : -cardX, immediate);
    }

    public static void Slide(Rect mark, float x, bool immediate)
    {
        Tween.KillAll(mark);
        if (immediate) mark.Position = mark.Position with { X = x };
        else mark.MoveXTo(x, SlideTime);
    }

    public static SceneObject Rim(Rect place) => new("SelectedItemIndicator") { place, Looks.Sliced("ui-selected", 32) };

    public static SceneObject Card(string name, Rect place, string words, float size) =>
        Looks.Button(name, place, "violet", scale: 0.9f).With(Looks.Text("Text", new("B", 0, size + 8, place.SizeDelta.X - 40, size * 1.3f), size, words));
}
