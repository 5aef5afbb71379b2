namespace Bravura.Tests;

/// <summary>Whatever stands in the settings file, the game starts and plays.</summary>
public class SettingsFileTests
{
    const string Good = """{"PERKS_PER_DAY": 8}""";

    [Theory]
    [InlineData("""{"PROFILES_CONVERSIONS":{"Conversions":null}}""")]
    [InlineData("""{"PROFILES_SETTINGS":{"Profiles":[null,null]}}""")]
    [InlineData("""{"PROFILES_ADS":{"Profiles":[{"Name":"a","Weight":2000000000},{"Name":"b","Weight":2000000000}]}}""")]
    [InlineData("""{"SHOP_NEWITEMS":true,"SHOP_PROMOS_DATA":{"PromoItems":null}}""")]
    [InlineData("""{"DAMAGEMULTIPLIER_MAX":0}""")]
    [InlineData("null")]
    public void Nonsense_in_the_settings_file_does_not_stop_the_game(string file)
    {
        using var game = new HeadlessGame();
        DataFolder.Write("settings.json", file);
        game.StartLevel();
    }

    [Fact]
    public void A_bad_value_skips_only_itself()
    {
        using var game = new HeadlessGame();
        var (perDay, rage) = (PerksState.PerksPerDay, PerksState.RageMultiplier);
        DataFolder.Write("settings.json", $$"""
            {"PERKS_PER_DAY": "many", "PERKS_RAGE_MULTIPLIER": [], "REMOVE_TANKMAN": 7, "PERKS_PER_REWARD": "9",
             "LOCALIZATION_FIXES": {{Json.Write(Extensions.ScrambleZip("""{"WDC": null}"""))}}}
            """);
        game.Boot();
        Assert.Equal((perDay, rage, false, 9),
            (PerksState.PerksPerDay, PerksState.RageMultiplier, LevelResultsController.REMOVE_TANKMAN, PerksState.PerksPerRewad));
        Assert.NotNull((PlayerBalance.MultiplayerGameBalance ?? new()).WDC);
    }

    [Fact]
    public void A_misspelled_setting_is_named()
    {
        using var game = new HeadlessGame();
        DataFolder.Write("settings.json", """{"PERKS_PER_DAI": 8, "PERKS_PER_DAY": 8}""");
        List<string> told = [];
        void Hear(bool isError, string text) => told.Add(text);
        Log.Written += Hear;
        game.Boot();
        Log.Written -= Hear;
        Assert.Equal("settings.json: PERKS_PER_DAI is not used", Assert.Single(told, text => text.Contains("settings.json")));
    }

    [Theory] // perks a day, and whether the new player was reported and given the first values of his group
    [InlineData(true, Good, 8, true), InlineData(false, Good, 8, true), InlineData(true, "{", 3, true), InlineData(false, "{", 3, false)]
    public void Both_providers_of_settings_read_the_same_file(bool usual, string file, int perks, bool welcomed)
    {
        using var game = new HeadlessGame();
        GlobalCommons.useMetricsRemoteSettings = usual;
        DataFolder.Write("settings.json", file);
        game.Boot();
        Assert.Equal((usual, perks, "BRISK", !welcomed), (App.RemoteConfigProvider is MetricsRemoteConfigProcessor,
            PerksState.PerksPerDay, Profile.SettingsProfile, GlobalCommons.ReportPlayersProfileOnInit));
    }

    [Fact]
    public void Developers_are_told_of_a_bad_value_and_still_reach_the_menu()
    {
        using var game = new HeadlessGame();
        GlobalCommons.StartedInDevMode = true;
        DataFolder.Write("settings.json", """{"PERKS_PER_REWARD": "many", "PERKS_PER_DAY": 8}""");
        game.Expect("PERKS_PER_REWARD");
        game.Boot();
        Assert.Equal(3, PerksState.PerksPerDay);
    }

    [Fact]
    public void Without_a_list_of_groups_the_built_in_one_counts()
    {
        using var game = new HeadlessGame();
        DataFolder.Write("settings.json", """{"PROFILES_SETTINGS": "", "PROFILE_SETTINGS_DEFSET": {"revct": 7}}""");
        game.Boot();
        App.RemoteConfigReader.ReadConfig(App.RemoteConfigProvider); // as at the second start
        Assert.NotEqual(7, PlayersTankController.REVIVES_MAX);
    }

    [Fact]
    public void Who_comes_back_the_next_day_gets_perks_and_an_easier_game()
    {
        using var game = new HeadlessGame();
        game.Boot();
        (Profile.Perks, Profile.ProgressIndicator, Profile.LastTimeGotDailyStuff) = (0, 10, Clock.Now);
        App.SaveGame();
        const int ClockAhead = 365 * 24; // for one start
        foreach (var (hours, days, indicator) in new[] { (0, 0, 10), (30, 1, 6), (ClockAhead, 2, 2), (-ClockAhead, 2, 2), (30, 3, -2) })
        {
            game.Skip(TimeSpan.FromHours(hours));
            game.Restart();
            Assert.Equal((days * PerksState.PerksPerDay, indicator), (Profile.Perks, Profile.ProgressIndicator));
            App.SaveGame();
        }
    }
}
