using System.Numerics;
using static Bravura.Game.AdDisplayResult;
using static Bravura.Game.PlayRewardedAdSceneController;

namespace Bravura.Tests;

public class RewardTests
{
    static string Text(string label) => Stage.Find<Label>(label)!.Text;

    static HeadlessGame InUpgrades(int levels, int seed = 1)
    {
        var game = new HeadlessGame(seed);
        game.Boot();
        Profile.LevelsCompleted = levels;
        game.VisitUpgrades();
        return game;
    }

    static void Leave(HeadlessGame game)
    {
        game.RunUntil(() => Stage.Find("BackButton") != null);
        game.Run(0.3f);
        game.Click("BackButton");
        game.WaitForScene(Scenes.SCENECODE_UPGRADES);
        Assert.Equal((Clock.UsualPhysicsStep, Vector2.Zero), (Clock.PhysicsStep, Physics.Gravity));
    }

    // --- the prize box ---

    static void OpenPrize(HeadlessGame game)
    {
        game.Click("PrizeButton");
        game.WaitForScene(Scenes.SCENECODE_PRIZE);
        game.Run(3); // it falls and comes to rest
    }

    static void Punch(HeadlessGame game, int times, float pause = 0.15f)
    {
        for (int i = 0; i < times; i++)
        {
            game.Tap(Camera.Main!.WorldToScreen(Stage.Find("Prize")!.Position));
            game.Run(pause);
        }
    }

    [Theory]
    [InlineData(1, 0.15f, 0, false, 53, "PrizePerfectUnboxing")]
    [InlineData(2, 0.15f, 0, true, 106, "PrizePerfectUnboxing")]
    [InlineData(3, 3, 0, false, 35, "PrizeBravura")]
    [InlineData(3, 3, 100, false, 238, "PrizeBravura")]
    public void Seven_punches_burst_the_prize_box_and_pay_more_while_it_flies(int seed, float pause, int income, bool doubleCoins, int coins, string praise)
    {
        using var game = InUpgrades(levels: 2, seed);
        (Profile.MaxLevelIncome, Profile.DoubleCoinsPurchased) = (income, doubleCoins);
        OpenPrize(game);
        game.Tap(new(30, 700)); // a miss
        Punch(game, 7, pause);
        game.RunUntil(() => Stage.Find("BackButton") != null);
        Assert.Equal((coins, Localized(praise)), (Profile.Money, Text("ResultsBravuraText")));
        Assert.Null(Stage.Find("RewardedAdButton"));
        game.Run(2);
        Assert.Equal((null, null), (Stage.First<PrizeCoin>(), Stage.First<PrizeParticle>()));

        Leave(game);
        Assert.StartsWith("0:29:5", Text("PrizeTimeLeftText"));
        game.Click("PrizeButton");
        game.Run(0.5f);
        Assert.Equal(Scenes.SCENECODE_UPGRADES, Stage.SceneName);
        game.Skip(TimeSpan.FromMinutes(30));
        game.Frames(1);
        Assert.Equal(Localized("PrizeReady"), Text("PrizeTimeLeftText"));
    }

    [Fact]
    public void The_prize_is_saved_together_with_its_timer_as_soon_as_it_is_paid()
    {
        using var game = InUpgrades(levels: 2);
        Profile.LastTimeGotPrize -= TimeSpan.FromHours(1);
        OpenPrize(game);
        Punch(game, 7);
        game.RunUntil(() => Profile.Money > 0);
        game.Restart();
        game.VisitUpgrades();
        Assert.Equal(53, Profile.Money);
        Assert.StartsWith("0:29:", Text("PrizeTimeLeftText"));
    }

    [Fact]
    public void An_ad_triples_the_prize()
    {
        using var game = InUpgrades(levels: 3);
        game.WaitForAd();
        OpenPrize(game);
        Punch(game, 7);
        game.RunUntil(() => Stage.Find("BackButton") != null);
        game.Click("RewardedAdButton");
        game.Watch(Finished);
        game.RunUntil(() => Stage.Find("BackButton") != null);
        Assert.Equal((159, "159", 1), (Profile.Money, Text("ProfitText"), Profile.PrizeLevel));
        Leave(game);
    }

    // --- coins for an ad ---

    [Theory, InlineData(false), InlineData(true)]
    public void The_first_box_that_is_picked_doubles_the_offered_coins(bool doubleCoins)
    {
        using var game = InUpgrades(levels: 3);
        (Profile.MaxLevelIncome, Profile.DoubleCoinsPurchased) = (1000, doubleCoins);
        game.WaitForAd();
        game.Click("RewadButtonUpg");
        game.Run(1);
        int offered = NextRewardValue;
        Assert.Contains(doubleCoins ? offered / 2 : offered, (int[])[1300, 1350, 1400, 1450, 1500]);
        Assert.Contains($"{offered} coins?", Stage.First<ConfirmationWindow>()!.Owner.Need<Label>("HeaderText").Text);
        Assert.Equal(offered, SetNextRewardValue(RewadResetLocation.Upgrades, 7));
        game.Click("YesButton");
        game.Watch(Finished);
        game.Run(1.2f);
        game.Click("Prize3Button");
        game.Click("Prize1Button");
        Leave(game);
        Assert.Equal((2 * offered, 1, 1), (Profile.Money, Profile.RewardedWatched, AdsProcessor.UpgradesMenuAdsCounter));
    }

    [Fact]
    public void After_the_first_time_not_every_box_doubles_the_coins_and_each_reward_is_saved_at_once()
    {
        using var game = InUpgrades(levels: 3);
        int factor = 2;
        for (int picks = 0; factor == 2 && picks < 30; picks++)
        {
            game.WaitForAd();
            game.Click("RewadButtonUpg");
            game.Run(1);
            var (before, offered) = (Profile.Money, NextRewardValue);
            game.Click("YesButton");
            game.Watch(Finished);
            game.Run(1.2f);
            game.Click("Prize1Button");
            game.RunUntil(() => Profile.Money > before);
            game.Restart(seed: picks);
            factor = (Profile.Money - before) / offered;
            game.VisitUpgrades();
        }
        Assert.Equal(1, factor);
    }

    [Theory]
    [InlineData(RewadResetLocation.LevelResults, Finished, false, 40, "60")]
    [InlineData(RewadResetLocation.MultiplayerResults, Finished, false, 40, "40")]
    [InlineData(RewadResetLocation.LevelResults, Skipped, false, 40, "60")]
    [InlineData(RewadResetLocation.LevelResults, Skipped, true, 0, null)]
    [InlineData(RewadResetLocation.LevelResults, Failed, false, 0, null)]
    [InlineData(RewadResetLocation.LevelResults, null, false, 0, null)]
    public void The_end_of_the_ad_decides_what_is_paid(RewadResetLocation from, AdDisplayResult? end, bool warned, int paid, string? shown)
    {
        using var game = InUpgrades(levels: 3);
        Profile.RewardedAdSkipWarningShown = warned;
        if (end != null) game.WaitForAd();
        SetNextRewardValue(from, 40);
        App.SceneToTransferTo = Scenes.SCENECODE_UPGRADES;
        game.Load(Scenes.SCENECODE_PLAYREWAD);
        if (end is { } result)
        {
            game.Watch(result);
            game.RunUntil(() => Stage.Find("BackButton") != null);
            Assert.Equal(shown, Stage.Find<Label>("ProfitText")?.Text);
            Leave(game);
        }
        else game.WaitForScene(Scenes.SCENECODE_UPGRADES);
        Assert.Equal((paid, Clock.UsualPhysicsStep), (Profile.Money, Clock.PhysicsStep));
        Assert.Equal(end == Skipped, Profile.RewardedAdSkipWarningShown);
    }

    // --- a second chance ---

    static HeadlessGame Destroyed(Action? prepare = null)
    {
        var game = new HeadlessGame();
        game.Boot();
        Profile.LevelsCompleted = 1;
        game.WaitForAd();
        prepare?.Invoke();
        game.StartLevel();
        Player.ApplyDamageAndCheckDead(1e9f, DamageTypes.bulletDamage);
        game.Run(4);
        return game;
    }

    [Theory]
    [InlineData(Finished, false, true)]
    [InlineData(Skipped, false, true)]
    [InlineData(Skipped, true, false)]
    [InlineData(Failed, false, false)]
    [InlineData(null, false, false)]
    public void A_destroyed_tank_is_revived_for_an_ad_or_the_results_open_once(AdDisplayResult? end, bool warned, bool revived)
    {
        using var game = Destroyed(() => Profile.RewardedAdSkipWarningShown = warned);
        if (end is { } result)
        {
            if (result == Failed) App.AdsProcessor!.Sdk.Failing = AdSdk.Operation.Show;
            game.Click("WatchRewadButton");
            game.Watch(result);
            game.Run(0.6f);
            if (result != Finished) game.Click("OKButton");
        }
        else game.Click("ContinueButton");
        game.Run(1);
        Assert.Equal((!revived, revived ? 0 : 1), (Player.PlayerDead, Stage.All<LevelResultsController>().Count));
        Assert.Null(Stage.First<ReviveForRewadDialogController>());
        if (!revived) return;

        Assert.Equal(PlayersTankController.REVIVES_MAX - 1, Player.RevivesLeft);
        Assert.True(new Bot(game, Bot.Skill.Expert).ClearLevel(atMost: 240).Won);
        game.RunUntil(() => Stage.First<LevelResultsController>() != null, 30);
        game.Frames(2);
        Assert.Equal(GlobalCommons.LevelResolution.Completed, App.lastLevelResolution);
    }

    [Fact]
    public void Enter_never_gives_a_level_up_but_Escape_does()
    {
        using var game = Destroyed();
        game.Press(Key.Enter);
        game.Run(1);
        Assert.NotNull(Stage.First<ReviveForRewadDialogController>());
        game.Press(Key.Escape);
        game.Run(1);
        Assert.Null(Stage.First<ReviveForRewadDialogController>());
    }

    [Fact]
    public void The_revivals_of_a_level_run_out()
    {
        using var game = Destroyed();
        for (int i = 0; i < PlayersTankController.REVIVES_MAX; i++)
        {
            game.WaitForAd();
            game.Click("WatchRewadButton");
            game.Watch(Finished);
            game.RunUntil(() => !Player.PlayerDead);
            game.RunUntil(() => Player.ApplyDamageAndCheckDead(1e9f, DamageTypes.bulletDamage));
            game.Run(4);
        }
        Assert.Null(Stage.First<ReviveForRewadDialogController>());
        Assert.NotNull(Stage.First<LevelResultsController>());
    }

    [Fact]
    public void A_revival_or_a_new_level_behind_another_window_begins_paused()
    {
        using var game = Destroyed();
        game.Click("WatchRewadButton");
        GameLoop.TellFocused(false);
        game.Watch(Finished);
        game.Run(1);
        Assert.Equal((false, true), (Player.PlayerDead, Gameplay.GamePaused));

        game.StartLevel();
        game.Run(1);
        Assert.True(Gameplay.GamePaused);
        game.Click("ResumeButton"); // some desktops let a click through without giving the focus
        game.Run(1);
        Assert.False(Gameplay.GamePaused);
    }

    [Theory]
    [InlineData(GameplayMode.RegularLevel, 1, false), InlineData(GameplayMode.ArenaLevel, 2, true), InlineData(GameplayMode.EditorLevel, 0, true)]
    [InlineData(GameplayMode.SurvivalLevel, 9, false), InlineData(GameplayMode.TutorialLevel, 9, false), InlineData(GameplayMode.SkirmishLevel, 9, false)]
    public void Mode_and_failures_decide_on_a_second_chance(GameplayMode mode, int failures, bool offered)
    {
        using var game = new HeadlessGame();
        AdsProcessor.ReviveRewadFailCountRequirement = 2;
        Assert.Equal(offered, ReviveForRewadDialogController.IsModeEligibleForRevive(mode, failures));
    }

    // --- the makers' message ---

    [Theory]
    [InlineData(100, "https://example.org/maze", "YesButton YesButton", 500)]
    [InlineData(100, "https://example.org/maze", "NoButton", 0)]
    [InlineData(100, "", "YesButton", 0)]
    [InlineData(0, "", "", 0)]
    public void A_message_of_the_makers_comes_once_and_pays_for_a_visit(int chance, string page, string taps, int coins)
    {
        using var game = new HeadlessGame();
        Device.Language = SystemLanguage.English;
        List<string> opened = [];
        Device.OpenAddress = address =>
        {
            opened.Add(address);
            return true;
        };
        DataFolder.Write("settings.json", $$"""
            { "COMMUNITY_MSG": { "Id": 7, "ChancePercent": {{chance}}, "OffenderUrl": "{{page}}", "CoinsReward": 500,
              "CoinsRewardRequiresPositiveAction": true, "Localizations": [{ "Language": 10, "BodyText": "Build a maze!" }] } }
            """);
        game.Boot();
        foreach (var button in taps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            game.Run(1);
            game.Click(button);
        }
        Assert.Equal(coins > 0 ? [page] : [], opened);

        game.Restart();
        game.Run(1);
        Assert.Equal((coins, true, null), (Profile.Money, Profile.WasCommunityDialogShown(7), Stage.First<CommunityHelpDialogController>()));
    }
}
