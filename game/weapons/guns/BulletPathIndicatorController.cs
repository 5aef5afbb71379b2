namespace Bravura.Game;

/// <summary>A shot that is drawn as a line and hits at once.</summary>
public class BulletPathIndicatorController : Component
{
    public enum BulletType { Machinegun, Shotgun, Minigun, Triple }
}
