namespace Bravura.Game;

public class SimpleBullet : Component
{
    /// <summary>Direction of a shot against the turret.</summary>
    public enum ShotDirection { Forward, Backward, Left, Right }
}
