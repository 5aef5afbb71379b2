namespace Bravura.Game;

/// <summary>A place in the pack of survival. When its tank is gone, it gets a new one with the same weapon.</summary>
public class SurvivalSpawnedEnemy(WeaponTypes weapon, float bossChance)
{
    public readonly WeaponTypes weaponType = weapon;
    public readonly float chanceForBoss = bossChance;
    public SceneObject? spawnedTank;

    public bool IsEmpty => !spawnedTank.IsAlive();
}
