namespace Bravura.Game;

/// <summary>Marks for a moment where the player tapped.</summary>
public class TouchSelectorCursorController : Component
{
    public static void ShowCursor(Vector3 point) { }
}
