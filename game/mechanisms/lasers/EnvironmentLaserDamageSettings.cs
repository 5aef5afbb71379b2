namespace Bravura.Game;

/// <summary>The damage of a level's laser in this frame: a share of the victim's full hit points, so that no armour helps.</summary>
public static class EnvironmentLaserDamageSettings
{
    // Shares a second
    public const float enemyDamageCoefficient = 0.5f;
    public const float spawnerDamageCoefficient = 0.25f;
    public const float destobstDamageCoefficient = 0.5f;
    public const float playerDamageCoefficient = 0.5f;
    const float BossFactor = 0.2f;

    public static float GetDamage(EnemyTankController enemy) =>
        enemy.HpMax * enemyDamageCoefficient * Clock.Delta * (enemy.IsBoss ? BossFactor : 1);
    public static float GetDamage(EnemySpawnerController spawner) => spawner.HpMax * spawnerDamageCoefficient * Clock.Delta;
    public static float GetDamage(DestructableObstacleController obstacle) => obstacle.HpMax * destobstDamageCoefficient * Clock.Delta;
    public static float GetDamage(PlayersTankController player) => player.MaxHP * playerDamageCoefficient * Clock.Delta;
}
