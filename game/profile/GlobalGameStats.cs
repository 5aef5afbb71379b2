namespace Bravura.Game;

/// <summary>
/// The player's profile: coins, progress, upgrades and settings. Everybody reads and writes it directly;
/// there are operations only where a change has side effects. Callers check prices and limits first.
/// </summary>
public class GlobalGameStats
{
    public const string DefaultPlayerBodyColor = "#6DE400";
    public const string DefaultPlayerTurretColor = "#6DE400";

    /// <summary>Factor on the coins that enemies, spawners and crates drop.</summary>
    public static float INCOME_COEFF;

    static GlobalGameStats() => Defaults();

    public static void Defaults() => INCOME_COEFF = 1;

    // Progress, coins and score
    public int Money;
    public int TotalMoneyEarned;
    public int IntHiScore;
    /// <summary>The best income of a single level.</summary>
    public int MaxLevelIncome;
    public int LevelsCompleted;
    public int timesLastLevelAttempted = 1;
    /// <summary>How hard the game was when each campaign level was won, by level index.</summary>
    public List<int> CompletedLevelsProgressIndicators = [0];
    /// <summary>By <see cref="WeaponTypes"/>; 0 is a weapon that the player does not own.</summary>
    public int[] WeaponsLevels = InitEmptyStartingWeaponsSet;
    public int TankSpeedLevel;
    public int TankArmorLevel;
    public WeaponTypes LastSelectedWeapon;
    public int Perks = 5;
    public int PrizeLevel;

    // How hard the game should be
    public int ProgressIndicator;
    public int SequentalWinsCount;
    public int SequentalFailsCount;
    /// <summary>Won levels in a row since the app was last paused.</summary>
    public int AskForReviewFactor;

    // Tutorials and messages that come once
    public bool tutorialCompleted;
    public bool SimpleControlsTutorialCompleted;
    public bool WeaponsTutorialPending;
    public bool ArenaUnlockedMessagePending;
    public bool SurvivalUnlockedMessagePending;
    public bool WeaponUpgradeMessagePending = true;
    public bool PrizeTutorialShown;
    public bool ArmorUpgradeTutorialShown;
    public bool RewardedAdSkipWarningShown;
    public bool FirstRewadPrizePicked;
    public bool ShowNewUserLevelMenuNotification;
    public bool RatedGame;
    public bool UseOldLevelResultsMenu;
    public List<int> ShownCommutinyDialogIds = [];

    // Presentation
    public bool PerspectiveModeEnabled;
    public bool enableShadows = true;
    public bool EnableGlowEffect = true;
    public bool FancySmileys = true;
    public bool FancyExplosionsEffectEnabled = true;
    public bool EnableEnemiesVisionIndication;
    public bool ScreenShakeEnabled = true;
    public bool ScreenFlashesEnabled = true;
    public bool EngineSoundEnabled = true;
    public string PlayersTankBodyColor = DefaultPlayerBodyColor;
    public string PlayersTankTurretColor = DefaultPlayerTurretColor;
    /// <summary>None leaves the choice to the device's language.</summary>
    public int? CustomSelectedLanguage;

    // Controls
    /// <summary>As in the settings. A level asks <see cref="UseSimpleControls"/>.</summary>
    public bool SimpleControlsChosen;
    public bool DrawSimpleControlsPath = true;
    public bool UseStaticControls;
    public bool LockDynamicControlsCenter;
    public bool ShowGamePads = true;
    public bool ShowAimingCone = true;
    public bool AutoAimEnabled = true;
    public float ControlsSensitivityCoefficient = GlobalBalance.DEFAULT_CONTROLS_SENSITIVITY_COEFFICIENT;
    public float RemoteControlsSensitivityCoefficient = 1;
    public float DeadzoneCoefficient = 1;
    // In pixels; all four at -1: never chosen.
    public int StaticMovementPadPositionX = -1;
    public int StaticMovementPadPositionY = -1;
    public int StaticShootingPadPositionX = -1;
    public int StaticShootingPadPositionY = -1;

    // Consent, services and purchases
    public bool AcceptedGDPR;
    public bool PersonalizedAdsEnabled = true;
    public bool AutosaveEnabled = true;
    public bool DidSaveToCloud;
    public bool DidLoginWithSocialService;
    public bool MetricsEnabled;
    public bool EnableDM;
    /// <summary><see cref="EnableDM"/> was switched off for this run alone: saving still writes it as on.</summary>
    internal bool EnableDMRests;
    public bool DoubleCoinsPurchased;
    public bool isPayingPlayer;
    public DateTime? LastPurchaseTimestamp;
    public string? SettingsProfile;
    public string? AdsProfile;
    public int InterstitialsWatched;
    public int RewardedWatched;

    // Who plays
    public string PlayerID = PlayerIDGenerator.GenerateID();
    public string LevelShareNickname = "";
    public string PrivateRoomName = "";
    public int TtlMltplrMatchesFnshd;
    /// <summary>The average place in public online matches.</summary>
    public int AvgMultplPlace;

    // Time and versions
    /// <summary>Seconds played before this run of the app.</summary>
    public int RealTimeSpentSec;
    public int TimesStartedGame;
    public int SaveFileCounter;
    /// <summary>The version that first saved this profile.</summary>
    public string StringGameVersion = Device.Version;
    /// <summary>The generation of saved games that this build knows.</summary>
    public int GameVersion = 1;
    public DateTime? DateStartedPlaying;
    public TimeSpan LastTimeUsedAirstrike;
    public DateTime LastTimeGotPrize = Clock.Now;
    public DateTime LastTimeGotDailyStuff = Clock.Now;

    public readonly GameStatistics GameStatistics = new(isGlobal: true);
    public readonly AchievementsTracker AchievementsTracker = new();
    public readonly LittleTargetsTracker LittleTargetsTracker = new();

    /// <summary>Only the machine gun, as every player begins.</summary>
    public static int[] InitEmptyStartingWeaponsSet => [1, .. new int[15]];

    public int AvailableWeaponsCount => WeaponsLevels.Count(level => level > 0);

    /// <summary>Each control scheme has its own tutorial.</summary>
    public bool TutorialCompleted
    {
        get => SimpleControlsChosen ? SimpleControlsTutorialCompleted : tutorialCompleted;
        set
        {
            if (SimpleControlsChosen) SimpleControlsTutorialCompleted = value;
            else tutorialCompleted = value;
        }
    }

    public bool AnyTutorialCompleted => SimpleControlsTutorialCompleted || tutorialCompleted;

    public bool EnableShadows
    {
        get => PerspectiveModeEnabled && enableShadows;
        set => enableShadows = value;
    }

    public bool IsPayingPlayer
    {
        get => isPayingPlayer || DoubleCoinsPurchased;
        set => isPayingPlayer = value;
    }

    /// <summary>Always true in online matches, so that most guns need not wind up. Even so, none aims at players by itself.</summary>
    public bool UseAutoAim => AutoAimEnabled || Mode == GameplayMode.SkirmishLevel;

    /// <summary>Never in online matches: a tank that shoots at people by itself would be unfair.</summary>
    public bool UseSimpleControls => SimpleControlsChosen && Mode != GameplayMode.SkirmishLevel;

    /// <summary>The chosen name, else that of the games service, else a new one that then stays.</summary>
    public string MultiplayerNickname
    {
        get
        {
            if (LevelShareNickname != "") return LevelShareNickname;
            if (!string.IsNullOrEmpty(SocialWorker.SocialNickname)) return SocialWorker.SocialNickname;
            return LevelShareNickname = $"Player #{Dice.Range(10000000, 99999999)}";
        }
    }

    /// <summary>The nickname as other players see it: without bad words, and not too long.</summary>
    public string FilteredNickname => WordFilter.ToFamilyFriendlyString(MultiplayerNickname, Wire.LongestNickname);

    public void IncreaseMoney(int amount)
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.earn_virtual_currency,
            new(MetricsInitializer.MetricsParameterAlias_ParameterValue, $"{amount}"),
            new(MetricsInitializer.MetricsParameterAlias_ParameterVirtualCurrencyName, GlobalBalance.CURRENCY_NAME));
        Money = (int)Math.Min((long)Money + amount, int.MaxValue); // the store gives millions away
        GameStatistics.IncreaseStat(GameStatistics.Stat.TotalMoneyCollected, amount);
    }

    public void DecreaseMoney(int amount)
    {
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.spend_virtual_currency,
            new(MetricsInitializer.MetricsParameterAlias_ParameterItemName, "something"),
            new(MetricsInitializer.MetricsParameterAlias_ParameterValue, $"{amount}"),
            new(MetricsInitializer.MetricsParameterAlias_ParameterVirtualCurrencyName, GlobalBalance.CURRENCY_NAME));
        Money -= amount;
        GameStatistics.IncreaseStat(GameStatistics.Stat.TotalMoneySpent, amount);
    }

    public void IncreaseScore(int amount) => IntHiScore += amount;

    public void UpgradeTankArmor()
    {
        TankArmorLevel++;
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.upgradedArmor, new ParameterWrapper("level", $"{TankArmorLevel}"));
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.ArmorLevel, $"{TankArmorLevel}");
    }

    public void UpgradeTankSpeed()
    {
        TankSpeedLevel++;
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.upgradedSpeed, new ParameterWrapper("level", $"{TankSpeedLevel}"));
        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.SpeedLevel, $"{TankSpeedLevel}");
    }

    public void ResetTankColors() => (PlayersTankBodyColor, PlayersTankTurretColor) = (DefaultPlayerBodyColor, DefaultPlayerTurretColor);

    public void AddShownCommunityDialogId(int dialogId)
    {
        if (!WasCommunityDialogShown(dialogId)) ShownCommutinyDialogIds.Add(dialogId);
    }

    public bool WasCommunityDialogShown(int dialogId) => ShownCommutinyDialogIds.Contains(dialogId);

    /// <summary>All upgrades at once, for developers.</summary>
    public void MaximizeProgressValues()
    {
        TankSpeedLevel = PlayerBalance.MaxSpeedUpgradeLevel;
        TankArmorLevel = PlayerBalance.MaxArmorUpgradeLevel;
        Array.Fill(WeaponsLevels, PlayerBalance.MaxWeaponUpgradeLevel);
    }

    /// <summary>No coins and no upgrades, for developers. Other progress stays.</summary>
    public void MinimizeProgressValues()
    {
        TankSpeedLevel = 0;
        TankArmorLevel = 0;
        Money = 0;
        InitEmptyStartingWeaponsSet.CopyTo(WeaponsLevels, 0);
    }
}
