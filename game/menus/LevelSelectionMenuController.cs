namespace Bravura.Game;

public class LevelSelectionMenuController : Component
{
    /// <summary>The page of levels that was open; -1 opens that of the next level.</summary>
    public static int lastSelectedScreen = -1;
}
