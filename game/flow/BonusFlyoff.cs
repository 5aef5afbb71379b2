namespace Bravura.Game;

/// <summary>Flies a picked-up thing to its place on the display.</summary>
public class BonusFlyoff : Component
{
    public void InitFlyoff(Vector3 bonusPosition, Vector2 targetPosition, Sprite? sprite) { }
}
