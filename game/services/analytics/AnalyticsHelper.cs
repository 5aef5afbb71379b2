using static Bravura.Game.MetricsInitializer;

namespace Bravura.Game;

/// <summary>The game's own reports: who plays, and how far they are.</summary>
public static class AnalyticsHelper
{
    public static void ReportTimeBasedEvent() => ReportProgress("korvanta.timeBased", GlobalCommons.TotalSecondsPlaying);

    public static void ReportNewLevelComplete() => ReportProgress("korvanta.newLevelComplete", GlobalCommons.Instance.globalGameStats.RealTimeSpentSec);

    static void ReportProgress(string name, int realTimeSec)
    {
        var player = GlobalCommons.Instance.globalGameStats;
        Instance.Service.CustomEvent(name, new()
        {
            ["levelNumber"] = player.LevelsCompleted,
            ["totalMoneyEarned"] = player.GameStatistics.GetStat(GameStatistics.Stat.TotalMoneyCollected),
            ["attemptCompletedOn"] = player.timesLastLevelAttempted,
            ["progressIndicator"] = player.ProgressIndicator,
            ["settingsProfile"] = player.SettingsProfile ?? "",
            ["adsProfile"] = player.AdsProfile ?? "",
            ["realTimeSec"] = realTimeSec,
            ["rewardedWatched"] = player.RewardedWatched,
            ["interstitialsWatched"] = player.InterstitialsWatched,
            ["totalAdsWatched"] = player.InterstitialsWatched + player.RewardedWatched,
        });
    }

    public static void ReportNewPlayerInit() => Instance.Service.CustomEvent("korvanta.newPlayerInit", new()
    {
        ["appVer"] = Device.Version,
        ["language"] = Device.Language.ToString(),
    });

    /// <summary>Once for a new player, when the remote settings have put him into his groups.</summary>
    public static void ReportPlayerInitWithProfile()
    {
        var player = GlobalCommons.Instance.globalGameStats;
        string settings = player.SettingsProfile ?? "", ads = player.AdsProfile ?? "", language = Device.Language.ToString();
        Instance.Service.CustomEvent("korvanta.profileInit", new()
        {
            ["appVer"] = Device.Version,
            ["settingsProfile"] = settings,
            ["adsProfile"] = ads,
            ["language"] = language,
            ["installer"] = Device.Installer,
        });
        ParameterWrapper[] profile = [new("appVer", Device.Version), new("settingsProfile", settings), new("adsProfile", ads)];
        Instance.LogEvent(MetricsEvent.player_init_profile, [.. profile, new("language", language), new("installer", Device.Installer)]);
        if (Device.Installer == "com.android.vending" && Device.Language == SystemLanguage.Russian) Instance.LogEvent(MetricsEvent.store_install_ru, profile);
        Instance.SetUserProperty(MetricsUserProperty.SettingsProfile, settings);
        Instance.SetUserProperty(MetricsUserProperty.AdsProfile, ads);
    }
}
