using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Bravura.Tests;

/// <summary>No progress is ever lost, whatever happens to the files.</summary>
public sealed class SavegameTests : IDisposable
{
    const string File = "kvsd.dat";

    readonly HeadlessGame game = new();

    public void Dispose()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        ForgetEditorLevel();
        game.Dispose();
    }

    static void ForgetEditorLevel() =>
        (LevelEditorController.LevelToWorkWith, LevelEditorController.EditorItemMetadataItems, LevelEditorController.LevelToWorkWithPan) =
            (null, null, default);

    /// <summary>The app as it starts, up to the loaded profile.</summary>
    static GlobalGameStats Start()
    {
        Preferences.Reset();
        var app = GlobalCommons.instance = new() { globalGameStats = new() };
        app.LoadGame();
        return app.globalGameStats;
    }

    static string Everything(GlobalGameStats player) =>
        JsonSerializer.Serialize(player, new JsonSerializerOptions { IncludeFields = true, IgnoreReadOnlyProperties = true, WriteIndented = true });

    static void Save(int money)
    {
        Profile.Money = money;
        App.SaveGame();
    }

    [Theory]
    [InlineData("th-TH", "sv-SE")]
    [InlineData("sv-SE", "ar-SA")]
    public void Every_value_survives_also_under_another_culture(string savedUnder, string loadedUnder)
    {
        CultureInfo.CurrentCulture = new(savedUnder);
        var player = Start();
        int number = -3; // negative ones too: not every culture writes them alike
        foreach (var field in typeof(GlobalGameStats).GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.IsInitOnly || field.Name is nameof(player.GameVersion) or nameof(player.AskForReviewFactor)
                or nameof(player.LastTimeUsedAirstrike)) continue;
            number++;
            field.SetValue(player, field.GetValue(player) switch
            {
                int => number,
                bool on => !on,
                float => number + 0.25f,
                string => $"näme, 名 {number}",
                WeaponTypes => WeaponTypes.guidedRocket,
                int[] => Enumerable.Range(number, 16).ToArray(),
                List<int> => new List<int> { 7, number },
                DateTime => new DateTime(2024, 2, 29, 23, 59, number % 60),
                null when field.FieldType == typeof(string) => "null", // a name like any other
                null when field.FieldType == typeof(int?) => 4,
                null => new DateTime(2023, 12, 31, 0, 0, number % 60),
                _ => throw new InvalidOperationException($"How to change {field.Name}?"),
            });
        }
        for (int i = 0; i < 16; i++) player.AchievementsTracker.AllAchievementLevels[i] = i % 6;
        for (int i = 0; i < 19; i++) player.GameStatistics.StatsValues[i] = i * 1000 - 1;
        (player.LittleTargetsTracker.CurrentTargetIndex, player.LittleTargetsTracker.CurrentTargetValue,
            player.LittleTargetsTracker.CurrentLittleTargetCoinsBonus) = (9, 5, 321);
        (SoundManager.soundMuted, SoundManager.musicMuted) = (true, true);
        (LevelEditorController.LevelToWorkWith, LevelEditorController.LevelToWorkWithPan) = (["#..#", "#pe#"], new(1.5f, -2));
        LevelEditorController.EditorItemMetadataItems = [new(3) { itemChar = '\u009D', targetIds = [1, 2] }];
        App.SaveGame();

        CultureInfo.CurrentCulture = new(loadedUnder);
        (SoundManager.soundMuted, SoundManager.musicMuted) = (false, false);
        ForgetEditorLevel();
        var loaded = Start();

        (loaded.AskForReviewFactor, loaded.LastTimeUsedAirstrike) = (player.AskForReviewFactor, player.LastTimeUsedAirstrike);
        Assert.Equal(Everything(player), Everything(loaded));
        Assert.True(SoundManager.soundMuted && SoundManager.musicMuted);
        Assert.Equal(["#..#", "#pe#"], LevelEditorController.LevelToWorkWith);
        Assert.Equal(new Vector2(1.5f, -2), LevelEditorController.LevelToWorkWithPan);
        Assert.Equal([1, 2], LevelEditorController.EditorItemMetadataItems![0].targetIds);
    }

    [Fact]
    public void A_saved_game_of_the_first_version_loads()
    {
        // Holds only what every saved game has. It was not written by this code, so that any change of the format is noticed.
        DataFolder.Write(File, System.IO.File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "profile/first-version.dat")));
        var expected = new GlobalGameStats
        {
            // What older saved games lack does not always become what new players get.
            ShowNewUserLevelMenuNotification = true, DidSaveToCloud = true, ArmorUpgradeTutorialShown = true,
            PerspectiveModeEnabled = true, UseOldLevelResultsMenu = true,
            Money = 1234, LastTimeGotPrize = new(2020, 5, 6, 7, 8, 9), LittleTargetsTracker = { CurrentTargetIndex = 3, CurrentTargetValue = 2 },
        };

        var player = Start();

        (expected.PlayerID, expected.LastTimeUsedAirstrike, expected.LastTimeGotDailyStuff) =
            (player.PlayerID, player.LastTimeUsedAirstrike, player.LastTimeGotDailyStuff);
        Assert.Equal(Everything(expected), Everything(player));
    }

    [Fact]
    public void A_damaged_file_costs_no_progress()
    {
        Start();
        Save(money: 100);
        byte[] whole = DataFolder.Read(File)!;
        for (int length = 0; length < whole.Length; length += 10) Assert.ThrowsAny<Exception>(() => SavegameFormat.Read(whole[..length]));

        var oneBadValue = SavegameFormat.Read(whole);
        oneBadValue.Write("levelsCompleted", "x");
        foreach (byte[] damaged in (byte[][])[[], whole[..5000], SavegameFormat.Write(oneBadValue)])
        {
            DataFolder.Write(File, damaged);
            Assert.Equal(100, Start().Money);
            Assert.False(DataFolder.Exists(File)); // set aside
            Assert.False(App.FirstGameLaunch);
        }
    }

    [Fact]
    public void Damaged_copies_are_kept_aside_if_no_copy_can_be_read()
    {
        Start();
        Save(money: 100);
        byte[] damaged = DataFolder.Read(File)![..5000];
        DataFolder.Write(File, damaged);
        Preferences.Set("sdat", "nonsense");
        Preferences.Save();

        Assert.Equal(0, Start().Money);
        Assert.False(App.FirstGameLaunch);
        Save(money: 1);

        Assert.Equal(damaged, DataFolder.Read(File + ".damaged"));
        Assert.Equal("nonsense", Preferences.GetText("sdat.damaged"));
        Assert.Equal(1, Start().Money);
    }

    [Theory, InlineData(0), InlineData(-1)]
    public void The_later_copy_counts_when_the_file_cannot_be_written_whatever_the_clock_says(int hoursAhead)
    {
        Start();
        Save(money: 100);
        string inTheWay = DataFolder.In(File + ".new");
        Directory.CreateDirectory(inTheWay);
        game.SetClock(TimeSpan.FromHours(hoursAhead));
        Save(money: 200); // within the same second
        Assert.Equal(200, Start().Money);

        Directory.Delete(inTheWay);
        Save(money: 300);
        Preferences.Remove("sdat");
        Preferences.Save();
        Assert.Equal(300, Start().Money);
    }

    /// <summary>With a memory stick that was not there at the start, or from another computer through a synchronised folder.</summary>
    [Theory, InlineData(300, 300), InlineData(50, 100)]
    public void Of_a_saved_game_that_comes_while_the_game_runs_and_its_own_the_one_with_more_progress_stays(int coins, int kept)
    {
        Start();
        Save(money: coins);
        byte[] foreign = DataFolder.Read(File)!;
        DataFolder.Reset();
        Start();
        DataFolder.Write(File, foreign);
        Save(money: 100);
        Assert.Equal(kept, Profile.Money);
        Assert.Equal(kept, Start().Money);
    }

    [Fact]
    public void Perks_stay_though_the_same_game_was_open_longer_on_another_computer()
    {
        Start();
        Save(money: 100);
        Profile.RealTimeSpentSec = 40000;
        byte[] other = SavegameFormat.Write(App.GetSavegameData());
        Start().Perks = 9;
        Save(money: 100);
        DataFolder.Write(File, other);
        Save(money: 100);
        Assert.Equal(9, Start().Perks);
    }

    [Fact]
    public void The_game_in_a_folder_that_was_out_of_reach_is_not_lost_to_the_new_one_of_that_run()
    {
        Start();
        Save(money: 100);
        string folder = DataFolder.Path, away = folder + ".away";
        Directory.Move(folder, away);
        System.IO.File.WriteAllText(folder, "in the way");
        Start();
        App.SaveGame();
        System.IO.File.Delete(folder);
        Directory.Move(away, folder);
        Preferences.Set("anything", 1); // saves all of them, also their copy of the new game
        Preferences.Save();
        Assert.Equal(100, Start().Money);
    }

    [Fact]
    public void A_cloud_copy_brings_progress_but_not_another_devices_settings()
    {
        var player = Start();
        (player.Money, player.PlayerID, player.LevelShareNickname, player.StaticMovementPadPositionX, player.ControlsSensitivityCoefficient) =
            (500, "DCLOUD", "Far", 77, 0.4f);
        LevelEditorController.LevelToWorkWith = ["far"];
        var cloud = SavegameFormat.Read(Convert.FromBase64String(App.GetSavegameDataString()));
        player.GameVersion = 2;
        var tooNew = App.GetSavegameData();

        App.globalGameStats = player = new() { DoubleCoinsPurchased = true, LevelShareNickname = "Near" };
        LevelEditorController.LevelToWorkWith = ["near"];
        Assert.False(App.ProceedWithGameLoad(tooNew, cloudLoading: true));
        Assert.Equal(0, player.Money);
        Assert.True(App.ProceedWithGameLoad(cloud, cloudLoading: true));

        Assert.Equal((500, "DCLOUD", "Near", -1, 0.7f), (player.Money, player.PlayerID, player.LevelShareNickname,
            player.StaticMovementPadPositionX, player.ControlsSensitivityCoefficient));
        Assert.Equal(["near"], LevelEditorController.LevelToWorkWith);
        Assert.True(player.DoubleCoinsPurchased); // what was bought stays bought
        Assert.Null(App.timespanSinceLastSave);
    }

    [Fact]
    public void A_flipped_bit_in_the_saved_game_never_changes_what_is_loaded()
    {
        Start().LevelShareNickname = "Tanker";
        Save(money: 100);
        var saved = App.GetSavegameData();
        byte[] whole = DataFolder.Read(File)!;
        string[] unsteady = [EncryptString.Encrypt("SaveTime"), EncryptString.Encrypt("RealTimeSpentSec")];
        var dice = new Random(1);
        for (int i = 0; i < 400; i++)
        {
            byte[] damaged = [.. whole];
            damaged[dice.Next(whole.Length)] ^= (byte)(1 << dice.Next(8));
            DataFolder.Write(File, damaged);
            Start();
            Assert.Empty(App.GetSavegameData().GetData().Except(saved.GetData()).Where(it => !unsteady.Contains(it.Key))
                .Select(it => EncryptString.Decrypt(it.Key)));
        }
    }

    [Theory, InlineData("money", false), InlineData("PlayerID", false), InlineData("AdsProfile", true)]
    public void In_a_saved_game_only_the_names_of_groups_may_be_null(string key, bool loads)
    {
        Start();
        var saved = App.GetSavegameData();
        saved.Write<string?>(key, null);
        Assert.Equal(loads, App.ProceedWithGameLoad(saved, cloudLoading: false));
    }
}
