using static Bravura.Game.MetricsInitializer;

namespace Bravura.Game;

/// <summary>The game's own reports: who plays, and how far they are.</summary>
public static class AnalyticsHelper
{
    public static void ReportTimeBasedEvent() => ReportProgress("korvanta.timeBased", GlobalCommons.TotalSecondsPlaying);

    public static void ReportNewLevelComplete() => ReportProgress("korvanta.newLevelComplete", Profile.RealTimeSpentSec);

    static void ReportProgress(string name, int realTimeSec)
    {
        Instance.Service.CustomEvent(name, new()
        {
            ["levelNumber"] = Profile.LevelsCompleted,
            ["totalMoneyEarned"] = Profile.GameStatistics.GetStat(GameStatistics.Stat.TotalMoneyCollected),
            ["attemptCompletedOn"] = Profile.timesLastLevelAttempted,
            ["progressIndicator"] = Profile.ProgressIndicator,
            ["settingsProfile"] = Profile.SettingsProfile ?? "",
            ["adsProfile"] = Profile.AdsProfile ?? "",
            ["realTimeSec"] = realTimeSec,
            ["rewardedWatched"] = Profile.RewardedWatched,
            ["interstitialsWatched"] = Profile.InterstitialsWatched,
            ["totalAdsWatched"] = Profile.InterstitialsWatched + Profile.RewardedWatched,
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
        string settings = Profile.SettingsProfile ?? "", ads = Profile.AdsProfile ?? "", language = Device.Language.ToString();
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
