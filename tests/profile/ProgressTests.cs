using static Bravura.Game.AchievementsTracker.Achievement;
using static Bravura.Game.GameStatistics.Stat;

namespace Bravura.Tests;

/// <summary>What play adds to the player's profile.</summary>
public sealed class ProgressTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly GlobalGameStats player;

    public ProgressTests()
    {
        game.Load(Scenes.SCENECODE_GAMELOADING);
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
        player = Profile;
    }

    public void Dispose()
    {
        GameplayCommons.instance = null;
        game.Dispose();
    }

    /// <summary>A level's hub that is not itself alive in the scene.</summary>
    static GameStatistics BeginLevel()
    {
        var state = new LevelStateController { currentGameStats = new() };
        var hub = new GameplayCommons { levelStateController = state };
        _ = new SceneObject("Hub") { hub, state };
        GameplayCommons.instance = hub;
        return state.currentGameStats.GameStatistics;
    }

    [Fact]
    public void The_perks_and_the_easing_of_each_day_stay_though_he_only_looks_at_the_main_menu()
    {
        App.SaveGame();
        var (perks, difficulty) = (player.Perks, player.ProgressIndicator);
        for (int day = 1; day <= 2; day++)
        {
            game.Skip(TimeSpan.FromDays(1));
            game.Restart();
            Assert.Equal((perks + day * PerksState.PerksPerDay, difficulty - day * 4), (Profile.Perks, Profile.ProgressIndicator));
        }
    }

    [Fact]
    public void Whoever_starts_on_a_new_day_learns_that_the_disk_is_full()
    {
        App.SaveGame();
        Directory.CreateDirectory(DataFolder.In("kvsd.dat.new"));
        game.Skip(TimeSpan.FromDays(1));
        game.Restart();
        game.RunUntil(() => SimpleUIMessageController.Active);
    }

    [Fact]
    public void A_statistic_counts_for_the_player_the_level_and_his_achievements()
    {
        var level = BeginLevel();
        player.GameStatistics.StatsValues[(int)TanksDestroyed] = 90;

        player.GameStatistics.IncreaseStat(TanksDestroyed, 510);

        Assert.Equal((600, 510), (player.GameStatistics.GetStat(TanksDestroyed), level.GetStat(TanksDestroyed)));
        Assert.Equal(2, player.AchievementsTracker.GetAchievementLevel(TanksDestroyer));
        Assert.Single(Stage.All<NewAchievementPlate>());
    }

    [Fact]
    public void Medals_won_together_do_not_cover_each_other()
    {
        BeginLevel();
        player.GameStatistics.IncreaseStat(TanksDestroyed, 100);
        game.Run(0.5f);
        player.GameStatistics.IncreaseStat(TowersDestroyed, 10);
        player.GameStatistics.IncreaseStat(BarrelsExploded, 15);
        game.Run(0.5f);
        Assert.Equal(3, Stage.All<NewAchievementPlate>().Select(plate => plate.Owner.Need<Rect>().Position.Y).Distinct().Count());
    }

    [Fact]
    public void Online_matches_pay_but_do_not_count_for_statistics()
    {
        var level = BeginLevel();
        App.gameplayMode = GameplayMode.SkirmishLevel;
        player.IncreaseMoney(70);
        player.GameStatistics.IncreaseStat(TanksDestroyed, 1000);
        Assert.Equal((70, 0, 0), (player.Money, player.GameStatistics.GetStat(TotalMoneyCollected), level.GetStat(TanksDestroyed)));
        Assert.Equal(0, player.AchievementsTracker.GetAchievementLevel(TanksDestroyer));
    }

    [Fact]
    public void A_little_target_pays_and_the_next_one_begins()
    {
        var level = BeginLevel();
        player.MaxLevelIncome = 100;
        player.GameStatistics.IncreaseStat(CoinsCollected, 45);

        Assert.True(player.LittleTargetsTracker.ProcessAfterLevelCheck());

        Assert.Equal(50, player.Money);
        Assert.Equal((new(LittleTarget.TargetTypes.DestroySpawners, 1), 0),
            (player.LittleTargetsTracker.CurrentTarget, player.LittleTargetsTracker.CurrentTargetValue));
        Assert.InRange(player.LittleTargetsTracker.CurrentLittleTargetCoinsBonus, 133, 166);
        int thirdRound = 2 * Enum.GetValues<LittleTarget.TargetTypes>().Length;
        Assert.Equal(new(LittleTarget.TargetTypes.CollectCoins, 90), player.LittleTargetsTracker.GetLittleTargetForIndex(thirdRound));
        Assert.False(player.LittleTargetsTracker.ProcessAfterLevelCheck());
    }

    [Fact]
    public void Each_little_target_has_words_and_a_picture()
    {
        game.StartLevel();
        foreach (var _ in Enum.GetValues<LittleTarget.TargetTypes>())
        {
            Templates.CurrentTargetController.Spawn(Screens.Root);
            game.Frames(2); // a missing text or picture is logged as an error
            player.LittleTargetsTracker.CurrentTargetIndex++;
        }
    }

    [Theory]
    [InlineData(45, 5, 1)]
    [InlineData(97, 3, 3)]
    [InlineData(991, 9, 5)] // 99.1 percent rounds up
    [InlineData(0, 0, 0)]
    public void A_good_aim_makes_a_marksman(int hits, int misses, int expected)
    {
        var level = BeginLevel();
        Gameplay.playersTankController = new();
        (level.StatsValues[(int)TimesHit], level.StatsValues[(int)TimesMissed]) = (hits, misses);
        player.AchievementsTracker.CheckAchievement(Marksman);
        Assert.Equal(expected, player.AchievementsTracker.GetAchievementLevel(Marksman));
    }
}
