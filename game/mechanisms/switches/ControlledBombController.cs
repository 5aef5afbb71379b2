namespace Bravura.Game;

// TODO: ticking and bursting
/// <summary>A bomb that a switch sets off.</summary>
public class ControlledBombController : ComponentWithMetadata
{
    public static void ResetAllControlledBombs() { }
    /// <summary>A blast sets off the bombs in its reach.</summary>
    public static void ProcessExplosion(Vector3 center, float radius) { }
}
