namespace Bravura.Game;

// TODO: the menu
/// <summary>Tools of those who work on the game.</summary>
public class DebugMenuController : Component
{
    public static void ShowMenu() => MenuWays.Open(Templates.DebugMenu);
}
