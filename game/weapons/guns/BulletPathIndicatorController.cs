namespace Bravura.Game;

// TODO: tracer shots
/// <summary>A shot that is drawn as a line and hits at once.</summary>
public class BulletPathIndicatorController : Component
{
    public enum BulletType { Machinegun, Shotgun, Minigun, Triple }
}
