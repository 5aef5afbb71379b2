namespace Bravura.Tests;

/// <summary>What the bot's tank is fitted with.</summary>
static class Upgrades
{
    // What a careful player owns on reaching a level. The weapons of Bot.Arms are bought one after the other, each to its last upgrade.
    static readonly (int Level, int Armor, int Speed, WeaponTypes Best, int BestLevel)[] usual =
    [
        (1, 0, 0, WeaponTypes.machinegun, 2),
        (17, 2, 5, WeaponTypes.shotgun, 6),
        (33, 4, 9, WeaponTypes.minigun, 6),
        (48, 6, 10, WeaponTypes.homingRocket, 6),
        (72, 8, 10, WeaponTypes.laser, 5),
        (90, 11, 10, WeaponTypes.triple, 1),
        (105, 12, 10, WeaponTypes.triple, 6),
    ];

    /// <summary>Between two lines of the table it goes up evenly.</summary>
    public static void GiveUsual(int level)
    {
        int next = Math.Max(1, Array.FindIndex(usual, it => it.Level >= level)), perWeapon = PlayerBalance.MaxWeaponUpgradeLevel;
        var (from, to) = (usual[next - 1], usual[next]);
        int Between(int low, int high) => (int)MathF.Round(float.Lerp(low, high, (float)(level - from.Level) / (to.Level - from.Level)));
        int Purchases(WeaponTypes best, int bestLevel) => Array.IndexOf(Bot.Arms, best) * perWeapon + bestLevel;

        (Profile.TankArmorLevel, Profile.TankSpeedLevel) = (Between(from.Armor, to.Armor), Between(from.Speed, to.Speed));
        int purchases = Between(Purchases(from.Best, from.BestLevel), Purchases(to.Best, to.BestLevel));
        foreach (var weapon in Bot.Arms) Profile.WeaponsLevels[(int)weapon] = Math.Clamp(purchases - Purchases(weapon, 0), 0, perWeapon);
    }

    /// <summary>Buys the cheapest while the coins last, like an impatient player.</summary>
    public static void Shop()
    {
        while (Cheapest() is var (price, buy) && price <= Profile.Money)
        {
            Profile.DecreaseMoney(price);
            buy();
        }
    }

    public static (int Price, Action Buy) Cheapest()
    {
        var offers = new List<(int Price, Action Buy)>();
        void Offer(int level, int[] prices, Action buy)
        {
            if (level < prices.Length) offers.Add((prices[level], buy));
        }
        Offer(Profile.TankSpeedLevel, PlayerBalance.speedUpgradeCost, Profile.UpgradeTankSpeed);
        Offer(Profile.TankArmorLevel, PlayerBalance.armorUpgradeCost, Profile.UpgradeTankArmor);
        foreach (int weapon in Bot.Arms.Cast<int>())
            Offer(Profile.WeaponsLevels[weapon], PlayerBalance.WeaponsUpgradesCost[weapon], () => Profile.WeaponsLevels[weapon]++);
        return offers.MinBy(offer => offer.Price);
    }
}
