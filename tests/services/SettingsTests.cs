namespace Bravura.Tests;

public class SettingsTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly Settings settings = new();

    public SettingsTests()
    {
        DataFolder.Write("settings.json", """{ "PROFILES_SETTINGS": { "Profiles": [] } }"""); // in no group yet
        game.Boot();
    }

    public void Dispose() => game.Dispose();

    void Apply() => App.RemoteConfigReader.ReadConfig(settings);

    [Fact]
    public void Absent_keys_change_nothing_and_a_bad_record_skips_only_itself()
    {
        int perDay = PerksState.PerksPerDay;
        LevelsContainer.useOldLevels = false;
        App.WeekdaysForcePromo = [];
        Apply();
        Assert.True(LevelsContainer.useOldLevels);
        Assert.Equal([0, 1, 5, 6], App.WeekdaysForcePromo);
        Assert.Equal(perDay, PerksState.PerksPerDay);
        Assert.Equal("DEFSET", Profile.SettingsProfile);
        Assert.Equal(0.85f, EnemiesBalance.ENEMIES_HP_COEFFICIENT);

        settings["PERKS_PER_DAY"] = "many";
        settings["FORCE_PROMO_DAYS"] = "1,two";
        settings["SHOP_PROMOS_DATA"] = "{";
        settings["FORCE_PROMO_WEEKDAYS"] = " 2, 3 ";
        settings["PROFILE_SETTINGS_quick"] = """{"gpl_plr_spd_coef": 1.5}""";
        settings["LOCALIZATION_FIXES"] = Extensions.ScrambleZip("""{"Speed": 6}""");
        settings["MVBD"] = """
            {"MultiplayerVersionsBlocks": [
                {"StartingVersion": 1, "EndingVersion": 2000000, "BlockId": 100},
                {"StartingVersion": 500000, "EndingVersion": 3000000, "BlockId": 101},
                {"StartingVersion": 3000000, "EndingVersion": 4000000, "BlockId": 102}]}
            """;
        Profile.SettingsProfile = "quick";
        Apply();
        Assert.Equal(perDay, PerksState.PerksPerDay);
        Assert.Equal([2, 5, 10], App.DaysForcePromo);
        Assert.Equal([2, 3], App.WeekdaysForcePromo);
        Assert.Equal(1.5f, App.PlayerSpeedCoefficitent);
        Assert.Equal(6, PlayerBalance.MultiplayerGameBalance?.Speed);
        Assert.Equal(101, NetplayMultiplayerController.VersionCode); // the last block that holds the version
        Assert.Equal(3, App.RemoteConfigReader.SettingsProfile.gpl_lndg_bs); // the built-in value, as the record does not name it
        App.PlayerSpeedCoefficitent = 1;
    }

    [Theory]
    [InlineData("https://levels.example/v2/api", false, "https://levels.example/v2/handshake")]
    [InlineData("http://levels.example", false, "http://levels.example/handshake")]
    [InlineData("levels.example/api", false, "http://127.0.0.1:1/handshake")]
    [InlineData("/etc/api", false, "http://127.0.0.1:1/handshake")]
    [InlineData("ftp://levels.example/api", false, "http://127.0.0.1:1/handshake")]
    [InlineData("https://levels.example/api", true, "http://127.0.0.1:1/handshake")]
    public void A_new_server_address_counts_if_it_is_one_and_the_player_has_chosen_none(string address, bool chosen, string handshake)
    {
        if (chosen) game.UseServer("127.0.0.1:1");
        else AsyncRestCaller.API_URL = "http://127.0.0.1:1/api";
        settings["NEW_SERVER_ADDRESS"] = address;
        Apply();
        Assert.Equal(handshake, AsyncRestCaller.ModifyApiUrlEnding("handshake"));
    }

    [Fact]
    public void A_player_whose_group_has_no_settings_changes_groups_but_not_in_circles()
    {
        settings["PROFILES_CONVERSIONS"] = """{"Conversions": [{"FromProfile": "b", "ToProfile": "c"}, {"FromProfile": "c", "ToProfile": "b"}]}""";
        Profile.SettingsProfile = "b";
        Apply();
        Assert.Equal("DEFSET", Profile.SettingsProfile);

        settings["PROFILES_CONVERSIONS"] = """{"Conversions": [{"FromProfile": "MISSING", "ToProfile": "new"}]}""";
        settings["PROFILE_SETTINGS_new"] = """{"gpl_lndg_bs": 7.5, "revct": 4, "effects_hitstop": true}""";
        Profile.SettingsProfile = "gone";
        Apply();
        Assert.Equal("new", Profile.SettingsProfile);

        // The next start gets no settings for this group, but remembers them.
        settings.Clear();
        new RemoteConfigReader(App).ReadConfig(settings);
        Assert.Equal("new", Profile.SettingsProfile);
        Assert.Equal(4, PlayersTankController.REVIVES_MAX);
    }

    [Fact]
    public void Equal_weights_pick_every_group()
    {
        List<ProfileInfo> groups = [new() { Name = "a", Weight = 1 }, new() { Name = "b", Weight = 1 }, new() { Name = "never" }];
        var picked = Enumerable.Range(0, 50).Select(_ => RemoteConfigReader.SelectRandomProfile(groups)!.Name).Distinct().Order();
        Assert.Equal(["a", "b"], picked);
        Assert.Equal("never", RemoteConfigReader.SelectRandomProfile([groups[2]])!.Name);
    }

    [Theory] // hours away, old rule; losses in a row (3 before), wins in a row (1 before), progress indicator (0 before)
    [InlineData(9, false, 3, 1, 0), InlineData(9, true, 5, 0, -4), InlineData(10, false, 4, 0, -2)]
    [InlineData(30, false, 5, 0, -4), InlineData(200, true, 9, 0, -64)]
    public void Who_comes_back_after_a_while_finds_an_easier_game(double hours, bool oldRule, int fails, int wins, int indicator)
    {
        (Profile.SequentalFailsCount, Profile.SequentalWinsCount, Profile.ProgressIndicator) = (3, 1, 0);
        App.timespanSinceLastSave = TimeSpan.FromHours(hours);
        GlobalCommons.UseLegacyDifficultyDrop = oldRule;
        App.ProcessRemoteConfigLoaded();
        App.ProcessRemoteConfigLoaded(); // once per start
        GlobalCommons.UseLegacyDifficultyDrop = false;
        Assert.Equal((fails, wins, indicator), (Profile.SequentalFailsCount, Profile.SequentalWinsCount, Profile.ProgressIndicator));
    }

    [Fact]
    public void The_server_tells_the_date_and_so_the_coins_in_the_shop()
    {
        App.COIN_PACKS = "1,2,3,4";
        App.UpdateCoinPacks();
        App.COIN_PACKS = "100, 200 ,300,400,500";
        App.UpdateCoinPacks();
        Assert.Equal([100, 200, 300, 400, 500], GlobalBalance.GoldPacksAmounts);

        ShopMenuController.UseNewItemTemplates = true;
        ShopMenuController.ShopPromos = new()
        {
            PromoItems = [new() { CoinPackIndex = 1, Multiplier = 2.5f, DaysPlaying = [2] }, new() { CoinPackIndex = 9, Weekdays = [3] }],
        };
        App.WeekdaysForcePromo = App.DaysForcePromo = [];
        Profile.DateStartedPlaying = new(2026, 3, 2, 23, 0, 0);
        App.ProcessHandshakeResults(new(false, 0, "", "no answer"));
        App.ProcessHandshakeResults(new(true, 200, """{"current_ts": "1772611200", "token_ttl": 60, "country_code": "NL"}""", "")); // Wednesday, 4 March 2026
        App.COIN_PACKS = "many";
        App.CheckForcedPromoDays(); // does not apply the promotion twice, even if the packs cannot be read
        Assert.Equal([100, 400, 300, 400, 500], GlobalBalance.GoldPacksAmounts);

        App.DaysForcePromo = [2];
        App.CheckForcedPromoDays();
        Assert.Equal(2 * 900000, GlobalBalance.GoldPacksAmounts[1]);
        (ShopMenuController.ShopPromos, ShopMenuController.UseNewItemTemplates) = (null, false);
    }

    [Fact]
    public void Reports_wait_while_a_level_is_played()
    {
        var service = new Reports();
        var metrics = MetricsInitializer.Instance;
        metrics.Service = service;
        metrics.SuppressMetricsStuff = true;
        foreach (int coins in (int[])[5, 10, 20]) Profile.IncreaseMoney(coins);
        metrics.LogEvent(MetricsInitializer.MetricsEvent.failed_level);
        Assert.Empty(service.Sent);
        metrics.SuppressMetricsStuff = false;
        Assert.Equal(["earn_virtual_currency 35", "failed_level "], service.Sent.Where(line => !line.StartsWith("Total")));
    }

    /// <summary>Remote settings as a test writes them.</summary>
    internal sealed class Settings : Dictionary<string, string>, IRemoteConfigProvider
    {
        public bool RemoteSettingsFetched => true;
        public bool GetBool(string key, bool ifMissing) => bool.TryParse(this.GetValueOrDefault(key), out bool value) ? value : ifMissing;
        public int GetInt(string key, int ifMissing) => int.TryParse(this.GetValueOrDefault(key), out int value) ? value : ifMissing;
        public float GetFloat(string key, float ifMissing) => float.TryParse(this.GetValueOrDefault(key), out float value) ? value : ifMissing;
        public string GetString(string key, string ifMissing) => this.GetValueOrDefault(key) ?? ifMissing;
        public void ProcessLoadedData() { }
        public void ProcessFailsafeLoad() { }
    }

    sealed class Reports : IMetricsService
    {
        public readonly List<string> Sent = [];
        public void Start(Action<string?> ready) => ready(null);
        public void LogEvent(string name, IReadOnlyList<ParameterWrapper> parameters) =>
            Sent.Add($"{name} {parameters.FirstOrDefault()?.parameterValue}");
        public void SetUserProperty(string name, string value) => Sent.Add($"{name} {value}");
        public void CustomEvent(string name, Dictionary<string, object> parameters) { }
    }
}
