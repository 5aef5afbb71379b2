namespace Bravura.Game;

// TODO: the beam
/// <summary>Bars the way with a beam, on and off.</summary>
public class LaserHazardController : ComponentWithMetadata
{
    public static void ResetAllLaserHazardControllers() { }
    public static void TemporarilyDisableAllLaserHazards() { }
}
