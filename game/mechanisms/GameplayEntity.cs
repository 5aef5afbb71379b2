namespace Bravura.Game;

/// <summary>Something that can fall into a pit: a tank, an enemy, an obstacle.</summary>
public abstract class GameplayEntity : Component
{
    public enum GameplayEntityType { PlayersTank, EnemyTank, DestructableObstacle }

    public abstract GameplayEntityType GetGameplayEntityType();
    /// <summary>Starts the fall; false if it cannot fall now.</summary>
    public abstract bool ProcessPitfall();
    public abstract Body? GetRigidBody2D();
}
