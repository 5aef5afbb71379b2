namespace Bravura.Game;

/// <summary>The one door to the analytics service.</summary>
public class MetricsInitializer
{
    public static MetricsInitializer Instance { get; } = new();

    public const string MetricsParameterAlias_ParameterValue = nameof(MetricsParameterAlias_ParameterValue);
    public const string MetricsParameterAlias_ParameterVirtualCurrencyName = nameof(MetricsParameterAlias_ParameterVirtualCurrencyName);
    public const string MetricsParameterAlias_ParameterAchievementId = nameof(MetricsParameterAlias_ParameterAchievementId);
    public const string MetricsParameterAlias_ParameterLevel = nameof(MetricsParameterAlias_ParameterLevel);
    public const string MetricsParameterAlias_ParameterCharacter = nameof(MetricsParameterAlias_ParameterCharacter);
    public const string MetricsParameterAlias_ParameterItemName = nameof(MetricsParameterAlias_ParameterItemName);

    public enum MetricsEvent
    {
        earn_virtual_currency, spend_virtual_currency, tutorial_begin, tutorial_complete, unlock_achievement, completed_level,
        upgraded_weapon, shared_level, played_internet_level, watched_rewarded_ad, watched_interstitial_ad, upgradedArmor,
        upgradedSpeed, failed_level, shared_game, shared_custom_level, started_gameplay, ended_gameplay, entered_editor,
        entered_tank_color_menu, entered_upgrades_menu, post_score, start_multiplayer_freeforall, start_multiplayer_private,
        finished_multiplayer_match, player_init_profile, store_install_ru, init_new, playedMinutes_10, playedMinutes_20,
        playedMinutes_30, playedMinutes_40, playedMinutes_50, playedMinutes_60,
    }

    public enum MetricsUserProperty
    {
        TotalCoinsEarned, TotalCoinsSpent, RatedGame, IsPayingPlayer, LevelsCompleted, SystemLanguage, SoundMuted, MusicMuted,
        ArmorLevel, SpeedLevel, WeaponsLevels, ProgressIndicator, SettingsProfile, AdsProfile, InterstitialAdsWatched,
        RewardedAdsWatched, DeviceRam, DeviceModel, CountryCode,
    }

    public void LogEvent(MetricsEvent metricsEvent, params ParameterWrapper[] parameters) { }
    public void SetUserProperty(MetricsUserProperty property, string value) { }
}
