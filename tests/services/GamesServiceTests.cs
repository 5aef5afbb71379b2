using System.Text;
using static Bravura.Game.LocalGamesService;

namespace Bravura.Tests;

public sealed class GamesServiceTests : IDisposable
{
    readonly HeadlessGame game = new();

    public GamesServiceTests() => game.Boot();
    public void Dispose() => game.Dispose();

    static LocalGamesService Service => (LocalGamesService)SocialWorker.instance!.Service;
    static GamesSaveManager Cloud => (GamesSaveManager)App.CloudSavegameManager!;
    static string Slot => SlotFile("saveData");

    void SignIn()
    {
        Profile.DidLoginWithSocialService = true;
        SocialWorker.instance!.ProcessAuth();
        game.RunUntil(() => SocialWorker.SocialAuthenticated);
    }

    /// <summary>Opens the cloud's menu, presses "save" or "restore" and answers the question.</summary>
    void Transfer(string button, string answer = "YesButton")
    {
        game.Click("ICloudButton");
        game.Run(1);
        game.Click(button);
        game.Click(answer);
    }

    [Fact]
    public void The_first_sign_in_explains_itself_and_its_nickname_stays()
    {
        game.Click("ICloudButton");
        game.Run(1);
        Assert.False(SocialWorker.SocialAuthenticationInProgress);
        Service.Mood = Temper.Fails;
        game.Read("LogInToSocialServices");
        game.Read("FailedSocialLogin");
        Assert.Null(SocialWorker.SocialNickname);

        Service.Mood = Temper.Answers;
        game.Click("ICloudButton");
        game.Read("LogInToSocialServices");
        game.Read("SuccessfulSocialLogin");
        string nickname = SocialWorker.SocialNickname!;
        Assert.Equal(nickname, Profile.MultiplayerNickname);

        game.Restart();
        game.RunUntil(() => SocialWorker.SocialAuthenticated, atMost: 3);
        Assert.Equal(nickname, SocialWorker.SocialNickname);
        Assert.False(SimpleUIMessageController.Active);
    }

    [Fact]
    public void A_button_pressed_while_the_service_is_silent_says_so()
    {
        (Profile.DidLoginWithSocialService, Service.Mood) = (true, Temper.Silent);
        game.Click("ICloudButton");
        game.Read("LogInInitiatedMsg");
        game.Click("ICloudButton");
        Assert.Equal("Signing in to PlayServices…", game.ReadMessage());
    }

    [Theory]
    [InlineData(12, 10, false, true), InlineData(24, 10, false, true)]
    [InlineData(0, 10, false, false), InlineData(18, 10, false, false), InlineData(12, 9, false, false), InlineData(12, 10, true, false)]
    public void Every_twelfth_start_recommends_the_cloud_once_to_who_has_something_to_lose(int starts, int levels, bool uploaded, bool told)
    {
        (Profile.TimesStartedGame, Profile.LevelsCompleted, Profile.DidSaveToCloud, Profile.WeaponsLevels[1]) = (starts, levels, uploaded, 1);
        game.Load(Scenes.SCENECODE_MAINMENU);
        if (told)
        {
            game.Read("CloudSaveTutorial");
            game.Load(Scenes.SCENECODE_MAINMENU);
        }
        game.Run(1);
        Assert.False(SimpleUIMessageController.Active);
    }

    [Fact]
    public void The_boards_keep_the_best_scores_of_who_is_signed_in()
    {
        var worker = SocialWorker.instance!;
        Profile.IntHiScore = 999;
        worker.ReportHiScore();
        SignIn();
        foreach (int score in (int[])[10, 70, 30, 70, 20, 50, 40])
        {
            Profile.IntHiScore = score;
            worker.ReportHiScore();
            Service.ReportScore(SocialWorker.SurvivalBoard, score, _ => { });
        }
        foreach (var achievement in Enum.GetValues<AchievementsTracker.Achievement>()) worker.ReportAchievement(achievement);
        game.Run(1);
        Assert.Equal(5, Service.SignedIn!.Achievements.Count);

        game.Load(Scenes.SCENECODE_UPGRADES);
        game.Run(0.5f);
        Stage.Find<Button>("GamesButton")!.Click();
        Assert.Equal(["70", "50", "40", "30", "20"], Points("SurvivalBoard"));
        Assert.Equal(["70"], Points("HiScoreBoard")); // one entry, as this score is a running total
        Assert.True(UpgradesMenuController.IsMessageOpen); // so that no coins fly over the boards

        static IEnumerable<string> Points(string board) =>
            Stage.Find(board)!.Children.Where(row => row.Name == "Points").Select(row => row.Need<Label>().Text);
    }

    [Fact]
    public void A_restore_brings_back_what_was_uploaded_but_not_the_settings_of_the_device()
    {
        SignIn();
        (Profile.Money, Profile.LevelsCompleted) = (1234, 12);
        Transfer("SaveButton");
        game.Read("MessageCloudSaveSuccess");
        Assert.True(Profile.DidSaveToCloud);

        (Profile.Money, Profile.LevelsCompleted, Profile.StaticMovementPadPositionX) = (5, 13, 77);
        DataFolder.Write("kvsd.dat", SavegameFormat.Write(App.GetSavegameData())); // from another computer, where the game is open too
        Transfer("RestoreButton");
        Assert.Equal(($"12/{LevelsContainer.LevelsCount}", $"13/{LevelsContainer.LevelsCount}"),
            (Stage.Find<Label>("iCloudLevelsCompletedText")!.Text, Stage.Find<Label>("LocalLevelsCompletedText")!.Text));
        game.Read("MessageCloudLoadSuccess");
        game.Restart();
        Assert.Equal((1234, 12, 77), (Profile.Money, Profile.LevelsCompleted, Profile.StaticMovementPadPositionX));
    }

    [Theory, InlineData("SaveButton"), InlineData("RestoreButton")]
    public void No_to_the_question_leaves_both_copies_alone(string button)
    {
        SignIn();
        string copy = App.GetSavegameDataString();
        DataFolder.Write(Slot, copy);
        Profile.Money = 5;
        Transfer(button, "NoButton");
        game.Run(2);
        Assert.Equal((5, copy), (Profile.Money, DataFolder.ReadText(Slot)));
    }

    [Theory, InlineData(SystemLanguage.German), InlineData(null)]
    public void After_a_restore_the_menu_is_that_of_the_restored_game(SystemLanguage? chosen)
    {
        var texts = LocalizationManager.Instance;
        var unchosen = texts.CurrentLanguage;
        SignIn();
        (Profile.TutorialCompleted, Profile.PerspectiveModeEnabled, Profile.CustomSelectedLanguage) = (true, true, (int?)chosen);
        DataFolder.Write(Slot, App.GetSavegameDataString());
        (Profile.TutorialCompleted, Profile.PerspectiveModeEnabled) = (false, false);
        texts.SetCurrentLanguage(texts.GetAvailableLanguages().IndexOf(SystemLanguage.Dutch));

        Transfer("RestoreButton");
        game.Read("MessageCloudLoadSuccess");
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        Assert.NotNull(Stage.Find<Button>("SettingsButton"));
        Assert.Equal((chosen ?? unchosen, true), (texts.CurrentLanguage, TiltedLook));
    }

    [Theory, InlineData("~/Sync/tanks", true), InlineData("~", true), InlineData("~tanks", false)]
    public void A_tilde_in_the_cloud_folder_is_the_home_folder(string folder, bool atHome)
    {
        CloudFolder = folder;
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        Assert.Equal(Path.Join(atHome ? home + folder[1..] : DataFolder.In(folder), "saveData"), DataFolder.In(Slot));
    }

    [Theory]
    [InlineData("none"), InlineData("garbage"), InlineData("newer"), InlineData("without coins"), InlineData("without weapons")]
    public void A_copy_that_cannot_be_restored_changes_nothing_and_says_so(string copy)
    {
        SignIn();
        var saved = App.GetSavegameData();
        if (copy == "newer") saved.Write("GameVersion", 2);
        if (copy == "without coins") saved.Write("money", "many");
        if (copy == "without weapons") saved.Write("weaponsLevels", "all");
        if (copy != "none") DataFolder.Write(Slot, copy == "garbage" ? "AAEC" : Convert.ToBase64String(SavegameFormat.Write(saved)));

        Profile.LevelsCompleted = 7;
        Transfer("RestoreButton");
        Assert.Equal(copy switch { "none" => "empty", "newer" => "0", _ => "?" }, Stage.Find<Label>("iCloudCoinsText")!.Text);
        game.Read("MessageCloudLoadFailed");
        Assert.Equal(7, Profile.LevelsCompleted);
        Assert.NotNull(Stage.Find("ICloudMenu"));
    }

    [Fact]
    public void An_upload_that_fails_does_not_count_and_silence_closes_the_menu_after_15_seconds()
    {
        SignIn();
        CloudFolder = "kvsd.dat/cloud"; // no folder can be there
        App.SaveGame();
        Transfer("SaveButton");
        game.Read("MessageCloudSaveFailed");
        Assert.False(Profile.DidSaveToCloud);

        Service.Mood = Temper.Silent;
        game.Click("SaveButton");
        game.Click("YesButton");
        game.Run(14.8f);
        game.Click("AutosaveButton");
        Assert.False(Profile.AutosaveEnabled);
        Assert.NotNull(Stage.Find("WaitCover"));
        game.Run(0.3f);
        Assert.Null(Stage.Find("ICloudMenu"));
        game.Read("MessageCloudSaveTimeout");
        Assert.True(Cloud.OperationInProgress);
    }

    [Fact]
    public void Queued_reads_share_one_load_and_wait_during_an_upload()
    {
        SignIn();
        List<SavegameData?> answers = [];
        Cloud.SaveGame();
        Cloud.LoadCloudSaveWithCustomCallback(answers.Add);
        game.Run(2);
        Assert.Empty(answers);

        Cloud.LoadCloudSaveWithCustomCallback(answers.Add);
        Cloud.LoadCloudSaveWithCustomCallback(answers.Add);
        game.Run(2);
        Assert.Equal(3, answers.Count);
        Assert.NotNull(Assert.Single(answers.Distinct()));
    }

    [Theory]
    [InlineData(true, 3, 0, 0, 1, true), InlineData(true, 3, 0, 3600, 1, false), InlineData(true, 3, 10, 0, 1, false)]
    [InlineData(true, 3, -10, 3600, 1, true)] // left open in a menu
    [InlineData(true, 4, -10, 0, 1, false), InlineData(true, 3, 0, 0, 2, false), InlineData(false, 3, 0, 0, 1, false)]
    public void The_cloud_autosave_can_be_off_never_replaces_more_progress_and_shows_its_sign_when_done(
        bool on, int levelsInCloud, int coinsMore, int secondsPlayedMore, int gameVersion, bool overwrites)
    {
        SignIn();
        int price = PlayerBalance.WeaponsUpgradesCost[0][1];
        (Profile.LevelsCompleted, Profile.RealTimeSpentSec, Profile.GameVersion) = (levelsInCloud, secondsPlayedMore, gameVersion);
        Profile.Money = price + coinsMore + 10;
        DataFolder.Write(Slot, App.GetSavegameDataString());
        (Profile.LevelsCompleted, Profile.RealTimeSpentSec, Profile.GameVersion) = (3, 0, 1);
        (Profile.Money, Profile.WeaponsLevels[0]) = (10, 2); // what was bought counts as much as the coins for it
        Profile.AutosaveEnabled = on;
        Clock.Wall = new FrameTime(new DateTimeOffset(Clock.Now).AddHours(1));

        App.ProcessCloudAutosave();
        for (int frame = 0; frame < 120; frame++)
        {
            game.Frames(1);
            Assert.Equal(Cloud.saveSuccessful, Stage.First<SuccessfulCloudAutosaveAnimation>() != null);
        }
        var copy = SavegameFormat.Read(Convert.FromBase64String(Encoding.UTF8.GetString(DataFolder.Read(Slot)!)));
        Assert.Equal(overwrites, copy.Money == 10);
    }

    [Theory]
    [InlineData("", "I am playing Bravura Tanks. Join the battle! #korvanta", 3)]
    [InlineData("https://example.org/t", "I am playing Bravura Tanks. Join the battle! https://example.org/t #korvanta", 4)]
    public void Shared_texts_go_to_the_clipboard_with_the_link_if_there_is_one(string link, string general, int levelLines)
    {
        string clipboard = "";
        (Controls.CopyToClipboard, NativeShare.UniversalShareUrl) = (text => clipboard = text, link);
        game.Click("ShareButton");
        game.Read("SharedToClipboard");
        Assert.Equal(general, clipboard);

        NativeShare.ShareCustomLevel("Maze", "17");
        var lines = clipboard.Split(Environment.NewLine);
        Assert.Equal(("Name: Maze", "Level ID: 17", levelLines), (lines[1], lines[2], lines.Length));
    }

    [Fact]
    public void Only_web_and_mail_addresses_reach_the_system()
    {
        List<string> opened = [];
        Device.OpenAddress = address =>
        {
            opened.Add(address);
            return true;
        };
        string[] good = ["https://example.org/a?b=c", "http://example.org/", "mailto:a@example.org?subject=x%20y"];
        string[] bad = ["file:///etc/passwd", "/bin/sh", "--help", "javascript:alert(1)", "example.org", "smb://example.org/x", ""];
        foreach (var address in good.Concat(bad)) Addresses.Open(address);
        Assert.Equal(good, opened);
    }
}
