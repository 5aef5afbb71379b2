namespace Bravura.Game;

using static WeaponTypes;

/// <summary>How strong enemies are. What each weapon does stands in <see cref="EnemyWeapons"/>.</summary>
public static class EnemiesBalance
{
    /// <summary>Factor on the damage that a boss deals.</summary>
    public static float bossDamageCoeff;
    public static float ENEMIES_HP_COEFFICIENT;

    // How far (a factor) and how wide (degrees) enemies see; it depends on the player's controls
    public static float ENEMYSIGHTDISTANCE_ARCADE, ENEMYSIGHTANGLE_ARCADE;
    public static float ENEMYSIGHTDISTANCE_SIMPLE, ENEMYSIGHTANGLE_SIMPLE;

    static EnemiesBalance() => Defaults();

    public static void Defaults()
    {
        bossDamageCoeff = 2;
        ENEMIES_HP_COEFFICIENT = 1;
        (ENEMYSIGHTDISTANCE_ARCADE, ENEMYSIGHTANGLE_ARCADE) = (1, 45);
        (ENEMYSIGHTDISTANCE_SIMPLE, ENEMYSIGHTANGLE_SIMPLE) = (1, 45);
    }

    /// <summary>Levels made by players have no number: there the player's progress in the campaign counts.</summary>
    static int BossLevel => Mode is GameplayMode.CustomLevel or GameplayMode.EditorLevel ? App.SelectedLevelBalanceFactor : App.SelectedLevel;

    public static float BossHPCoeff => BossLevel switch
    {
        > 74 => 12,
        >= 60 => 10,
        >= 38 => 8,
        >= 18 => 6,
        _ => 5,
    };

    public static float GetEnemyHP(WeaponTypes weapon) =>
        (EnemyWeapons.Of(weapon) ?? throw new ArgumentException("unknown enemy type hp init")).HitPoints * ENEMIES_HP_COEFFICIENT;

    public static float GetEnemySightFactor(WeaponTypes weapon) => weapon is ricochet or triple ? 1.3f : 1;
    public static float GetEnemyTurretSpeedFactor(WeaponTypes weapon) => weapon == triple ? 1.3f : 1;

    public static float GetEnemyDamage(WeaponTypes weapon, bool boss) => GetEnemyDamage(weapon) * (boss ? bossDamageCoeff : 1);

    /// <summary>Of one hit; of one second for the laser and the shocker.</summary>
    public static float GetEnemyDamage(WeaponTypes weapon) =>
        (EnemyWeapons.Of(weapon) ?? throw new ArgumentException("unknown enemy weapon type damage init")).Damage();
}
