using static Bravura.Game.GlobalCommons;

namespace Bravura.Game;

/// <summary>
/// Makes the game easier for who loses and harder for who wins. The profile's indicator moves with every new campaign level;
/// the damage that the player takes follows it.
/// </summary>
public static class ProgressIndicatorHelper
{
    const int PROGRESS_INDICATOR_MOD_TANKS_DESTROYED_REQUIRED = 1, PROGRESS_INDICATOR_MOD_SECONDS_REQUIRED = 8; // shorter levels do not count
    const int LAST_EASY_LEVEL = 12; // up to here nothing gets harder than at the start
    const float DamagePerPoint = 0.05f;

    // The remote settings may overwrite these
    public static float DAMAGEMULTIPLIER_MIN, DAMAGEMULTIPLIER_MAX;
    public static int PROGRESSINDICATOR_MAXPOWFACTOR_UPWARD, PROGRESSINDICATOR_MAXPOWFACTOR_DOWNWARD, UPWARD_POW_SUB, DOWNWARD_POW_ADD;
    /// <summary>Who has bought something lately gets help at once.</summary>
    public static bool PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC;
    public static int PROGRESSINDICATOR_PAIDUSER_EASY_DAYS;

    static ProgressIndicatorHelper() => Defaults();

    public static void Defaults()
    {
        (DAMAGEMULTIPLIER_MIN, DAMAGEMULTIPLIER_MAX) = (0.09f, 5);
        (PROGRESSINDICATOR_MAXPOWFACTOR_UPWARD, PROGRESSINDICATOR_MAXPOWFACTOR_DOWNWARD, UPWARD_POW_SUB, DOWNWARD_POW_ADD) = (2, 4, 0, 0);
        (PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC, PROGRESSINDICATOR_PAIDUSER_EASY_DAYS) = (true, 2);
    }

    static GameplayMode Mode => GlobalCommons.Instance.gameplayMode;
    static GlobalGameStats Player => GlobalCommons.Instance.globalGameStats;

    /// <summary>After a new campaign level, won or lost.</summary>
    public static void ModifyProgressIndicator()
    {
        if (Mode != GameplayMode.RegularLevel) return;
        DebugHelper.Log("PI =>>> entering pi mod");
        var played = GameplayCommons.Instance.levelStateController.currentGameStats.GameStatistics;
        bool counts = played.GetStat(GameStatistics.Stat.TanksDestroyed) >= PROGRESS_INDICATOR_MOD_TANKS_DESTROYED_REQUIRED
            && played.GetStat(GameStatistics.Stat.SecondsSpentPlaying) >= PROGRESS_INDICATOR_MOD_SECONDS_REQUIRED;
        if (counts && GameplayCommons.Instance.playersTankController.PlayerDead) CountLoss();
        else if (counts) CountWin();

        if (Player.LevelsCompleted <= LAST_EASY_LEVEL)
        {
            Player.SequentalWinsCount = Math.Min(Player.SequentalWinsCount, 1);
            Player.ProgressIndicator = Math.Min(Player.ProgressIndicator, 0);
        }
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.ProgressIndicator, $"{Player.ProgressIndicator}");
    }

    static void CountLoss()
    {
        Player.SequentalWinsCount = Player.AskForReviewFactor = 0;
        if (PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC && Player.IsPayingPlayer && Player.SequentalFailsCount == 0
            && !(Clock.Now - Player.LastPurchaseTimestamp > TimeSpan.FromDays(PROGRESSINDICATOR_PAIDUSER_EASY_DAYS))) Player.SequentalFailsCount = 2;
        Player.SequentalFailsCount++;
        Player.ProgressIndicator -= PowerOfTwo(Math.Min(Player.SequentalFailsCount + DOWNWARD_POW_ADD + 1, PROGRESSINDICATOR_MAXPOWFACTOR_DOWNWARD));
        if (Player.LevelsCompleted <= LAST_EASY_LEVEL) Player.ProgressIndicator--;
        DebugHelper.Log("PI =>>> decreased PI");
    }

    static void CountWin()
    {
        Player.SequentalFailsCount = 0;
        Player.SequentalWinsCount++;
        Player.AskForReviewFactor++;
        Player.ProgressIndicator += PowerOfTwo(Math.Max(0, Math.Min(Player.SequentalWinsCount - UPWARD_POW_SUB, PROGRESSINDICATOR_MAXPOWFACTOR_UPWARD)));
        DebugHelper.Log("PI =>>> increased PI");
    }

    static int PowerOfTwo(int exponent) => (int)MathF.Pow(2, exponent); // below 0 it moves nothing

    /// <summary>How hard the player's tank is hit in the level that starts. A level won before stays as hard as it was then.</summary>
    public static float GetDamageMultiplier(bool noLogs = false)
    {
        if (GameplayCommons.Instance.NoUpgradesMode || Mode is GameplayMode.TutorialLevel or GameplayMode.SkirmishLevel) return 1;

        int indicator = Player.ProgressIndicator, level = GlobalCommons.Instance.SelectedLevel;
        bool completed = Mode == GameplayMode.RegularLevel && level < Player.CompletedLevelsProgressIndicators.Count;
        if (completed) indicator = Player.CompletedLevelsProgressIndicators[level];
        float multiplier = Math.Clamp(1 + DamagePerPoint * indicator, DAMAGEMULTIPLIER_MIN, DAMAGEMULTIPLIER_MAX);
        if (Mode == GameplayMode.EditorLevel) LevelEditorController.EditorLevelDamageMultiplier = multiplier; // saved with the level
        if (Mode == GameplayMode.CustomLevel) multiplier = LevelEditorController.LoadedCustomLevelDamageMultiplier;

        if (noLogs) return multiplier;
        DebugHelper.Log(completed ? "There is a record in CompletedLevelsProgressIndicators, using value" : "Level was not already completed or game mode in not regular level, using current PI");
        DebugHelper.Log(FormattableString.Invariant($"DAMAGE MULTIPLIER FOR THIS ROUND IS: {multiplier}"));
        return multiplier;
    }
}
