namespace Bravura.Game;

// TODO: the beam
/// <summary>Sends a steady beam that mirrors turn and targets answer.</summary>
public class LaserShooterController : ComponentWithMetadata
{
    public static void ResetAllLaserShooterControllers() { }
    public static void TemporarilyDisableAllLaserShooters() { }
}
