namespace Bravura.Game;

/// <summary>By these, colliders are told apart where their layer is not enough.</summary>
public static class Tags
{
    public const string NoSeeThrough = "NoSeeThrough";
    public const string Mirror = "Mirror";
    public const string GameplayPress = "GameplayPress";
    public const string PlayersTankBase = "PlayersTankBase";
    public const string EnemyTankBase = "EnemyTankBase";
    public const string DestructableObstacle = "DestructableObstacle";
    public const string LaserShooterTarget = "LaserShooterTarget";
}
