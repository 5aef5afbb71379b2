namespace Bravura.Game;

/// <summary>The small sign that the game was saved to the cloud.</summary>
public class SuccessfulCloudAutosaveAnimation : Component
{
    public static void Show() { }
}
