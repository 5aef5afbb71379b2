namespace Bravura.Game;

// TODO: being lit
/// <summary>Switches other things while or when a laser hits it.</summary>
public class LaserShooterTargetController : ComponentWithMetadata
{
    public enum LaserShooterTargetType { Toggle, Hold }
}
