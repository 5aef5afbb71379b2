namespace Bravura.Game;

using static WeaponTypes;

/// <summary>
/// The player's side of the balance: prices, speed, armour, ammunition and damage at each upgrade level.
/// Weapons have levels 1 to 6 (0: not owned), speed 0 to 10, armour 0 to 15.
/// </summary>
public static class PlayerBalance
{
    const int WeaponLevels = 7;

    /// <summary>Enemies' weapons that no player can own: there is no pickup of them.</summary>
    public static readonly List<int> PlayerUnavailableWeaponIndexesList =
        [.. Enum.GetValues<WeaponTypes>().Where(weapon => Templates.GetWeaponTemplatePath(weapon) == "").Select(weapon => (int)weapon)];
    public static readonly List<WeaponTypes> LockedWeaponTypes = [];

    /// <summary>Factor on the player's hit points.</summary>
    public static float HP_COEFFICIENT;
    public static float freezeTimeout, invisibilityTimeout, doubleDamageTimeout; // seconds
    /// <summary>Who has completed this many levels without a shotgun gets one. 0: nobody.</summary>
    public static int GiftShotgunIfNotPurchasedAtLevel;
    /// <summary>None until it has arrived from the remote configuration.</summary>
    public static MultiplayerGameBalance? MultiplayerGameBalance;

    static List<int[]>? weaponsUpgradesCost;
    static KeptTables? kept;

    /// <summary>Tables that are read too often to be built each time. They hold for one match balance, or for none.</summary>
    sealed class KeptTables
    {
        public readonly MultiplayerGameBalance? BuiltFor = MatchBalance;
        public readonly List<int[]> Ammo = BuildAmmo();
        public readonly float[] Shotgun = Damage(ShotgunDamage, 1, shotgun);
        public readonly float[] Minigun = Damage(MinigunDamage, 1.1f, minigun);
        public readonly float[] Cannon = Damage(CannonDamage, 1, cannon);
        public readonly float[] Laser = Damage(BeamDamage, 1.1f, laser);
        public readonly float[] GuidedRocket = Damage(RocketDamage, 1, guidedRocket);
        public readonly float[] Railgun = Damage(RocketDamage, 1, railgun);
        public readonly float[] Mine = Damage(BeamDamage, 1, mines);
        public readonly float[] Ricochet = Damage(RocketDamage, 0.9f);
        public readonly float[] Triple = Damage(TripleDamage, 1.3f, triple);
        public readonly float[] Flamethrower = Damage(FlamethrowerDamage, 1.4f);
        public readonly float[] Shocker = Damage(BeamDamage, 1.25f, shocker);
    }

    static KeptTables Kept => kept != null && kept.BuiltFor == MatchBalance ? kept : kept = new();

    static PlayerBalance() => Defaults();

    public static void Defaults()
    {
        HP_COEFFICIENT = 1;
        freezeTimeout = 5;
        invisibilityTimeout = 6;
        doubleDamageTimeout = 5;
        GiftShotgunIfNotPurchasedAtLevel = 4;
        MultiplayerGameBalance = null;
        (weaponsUpgradesCost, kept) = (null, null);
    }

    // To buy it, then to upgrade it to levels 2 to 6, before the price coefficients
    static readonly int[] RailgunPrices = [306776, 100000, 105000, 110000, 115000, 120000];
    static readonly (int[] Prices, float Factor)[] BasePrices =
    [
        /* machinegun   */ ([10, 200, 400, 1000, 2500, 4000], 0.7f),
        /* shotgun      */ ([11500, 4000, 4500, 5000, 5500, 6000], 0.4f),
        /* minigun      */ ([20250, 6000, 6500, 7000, 8000, 9000], 1.2f),
        /* cannon       */ ([30375, 9000, 9500, 10000, 11000, 12000], 1.8f),
        /* homingRocket */ ([45562, 13000, 14000, 15000, 17000, 19000], 1.8f),
        /* mines        */ ([68343, 20000, 21000, 23000, 25000, 27000], 1.8f),
        /* guidedRocket */ ([102515, 32000, 33000, 35000, 37000, 40000], 2.6f),
        /* laser        */ ([204518, 62000, 64000, 68000, 72000, 75000], 3),
        /* railgun      */ (RailgunPrices, 3.5f),
        /* suicide      */ (RailgunPrices, 1),
        /* gold         */ (RailgunPrices, 1),
        /* random       */ (RailgunPrices, 1),
        /* ricochet     */ ([410060, 136686, 146686, 156686, 166686, 176686], 3.5f),
        /* triple       */ ([512575, 170858, 180858, 190858, 200858, 210858], 3.5f),
        /* shocker      */ ([615090, 205030, 215030, 225030, 235030, 245030], 4.9f),
        /* flamethrower */ ([10000, 20000, 105000, 156686, 200858, 245030], 4.9f),
    ];
    static readonly int[] BaseSpeedPrices = [300, 800, 1600, 4000, 8000, 16000, 32000, 40000, 48000, 64000];
    static readonly int[] BaseArmorPrices =
        [3000, 6000, 12000, 24000, 48000, 96000, 192000, 384000, 768000, 1152000, 1536000, 1920000, 2304000, 2688000, 3072000];
    static readonly int[] BaseArmor = [80, 120, 170, 230, 300, 380, 470, 570, 680, 800, 930, 1070, 1220, 1380, 1550, 1730];

    // Capacity at levels 0 to 8. Only levels 0 to 6 can be reached, and only those are scaled.
    static readonly int[] FewShots = [0, 8, 9, 10, 11, 12, 13, 14, 15];
    static readonly int[] ManyShots = [0, 150, 160, 170, 180, 190, 200, 210, 220];
    static readonly int[][] BaseAmmo =
    [
        /* machinegun   */ [.. Enumerable.Repeat(int.MaxValue, WeaponLevels)],
        /* shotgun      */ [0, 25, 27, 29, 31, 33, 35, 37, 39],
        /* minigun      */ ManyShots,
        /* cannon       */ FewShots,
        /* homingRocket */ [0, 23, 26, 29, 32, 35, 38, 41, 44],
        /* mines        */ FewShots,
        /* guidedRocket */ [0, 5, 6, 7, 8, 9, 10, 11, 12],
        /* laser        */ FewShots,
        /* railgun      */ FewShots,
        /* suicide      */ FewShots,
        /* gold         */ FewShots,
        /* random       */ FewShots,
        /* ricochet     */ FewShots,
        /* triple       */ ManyShots,
        /* shocker      */ FewShots,
        /* flamethrower */ ManyShots,
    ];

    // Damage at levels 0 to 6
    static readonly float[] ShotgunDamage = [0, 1.5f, 1.66f, 1.825f, 2, 2.16f, 2.325f];
    static readonly float[] MinigunDamage = [0, 2.3f, 2.55f, 2.77f, 3, 3.225f, 3.45f];
    static readonly float[] CannonDamage = [0, 45.08f, 53.4f, 61.8f, 70.2f, 78.6f, 87];
    static readonly float[] BeamDamage = [0, 103, 113.4f, 123.8f, 134.2f, 144.6f, 155];
    static readonly float[] RocketDamage = [0, 155, 170.4f, 185.8f, 201.2f, 216.6f, 232];
    static readonly float[] TripleDamage = [0, 2.76f, 3.06f, 3.324f, 3.6f, 3.87f, 4.17f];
    static readonly float[] FlamethrowerDamage = [0, 1.2f, 2.1f, 4.2f, 6.2f, 7.6f, 10];

    /// <summary>Seconds between two shots, by level.</summary>
    public static readonly float[] MachinegunShootIntervals = [0, 0.11f, 0.088f, 0.073333f, 0.062857f, 0.055f, 0.04888888f];
    public static readonly float[] homingRocketExplosionDamageValues = [0, 23, 25.3f, 27.6f, 29.9f, 32.2f, 34.5f];
    public static readonly int[] ricochetBounceCountValues = [2, 2, 3, 3, 3, 4, 4];

    // Damage by level, in a match with the match's own factors
    public static float[] shotguDamageValues => Kept.Shotgun;
    public static float[] MinigunDamageValues => Kept.Minigun;
    public static float[] cannonExplosionDamageValues => Kept.Cannon;
    public static float[] LaserDamageValues => Kept.Laser;
    public static float[] guidedRocketExplosionDamageValues => Kept.GuidedRocket;
    public static float[] railgunDamageValues => Kept.Railgun;
    public static float[] mineExplosionDamageValues => Kept.Mine;
    public static float[] ricochetExplosionDamageValues => Kept.Ricochet;
    public static float[] TripleDamageValues => Kept.Triple;
    public static float[] FlamethrowerDamageValues => Kept.Flamethrower;
    public static float[] ShockerDamageValues => Kept.Shocker;

    /// <summary>By weapon: the price to buy it, then of each upgrade. The price of the next step stands at the current level.</summary>
    public static List<int[]> WeaponsUpgradesCost => weaponsUpgradesCost ??= BuildWeaponPrices();
    public static int MaxWeaponUpgradeLevel => WeaponsUpgradesCost[(int)machinegun].Length;
    public static int[] speedUpgradeCost => [.. BaseSpeedPrices.Select(FinalPrice)];
    public static int MaxSpeedUpgradeLevel => BaseSpeedPrices.Length;
    public static int[] armorUpgradeCost => [.. BaseArmorPrices.Select(FinalPrice)];
    public static int MaxArmorUpgradeLevel => BaseArmorPrices.Length;

    /// <summary>By weapon and level.</summary>
    public static List<int[]> AmmoMax => Kept.Ammo;

    public static float[] speedUpgradeValues
    {
        get
        {
            var speeds = new float[MaxSpeedUpgradeLevel + 1];
            if (MatchBalance is { } match)
            {
                speeds[0] = match.Speed; // everybody is equally fast
                return speeds;
            }
            float speed = 5;
            for (int level = 0; level < speeds.Length; level++, speed += 0.2777778f) speeds[level] = speed;
            return speeds;
        }
    }

    /// <summary>Hit points by armour level, before <see cref="HP_COEFFICIENT"/>.</summary>
    public static int[] armorUpgradeValues
    {
        get
        {
            int[] armor = [.. BaseArmor];
            if (MatchBalance is { } match) armor[0] = match.Armor;
            for (int level = 0; level < armor.Length; level++) armor[level] *= 2;
            return armor;
        }
    }

    public static int GetRoundedPrice(int initialPrice)
    {
        int step = initialPrice switch { < 100 => 10, < 1000 => 50, < 15000 => 100, _ => 500 };
        return step * (int)MathF.Floor((float)initialPrice / step);
    }

    static MultiplayerGameBalance? MatchBalance =>
        Mode == GameplayMode.SkirmishLevel ? MultiplayerGameBalance : null;

    static int FinalPrice(int price) => GetRoundedPrice((int)(price * GlobalBalance.GLOBAL_PRICES_COEFFICIENT));

    static List<int[]> BuildWeaponPrices()
    {
        List<int[]> prices = [.. BasePrices.Select(weapon => weapon.Prices.Select(price => FinalPrice((int)(price * weapon.Factor))).ToArray())];
        DebugHelper.Log($"total weapons upgrades cost: {prices.Sum(weapon => weapon.Sum(price => (long)price))}");
        return prices;
    }

    static List<int[]> BuildAmmo()
    {
        List<int[]> ammo = [.. BaseAmmo.Select(capacity => capacity.ToArray())];
        for (var weapon = shotgun; weapon <= flamethrower; weapon++) // the machine gun never runs out
        {
            var capacity = ammo[(int)weapon];
            for (int level = 0; level < WeaponLevels; level++)
            {
                capacity[level] = 2 * (int)MathF.Ceiling(capacity[level] * (weapon == mines ? 1.3f : 1.2f));
                if (MatchBalance is { } match) capacity[level] = (int)MathF.Ceiling(capacity[level] * match.AmmoFactor(weapon));
            }
        }
        return ammo;
    }

    static float[] Damage(float[] byLevel, float factor, WeaponTypes? inMatch = null)
    {
        float matchFactor = inMatch is { } weapon && MatchBalance is { } match ? match.DamageFactor(weapon) : 1;
        return [.. byLevel.Select(damage => damage * factor * matchFactor)];
    }
}
