namespace Bravura.Game;

using static WeaponTypes;

/// <summary>How strong enemies are, by the weapon they carry.</summary>
public static class EnemiesBalance
{
    /// <summary>Of the damage that a boss deals.</summary>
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

    static readonly Dictionary<WeaponTypes, float> HitPoints = new()
    {
        [machinegun] = 10,
        [shotgun] = 20,
        [minigun] = 25,
        [cannon] = 40,
        [homingRocket] = 60,
        [laser] = 80,
        [railgun] = 110,
        [suicide] = 40,
        [gold] = 10,
        [ricochet] = 170,
        [triple] = 180,
        [shocker] = 210,
        [flamethrower] = 60,
    };

    /// <summary>Levels of players have no number: there it follows how far the player has come.</summary>
    public static float BossHPCoeff => (Mode is GameplayMode.CustomLevel or GameplayMode.EditorLevel ? App.SelectedLevelBalanceFactor : App.SelectedLevel) switch
    {
        > 74 => 12,
        >= 60 => 10,
        >= 38 => 8,
        >= 18 => 6,
        _ => 5,
    };

    public static float GetEnemyHP(WeaponTypes weapon) => HitPoints.TryGetValue(weapon, out float hitPoints)
        ? hitPoints * ENEMIES_HP_COEFFICIENT
        : throw new ArgumentException("unknown enemy type hp init");

    public static float GetEnemySightFactor(WeaponTypes weapon) => weapon is ricochet or triple ? 1.3f : 1;
    public static float GetEnemyTurretSpeedFactor(WeaponTypes weapon) => weapon == triple ? 1.3f : 1;

    public static float GetEnemyDamage(WeaponTypes weapon, bool boss) => GetEnemyDamage(weapon) * (boss ? bossDamageCoeff : 1);

    /// <summary>Of one hit; of one second for the laser and the shocker.</summary>
    public static float GetEnemyDamage(WeaponTypes weapon) => weapon switch
    {
        machinegun or shotgun or minigun => Growing(1, from: 1, 0.1f),
        cannon => Growing(18, from: 6, 0.5f),
        homingRocket => Growing(24, from: 16, 0.5f),
        laser => Growing(68.3f, from: 40, 2),
        railgun => Growing(100, from: 40, 2.5f),
        suicide => GlobalBalance.GetExplBarrelDamage() / 2,
        gold => 0,
        ricochet => Growing(150, from: 40, 2.5f),
        triple => Growing(1, from: 1, 0.2f),
        shocker => Growing(92.3f, from: 40, 2),
        flamethrower => Growing(0.4f, from: 1, 0.02f),
        _ => throw new ArgumentException("unknown enemy weapon type damage init"),
    };

    static float Growing(float damage, int from, float perLevel) =>
        damage + Math.Max(App.SelectedLevelBalanceFactor - from, 0) * perLevel;
}
