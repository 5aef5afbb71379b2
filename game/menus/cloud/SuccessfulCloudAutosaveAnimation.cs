namespace Bravura.Game;

/// <summary>The small sign that the game was saved to the cloud: a cloud drops in, gets its tick and floats away.</summary>
public class SuccessfulCloudAutosaveAnimation : Component
{
    const float Drop = 50, EnterDuration = 0.1f;

    public static void Show() => Templates.SuccessfulCloudAutosaveAnimation.Spawn(Screens.Root);

    protected override void Created()
    {
        var check = Owner.Need("CheckImage");
        check.Active = false;
        ControlsAnimator.FadeInControl(Owner, new(0, Drop), 0.5f, EnterDuration, onComplete: () =>
        {
            check.Active = true;
            ControlsAnimator.FadeInControl(check, default, 0.5f, EnterDuration, onComplete: () => After(1, Leave, unscaled: true));
        });
    }

    void Leave()
    {
        var rect = Owner.Need<Rect>();
        rect.MoveYTo(rect.Position.Y + Drop, 0.2f).Unscaled();
        Owner.Vanish(0.3f);
    }

    [Template("Templates/UI/SuccessfulCloudAutosaveAnimation")]
    static SceneObject Toast() => new("SuccessfulCloudAutosaveAnimation")
    {
        new Rect("TR", -64, -118, 98, 70), new Group { BlocksTaps = false }, new Picture("cloud-big"), new SuccessfulCloudAutosaveAnimation(),
        Looks.Image("CheckImage", new("C", 28, -18, 40, 40), "ui-check-on"),
    };
}
