namespace Bravura.Game;

/// <summary>Pushes its plate out and back, and crushes what is between.</summary>
public class GameplayPressController : ComponentWithMetadata
{
    public static void ResetAllPressControllers() { }
}
