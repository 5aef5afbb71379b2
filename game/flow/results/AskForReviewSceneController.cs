namespace Bravura.Game;

// TODO: the scene
/// <summary>Asks who has won twice in a row what he thinks of the game.</summary>
public class AskForReviewSceneController : Component
{
    public static bool ShownThisSession;
    public static bool ReviewAvailable => false;
}
