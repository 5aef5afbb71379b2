namespace Bravura.Game;

// TODO: the plate does not move
/// <summary>Pushes its plate out and back, and crushes what is between.</summary>
public class GameplayPressController : ComponentWithMetadata
{
    public static void ResetAllPressControllers() { }
    /// <summary>Does a press reach within that distance, on both axes?</summary>
    public static bool CheckPressNear(Vector3 position, float distance) => false;
}
