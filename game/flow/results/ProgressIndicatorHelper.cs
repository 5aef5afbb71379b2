namespace Bravura.Game;

/// <summary>
/// Makes the game easier for a player who loses and harder for one who wins. The profile's indicator moves with every new campaign level;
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
    /// <summary>For a player who has bought something lately, a first loss makes the game as much easier as a third one in a row.</summary>
    public static bool PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC;
    public static int PROGRESSINDICATOR_PAIDUSER_EASY_DAYS;

    /// <summary>A level won only after a revival counts as lost.</summary>
    public static bool TreatReviveAsFail;

    static ProgressIndicatorHelper() => Defaults();

    public static void Defaults()
    {
        (DAMAGEMULTIPLIER_MIN, DAMAGEMULTIPLIER_MAX) = (0.09f, 5);
        PROGRESSINDICATOR_MAXPOWFACTOR_UPWARD = 2;
        PROGRESSINDICATOR_MAXPOWFACTOR_DOWNWARD = 4;
        UPWARD_POW_SUB = 0;
        DOWNWARD_POW_ADD = 0;
        (PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC, PROGRESSINDICATOR_PAIDUSER_EASY_DAYS) = (true, 2);
    }

    /// <summary>After a new campaign level, won or lost.</summary>
    public static void ModifyProgressIndicator()
    {
        if (Mode != GameplayMode.RegularLevel) return;
        DebugHelper.Log("PI =>>> entering pi mod");
        var played = Gameplay.levelStateController.currentGameStats.GameStatistics;
        bool counts = played.GetStat(GameStatistics.Stat.TanksDestroyed) >= PROGRESS_INDICATOR_MOD_TANKS_DESTROYED_REQUIRED
            && played.GetStat(GameStatistics.Stat.SecondsSpentPlaying) >= PROGRESS_INDICATOR_MOD_SECONDS_REQUIRED;
        if (counts && (Player.PlayerDead || TreatReviveAsFail && Player.UsedRevive)) CountLoss();
        else if (counts) CountWin();

        if (Profile.LevelsCompleted <= LAST_EASY_LEVEL)
        {
            Profile.SequentalWinsCount = Math.Min(Profile.SequentalWinsCount, 1);
            Profile.ProgressIndicator = Math.Min(Profile.ProgressIndicator, 0);
        }
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.ProgressIndicator, $"{Profile.ProgressIndicator}");
    }

    static void CountLoss()
    {
        Profile.SequentalWinsCount = Profile.AskForReviewFactor = 0;
        if (PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC && Profile.IsPayingPlayer && Profile.SequentalFailsCount == 0
            && !(Clock.Now - Profile.LastPurchaseTimestamp > TimeSpan.FromDays(PROGRESSINDICATOR_PAIDUSER_EASY_DAYS))) Profile.SequentalFailsCount = 2;
        Profile.SequentalFailsCount++;
        Profile.ProgressIndicator -= PowerOfTwo(Math.Min(Profile.SequentalFailsCount + DOWNWARD_POW_ADD + 1, PROGRESSINDICATOR_MAXPOWFACTOR_DOWNWARD));
        if (Profile.LevelsCompleted <= LAST_EASY_LEVEL) Profile.ProgressIndicator--;
        DebugHelper.Log("PI =>>> decreased PI");
    }

    static void CountWin()
    {
        Profile.SequentalFailsCount = 0;
        Profile.SequentalWinsCount++;
        Profile.AskForReviewFactor++;
        Profile.ProgressIndicator += PowerOfTwo(Math.Max(0, Math.Min(Profile.SequentalWinsCount - UPWARD_POW_SUB, PROGRESSINDICATOR_MAXPOWFACTOR_UPWARD)));
        DebugHelper.Log("PI =>>> increased PI");
    }

    static int PowerOfTwo(int exponent) => (int)MathF.Pow(2, exponent); // below 0 it moves nothing

    /// <summary>How hard the player's tank is hit in the level that starts. A level won before stays as hard as it was then.</summary>
    public static float GetDamageMultiplier(bool noLogs = false)
    {
        if (Gameplay.NoUpgradesMode || Mode is GameplayMode.TutorialLevel or GameplayMode.SkirmishLevel) return 1;

        int indicator = Profile.ProgressIndicator, level = App.SelectedLevel;
        bool completed = Mode == GameplayMode.RegularLevel && level < Profile.CompletedLevelsProgressIndicators.Count;
        if (completed) indicator = Profile.CompletedLevelsProgressIndicators[level];
        float multiplier = 1 + DamagePerPoint * indicator;
        // Not Math.Clamp: it throws if the settings put MIN above MAX
        multiplier = multiplier < DAMAGEMULTIPLIER_MIN ? DAMAGEMULTIPLIER_MIN : MathF.Min(multiplier, DAMAGEMULTIPLIER_MAX);
        if (Mode == GameplayMode.EditorLevel) LevelEditorController.EditorLevelDamageMultiplier = multiplier; // saved with the level
        if (Mode == GameplayMode.CustomLevel) multiplier = LevelEditorController.LoadedCustomLevelDamageMultiplier;

        if (noLogs) return multiplier;
        DebugHelper.Log(completed ? "There is a record in CompletedLevelsProgressIndicators, using value"
            : "Level was not already completed or game mode in not regular level, using current PI");
        DebugHelper.Log(FormattableString.Invariant($"DAMAGE MULTIPLIER FOR THIS ROUND IS: {multiplier}"));
        return multiplier;
    }
}
