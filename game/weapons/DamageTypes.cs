namespace Bravura.Game;

/// <summary>What a hit came from. Online matches send these numbers.</summary>
public enum DamageTypes
{
    bulletDamage = 0,
    explosionDamage = 1,
    railgunDamage = 2,
    laserDamage = 3,
    whatnotDamage = 4,
    levelCompletePopDamage = 5,
    explosiveBarrelDamage = 6,
    suicideEnemyDamage = 7,
    bombBonusDamage = 8,
    shockDamage = 9,
    fireDamage = 10,
    fallDamage = 11,
    pressDamage = 12,
}
