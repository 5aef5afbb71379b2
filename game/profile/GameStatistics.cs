namespace Bravura.Game;

/// <summary>
/// Counts what happens in play. Everybody reports to the profile's own counters; those pass each report on
/// to the level being played and to the achievements. Saved games hold the counters in the order of <see cref="Stat"/>.
/// </summary>
public class GameStatistics(bool isGlobal)
{
    public enum Stat
    {
        TanksDestroyed, TowersDestroyed, SpawnersDestroyed, WallsDestroyed, LevelsCompleted, CoinsCollected, BarrelsExploded,
        BonusCratesPopped, EnemyRocketsDodged, BiggestCombo, TimesHitEnemyWithMine, TimesMissed, TimesHit, SecondsSpentPlaying,
        RailgunSimultaneousHits, TotalMoneyCollected, TotalMoneySpent, TimesHitEnemyWithGuidedMissile,
    }

    /// <summary>One counter for each <see cref="Stat"/> and a spare one.</summary>
    public readonly int[] StatsValues = new int[Enum.GetValues<Stat>().Length + 1];

    /// <summary>Nothing counts while a level is tried out in the editor, in community levels and in online matches.</summary>
    public static bool IsCurrentGameModeEligibleForStatsAndAchievements() => Mode is not
        (GameplayMode.EditorLevel or GameplayMode.CustomLevel or GameplayMode.SkirmishLevel);

    public int GetStat(Stat stat) => StatsValues[(int)stat];

    public void IncreaseStat(Stat stat) => IncreaseStat(stat, 1);
    public void CountShot(bool hit) => IncreaseStat(hit ? Stat.TimesHit : Stat.TimesMissed);

    public void IncreaseStat(Stat stat, int value)
    {
        if (!IsCurrentGameModeEligibleForStatsAndAchievements()) return;
        StatsValues[(int)stat] = (int)Math.Min((long)GetStat(stat) + value, int.MaxValue);
        if (!isGlobal) return;

        if (stat == Stat.TotalMoneySpent)
            MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.TotalCoinsSpent, $"{GetStat(stat)}");
        if (stat == Stat.TotalMoneyCollected)
            MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.TotalCoinsEarned, $"{GetStat(stat)}");
        if (GameplayCommons.instance == null) return;
        LevelStatistics?.IncreaseStat(stat, value);
        Profile.AchievementsTracker.ProcessStatChange(stat);
    }

    /// <summary>For records: keeps the highest value.</summary>
    public void UpdateMaxStat(Stat stat, int value)
    {
        if (!IsCurrentGameModeEligibleForStatsAndAchievements()) return;
        StatsValues[(int)stat] = Math.Max(GetStat(stat), value);
        if (!isGlobal || GameplayCommons.instance == null) return;
        LevelStatistics?.UpdateMaxStat(stat, value);
        Profile.AchievementsTracker.ProcessStatChange(stat);
    }

    // None while the level is still being built.
    static GameStatistics? LevelStatistics => Gameplay.levelStateController?.currentGameStats?.GameStatistics;
}
