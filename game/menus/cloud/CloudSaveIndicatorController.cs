namespace Bravura.Game;

/// <summary>A cloud that bounces up and is blown away. Nothing shows it: <see cref="SuccessfulCloudAutosaveAnimation"/> is in use.</summary>
public class CloudSaveIndicatorController : Component
{
    const float Step = 0.25f, Stay = 0.5f; // seconds

    public static void ShowIndicator() => Templates.CloudSaveIndicator.Spawn(Screens.Root);

    protected override void Created()
    {
        var image = Owner.Need<Picture>();
        float scale = Owner.Scale;
        (image.Alpha, Owner.Scale) = (0, 0.33f * scale);
        image.FadeTo(1, Step);
        Owner.ScaleTo(scale, Step).Ease(Ease.InOutBounce).Then(() =>
        {
            image.FadeTo(0, Step).Delay(Stay);
            Owner.ScaleTo(1.5f * scale, Step).Delay(Stay);
            Owner.TurnTo(-30, Step).Delay(Stay).Then(Owner.Destroy);
        });
    }

    [Template("Templates/UI/CloudSaveIndicator")]
    static SceneObject Indicator() => new("CloudSaveIndicator")
    {
        new Rect("TR", -64, -118, 98, 70), new Picture("cloud-big") { TakesTaps = false }, new CloudSaveIndicatorController(),
    };
}
