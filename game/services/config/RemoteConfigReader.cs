using System.Globalization;

namespace Bravura.Game;

/// <summary>Turns the remote settings into the game's tuning. An absent key leaves its setting as it is; an unreadable one skips only itself.</summary>
public partial class RemoteConfigReader(GlobalCommons app)
{
    IRemoteConfigProvider provider = null!;
    bool shownUpdateMessage;

    /// <summary>Each setting that may be overwritten stands here with its key. Add yours. Where two keys fill one setting, the later one wins.</summary>
    void ReadSettings()
    {
        // What is offered
        ReadRecord("PROMO_DATA", ref PromoDialogController.PromoDialogOffers);
        Read("PROMO_UPGRADES_BUTTON", ref PromoDialogController.ShowUpgradesMenuButton);
        ReadRecord("SHOP_PROMOS_DATA", ref ShopMenuController.ShopPromos);
        Read("SHOP_NEWMENU", ref ShopMenuController.EnableNewShopMenu);
        Read("ENABLE_NEW_SHOP_MENU", ref ShopMenuController.EnableNewShopMenu);
        Read("SHOP_FLYINGCASH", ref ShopMenuController.EnableFlyingCash);
        Read("SHOP_ENABLE_FLYING_CASH", ref ShopMenuController.EnableFlyingCash);
        Read("SHOP_NEWITEMS", ref ShopMenuController.UseNewItemTemplates);
        Read("SHOP_NEW_ITEM_TEMPLATES", ref ShopMenuController.UseNewItemTemplates);
        Read("COIN_PACKS", ref app.COIN_PACKS);
        Read("INAPPPROMO_COIN_PACKS", ref app.INAPPPROMO_COIN_PACKS);
        Read("INAPPPROMO_ENABLE", ref app.InappPromoEnabled);
        ReadList("FORCE_PROMO_DAYS", ref app.DaysForcePromo, ifMissing: "2,5,10");
        ReadList("FORCE_PROMO_WEEKDAYS", ref app.WeekdaysForcePromo, ifMissing: "0,1,5,6");
        Read("LEVELS_COMPLETED_NEEDED_FOR_OFFERS", ref GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_OFFERS);
        Read("AFTER_LEVEL_REWAD_MULTIPLIER", ref GlobalBalance.AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER);
        Read("UPGRADES_REWAD_MULTIPLIER_FROM", ref GlobalBalance.UPGRADES_REWAD_MULTIPLIER_FROM);
        Read("UPGRADES_REWAD_MULTIPLIER_TO", ref GlobalBalance.UPGRADES_REWAD_MULTIPLIER_TO);
        Read("PRIZE_INCOME_COEFFICIENT", ref PrizeSceneController.PrizeIncomeCoefficient);
        Read("REWAD_SWAP_BUTTONS_IN_UPGRADES", ref UpgradesMenuController.SwapRewadButtonPosition);
        Read("TANKOBANK_CHANCE", ref LevelResultsController.tankobankChance);
        Read("STORE_PAGE_ADDRESS", ref AskForReviewSceneController.StorePageAddress);

        // Where things are
        Read("UNIVERSAL_SHARE_URL", ref NativeShare.UniversalShareUrl);
        Read("PRIVACY_POLICY_URL", ref GlobalCommons.PrivacyPolicyURL);
        Read("SUPPORT_MAIL", ref Addresses.SupportMail);
        Read("CLOUD_FOLDER", ref LocalGamesService.CloudFolder);
        Read("DEVELOPER_UNLOCK_CODE", ref CreditsController.DeveloperUnlockCode);

        // Ads
        Read("GDPR_FOR_ALL", ref GlobalCommons.GDPR_FOR_ALL);
        Read("ADS_USE_STUB_PROVIDER", ref AdsProcessor.UseStubProvider);
        Read("ADS_PREFER_ADNET_IF_NON_RU_REGION", ref AdsProcessor.PreferAdnetIfNonRuRegion);
        Read("ADSREQ_ADMIX_INTERSTITIALS_RAM_REQUIRED", ref AdsProcessor.AdmixInterstitialsRamRequired);
        Read("ADSREQ_ADMIX_ADS_RAM_REQUIRED", ref AdsProcessor.AdmixAdsRamRequired);
        Read("ADSREQ_ADNET_INTERSTITIALS_RAM_REQUIRED", ref AdsProcessor.AdnetInterstitialsRamRequired);
        Read("ADSREQ_ADNET_ADS_RAM_REQUIRED", ref AdsProcessor.AdnetAdsRamRequired);
        Read("AD_PROVIDER_INIT_DELAY_SECONDS", ref AdsProcessor.AdProviderInitDelaySeconds);
        Read("INTERSTITIAL_AD_INIT_DELAY_SECONDS", ref AdsProcessor.InterstitialAdInitDelaySeconds);
        Read("COLLECT_GARBAGE_BEFORE_AD", ref AdsProcessor.COLLECT_GARBAGE_BEFORE_AD);
        ReadWords("NO_INTERSTITIALS_DEVICES", ref AdsProcessor.NoInterstitialsDeviceModels);
        ReadWords("NO_REWAD_DEVICES", ref AdsProcessor.NoRewardedAdsDeviceModels);
        Read("ADMIX_SDK_KEY", ref AdmixAdProvider.SdkKey);
        Read("ADMIX_INTERSTITIAL_UNIT", ref AdmixAdProvider.interstitialAdUnitId);
        Read("ADMIX_REWARDED_UNIT", ref AdmixAdProvider.rewardedAdUnitId);
        Read("ADNET_INTERSTITIAL_UNIT", ref AdnetAdProvider.InterstitialAdUnitId);
        Read("ADNET_REWARDED_UNIT", ref AdnetAdProvider.RewardedAdUnitId);

        // How it looks
        ReadRecord("LIGHTING_SETTINGS", ref LightingSettings.instance);
        Try(ReadLightingRequirements);
        Read("REMOVE_TANKMAN", ref LevelResultsController.REMOVE_TANKMAN);
        Read("SHOW_GRAPHICS_MODE_SELECTION_MENU", ref LoadCompletedSceneController.ShowGraphicsModeSelectionMenu);
        Read("DISABLE_3D", ref DebugFlags.disable3D);
        Read("GLOSSY_SHADER_RAM_REQUIRED", ref app.GlossyShaderRamRequirements);
        Read("WORLDSPACE_TEXTURE_BACKGROUNDS_ENABLED", ref TileMap.worldspaceTextureBackgroundsEnabled);
        Read("WORLDSPACE_TEXTURE_LIGHT_INTENSITY", ref TileMap.WorldspaceTextureLightIntensity);
        Read("FULLSCREEN_MODE", ref SetCanvasBounds.RemoveCovers);
        Read("FIELD_OF_VIEW_COLOR_GRASS", ref TileMap.FieldOfViewColorSummer);
        Read("FIELD_OF_VIEW_COLOR_WINTER", ref TileMap.FieldOfViewColorWinter);
        Read("FIELD_OF_VIEW_COLOR_DESERT", ref TileMap.FieldOfViewColorDesert);
        Read("UNLOAD_UNUSED_ASSETS", ref StateFaderController.UNLOAD_UNUSED_ASSETS);

        // How it plays
        Read("PERKS_ENABLE", ref PerksState.EnablePerks);
        Read("PERKS_AMMOUP_MULTIPLIER", ref PerksState.AmmoUpMultiplier);
        Read("PERKS_ARMORUP_MULTIPLIER", ref PerksState.ArmorUpMultiplier);
        Read("PERKS_DAMAGEUP_MULTIPLIER", ref PerksState.DamageUpMultiplier);
        Read("PERKS_FASTBULLETS_MULTIPLIER", ref PerksState.FastBulletsMultiplier);
        Read("PERKS_MORECOINS_MULTIPLIER", ref PerksState.MoreCoinsMultiplier);
        Read("PERKS_SHOOTINGSPEED_MULTIPLIER", ref PerksState.ShootingSpeedMultiplier);
        Read("PERKS_SLOWENEMIES_MULTIPLIER", ref PerksState.SlowEnemiesMultiplier);
        Read("PERKS_SLOWENEMYBULLETS_MULTIPLIER", ref PerksState.SlowEnemyBulletsMultiplier);
        Read("PERKS_SHORTSIGHTEDENEMIES_MULTIPLIER", ref PerksState.ShortsightedEnemiesMultiplier);
        Read("PERKS_XRAYVISIONRANGE_MULTIPLIER", ref PerksState.XRayVisionRangeMultiplier);
        Read("PERKS_RAGE_THRESHOLD", ref PerksState.RageThreshold);
        Read("PERKS_RAGE_MULTIPLIER", ref PerksState.RageMultiplier);
        Read("PERKS_MAX_ISSUED_QUEUE_SIZE", ref PerksState.MaxIssuedPerksQueueSize);
        Read("PERKS_LEVELSCOMPLETED_REQUIRED", ref PerksState.LevelsCompletedRequiredForPerks);
        Read("PERKS_PER_REWARD", ref PerksState.PerksPerRewad);
        Read("PERKS_PER_DAY", ref PerksState.PerksPerDay);
        ReadRecord("LOCALIZATION_FIXES", ref PlayerBalance.MultiplayerGameBalance, scrambled: true);
        Read("NON_DISAPPEARING_COINS", ref BonusController.disappearingCoins); // despite the key's name, true makes coins disappear
        Read("PLAYER_CHASE_TIMEOUT_MIN", ref EnemyTankController.PLAYER_CHASE_TIMEOUT_MIN);
        Read("PLAYER_CHASE_TIMEOUT_MAX", ref EnemyTankController.PLAYER_CHASE_TIMEOUT_MAX);
        Read("ADDITIONAL_BOSS_HP_MULTIPLIER", ref EnemyTankController.AdditionalBossHPMultiplier);
        Read("AIRSTRIKE_DAMAGEFACTOR", ref AirstrikeController.AirstrikeBombDamageFactor);
        Read("AIRSTRIKE_BOMBSPEWRADIUS", ref AirstrikeController.AirstrikeBombSpewRadius);
        Read("AIRSTRIKE_BOMBCOUNT", ref AirstrikeController.AirstrikeBombCount);
        Read("AIRSTRIKE_INTERVAL_SECONDS", ref AirstrikeController.AirstrikeIntervalSeconds);
        Read("AIRSTRIKE_MAXPERLEVEL", ref AirstrikeController.MaxAirstrikesPerLevel);
        Read("TOUCH_FILTER_DISTANCE", ref TouchesController.TouchesFilterDistance);
        Read("TOUCH_FILTER_HORIZONTAL_FACTOR", ref TouchesController.TouchesHorizontalFactor);
        Read("CONTROLS_DRIFT_COMPENSATION", ref AnalogTouchController.DriftCompensation);
        Read("DROP_DIFFICULTY_ON_GAME_LOAD", ref GlobalCommons.DropDifficultyOnGameLoad);
        Read("USE_LEGACY_DIFFICULTY_DROP", ref GlobalCommons.UseLegacyDifficultyDrop);

        // How hard it plays for whom
        Read("PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC", ref ProgressIndicatorHelper.PROGRESSINDICATOR_PAIDUSER_ENABLELOGIC);
        Read("PROGRESSINDICATOR_PAIDUSER_EASY_DAYS", ref ProgressIndicatorHelper.PROGRESSINDICATOR_PAIDUSER_EASY_DAYS);
        Read("UPWARD_POW_SUB", ref ProgressIndicatorHelper.UPWARD_POW_SUB);
        Read("DOWNWARD_POW_ADD", ref ProgressIndicatorHelper.DOWNWARD_POW_ADD);
        Read("DAMAGEMULTIPLIER_MAX", ref ProgressIndicatorHelper.DAMAGEMULTIPLIER_MAX);
        Read("HP_INDICATOR_POW_FACTOR", ref GameplayUIController.hpIndicatorPowFactor);

        // Online matches
        Read("MULTIPLAYER_ENABLED", ref NetplayMultiplayerController.MULTIPLAYER_ENABLED);
        Read("MULTIPLAYER_FFA_ENABLED", ref NetplayMultiplayerController.MULTIPLAYER_FFA_ENABLED);
        Read("MULTIPLAYER_MAXPLAYERS_FFA", ref NetplayMultiplayerController.MULTIPLAYER_MAXPLAYERS_FFA);
        Read("MULTIPLAYER_MAXPLAYERS_PRIVATE", ref NetplayMultiplayerController.MULTIPLAYER_MAXPLAYERS_PRIVATE);
        Read("MULTIPLAYER_FFA_FORCED_START_SEC", ref NetplayMultiplayerController.MULTIPLAYER_FFA_FORCED_START_SEC);
        Read("MULTIPLAYER_FFA_RESETTIMEONJOIN", ref NetplayMultiplayerController.MULTIPLAYER_FFA_RESETTIMEONJOIN);
        Read("MULTIPLAYER_FFA_MATCH_DURATION_SEC", ref NetplayMultiplayerController.MULTIPLAYER_FFA_MATCH_DURATION_SEC);
        Read("MULTIPLAYER_WEATHERCHANCE", ref NetplayMultiplayerController.MULTIPLAYER_WEATHERCHANCE);
        Read("MULTIPLAYER_MAX_BUSH_ALPHA", ref NetplayMultiplayerController.MULTIPLAYER_MAX_BUSH_ALPHA);
        Read("MULTIPLAYER_RESPAWN_MILLIS", ref NetplayMultiplayerController.MULTIPLAYER_RESPAWN_MILLIS);
        Read("MULTIPLAYER_SPAWNERSTAKE", ref NetplayMultiplayerController.MULTIPLAYER_SPAWNERSTAKE);
        Read("MULTIPLAYER_REMOVE_ALL_WEAPONS", ref NetplayMultiplayerController.MULTIPLAYER_REMOVE_ALL_WEAPONS);
        Read("MULTIPLAYER_INTERSTITIAL_REDUCTION", ref NetplayMultiplayerController.MULTIPLAYER_INTERSTITIAL_REDUCTION);
        Read("MULTIPLAYER_SENDRATE", ref NetplayMultiplayerController.MULTIPLAYER_SENDRATE);
        Read("MULTIPLAYER_TRAVERSE_TILEMAP", ref NetplayMultiplayerController.MULTIPLAYER_TRAVERSE_TILEMAP);
        Read("HIGH_PING_THRESHOLD", ref NetplayMultiplayerController.HIGH_PING_THRESHOLD);
        Read("HARMLESS_PING_THRESHOLD", ref NetplayMultiplayerController.HARMLESS_PING_THRESHOLD);
        Read("MULTIPLAYER_SCORE_WINNER_FROM", ref MatchResultsScoreboardController.MultiplayerScoreWinnerFrom);
        Read("MULTIPLAYER_SCORE_WINNER_TO", ref MatchResultsScoreboardController.MultiplayerScoreWinnerTo);
        Read("MULTIPLAYER_SCORE_NONWINNER_FROM", ref MatchResultsScoreboardController.MultiplayerScoreNonWinnerFrom);
        Read("MULTIPLAYER_SCORE_NONWINNER_TO", ref MatchResultsScoreboardController.MultiplayerScoreNonWinnerTo);
        NetplayMultiplayerController.MultiplayerMaps = GulpLevelsWithPrefix("DT") is [_, ..] large ? large : MultiplayerLevels.Large;
        NetplayMultiplayerController.SmallMultiplayerMaps = GulpLevelsWithPrefix("ST") is [_, ..] small ? small : MultiplayerLevels.Small;

        // Community levels and chat
        Read("EDITOR_AUTOSAVE_INTERVAL", ref LevelEditorController.AutoSaveInterval);
        AsyncRestCaller.MoveTo(provider.GetString("NEW_SERVER_ADDRESS", ""));
        Read("COMMENTS_PAGE_SIZE", ref AsyncRestCaller.CommentsPageSize);
        Read("COMMENTS_FEATURED_COUNT", ref AsyncRestCaller.CommentsFeaturedCount);
        Read("COMMENTS_FEATURED_RATING_THRESHOLD", ref AsyncRestCaller.CommentsFeaturedRatingThreshold);
        Read("SPLIT_COMMENTS_REGIONS", ref LoadLevelMenu.SplitCommentsRegions);
        Read("SPLIT_COMMENTS_BASED_ON_DEVICE_LANGUAGE", ref LoadLevelMenu.SplitCommentsBasedOnDeviceLanguage);
        Read("CHECK_COMMENT_FOR_URLS", ref LoadLevelMenu.CheckCommentForUrls);
        Read("LOW_COMMENT_RATING_THRESHOLD", ref CommentBlockController.LowRatingThreshold);
        ReadWords("COUNTRIES_WITHOUT_TRANSLITERATION", ref Transliteration.CountriesWithoutTransliteration);
        ReadWords("PROFANITY_FILTER_ITEMS", ref WordFilter.AdditionalWords);
        Read("LEVELSCACHE_WITHRESULT_EXPIRATION_TIMEOUT_MIN", ref GlobalCommons.LEVELSCACHE_WITHRESULT_EXPIRATION_TIMEOUT_MIN);
        Read("LEVELSCACHE_NORESULT_EXPIRATION_TIMEOUT_MIN", ref GlobalCommons.LEVELSCACHE_NORESULT_EXPIRATION_TIMEOUT_MIN);
    }

    public void ReadConfig(IRemoteConfigProvider from)
    {
        provider = from;
        ReadSettings();
        if (DebugFlags.disable3D) app.globalGameStats.PerspectiveModeEnabled = false;
        List<int> newParticles = [];
        ReadList("NEWPARTICLES_REQUIREMENTS", ref newParticles);
        if (newParticles is [var memory, var height] && memory < Device.MemoryMegabytes && height < Screen.Height)
            GlobalCommons._newParticleEffectsEnabled = true;

        // Opening the workshop sets EnableDM for good, though the player may only have looked around with --dev. Without an unlock code
        // it therefore counts in starts with --dev alone
        var player = app.globalGameStats;
        if (player.EnableDM && CreditsController.DeveloperUnlockCode == "" && !GlobalCommons.StartedInDevMode)
            (player.EnableDM, player.EnableDMRests) = (false, true);

        Try(app.CheckForcedPromoDays);
        Try(ShowCommunityMessage);
        Try(FindVersionBlock);
        Try(RecommendUpdate);

        LevelsContainer.useOldLevels = true;
        SetupProfiles();
        Try(app.ProcessRemoteConfigLoaded);
    }

    /// <summary>A value that can be read may still be nonsense. That ends its own step, and the game starts all the same.</summary>
    static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            DebugHelper.Log($"A remote setting cannot be used: {e.Message}");
        }
    }

    /// <summary>
    /// Four numbers: the megabytes of memory that lights and fine lights need, then whether the flat and the tilted look have lights.
    /// Those before an unreadable one still count.
    /// </summary>
    void ReadLightingRequirements()
    {
        if (provider.GetString("LIGHTING_REQUIREMENTS_NEW", "").Trim().Split(',') is not ([not "", ..] and var items)) return;
        GlobalCommons.vertexLightingEnabled = Item(0) < Device.MemoryMegabytes;
        GlobalCommons.hiDefLightingEnabled = Item(1) < Device.MemoryMegabytes;
        GlobalCommons.lightingEnabledInTwoDimensionalMode = Item(2) > 0;
        GlobalCommons.lightingEnabledInPerspectiveMode = Item(3) > 0;

        int Item(int index) => int.Parse(items[index], CultureInfo.InvariantCulture);
    }

    void ShowCommunityMessage()
    {
        CommunityHelpDialogData? message = null;
        ReadRecord("COMMUNITY_MSG", ref message);
        if (message != null) app.MessagesController.ShowCommunityHelpDialog(message);
        else if (provider.GetString("COMMUNITY_MSG", "") != "") DebugHelper.Log("Failed to parse remote CommunityHelpDialogData");
    }

    /// <summary>Only games of the same block meet online.</summary>
    void FindVersionBlock()
    {
        MultiplayerVersionBlocksData? data = null;
        ReadRecord("MVBD", ref data, scrambled: true);
        int version = VersionExtensions.ToInt(Device.Version);
        if (data?.MultiplayerVersionsBlocks.FindLast(block => block.StartingVersion <= version && version <= block.EndingVersion) is { } own)
            NetplayMultiplayerController.VersionCode = own.BlockId;
        if (GlobalCommons.IsDevMode) NetplayMultiplayerController.VersionCode = 100500;
    }

    /// <summary>The maps under this prefix and 1, 2, 3 ..., up to the first that is missing or unfit.</summary>
    List<MLC> GulpLevelsWithPrefix(string prefix)
    {
        int seats = Math.Max(NetplayMultiplayerController.MULTIPLAYER_MAXPLAYERS_FFA, NetplayMultiplayerController.MULTIPLAYER_MAXPLAYERS_PRIVATE);
        if (prefix == "ST") seats = Math.Min(seats, NetplayMultiplayerController.FewestPlayersOnLargeMaps - 1);
        for (List<MLC> maps = []; ;)
        {
            MLC? map = null;
            ReadRecord($"{prefix}{maps.Count + 1}", ref map, scrambled: true);
            if (map == null || !MatchMaps.IsFit(map, seats)) return maps;
            maps.Add(map);
        }
    }

    void RecommendUpdate()
    {
        UpdateRecommendations? newest = null;
        ReadRecord("UPDATE_REC", ref newest);
        if (newest == null || shownUpdateMessage || VersionExtensions.ToInt(Device.Version) >= newest.AndroidVersion) return;
        shownUpdateMessage = true;
        app.After(0.5f, () => app.MessagesController.ShowSimpleMessage(Localized("PlsUpdateGame")), unscaled: true);
    }

    // --- one setting ---

    void Read(string key, ref bool setting) => setting = provider.GetBool(key, setting);
    void Read(string key, ref int setting) => setting = provider.GetInt(key, setting);
    void Read(string key, ref float setting) => setting = provider.GetFloat(key, setting);
    void Read(string key, ref string setting) => setting = provider.GetString(key, setting);

    /// <summary>Texts with commas between them; blanks beside a comma belong to them.</summary>
    void ReadWords(string key, ref List<string> setting)
    {
        if (provider.GetString(key, "").Trim() is var words and not "") setting = [.. words.Split(',')];
    }

    /// <summary>Whole numbers with commas between them.</summary>
    void ReadList(string key, ref List<int> setting, string ifMissing = "")
    {
        string text = provider.GetString(key, ifMissing).Trim();
        if (text == "") return;
        try
        {
            setting = [.. text.Split(',').Select(number => int.Parse(number, CultureInfo.InvariantCulture))];
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            DebugHelper.Log($"{key} is unreadable: {e.Message}");
        }
    }

    /// <summary>A whole record in JSON. What it does not name keeps its built-in value. Some may come scrambled, but need not.</summary>
    void ReadRecord<T>(string key, ref T? setting, bool scrambled = false) where T : class
    {
        string text = provider.GetString(key, "");
        if (scrambled && !text.TrimStart().StartsWith('{')) text = Extensions.ScrambleUnzip(text);
        if (text == "") return;
        try
        {
            setting = Json.ReadWhole<T>(text);
        }
        catch (System.Text.Json.JsonException e)
        {
            DebugHelper.Log($"{key} is unreadable: {e.Message}");
        }
    }
}

/// <summary>The newest versions in the stores, as numbers that can be compared.</summary>
public class UpdateRecommendations
{
    public int AndroidVersion, IosVersion;
}
