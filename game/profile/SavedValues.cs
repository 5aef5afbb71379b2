namespace Bravura.Game;

/// <summary>
/// Everything that a saved game holds. To save something more, add a line: its key, where it lives, and what it shall be when an
/// older saved game lacks it. Without such a value, a saved game that lacks it counts as damaged.
/// </summary>
static class SavedValues
{
    /// <summary>In this order they are written.</summary>
    static readonly SavedValue[] All =
    [
        Value("PlayersTankBodyColor", p => ref p.PlayersTankBodyColor, GlobalGameStats.DefaultPlayerBodyColor),
        Value("PlayersTankTurretColor", p => ref p.PlayersTankTurretColor, GlobalGameStats.DefaultPlayerTurretColor),
        Value("PrivateRoomName", p => ref p.PrivateRoomName, ""),
        OfEditor(new((saved, _) => saved.Write("CurrentEditorLevelMetadata", LevelEditorController.CurrentEditorLevelMetadata), ReadEditorMetadata)),
        Kept("StringGameVersion", p => ref p.StringGameVersion),
        Written("GameVersion", p => p.GameVersion),
        Value("SequentalWinsCount", p => ref p.SequentalWinsCount, 0),
        OfDevice(Value("StaticMovementPadPositionX", p => ref p.StaticMovementPadPositionX, -1)),
        OfDevice(Value("StaticMovementPadPositionY", p => ref p.StaticMovementPadPositionY, -1)),
        OfDevice(Value("StaticShootingPadPositionX", p => ref p.StaticShootingPadPositionX, -1)),
        OfDevice(Value("StaticShootingPadPositionY", p => ref p.StaticShootingPadPositionY, -1)),
        Value("RealTimeSpentSec", p => ref p.RealTimeSpentSec,
            0) with { Save = (saved, _) => saved.Write("RealTimeSpentSec", GlobalCommons.TotalSecondsPlaying) },
        Value("InterstitialsWatched", p => ref p.InterstitialsWatched, 0),
        Value("RewardedWatched", p => ref p.RewardedWatched, 0),
        Value("TotalMoneyEarned", p => ref p.TotalMoneyEarned, 0),
        Value("LastSelectedWeapon", p => ref p.LastSelectedWeapon, WeaponTypes.machinegun),
        Value("Perks", p => ref p.Perks, 5),
        Value("TtlMltplrMatchesFnshd", p => ref p.TtlMltplrMatchesFnshd, 0),
        Value("AvgMultplPlace", p => ref p.AvgMultplPlace, 0),
        Value("TimesStartedGame", p => ref p.TimesStartedGame, 0),
        Value("CustomSelectedLanguage", p => ref p.CustomSelectedLanguage, null),
        OfDevice(Value("ControlsSensitivityCoefficient", p => ref p.ControlsSensitivityCoefficient, GlobalBalance.DEFAULT_CONTROLS_SENSITIVITY_COEFFICIENT)),
        Value("DeadzoneCoefficient", p => ref p.DeadzoneCoefficient, 1),
        Value("RemoteControlsSensitivityCoefficient", p => ref p.RemoteControlsSensitivityCoefficient, 1),
        Value("SequentalFailsCount", p => ref p.SequentalFailsCount, 0),
        Kept("PlayerID", p => ref p.PlayerID),
        OfDevice(Kept("LevelShareNickname", p => ref p.LevelShareNickname)),
        OfDevice(Value("SettingsProfile", p => ref p.SettingsProfile, null)),
        OfDevice(Value("AdsProfile", p => ref p.AdsProfile, null)),
        Value("LastTimeGotPrize", p => ref p.LastTimeGotPrize),
        Value("DateStartedPlaying", p => ref p.DateStartedPlaying, null),
        Value("LastPurchaseTimestamp", p => ref p.LastPurchaseTimestamp, null),
        Value("PrizeLevel", p => ref p.PrizeLevel),
        Value("MaxLevelIncome", p => ref p.MaxLevelIncome),
        new((saved, p) => saved.Write("DoubleCoinsPurchased", p.DoubleCoinsPurchased), ReadDoubleCoins),
        Value("RewardedAdSkipWarningShown", p => ref p.RewardedAdSkipWarningShown),
        Value("HiScore", p => ref p.IntHiScore),
        Value("WeaponUpgradeMessagePending", p => ref p.WeaponUpgradeMessagePending),
        Value("ArenaUnlockedMessagePending", p => ref p.ArenaUnlockedMessagePending),
        Value("SurvivalUnlockedMessagePending", p => ref p.SurvivalUnlockedMessagePending),
        OfDevice(Value("soundMuted", _ => ref SoundManager.soundMuted)),
        OfDevice(Value("musicMuted", _ => ref SoundManager.musicMuted)),
        Value("weaponsTutorialPending", p => ref p.WeaponsTutorialPending),
        Value("tutorialCompleted", p => ref p.tutorialCompleted),
        Value("SimpleControlsTutorialCompleted", p => ref p.SimpleControlsTutorialCompleted, false),
        Value("showGamePads", p => ref p.ShowGamePads, true),
        Value("ShowNewUserLevelMenuNotification", p => ref p.ShowNewUserLevelMenuNotification, true),
        Value("DidSaveToCloud", p => ref p.DidSaveToCloud, true),
        Value("DidLoginWithSocialService", p => ref p.DidLoginWithSocialService, false),
        Value("UseOldLevelResultsMenu", p => ref p.UseOldLevelResultsMenu, false),
        Value("AcceptedGDPR", p => ref p.AcceptedGDPR, false),
        Value("EnableEnemiesVisionIndication", p => ref p.EnableEnemiesVisionIndication, false),
        Value("EnableGlowEffect", p => ref p.EnableGlowEffect, true),
        Value("FancySmileys", p => ref p.FancySmileys, true),
        Value("PersonalizedAdsEnabled", p => ref p.PersonalizedAdsEnabled, true),
        Value("DrawSimpleControlsPath", p => ref p.DrawSimpleControlsPath, true),
        Value("UseSimpleControls", p => ref p.SimpleControlsChosen, false),
        Value("ShowAimingCone", p => ref p.ShowAimingCone, true),
        Value("LockDynamicControlsCenter", p => ref p.LockDynamicControlsCenter, false),
        OfDevice(Value("EnableDM", p => ref p.EnableDM, false)) with { Save = (saved, p) => saved.Write("EnableDM", p.EnableDM || p.EnableDMRests) },
        Value("MetricsEnabled", p => ref p.MetricsEnabled, false),
        Value("AutosaveEnabled", p => ref p.AutosaveEnabled, true),
        Value("UseStaticControls", p => ref p.UseStaticControls, false),
        Numbers("achievementsLevels", p => p.AchievementsTracker.AllAchievementLevels),
        new((saved, p) => saved.Write("shownCommunityDialogIds", p.ShownCommutinyDialogIds), ReadShownDialogs),
        Value("levelsCompleted", p => ref p.LevelsCompleted),
        Value("money", p => ref p.Money),
        Numbers("weaponsLevels", p => p.WeaponsLevels),
        Value("tankSpeedLevel", p => ref p.TankSpeedLevel),
        Value("tankArmorLevel", p => ref p.TankArmorLevel),
        Numbers("statsValues", p => p.GameStatistics.StatsValues),
        Value("currentLittleTargetIndex", p => ref p.LittleTargetsTracker.CurrentTargetIndex),
        Value("currentLittleTargetValue", p => ref p.LittleTargetsTracker.CurrentTargetValue),
        Written("saveFileVersion", _ => 1),
        Value("timesLastLevelAttempted", p => ref p.timesLastLevelAttempted, 1),
        OfEditor(Value("CurrentEditorLevelSceneryType", _ => ref LevelEditorController.LevelToWorkWithTilesType, TileMap.TilesType.SummerTiles)),
        Value("RatedGame", p => ref p.RatedGame, false),
        Value("ProgressIndicator", p => ref p.ProgressIndicator, 0),
        Value("AutoAimEnabled", p => ref p.AutoAimEnabled, true),
        Value("ScreenShakeEnabled", p => ref p.ScreenShakeEnabled, true),
        Value("ScreenFlashesEnabled", p => ref p.ScreenFlashesEnabled, true),
        Value("FirstRewadPrizePicked", p => ref p.FirstRewadPrizePicked, false),
        Value("IsPayingPlayer", p => ref p.isPayingPlayer, false) with { Save = (saved, p) => saved.Write("IsPayingPlayer", p.IsPayingPlayer) },
        Value("SaveFileCounter", p => ref p.SaveFileCounter, 0),
        Value("PrizeTutorialShown", p => ref p.PrizeTutorialShown, false),
        Value("ArmorUpgradeTutorialShown", p => ref p.ArmorUpgradeTutorialShown, true),
        Value("EngineSoundEnabled", p => ref p.EngineSoundEnabled, true),
        Value("PerspectiveModeEnabled", p => ref p.PerspectiveModeEnabled, true),
        Value("EnableShadows", p => ref p.enableShadows, true),
        Written("SaveTime", _ => Clock.Now),
        Kept("LastTimeGotDailyStuff", p => ref p.LastTimeGotDailyStuff),
        new((saved, p) => saved.Write("CompletedLevelsProgressIndicators", p.CompletedLevelsProgressIndicators), ReadLevelProgress),
        Value("FancyExplosionsEffectEnabled", p => ref p.FancyExplosionsEffectEnabled, true),
        Value("CurrentLittleTargetCoinsBonus", p => ref p.LittleTargetsTracker.CurrentLittleTargetCoinsBonus, 50),
        OfEditor(Value("EditorLevelCoords", _ => ref LevelEditorController.LevelToWorkWithPan, Vector2.Zero)),
        OfEditor(Value("CurrentEditorLevel", _ => ref LevelEditorController.LevelToWorkWith, null)),
    ];

    public static SavegameData Save(GlobalGameStats player)
    {
        var saved = new SavegameData();
        foreach (var value in All) value.Save(saved, player);
        return saved;
    }

    /// <summary>Throws if the saved game is damaged; then nothing has changed.</summary>
    public static void Load(SavegameData saved, GlobalGameStats player, bool fromCloud)
    {
        saved.CheckKeys();
        bool editing = LevelEditorController.LevelToWorkWith != null;
        var values = All.Where(value => value.Belongs switch { To.Device => !fromCloud, To.Editor => !editing, _ => true });
        var changes = values.Select(value => value.Read(saved)).ToList(); // all of them before the first one is made
        foreach (var change in changes) change(player);

        if (saved.Has("StringGameVersion")) return;
        player.StringGameVersion = Device.Version;
        player.UseOldLevelResultsMenu = true;
    }

    /// <summary>A saved game from elsewhere leaves alone what belongs to the device. None replaces a level that is being edited.</summary>
    enum To { Player, Device, Editor }

    /// <summary>Reading gives the change to make, so that it can wait until everything else is read.</summary>
    record SavedValue(Action<SavegameData, GlobalGameStats> Save, Func<SavegameData, Action<GlobalGameStats>> Read, To Belongs = To.Player);

    delegate ref T Place<T>(GlobalGameStats player);

    static SavedValue OfDevice(SavedValue value) => value with { Belongs = To.Device };
    static SavedValue OfEditor(SavedValue value) => value with { Belongs = To.Editor };

    static SavedValue Value<T>(string key, Place<T> place) =>
        new((saved, player) => saved.Write(key, place(player)), saved => Change(place, saved.Read<T>(key)));

    static SavedValue Value<T>(string key, Place<T> place, T ifMissing) =>
        new((saved, player) => saved.Write(key, place(player)), saved => Change(place, saved.Read(key, ifMissing)));

    /// <summary>Stays as it is when the saved game lacks it.</summary>
    static SavedValue Kept<T>(string key, Place<T> place) =>
        new((saved, player) => saved.Write(key, place(player)), saved => saved.Has(key) ? Change(place, saved.Read<T>(key)) : _ => { });

    /// <summary>Is saved, but never loaded.</summary>
    static SavedValue Written<T>(string key, Func<GlobalGameStats, T> value) => new((saved, player) => saved.Write(key, value(player)), _ => _ => { });

    /// <summary>As many as both the saved game and this version of the game know.</summary>
    static SavedValue Numbers(string key, Func<GlobalGameStats, int[]> place) => new((saved, player) => saved.Write(key, place(player)), saved =>
    {
        int[] numbers = saved.Read<int[]>(key);
        return player => Array.Copy(numbers, place(player), Math.Min(numbers.Length, place(player).Length));
    });

    static Action<GlobalGameStats> Change<T>(Place<T> place, T value) => player => place(player) = value;

    static Action<GlobalGameStats> ReadEditorMetadata(SavegameData saved)
    {
        string metadata = saved.Read("CurrentEditorLevelMetadata", "");
        return _ => LevelEditorController.CurrentEditorLevelMetadata = metadata;
    }

    /// <summary>What was bought stays bought.</summary>
    static Action<GlobalGameStats> ReadDoubleCoins(SavegameData saved)
    {
        bool purchased = saved.Read<bool>("DoubleCoinsPurchased");
        return player => player.DoubleCoinsPurchased |= purchased;
    }

    static Action<GlobalGameStats> ReadLevelProgress(SavegameData saved)
    {
        int[] progress = saved.Read<int[]>("CompletedLevelsProgressIndicators", [0]);
        return player => player.CompletedLevelsProgressIndicators = [.. progress];
    }

    /// <summary>If this list is damaged, it alone is lost, not the whole saved game.</summary>
    static Action<GlobalGameStats> ReadShownDialogs(SavegameData saved)
    {
        try
        {
            int[] ids = saved.Read<int[]>("shownCommunityDialogIds");
            return player => player.ShownCommutinyDialogIds = [.. ids];
        }
        catch (Exception e)
        {
            DebugHelper.Log($"No community messages known as shown: {e.Message}");
            return _ => { };
        }
    }
}
