using System.Numerics;

namespace Bravura.Tests;

public sealed class MenuTests : IDisposable
{
    readonly HeadlessGame game = new();

    public MenuTests() => game.Boot();
    public void Dispose() => game.Dispose();

    /// <summary>Goes to a screen, with a profile that the test prepares.</summary>
    void Open(string scene, Action prepare)
    {
        (Profile.tutorialCompleted, Profile.WeaponUpgradeMessagePending, Profile.ArmorUpgradeTutorialShown) = (true, false, true);
        prepare();
        App.StateFaderController.ChangeSceneTo(scene);
        game.WaitForScene(scene);
        game.Run(0.4f); // all has flown in
    }

    /// <summary>Nothing but taps, mouse and keys, from the very first start.</summary>
    [Fact]
    public void A_new_player_gets_from_the_menu_through_the_tutorial_and_the_upgrades_to_level_2()
    {
        game.Run(0.7f);
        game.Click("PlayButton");
        WaitForLevel();
        TutorialTests.PlayThrough(game, TutorialTests.Scheme.MouseAndKeys);
        LeaveResults();

        game.Click("UpgradeMachinegunButton");
        game.Run(0.3f);
        game.Click("ConfirmPurchaseButton");
        game.Run(1);
        Assert.Equal(2, Profile.WeaponsLevels[0]);

        StartNextLevel();
        Assert.Equal(1, App.SelectedLevel);
        Assert.True(new Bot(game, Bot.Skill.Beginner).ClearLevel(atMost: 240).Won);
        game.RunUntil(() => Gameplay.levelStateController.GameplayStopped, atMost: 20);
        LeaveResults();
        StartNextLevel();
        Assert.Equal((2, GameplayMode.RegularLevel), (App.SelectedLevel, Mode));
    }

    void WaitForLevel()
    {
        game.WaitForScene(Scenes.SCENECODE_GAMEPLAY);
        game.RunUntil(() => Gameplay.LevelFullyInitialized);
    }

    void LeaveResults()
    {
        game.Run(5);
        game.Click("ContinueButton");
        game.WaitForScene(Scenes.SCENECODE_UPGRADES);
        game.Run(0.2f);
        Assert.Contains(Stage.All<AudioSource>(), it => it.IsPlaying && Sounds.musicMenus.Contains(it.Clip));
    }

    void StartNextLevel()
    {
        game.Click("PlayButton");
        game.WaitForScene(Scenes.SCENECODE_LEVELSELECTION);
        game.Run(0.5f);
        game.Click("LevelSelectButtonNew");
        WaitForLevel();
    }

    // --- the choice of levels ---

    [Theory]
    [InlineData(0, 1), InlineData(15, 2), InlineData(LevelsContainer.LevelsCount, LevelsContainer.LevelsCount / 15)]
    public void The_choice_of_levels_opens_at_the_page_of_the_next_one(int levelsCompleted, int page)
    {
        Open(Scenes.SCENECODE_LEVELSELECTION, () => (Profile.LevelsCompleted, LevelSelectionMenuController.lastSelectedScreen) = (levelsCompleted, -1));
        Assert.Equal(page, Stage.First<ScrollView>()!.Page + 1);
        Assert.Equal(levelsCompleted < LevelsContainer.LevelsCount, Stage.Find("LevelSelectButtonNew") != null);
        Assert.Equal([page - 1], LitDots());
        game.Click("PageBtn3");
        game.Run(1);
        Assert.Equal([3], LitDots());

        static IEnumerable<int> LitDots() => Enumerable.Range(0, 8).Where(i => Stage.Find($"PageBtn{i}")!.Need<Picture>().Sprite == Sprite.Need("ui-page-on"));
    }

    [Fact]
    public void The_choice_of_levels_shows_what_was_won_meanwhile_on_another_computer()
    {
        Open(Scenes.SCENECODE_LEVELSELECTION, () =>
        {
            Profile.LevelsCompleted = 9;
            DataFolder.Write("kvsd.dat", SavegameFormat.Write(App.GetSavegameData()));
            Profile.LevelsCompleted = 5;
        });
        Assert.Equal(10, Stage.Find("LevelSelectButtonNew")!.Need<LevelNumComponent>().LevelNumber);
    }

    [Fact]
    public void The_message_about_new_editor_parts_waits_for_the_one_about_the_arena()
    {
        Open(Scenes.SCENECODE_LEVELSELECTION,
            () => Profile.ArenaUnlockedMessagePending = LevelSelectionMenuController.ShowNewEditorItemsAvailableMessage = true);
        game.Run(1);
        Assert.False(SimpleUIMessageController.Active);
        game.Click("OKButton");
        game.Read("MessageNewEditorItemsAvailable");
    }

    [Fact]
    public void Of_two_levels_pressed_at_once_the_first_starts()
    {
        Open(Scenes.SCENECODE_LEVELSELECTION, () => (Profile.LevelsCompleted, LevelSelectionMenuController.lastSelectedScreen) = (5, -1));
        var places = Stage.All<LevelNumComponent>().Take(2).Select(level => level.Owner.Need<Rect>().ScreenPosition).ToArray();
        foreach (bool down in (bool[])[true, false])
        {
            for (int finger = 0; finger < 2; finger++) Controls.SetTouch(finger + 1, places[finger], down);
            game.Frames(1);
        }
        Assert.Equal(1, App.SelectedLevel);
        game.WaitForScene(Scenes.SCENECODE_GAMEPLAY);
    }

    [Theory]
    [InlineData("LevelSelection", "level 6", 5), InlineData("LevelSelection", "ArenaButton", 10), InlineData("LevelSelection", "SurvivalButton", 20)]
    [InlineData("MainMenu", "ShopButton", 3), InlineData("UpgradesWide", "ShopButton", 3)]
    public void Levels_modes_and_the_shop_open_after_their_level_and_not_before(string scene, string button, int levelsCompleted)
    {
        foreach (int missing in (int[])[1, 0])
        {
            Open(scene, () => (Profile.LevelsCompleted, Profile.PrizeTutorialShown) = (levelsCompleted - missing, true));
            var place = button == "level 6" ? Stage.All<LevelNumComponent>()[5].Owner : Stage.Find(button);
            if (place != null) game.Tap(place.Need<Rect>().ScreenPosition);
            game.Run(1);
            Assert.Equal(missing == 0, Stage.SceneName != scene);
            if (missing == 0 && button is "level 6" or "ArenaButton") Assert.Equal(levelsCompleted + 1, App.SelectedLevel);
        }
    }

    /// <summary>From a screen through one button or more to another screen, or to a dialog.</summary>
    [Theory]
    [InlineData("MainMenu", "EditorButton", "EditorLevelSelection")]
    [InlineData("MainMenu", "SkirmishButton PrivateGameButton", "MultiplayerPrivateGameLobby")]
    [InlineData("LevelSelection", "LevelEditorButton", "EditorLevelSelection")]
    [InlineData("LevelSelection", "CustomLevelButton", "UserLevels")]
    [InlineData("LevelSelection", "MenuButton", "UpgradesWide")]
    [InlineData("UpgradesWide", "MenuButton", "MainMenu")]
    [InlineData("UpgradesWide", "AchievementsButton", "AchievementsMenu")]
    [InlineData("UpgradesWide", "TankColorButton", "TankColorsMenu")]
    public void Each_button_of_the_menus_leads_to_its_place(string from, string buttons, string place)
    {
        Open(from, () => { });
        foreach (string button in buttons.Split(' '))
        {
            game.Run(0.6f); // until the buttons have come in
            game.Click(button);
        }
        game.RunUntil(() => Stage.SceneName == place || Stage.Find(place) != null);
    }

    // --- loading ---

    [Fact]
    public void The_mascot_never_repeats_itself_and_says_the_same_over_the_level()
    {
        (App.gameplayMode, App.SelectedLevel) = (GameplayMode.RegularLevel, 30);
        foreach (GameStatistics.Stat stat in Enum.GetValues<GameStatistics.Stat>()) Profile.GameStatistics.IncreaseStat(stat, 50);
        string phrase = "";
        HashSet<string> all = [];
        for (int load = 0; load < 1000; load++)
        {
            game.Load(Scenes.SCENECODE_LOADING);
            string next = Stage.Find<Label>("TipText")!.Text;
            Assert.NotEqual(phrase, next);
            all.Add(phrase = next);
        }
        Assert.Equal(18 + 8, all.Count); // tips and statistics

        double from = Clock.UnscaledTime;
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_GAMEPLAY);
        Assert.Equal(App.RemoteConfigReader.SettingsProfile.gpl_lndg_bs + 30 / 75f, Clock.UnscaledTime - from, 0.1);
        Assert.Equal(phrase, Stage.Find<Label>("TipText")!.Text);
    }

    [Fact]
    public void The_mascot_also_speaks_if_a_match_was_played_first()
    {
        App.gameplayMode = GameplayMode.SkirmishLevel;
        game.Load(Scenes.SCENECODE_LOADING); // what lies over each level is a copy of the first load's picture
        Assert.NotNull(App.GetPauseItemsGO);
        game.StartLevel(untilBuilt: false);
        Assert.Equal(1, Stage.Find<Label>("TipText")!.Alpha);
    }

    // --- upgrades ---

    [Theory]
    [InlineData("Shotgun", 0, 1), InlineData("Shotgun", -1, 0), InlineData("TankArmor", 0, 1), InlineData("TankSpeed", 0, 1)]
    public void An_upgrade_costs_its_price_and_stays_even_if_the_window_closes_at_once(string item, int beyondPrice, int level)
    {
        const int shotgun = (int)WeaponTypes.shotgun;
        int price = item == "Shotgun" ? PlayerBalance.WeaponsUpgradesCost[shotgun][0]
            : item == "TankArmor" ? PlayerBalance.armorUpgradeCost[0] : PlayerBalance.speedUpgradeCost[0];
        Open(Scenes.SCENECODE_UPGRADES, () => Profile.Money = price + beyondPrice);
        Assert.Equal($"{price}", Stage.Find($"Upgrade{item}Button")!.Need<Label>("CostText").Text);
        game.Click($"Upgrade{item}Button");
        game.Run(0.3f);
        game.Click("ConfirmPurchaseButton");
        game.Run(0.5f);
        Assert.Equal(level == 0, Stage.Find("PurchaseConfirmDialog") != null);

        game.Restart();
        int owned = item == "Shotgun" ? Profile.WeaponsLevels[shotgun] : item == "TankArmor" ? Profile.TankArmorLevel : Profile.TankSpeedLevel;
        Assert.Equal((level, level == 1 ? 0 : price - 1), (owned, Profile.Money));
        Assert.Equal(level == 1 && item == "Shotgun", Profile.WeaponsTutorialPending);
    }

    [Fact]
    public void The_coin_counter_hurries_at_first_and_ends_coin_by_coin()
    {
        Open(Scenes.SCENECODE_UPGRADES, () => Profile.Money = 1000);
        Profile.DecreaseMoney(600);
        var shown = new List<string>();
        while (shown.LastOrDefault() != "400")
        {
            game.Frames(1);
            shown.Add(Stage.Find<Label>("PlayerFundsText")!.Text);
        }
        Assert.Equal(["900", "817", "748"], shown.Take(3));
        Assert.Equal(34, shown.Count);
    }

    [Fact]
    public void A_window_that_gets_narrow_changes_once_to_the_narrow_upgrades_screen()
    {
        Open(Scenes.SCENECODE_UPGRADES, () => { });
        Screen.Size = new(960, 720);
        game.WaitForScene("Upgrades");
        var screen = Stage.First<UpgradesMenuController>();
        game.Run(1);
        Assert.Same(screen, Stage.First<UpgradesMenuController>());
    }

    [Fact]
    public void The_weapons_slide_in_and_an_open_dialog_outlasts_a_new_shape_of_the_window()
    {
        game.Boot();
        (Profile.LevelsCompleted, Profile.WeaponUpgradeMessagePending) = (1, false);
        game.Load(Scenes.SCENECODE_UPGRADES);
        game.Frames(3);
        Assert.InRange(Stage.Find<Rect>("WeaponsScrollContent")!.Position.Y, 20, 50);

        game.Run(1.2f);
        game.Click("UpgradeShotgunButton");
        Screen.Size = new(960, 720);
        game.Run(1);
        game.Click("CancelPurchaseButton");
        game.WaitForScene("Upgrades");
    }

    [Fact]
    public void A_message_waits_until_the_ad_on_the_way_to_the_next_screen_is_over()
    {
        game.Boot();
        Profile.LevelsCompleted = AdsProcessor.InterstitialAdsLevelsCompletedRequired;
        App.lastLevelResolution = GlobalCommons.LevelResolution.Completed;
        AdsProcessor.SkippableAdIntervalSeconds = AdsProcessor.InterstitialAdInitDelaySeconds = 0;
        game.RunUntil(() => App.AdsProcessor!.IsForcedAdReady, atMost: 20);
        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_LEVELSELECTION, throughAd: true);
        App.MessagesController.ShowSimpleMessage("Hello");
        game.RunUntil(() => Stage.First<AdCard>() != null);
        game.Run(1);
        game.Press(Key.Escape);
        game.WaitForScene(Scenes.SCENECODE_LEVELSELECTION);
        game.Run(0.5f);
        Assert.Equal("Hello", Stage.Find<Label>("MessageText")?.Text);
    }

    // --- the battlefield behind the menu ---

    static MainMenuTanksController Battlefield => Stage.First<MainMenuTanksController>()!;

    [Fact]
    public void Eight_tanks_wander_behind_the_menu_and_keep_away_from_each_other()
    {
        var tanks = Battlefield.tanks;
        Assert.Equal(8, tanks.Count);
        var driven = new float[8];
        for (int i = 0; i < 60; i++)
        {
            var before = tanks.Select(tank => tank.TankBase.Position2D).ToArray();
            game.Run(0.5f);
            for (int tank = 0; tank < 8; tank++) driven[tank] += Vector2.Distance(before[tank], tanks[tank].TankBase.Position2D);
        }
        Assert.All(driven, distance => Assert.True(distance > 5, $"{distance}"));

        foreach (var rocket in Battlefield.rockets) rocket.Owner.Active = false;
        for (int tank = 0; tank < 2; tank++) // far from the others, corner to corner: closer ones may move apart so little that they arrive at once
        {
            var hull = tanks[tank].TankBase;
            (hull.Position, hull.Rotation) = (new(30 + 1.2f * tank, 30, 0), 45);
        }
        game.Run(0.1f);
        var way = tanks[0].currentMovePoint - tanks[0].TankBase.Position2D;
        Assert.Equal(MainMenuTankController.TankState.moving, tanks[0].currentState);
        Assert.True(way.X < 0 && tanks[1].currentMovePoint.X > tanks[1].TankBase.Position.X);
    }

    [Fact]
    public void Taps_pop_tanks_but_not_through_buttons()
    {
        game.Run(1);
        var tank = Battlefield.tanks[0];
        var button = Stage.Find("MuteSoundButton")!;
        tank.TankBase.Position = button.Position.AtZ(0);
        game.Tap(button.Need<Rect>().ScreenPosition);
        Assert.Equal(0, Battlefield.TappedExplodedTanks);
        foreach (var other in Battlefield.tanks) other.TankBase.Position += new Vector3(20, 0, 0);
        tank.TankBase.Position = new(-6, 0, 0);
        game.Tap(Camera.Main!.WorldToScreen(new(-6, 0, 0)));
        Assert.Equal(1, Battlefield.TappedExplodedTanks);
        Assert.False(App.IsOnScreen(tank.TankBase.Position));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Only_the_third_tank_that_a_developer_pops_opens_the_workshop(bool developer)
    {
        Profile.EnableDM = developer;
        game.Run(1);
        for (int popped = 1; popped <= 4; popped++)
        {
            foreach (var tank in Battlefield.tanks) tank.TankBase.Position = new(30, 30, 0);
            Battlefield.tanks[0].TankBase.Position = new(-6, 0, 0);
            game.Tap(Camera.Main!.WorldToScreen(new(-6, 0, 0)));
            Assert.Equal(popped, Battlefield.TappedExplodedTanks);
            Assert.Equal(developer && popped == 3, Stage.Find("DebugMenu") != null);
            Stage.Find("DebugMenu")?.Destroy();
            game.Frames(1);
        }
    }

    [Theory, InlineData(0.1f), InlineData(0.5f)]
    public void Escape_brings_a_hidden_menu_back_and_only_then_asks_once_whether_to_leave(float secondsHidden)
    {
        Open(Scenes.SCENECODE_MAINMENU, () => { });
        game.Click("TankPoppingModeButton");
        game.Run(secondsHidden);
        game.Press(Key.Escape);
        game.Run(1.5f);
        Assert.False(Stage.Find("PlayButton")!.IsCovered());

        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Run(1.5f);
        game.Click("NoButton");
        game.Run(1);
        Assert.Null(Stage.First<ConfirmationWindow>());
        Assert.False(GameLoop.Quitting);
        game.Press(Key.Escape);
        game.Run(1.5f);
        game.Click("YesButton");
        Assert.True(GameLoop.Quitting);
    }

    [Fact]
    public void A_message_brings_a_hidden_menu_back()
    {
        Open(Scenes.SCENECODE_MAINMENU, () => { });
        game.Click("TankPoppingModeButton");
        game.Run(0.5f);
        Assert.Null(Stage.Find("PlayButton"));
        App.MessagesController.ShowSimpleMessage("The shop is closed");
        game.Run(1);
        Assert.NotNull(Stage.Find("PlayButton"));
    }

    [Fact]
    public void The_back_key_closes_a_message_and_does_not_ask_whether_to_leave()
    {
        App.MessagesController.ShowSimpleMessage("The shop is closed");
        game.Run(0.7f);
        Assert.NotNull(Stage.First<SimpleUIMessageController>());
        game.Press(Key.Escape);
        game.Run(1);
        Assert.Null(Stage.First<SimpleUIMessageController>());
        Assert.Null(Stage.First<ConfirmationWindow>());
    }

    [Fact]
    public void While_the_screen_changes_Escape_does_not_offer_to_leave_the_game_and_messages_wait()
    {
        Open(Scenes.SCENECODE_MAINMENU, () => { });
        game.Click("PlayButton");
        game.Press(Key.Escape);
        game.WaitForScene(Scenes.SCENECODE_UPGRADES);
        game.Run(1);
        Assert.Null(Stage.First<ConfirmationWindow>());

        (App.SelectedLevel, App.gameplayMode) = (1, GameplayMode.RegularLevel);
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_LOADING);
        game.WaitForScene(Scenes.SCENECODE_LOADING);
        App.MessagesController.ShowSimpleMessage("The disk is full");
        WaitForLevel();
        game.Run(1);
        Assert.Equal("The disk is full", game.ReadMessage());
    }

    [Theory]
    [InlineData("PrizeButton"), InlineData("RewadButtonUpg"), InlineData("ShopButton")]
    public void A_locked_tile_shakes_but_stays_in_its_place_however_quick_the_clicks(string button)
    {
        Open(Scenes.SCENECODE_UPGRADES, () => { });
        var tile = Stage.Find<Rect>(button)!;
        var place = tile.Position;
        for (int i = 0; i < 5; i++) game.Click(button);
        Assert.NotEqual(place, tile.Position);
        game.Run(0.2f);
        Assert.Equal(place, tile.Position);
    }
}
