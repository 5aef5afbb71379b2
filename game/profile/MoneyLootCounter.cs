namespace Bravura.Game;

/// <summary>How many coins things drop. The later the level, the more, on a curve that flattens.</summary>
public static class MoneyLootCounter
{
    // How much each level above a number counts; the first twenty count 1. The highest number must come first.
    static readonly (int Above, float Counts)[] levelCoefficientModifiers = [(60, 0.5f), (40, 0.65f), (20, 0.8f)];

    static int LevelsBefore => App.SelectedLevel - 1;

    public static int GetEnemyMoneyLoot(bool forSurvival) =>
        Loot(15, 50, forSurvival ? Profile.LevelsCompleted : LevelsBefore);

    public static int GetSpawnerMoneyLoot() => Loot(30, 100, LevelsBefore);

    public static int GetCrateCoinsLoot() => ProcessArenaCoefficient(3 * GetEnemyMoneyLoot(forSurvival: false));

    public static int GetSpecialCrateCoinsLoot() => 4 * GetCrateCoinsLoot();

    public static int GetModifiedLevelCoefficient(int currentCoefficient)
    {
        float counted = 0;
        foreach (var (above, counts) in levelCoefficientModifiers)
        {
            if (currentCoefficient <= above) continue;
            counted += counts * (currentCoefficient - above);
            currentCoefficient = above;
        }
        return (int)MathF.Floor(counted + currentCoefficient);
    }

    public static int ProcessArenaCoefficient(int loot) => Mode == GameplayMode.ArenaLevel
        ? (int)MathF.Floor(loot * GlobalBalance.ARENA_ADDITIONAL_INCOME_COEFFICIENT)
        : Math.Max(loot, 1);

    static int Loot(int perLevel, int basis, int levels)
    {
        float loot = MathF.Floor((perLevel * GetModifiedLevelCoefficient(levels) + basis) * GlobalBalance.GLOBAL_INCOME_COEFFICIENT);
        return ProcessArenaCoefficient(Math.Max((int)MathF.Floor(loot * GlobalGameStats.INCOME_COEFF), 1));
    }
}
