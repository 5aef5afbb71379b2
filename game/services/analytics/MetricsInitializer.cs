namespace Bravura.Game;

/// <summary>
/// The one door to the analytics service. Events and player properties wait here until the service is ready, and while a level is
/// being played: then they go out together, with all coins earned as one event.
/// </summary>
public class MetricsInitializer : Component
{
    const int MAX_PENDING_ITEMS = 300; // of each kind; more are dropped

    static MetricsInitializer? instance;
    public static MetricsInitializer Instance
    {
        get
        {
            if (instance.IsAlive()) return instance;
            instance = new();
            Stage.Spawn(new SceneObject("MetricsInitializer") { instance }).KeepAlive();
            return instance;
        }
    }

    public const string MetricsParameterAlias_ParameterValue = nameof(MetricsParameterAlias_ParameterValue);
    public const string MetricsParameterAlias_ParameterVirtualCurrencyName = nameof(MetricsParameterAlias_ParameterVirtualCurrencyName);
    public const string MetricsParameterAlias_ParameterAchievementId = nameof(MetricsParameterAlias_ParameterAchievementId);
    public const string MetricsParameterAlias_ParameterLevel = nameof(MetricsParameterAlias_ParameterLevel);
    public const string MetricsParameterAlias_ParameterCharacter = nameof(MetricsParameterAlias_ParameterCharacter);
    public const string MetricsParameterAlias_ParameterScore = nameof(MetricsParameterAlias_ParameterScore);
    public const string MetricsParameterAlias_ParameterItemName = nameof(MetricsParameterAlias_ParameterItemName);

    static readonly Dictionary<string, string> MetricsParameterAliasToMetricsParameter = new()
    {
        [MetricsParameterAlias_ParameterValue] = "value",
        [MetricsParameterAlias_ParameterVirtualCurrencyName] = "virtual_currency_name",
        [MetricsParameterAlias_ParameterAchievementId] = "achievement_id",
        [MetricsParameterAlias_ParameterLevel] = "level",
        [MetricsParameterAlias_ParameterCharacter] = "character",
        [MetricsParameterAlias_ParameterScore] = "score",
        [MetricsParameterAlias_ParameterItemName] = "item_name",
    };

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

    record PendingMetricsEvent(MetricsEvent MetricsEvent, ParameterWrapper[] Parameters);

    List<PendingMetricsEvent> pendingMetricsEvents = [];
    List<(MetricsUserProperty Property, string Value)> pendingProperties = [];
    bool suppressMetricsStuff, initializationStarted;

    public IMetricsService Service { get; set; } = new LocalMetricsService();
    public bool IsInitialized { get; private set; }

    /// <summary>Holds everything back while it is true.</summary>
    public bool SuppressMetricsStuff
    {
        get => suppressMetricsStuff;
        set
        {
            suppressMetricsStuff = value;
            if (value || !IsInitialized) return;
            FlushEvents();
            FlushProperties();
        }
    }

    bool CanSend => IsInitialized && !suppressMetricsStuff;

    public void Initialize()
    {
        if (initializationStarted) return;
        initializationStarted = true;
        Service.Start(problem =>
        {
            if (problem == null) IsInitialized = true;
            else Log.Error($"Could not resolve all Metrics dependencies: {problem}");
        });
    }

    public void LogEvent(MetricsEvent metricsEvent, params ParameterWrapper[] parameters)
    {
        if (!CanSend)
        {
            if (pendingMetricsEvents.Count < MAX_PENDING_ITEMS) pendingMetricsEvents.Add(new(metricsEvent, parameters));
            return;
        }
        FlushEvents();
        Send(() => Service.LogEvent(StandardName(metricsEvent), [.. parameters.Select(WithStandardName)]));
    }

    /// <summary>The first six events are standard ones of the service. All but one have the same name there.</summary>
    static string StandardName(MetricsEvent it) => it == MetricsEvent.completed_level ? "level_up" : it.ToString();

    static ParameterWrapper WithStandardName(ParameterWrapper it) =>
        new(MetricsParameterAliasToMetricsParameter.GetValueOrDefault(it.parameterName, it.parameterName), it.parameterValue);

    public void SetUserProperty(MetricsUserProperty property, string value)
    {
        if (!CanSend)
        {
            if (pendingProperties.Count < MAX_PENDING_ITEMS) pendingProperties.Add((property, value));
            return;
        }
        FlushProperties();
        Send(() => Service.SetUserProperty(property.ToString(), value));
    }

    void FlushEvents()
    {
        if (pendingMetricsEvents.Count == 0) return;
        var events = pendingMetricsEvents;
        pendingMetricsEvents = [];
        var earned = events.FindAll(one => one.MetricsEvent == MetricsEvent.earn_virtual_currency);
        if (earned.Count > 0)
            LogEvent(MetricsEvent.earn_virtual_currency,
                new(MetricsParameterAlias_ParameterValue, earned.Sum(one => int.Parse(one.Parameters[0].parameterValue)).ToString()),
                new(MetricsParameterAlias_ParameterVirtualCurrencyName, GlobalBalance.CURRENCY_NAME));
        foreach (var (metricsEvent, parameters) in events)
            if (metricsEvent != MetricsEvent.earn_virtual_currency) LogEvent(metricsEvent, parameters);
    }

    void FlushProperties()
    {
        if (pendingProperties.Count == 0) return;
        var properties = pendingProperties;
        pendingProperties = [];
        var totals = properties.FindAll(one => one.Property == MetricsUserProperty.TotalCoinsEarned); // a running total: the highest is the last
        if (totals.Count > 0) SetUserProperty(MetricsUserProperty.TotalCoinsEarned, totals.Max(one => int.Parse(one.Value)).ToString());
        foreach (var (property, value) in properties)
            if (property != MetricsUserProperty.TotalCoinsEarned) SetUserProperty(property, value);
    }

    static void Send(Action send)
    {
        try
        {
            send();
        }
        catch (Exception e)
        {
            DebugHelper.Log($"A report was lost: {e.Message}");
        }
    }
}
