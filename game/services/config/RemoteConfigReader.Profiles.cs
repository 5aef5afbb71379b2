namespace Bravura.Game;

// Players are split into groups, so that tunings can be compared: one group for how the game plays, one for its ads.
public partial class RemoteConfigReader
{
    /// <summary>One of the two ways in which players are grouped, with the group and the settings of this player.</summary>
    sealed class Grouping<T>(string kind, string defaultName, string cacheFile) where T : class, new()
    {
        public readonly string Kind = kind, DefaultName = defaultName, CacheFile = cacheFile;
        public string? Name;
        public T? Data;
    }

    readonly Grouping<SettingsProfileData> settings = new("SETTINGS", "DEFSET", "st.dat");
    readonly Grouping<AdsProfileData> ads = new("ADS", "DEFADS", "dst.dat");
    ProfileConversions? conversions;

    public SettingsProfileData SettingsProfile => settings.Data ??= new();
    public AdsProfileData AdsProfile => ads.Data ??= new();

    void SetupProfiles()
    {
        ReadRecord("PROFILES_CONVERSIONS", ref conversions);
        Try(() => Find(settings, ref Profile.SettingsProfile));
        Try(() => Find(ads, ref Profile.AdsProfile));
        settings.Name ??= settings.DefaultName;
        ads.Name ??= ads.DefaultName;
        ApplySettingsProfile(SettingsProfile);
        ApplyAdsProfile(AdsProfile);

        bool changed = Keep(settings, ref Profile.SettingsProfile, MetricsInitializer.MetricsUserProperty.SettingsProfile);
        changed |= Keep(ads, ref Profile.AdsProfile, MetricsInitializer.MetricsUserProperty.AdsProfile);
        if (changed) app.SaveGame();
    }

    void Find<T>(Grouping<T> grouping, ref string? playersName) where T : class, new()
    {
        // The tries are limited, because rules may send a group without settings round in a circle.
        for (int tries = (conversions?.Conversions.Count ?? 0) + 2; tries > 0; tries--)
        {
            string name = playersName ?? "";
            if (name == "" || name == grouping.DefaultName)
            {
                ProfilesCollection? groups = null;
                ReadRecord($"PROFILES_{grouping.Kind}", ref groups);
                if (SelectRandomProfile(groups?.Profiles ?? []) is not { } picked) break;
                if (picked.Name != "") name = picked.Name;
            }
            else name = Convert(name, recordMissing: false);
            if (name == "") break;

            string key = $"PROFILE_{grouping.Kind}_{name}";
            if (provider.GetString(key, "") != "")
            {
                T? data = null;
                ReadRecord(key, ref data);
                if (data == null) break;
                (grouping.Name, grouping.Data) = (name, data);
                ProfileCache.Write(grouping.CacheFile, name, data);
                break;
            }
            string other = Convert(name, recordMissing: true);
            if (other != name)
            {
                playersName = other;
                continue;
            }
            if (ProfileCache.Read<T>(grouping.CacheFile, name) is { } kept) (grouping.Name, grouping.Data) = (name, kept);
            break;
        }
    }

    string Convert(string name, bool recordMissing) =>
        conversions?.Conversions.Find(rule => rule.FromProfile == name || recordMissing && rule.FromProfile == "MISSING")?.ToProfile ?? name;

    /// <summary>Picks a group at random: the larger its weight, the likelier.</summary>
    internal static ProfileInfo? SelectRandomProfile(List<ProfileInfo> groups)
    {
        if (groups.Count < 2) return groups.FirstOrDefault();
        int left = Dice.Range(0, groups.Sum(group => group.Weight));
        foreach (var group in groups)
        {
            left -= group.Weight;
            if (left < 0) return group;
        }
        return groups[0]; // none has any weight
    }

    static bool Keep<T>(Grouping<T> grouping, ref string? playersName, MetricsInitializer.MetricsUserProperty property) where T : class, new()
    {
        if (playersName == grouping.Name) return false;
        playersName = grouping.Name;
        MetricsInitializer.Instance.SetUserProperty(property, grouping.Name!);
        return true;
    }

    void ApplySettingsProfile(SettingsProfileData data)
    {
        PlayersTankController.REVIVES_MAX = data.revct;
        EnemiesBalance.ENEMIES_HP_COEFFICIENT = data.blnc_enm_hp_coeff;
        PlayerBalance.HP_COEFFICIENT = data.blnc_plr_hp_coeff;
        GlobalGameStats.INCOME_COEFF = data.blnc_incm_coeff;
        PlayerBalance.GiftShotgunIfNotPurchasedAtLevel = data.blnc_shtgn_gift_lvl;
        ProgressIndicatorHelper.PROGRESSINDICATOR_MAXPOWFACTOR_UPWARD = data.prgrind_maxpow_up;
        ProgressIndicatorHelper.PROGRESSINDICATOR_MAXPOWFACTOR_DOWNWARD = data.prgrind_maxpow_down;
        ProgressIndicatorHelper.DAMAGEMULTIPLIER_MIN = data.prgrind_min_dmg_mltpl;

        app.AnalogControlsFilterMilliseconds = data.ctrls_fltr_ms;
        GlobalBalance.AUTOAIM_DEADZONE_FACTOR = data.ctrls_autoaim_deadzn_fctr;
        app.globalGameStats.DeadzoneCoefficient = data.ctrls_deadzn_coef_flt;
        app.globalGameStats.RemoteControlsSensitivityCoefficient = data.ctrls_rmt_sns_coeff;
        app.ReinitAnalogDeadzone();

        app.PlayerSpeedCoefficitent = data.gpl_plr_spd_coef;
        app.EnemiesSpeedCoefficitent = data.gpl_enm_spd_coef;
        app.GameSpeed_ArcadeControls = data.gpl_spdfactor_arcd;
        app.GameSpeed_SimpleControls = data.gpl_spdfactor_smpl;
        EnemiesBalance.ENEMYSIGHTDISTANCE_SIMPLE = data.gpl_enm_sght_dstnc_smpl;
        EnemiesBalance.ENEMYSIGHTANGLE_SIMPLE = data.gpl_enm_sght_angl_smpl;
        EnemiesBalance.ENEMYSIGHTDISTANCE_ARCADE = data.gpl_enm_sght_dstnc_arcd;
        EnemiesBalance.ENEMYSIGHTANGLE_ARCADE = data.gpl_enm_sght_angl_arcd;
        CameraController.CAMERA_BASE_ORTHO_MULTIPLIER_SIMPLE = data.cmr_base_mult_smpl;
        CameraController.CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_SIMPLE = data.cmr_zoom_mult_smpl;
        CameraController.CAMERA_BASE_ORTHO_MULTIPLIER_ARCADE = data.cmr_base_mult_arcd;
        CameraController.CAMERA_ZOOMOUT_ORTHO_MULTIPLIER_ARCADE = data.cmr_zoom_mult_arcd;
        ObjectPools.USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_ENEMY = data.trcrenm;
        ObjectPools.USE_TRACER_BULLETS_IN_GAMEPLAY_FOR_PLAYER = data.trcrplr;
    }

    static void ApplyAdsProfile(AdsProfileData data)
    {
        AdsProcessor.ReviveRewadLevelsCompletedRequirement = data.ad_reviv_avail_lvl;
        AdsProcessor.ReviveRewadFailCountRequirement = data.ad_reviv_fail_cnt;
        AdsProcessor.UpgradesMenuAdsInARowAllowed = data.ad_rew_upg_inrow;
        AdsProcessor.RewadIntervalSeconds = data.ad_rew_interv_sec;
        AdsProcessor.InitialRewadAvailabilitySeconds = data.ad_rew_initial_avail_sec;
        AdsProcessor.SkippableAdIntervalSeconds = data.ad_int_interv_sec;
        AdsProcessor.InterstitialAdsLevelsCompletedRequired = data.ad_int_lev_comp_req;
        AdsProcessor.InterstitialAdsAllowedAfterLevelFinish = data.ad_int_lev_fnsh;
        AdsProcessor.InterstitialAdsAllowedBeforeLevelStart = data.ad_int_lev_strt;
        AdsProcessor.InterstitialAdsAllowedOnLevelRestart = data.ad_int_lev_rest;
        AdsProcessor.InterstitialAdsAllowedOnLevelExit = data.ad_int_lev_ext;
        AdsProcessor.InterstitialAdsRequireShotgunToShowOnLevelFailed = data.ad_int_req_shtgn_lev_fail;
    }
}
