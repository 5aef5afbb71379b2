namespace Bravura.Tests;

/// <summary>The window may close at any moment. What was chosen and earned until then stays, and nothing is paid twice.</summary>
public sealed class ClosedWindowTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    void CloseAndStart()
    {
        GameLoop.TellClosing();
        game.Restart();
    }

    // --- what was chosen ---

    [Fact]
    public void Muting_settings_and_colours_stay_when_the_window_closes()
    {
        game.Boot();
        Profile.tutorialCompleted = true;
        game.Load(Scenes.SCENECODE_MAINMENU);
        game.Run(1);
        game.TapOnTop("MuteSoundButton");
        game.TapOnTop("MuteMusicButton");
        CloseAndStart();
        Assert.Equal((true, true), (SoundManager.soundMuted, SoundManager.musicMuted));

        game.TapOnTop("SettingsButton");
        game.TapOnTop("ScreenShakeButton");
        CloseAndStart();
        Assert.False(Profile.ScreenShakeEnabled);

        foreach (string button in (string[])["SettingsButton", "ControlsButton", "ControlsSwitchButton", "SetupArcadeControlsButton", "AutoAimButton"])
            game.TapOnTop(button);
        CloseAndStart();
        Assert.Equal((true, false), (Profile.SimpleControlsChosen, Profile.AutoAimEnabled));

        TankColorsMenuContoller.ShowMenu();
        game.Run(0.3f);
        game.Tap(Stage.Find("BodyColorSelector")!.Need<Rect>("PredefinedColorButton1").ScreenPosition);
        CloseAndStart();
        Assert.Equal("#F35467", Profile.PlayersTankBodyColor);
    }

    [Fact]
    public void The_question_for_the_look_comes_at_each_start_until_it_is_answered()
    {
        for (int start = 0; start < 3; start++)
        {
            game.Restart(untilMenu: false, beforeStart: () => TankGame.TiltedAtStart = null);
            game.WaitForScene(Scenes.SCENECODE_GRAPHICSMODESELECTION);
            game.Run(1);
            GameLoop.TellClosing();
        }
        game.Click("3DModeButton");
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        game.Restart(untilMenu: false, beforeStart: () => TankGame.TiltedAtStart = null);
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        Assert.True(TiltedLook);
    }

    // --- what was earned ---

    [Theory, InlineData(false), InlineData(true)]
    public void A_victory_counts_though_the_window_closes_before_its_results(bool pausedInThatFrame)
    {
        game.StartLevel("9999999", "9400900", "9999999");
        Gameplay.levelGoalTransform = null;
        Gameplay.enemiesTracker.AllEnemies.Clear();
        BonusesSpawner.SpawnCoinsBonus(new(4, 2, 0), 5, increaseCoinCount: false);
        if (pausedInThatFrame) Gameplay.TogglePause();
        game.Frames(2);
        CloseAndStart();
        Assert.Equal(1, Profile.LevelsCompleted);
        Assert.InRange(Profile.Money, 1, 1000);
    }

    [Theory, InlineData(GameplayMode.SurvivalLevel, 0.5f), InlineData(GameplayMode.RegularLevel, 3)]
    public void A_defeat_pays_though_the_window_closes_before_its_results(GameplayMode mode, float secondsLater)
    {
        game.Boot();
        Profile.LevelsCompleted = 20;
        game.StartLevel(1, mode);
        Gameplay.levelStateController.currentGameStats.PickupMoney(77, showUIText: false);
        Player.ApplyDamageAndCheckDead(float.MaxValue, DamageTypes.bulletDamage);
        game.Run(secondsLater);
        Assert.Equal(mode == GameplayMode.RegularLevel, Stage.First<ReviveForRewadDialogController>() != null);
        CloseAndStart();
        Assert.Equal(77, Profile.Money);
    }

    [Fact]
    public void A_defeat_pays_though_the_window_closes_in_the_frame_in_which_its_results_open()
    {
        game.StartLevel("9999999", "9400009", "9999999");
        Gameplay.levelStateController.currentGameStats.PickupMoney(77, showUIText: false);
        Player.ApplyDamageAndCheckDead(float.MaxValue, DamageTypes.bulletDamage);
        game.WaitForResults();
        CloseAndStart();
        Assert.Equal(77, Profile.Money);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Medals_and_switches_stay_though_the_window_closes_in_a_level_or_on_the_way_out(bool leaves)
    {
        game.StartLevel(9);
        game.Run(8);
        game.Click("EnemiesVisionButton");
        for (int i = 0; i < 100; i++) Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.TanksDestroyed);
        if (leaves)
        {
            Gameplay.TogglePause();
            game.Run(0.5f);
            game.Click("RestartButton");
            game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_LOADING);
        }
        CloseAndStart();
        Assert.Equal((true, 1), (Profile.EnableEnemiesVisionIndication, Profile.AchievementsTracker.AllAchievementLevels[0]));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_perk_is_given_back_with_its_fight(bool picked)
    {
        game.Boot();
        Profile.LevelsCompleted = 20;
        App.SaveGame();
        int before = Profile.Perks;
        game.StartLevel(21, untilBuilt: false);
        game.RunUntil(() => PerkSelectionDialogController.DialogIsOpen);
        game.Run(0.5f);
        game.Click("SelectPerkButton");
        if (picked) Stage.First<PerkSelectionDialogController>()!.OnPerkSelected(PerksState.PerkType.ArmorUp);
        game.Run(1);
        Assert.Equal((before - 1, !picked), (Profile.Perks, PerkSelectionDialogController.DialogIsOpen));
        CloseAndStart();
        Assert.Equal(before, Profile.Perks);
    }

    [Fact]
    public void A_survival_score_is_on_its_board_though_the_window_closes_before_the_results()
    {
        game.Boot();
        SocialWorker.instance!.ProcessAuth();
        game.RunUntil(() => SocialWorker.SocialAuthenticated);
        game.StartLevel(1, GameplayMode.SurvivalLevel);
        Gameplay.levelStateController.currentGameStats.GameStatistics.IncreaseStat(GameStatistics.Stat.TanksDestroyed);
        Player.ApplyDamageAndCheckDead(float.MaxValue, DamageTypes.bulletDamage);
        game.Run(0.5f);
        CloseAndStart();
        game.RunUntil(() => SocialWorker.SocialAuthenticated);
        Assert.Equal(1, ((LocalGamesService)SocialWorker.instance!.Service).Board(SocialWorker.SurvivalBoard)[0].Points);
    }

    [Fact]
    public void The_coins_for_an_ad_are_paid_before_a_box_is_picked_and_the_rest_at_the_pick()
    {
        game.Boot();
        for (int picks = 0; picks < 2; picks++)
        {
            Profile.LevelsCompleted = 3;
            game.WaitForAd();
            int before = Profile.Money, offered = PlayRewardedAdSceneController.SetNextRewardValue(PlayRewardedAdSceneController.RewadResetLocation.Upgrades);
            game.Load(Scenes.SCENECODE_PLAYREWAD);
            game.Watch(AdDisplayResult.Finished);
            if (picks == 1)
            {
                game.Run(1.2f);
                game.Click("Prize1Button");
            }
            CloseAndStart();
            Assert.Equal(before + (1 + picks) * offered, Profile.Money);
        }
    }

    [Fact]
    public void A_makers_message_comes_again_until_its_coins_are_paid()
    {
        Device.Language = SystemLanguage.English;
        DataFolder.Write("settings.json", """
            { "COMMUNITY_MSG": { "Id": 7, "ChancePercent": 100, "CoinsReward": 500, "Localizations": [{ "Language": 10, "BodyText": "Thanks!" }] } }
            """);
        game.Boot();
        game.Run(1);
        CloseAndStart();
        game.Run(1);
        game.Click("YesButton");
        CloseAndStart();
        game.Run(1);
        Assert.Equal((500, null), (Profile.Money, Stage.First<CommunityHelpDialogController>()));
    }

    [Fact]
    public void The_finale_comes_at_the_next_start_if_the_window_closes_before_it()
    {
        game.Boot();
        Profile.LevelsCompleted = LevelsContainer.LevelsCount - 1;
        App.levelsContainer.oldAllLevels.allLevels[^1] = ["9999", "9409", "9999"];
        game.StartLevel(LevelsContainer.LevelsCount);
        game.RunUntil(() => Stage.First<LevelResultsController>() != null);
        game.Frames(2);
        GameLoop.TellClosing();
        game.Restart(untilMenu: false);
        game.WaitForScene(Scenes.SCENECODE_ALLLEVELSCOMPLETE);
        CloseAndStart(); // up to the menu
        Assert.Equal(LevelsContainer.LevelsCount, Profile.LevelsCompleted);
    }
}
