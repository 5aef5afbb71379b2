namespace Bravura.Game;

/// <summary>A turning wheel with or without words, for as long as something loads. It can be shown and hidden again and again.</summary>
public class LoadingSpinnerController : Component
{
    const float FadeDuration = 0.33f;

    Group group = null!;
    Label loadingText = null!;

    /// <summary>Hidden until <see cref="Show"/>. A colour covers all that lies behind it.</summary>
    public static LoadingSpinnerController InstantiateNewSpinner(SceneObject parent, Color? bgColor = null)
    {
        var spinner = Templates.LoadingSpinnerTemplate.Spawn(parent);
        if (bgColor is { } color) spinner.Need<Picture>().Tint = color;
        return spinner.Need<LoadingSpinnerController>();
    }

    protected override void Created()
    {
        group = Owner.Need<Group>();
        group.Alpha = 0;
        loadingText = Owner.Need<Label>("LoadingText");
        Owner.Active = false;
    }

    public void Show(string? text = null)
    {
        loadingText.Text = text ?? "";
        Owner.Active = true;
        Tween.KillAll(group);
        group.FadeTo(1, FadeDuration).Unscaled();
    }

    public void Hide()
    {
        Tween.KillAll(group);
        group.FadeTo(0, FadeDuration).Unscaled().Then(() => Owner.Active = false);
    }

    [Template("Templates/UI/LoadingSpinner")]
    static SceneObject LoadingSpinner() => new("LoadingSpinner")
    {
        new Rect("all"), new Group(), new Picture { Tint = Color.Clear }, new LoadingSpinnerController(),
        Looks.Spinner("SpinnerImage", new("C", 0, 26, 128, 128)),
        Looks.Text("LoadingText", new("C", 0, -74, 500, 36), 30),
    };
}
