namespace Bravura.Game;

public class VersionTextController : Component
{
    protected override void Created() => Owner.Need<Label>().Text = $"v {Device.Version}";
}
