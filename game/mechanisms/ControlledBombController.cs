namespace Bravura.Game;

/// <summary>A bomb that a switch sets off.</summary>
public class ControlledBombController : ComponentWithMetadata
{
    public static void ResetAllControlledBombs() { }
}
