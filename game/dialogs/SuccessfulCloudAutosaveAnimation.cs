namespace Bravura.Game;

// TODO: the sign is not drawn
/// <summary>The small sign that the game was saved to the cloud.</summary>
public class SuccessfulCloudAutosaveAnimation : Component
{
    public static void Show() { }
}
