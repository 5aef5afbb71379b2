namespace Bravura.Game;

using static AchievementsTracker.Achievement;
using static GameStatistics.Stat;

/// <summary>16 achievements of 5 levels each. Levels only ever rise, and only in play that counts.</summary>
public class AchievementsTracker
{
    public enum Achievement
    {
        TanksDestroyer, TowersDestroyer, SpawnersDestroyer, WallsDestroyer, LevelsCompleter, CoinsCollecter, BarrelsExploder,
        BonusCratesPopper, EnemyRocketsDodger, BravuraCombo, MineEnemyExploder, Marksman, TimePlaying, Survivor, Penetrator, Missilolo,
    }

    // In the order of the achievements. Marksman and Survivor look at the level just played instead of a counter.
    static readonly (GameStatistics.Stat? Counted, int[] Thresholds)[] Rules =
    [
        (TanksDestroyed, [100, 500, 1500, 3500, 5000]),
        (TowersDestroyed, [10, 50, 150, 350, 500]),
        (SpawnersDestroyed, [13, 80, 250, 450, 700]),
        (WallsDestroyed, [60, 350, 1000, 1500, 3200]),
        (LevelsCompleted, [10, 50, 150, 350, 500]),
        (CoinsCollected, [600, 3500, 10000, 15000, 32000]),
        (BarrelsExploded, [15, 50, 100, 180, 320]),
        (BonusCratesPopped, [16, 150, 320, 600, 900]),
        (EnemyRocketsDodged, [13, 80, 250, 450, 700]),
        (BiggestCombo, [10, 20, 30, 40, 50]),
        (TimesHitEnemyWithMine, [30, 60, 100, 150, 200]),
        (null, [90, 94, 97, 99, 100]), // at least this accuracy, in percent
        (SecondsSpentPlaying, [1200, 3600, 7200, 14400, 28800]),
        (null, [12, 9, 6, 3, 1]), // at most this many hit points left, in percent
        (RailgunSimultaneousHits, [2, 3, 4, 5, 6]),
        (TimesHitEnemyWithGuidedMissile, [15, 45, 100, 160, 250]),
    ];

    /// <summary>By <see cref="Achievement"/>, 0 to 5.</summary>
    public readonly int[] AllAchievementLevels = new int[Rules.Length];
    public int MaxAchievementLevel => Rules[0].Thresholds.Length;

    public int GetAchievementLevel(Achievement achievement) => AllAchievementLevels[(int)achievement];

    public void ProcessStatChange(GameStatistics.Stat stat)
    {
        for (int i = 0; i < Rules.Length; i++)
            if (Rules[i].Counted == stat) CheckAchievement((Achievement)i);
    }

    public void ProcessAfterLevelCheck()
    {
        CheckAchievement(Marksman);
        CheckAchievement(Survivor);
    }

    /// <summary>Raises the achievement to the level that is now reached. The player sees one plate, also for several levels at once.</summary>
    public void CheckAchievement(Achievement achievement)
    {
        if (!GameStatistics.IsCurrentGameModeEligibleForStatsAndAchievements()) return;

        ref int level = ref AllAchievementLevels[(int)achievement];
        int levelBefore = level;
        while (level < MaxAchievementLevel && IsReached(achievement, level)) level++;
        if (level == levelBefore) return;

        var plate = Templates.NewAchievementPlate.Spawn(Screens.Root);
        plate.Need<NewAchievementPlate>().InitializePlate(achievement);
        if (level < MaxAchievementLevel) return;
        SocialWorker.instance?.ReportAchievement(achievement);
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.unlock_achievement,
            new ParameterWrapper(MetricsInitializer.MetricsParameterAlias_ParameterAchievementId, $"{achievement}"));
    }

    static bool IsReached(Achievement achievement, int level)
    {
        var (counted, thresholds) = Rules[(int)achievement];
        if (counted is { } stat) return Profile.GameStatistics.GetStat(stat) >= thresholds[level];

        if (Player.PlayerDead) return false;
        if (achievement == Survivor) return MathF.Floor(100 * Player.HPPercentage) is >= 1 and var left && left <= thresholds[level];

        var shots = Gameplay.levelStateController.currentGameStats!.GameStatistics;
        int hits = shots.GetStat(TimesHit), misses = shots.GetStat(TimesMissed);
        return hits > 0 && MathF.Ceiling(100f * hits / (hits + misses)) >= thresholds[level];
    }
}
