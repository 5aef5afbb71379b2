namespace Bravura.Tests;

public sealed class FinaleAndReviewTests : IDisposable
{
    const string StorePage = "https://store.example/tanks";

    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    /// <summary>Gives the scene to which the results lead.</summary>
    string Win(int level)
    {
        App.levelsContainer.oldAllLevels.allLevels[level - 1] = ["9999", "9409", "9999"];
        game.StartLevel(level);
        game.RunUntil(() => Gameplay.levelStateController.GameplayStopped);
        game.Run(4);
        return LeaveBy("ContinueButton");
    }

    string LeaveBy(string button)
    {
        string scene = Stage.SceneName;
        game.Click(button);
        game.RunUntil(() => Stage.SceneName != scene);
        game.Run(0.3f);
        return Stage.SceneName;
    }

    void Boot(int levelsCompleted)
    {
        game.Boot();
        AdsProcessor.InterstitialAdsAllowedAfterLevelFinish = false;
        (Profile.LevelsCompleted, Profile.WeaponsLevels[(int)WeaponTypes.shotgun]) = (levelsCompleted, 1);
    }

    [Fact]
    public void Only_the_first_win_of_the_last_level_ends_in_fireworks()
    {
        Boot(levelsCompleted: LevelsContainer.LevelsCount - 1);
        Assert.Equal(Scenes.SCENECODE_ALLLEVELSCOMPLETE, Win(LevelsContainer.LevelsCount));
        var waiting = Stage.First<AllLevelsCompleteSceneController>()!.Fireworks.fireworksTimestamps;
        Assert.Equal(7, waiting.Count);
        game.RunUntil(() => waiting.Count == 0, atMost: 3);
        Assert.Equal(Scenes.SCENECODE_UPGRADES, LeaveBy("ContinueButton"));
        Assert.Equal(Scenes.SCENECODE_UPGRADES, Win(LevelsContainer.LevelsCount));
    }

    [Fact]
    public void A_review_is_asked_for_once_a_run_and_only_with_a_store_page()
    {
        Boot(levelsCompleted: 3);
        Profile.AskForReviewFactor = 2;
        Assert.Equal(Scenes.SCENECODE_UPGRADES, Win(1));
        AskForReviewSceneController.StorePageAddress = StorePage;
        Assert.Equal(Scenes.SCENECODE_ASKFORREVIEW, Win(1));
        Assert.Equal(Scenes.SCENECODE_UPGRADES, LeaveBy("DoNotRateButton"));
        Assert.False(Profile.RatedGame);
        Assert.Equal(Scenes.SCENECODE_UPGRADES, Win(1));
    }

    [Theory]
    [InlineData("DoNotAskAgainCheckbox", "DoNotRateButton", null)]
    [InlineData("RateButton", "RateButton", StorePage)]
    public void Who_rates_the_game_or_ticks_the_box_is_not_asked_for_a_review_again(string first, string second, string? page)
    {
        Boot(levelsCompleted: 3);
        string? opened = null;
        (AskForReviewSceneController.StorePageAddress, Device.OpenAddress) = (StorePage, address => (opened = address) != null);
        game.Load(Scenes.SCENECODE_ASKFORREVIEW);
        game.Run(0.5f);
        game.Click(first);
        game.Run(1);
        Assert.Equal(Scenes.SCENECODE_UPGRADES, LeaveBy(second));
        Assert.Equal((true, page), (Profile.RatedGame, opened));

        (AskForReviewSceneController.ShownThisSession, Profile.AskForReviewFactor) = (false, 2); // as in a later run
        Assert.Equal(Scenes.SCENECODE_UPGRADES, Win(1));
    }
}
