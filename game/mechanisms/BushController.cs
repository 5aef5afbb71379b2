namespace Bravura.Game;

/// <summary>A bush: hides the player, burns, grows again online.</summary>
public class BushController : Component
{
    public static bool playerHiddenToReport;
    public static void CheckPlayerHidden() { }
    public void ShowBush() { }
}
