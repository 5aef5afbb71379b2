using System.Numerics;
using static Bravura.Game.GlobalCommons.GameplayMode;

namespace Bravura.Tests;

public sealed class FlowTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static LevelStateController State => Gameplay.levelStateController;

    /// <summary>A level with one tower behind a wall. It can be won.</summary>
    void Start()
    {
        game.StartLevel("9999999", "9400900", "900099u", "9999999");
        Gameplay.levelGoalTransform = null;
    }

    /// <summary>Seconds until the results are shown.</summary>
    float UntilResults()
    {
        float from = Clock.PhysicsTime;
        game.WaitForResults();
        return Clock.PhysicsTime - from;
    }

    [Fact]
    public void Results_wait_for_the_last_foe_and_the_last_coin()
    {
        Start();
        game.Run(4);
        Assert.False(State.LevelCompletionPending); // a tower is left

        var spawner = LevelItems.Of(EditorCharsHolder.Spawner1Char)!.Spawn(Workshop.Cell(5, 2).AtZ(0));
        game.Frames(2);
        Gameplay.enemiesTracker.AllEnemies.Clear();
        game.Frames(2);
        Assert.False(State.LevelCompletionPending); // the spawner will send more
        spawner.Destroy();

        BonusesSpawner.SpawnCoinsBonus(new(4, 2, 0), 5, increaseCoinCount: false);
        game.Frames(2);
        foreach (var coin in Gameplay.enemiesTracker.AllBonuses) coin.Enabled = false; // it does not fly to the player
        game.Run(4);
        Assert.True(State.LevelCompletionPending);
        Assert.False(State.GameplayStopped);
    }

    [Theory]
    [InlineData(0, 1.75f), InlineData(30, 3.5f)]
    public void Results_leave_time_for_an_objective_that_was_reached(int coins, float seconds)
    {
        Start();
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.CoinsCollected, coins);
        Gameplay.enemiesTracker.AllEnemies.Clear();
        Assert.Equal(seconds, UntilResults(), 0.06f);
        Assert.Equal(coins / 30, Profile.LittleTargetsTracker.CurrentTargetIndex);
    }

    [Fact]
    public void A_game_left_open_for_two_weeks_shoots_as_fast_as_ever_and_can_still_be_won()
    {
        game.Boot();
        const double days = 14 * 24 * 60 * 60;
        (Clock.ExactTime, Clock.ExactUnscaledTime, Clock.ExactPhysicsTime) = (days, days, days);
        Start();
        var gun = new MinigunController();
        int shots = 0;
        for (int frame = 0; frame < 300; frame++, game.Frames(1))
            if (gun.ActuallyPerformShot()) shots++;
        Assert.InRange(shots, 100, 110);
        Gameplay.enemiesTracker.AllEnemies.Clear();
        Assert.Equal(1.75f, UntilResults(), 0.1f);
    }

    /// <summary>From the pause menu, or from results with this headline.</summary>
    [Theory]
    [InlineData(RegularLevel, null, "RestartButton", "LoadingScene")]
    [InlineData(RegularLevel, null, "ExitToMenuButton", "UpgradesWide")]
    [InlineData(ArenaLevel, null, "ExitToMenuButton", "LevelSelection")]
    [InlineData(SurvivalLevel, null, "ExitToMenuButton", "LevelSelection")]
    [InlineData(EditorLevel, null, "ExitToMenuButton", "LevelEditor")]
    [InlineData(CustomLevel, null, "ExitToMenuButton", "UserLevels")]
    [InlineData(RegularLevel, "NewLevelComplete", "ContinueButton", "UpgradesWide")]
    [InlineData(RegularLevel, "LevelFailed", "RestartButton", "LoadingScene")]
    [InlineData(SurvivalLevel, "GameOverText", "ContinueButton", "UpgradesWide")]
    [InlineData(EditorLevel, "LevelCompleteText", "RestartButton", "LoadingScene")]
    [InlineData(EditorLevel, "LevelFailed", "OKButton", "LevelEditor")]
    [InlineData(CustomLevel, "LevelCompleteText", "ContinueButton", "UserLevels")]
    [InlineData(CustomLevel, "LevelFailed", "RestartButton", "LoadingScene")]
    public void Each_way_out_of_a_level_leads_to_its_place(GameplayMode mode, string? outcome, string button, string scene)
    {
        game.Boot();
        Assert.True(LevelEditorController.LoadCustomLevel(CommunityDesk.ShortDrive));
        LevelEditorController.LevelToWorkWith = LevelEditorController.LoadedCustomLevel;
        game.StartLevel(mode: mode);
        if (outcome == null) Gameplay.TogglePause();
        else
        {
            if (outcome is "LevelFailed" or "GameOverText") Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
            else Gameplay.levelGoalTransform = new("Goal", x: Player.TankBase.Position.X, y: Player.TankBase.Position.Y);
            UntilResults();
            game.Run(4); // the results count up the coins
            Assert.Equal(Localized(outcome), Stage.Find<Label>("ResolutionText")!.Text);
        }
        game.Run(0.3f);
        game.Click(button);
        game.RunUntil(() => Stage.SceneName == scene);
    }

    [Fact]
    public void Who_closes_the_game_on_the_results_keeps_the_win_and_the_coins()
    {
        game.Boot();
        Profile.WeaponsLevels[(int)WeaponTypes.shotgun] = 1;
        Start();
        Gameplay.weaponsController.SelectWeapon(WeaponTypes.shotgun, playSound: false);
        State.currentGameStats.PickupMoney(300, showUIText: false);
        Gameplay.enemiesTracker.AllEnemies.Clear();
        UntilResults();
        var shown = Stage.First<LevelResultsController>()!.Owner.Need<Label>("EarningsText");
        game.Frames(1);
        int frames = 1;
        for (; shown.Text != "300"; frames++) game.Frames(1);
        Assert.Equal(100, frames);

        game.Restart();
        Assert.Equal((1, 300, WeaponTypes.shotgun), (Profile.LevelsCompleted, Profile.Money, Profile.LastSelectedWeapon));
    }

    /// <summary>Several levels in a row, won or lost, from an indicator of 0.</summary>
    [Theory]
    [InlineData(20, true, false, "2 6 10 14")]
    [InlineData(20, false, false, "-4 -12 -28 -44")]
    [InlineData(20, false, true, "-16 -32 -48 -64")] // has bought something today
    [InlineData(12, true, false, "0 0 0 0")]         // nothing gets harder in the first levels
    [InlineData(12, false, false, "-5 -14 -31 -48")]
    public void The_difficulty_follows_the_player(int levelsCompleted, bool won, bool bought, string indicators)
    {
        Start();
        (Profile.LevelsCompleted, Profile.isPayingPlayer, Profile.LastPurchaseTimestamp) = (levelsCompleted, bought, Clock.Now);
        if (!won) Player.ApplyDamageAndCheckDead(100500, DamageTypes.bulletDamage);
        ProgressIndicatorHelper.ModifyProgressIndicator();
        Assert.Equal(0, Profile.ProgressIndicator); // too short to count

        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.TanksDestroyed);
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.SecondsSpentPlaying, 8);
        var moves = new List<int>();
        for (int i = 0; i < 4; i++)
        {
            ProgressIndicatorHelper.ModifyProgressIndicator();
            moves.Add(Profile.ProgressIndicator);
        }
        Assert.Equal(indicators, string.Join(" ", moves));
    }

    [Fact]
    public void A_level_won_before_stays_as_hard_as_it_was()
    {
        Start();
        (Profile.ProgressIndicator, Profile.CompletedLevelsProgressIndicators) = (100, [0, -10]);
        Assert.Equal(0.5f, ProgressIndicatorHelper.GetDamageMultiplier());
        App.SelectedLevel = 2;
        Assert.Equal(5, ProgressIndicatorHelper.GetDamageMultiplier());
        Profile.ProgressIndicator = -100;
        Assert.Equal(0.06f, ProgressIndicatorHelper.GetDamageMultiplier());
    }

    [Fact]
    public void The_display_comes_in_piece_by_piece_and_the_weapon_selector_stops_the_time()
    {
        game.StartLevel("99999999", "94000009", "900099u9", "99999999");
        var display = Gameplay.gameplayUIController;
        var bottom = Gameplay.canvas.Owner.Need("BottomUIItems");
        var seen = new List<float>();
        foreach (var isIn in (Func<bool>[])[() => display.WeaponSelectButton.Enabled, () => display.BinocularsButton.Enabled, () => bottom.Active])
        {
            game.RunUntil(isIn);
            seen.Add(Clock.PhysicsTime - Gameplay.playerActivationTime);
        }
        Assert.Equal([0.25f, 0.5f, 0.75f], seen.Select(time => MathF.Round(time * 20) / 20));
        game.Run(0.5f);
        var tower = Gameplay.enemiesTracker.AllEnemies.Single();
        bool before = tower.fieldOfViewEnabled;
        game.Click("EnemiesVisionButton");
        game.Frames(1);
        Assert.NotEqual(before, tower.fieldOfViewEnabled);

        game.Tap(display.weapponsButtonScreenPosition);
        game.Frames(2);
        Assert.Equal(0, Clock.Scale);
        Gameplay.TogglePause();
        Gameplay.weaponSwitchController.FadeOut();
        game.Run(1);
        Assert.Equal(0, Clock.Scale);
        game.Click("ResumeButton");
        game.Run(0.5f);
        Assert.Equal(1, Clock.Scale);

        // It stays open until a weapon that can shoot is chosen.
        Profile.WeaponsLevels[(int)WeaponTypes.cannon] = 1;
        Gameplay.weaponsController.InitWeapons();
        Gameplay.weaponSwitchController.ReinitCovers();
        game.Tap(display.weapponsButtonScreenPosition);
        game.Run(0.3f);
        game.Click("HomingRocketsButton");
        Assert.Equal(WeaponSwitchController.WeaponSwitchControllerState.On, Gameplay.weaponSwitchController.CurrentState);
        game.Click("CannonButton");
        Assert.Equal(WeaponSwitchController.WeaponSwitchControllerState.Off, Gameplay.weaponSwitchController.CurrentState);
        Assert.Equal(WeaponTypes.cannon, Gameplay.weaponsController.selectedWeapon);
    }

    [Fact]
    public void A_wreck_that_slides_onto_the_flag_wins_nothing()
    {
        game.StartLevel("9999999999", $"9400000{EditorCharsHolder.LevelGoal}09", "9999999999");
        Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
        Player.TankBase.Position = Gameplay.levelGoalTransform!.Position;
        game.Frames(2);
        Player.RevivePlayer();
        game.Run(1);
        Assert.False(State.LevelCompletionPending || State.GameplayStopped);
        Player.TankBase.Position = Gameplay.levelGoalTransform!.Position;
        game.WaitForResults();
    }

    [Fact]
    public void A_pause_in_the_frame_of_the_victory_can_be_ended()
    {
        Start();
        Gameplay.enemiesTracker.AllEnemies.Clear();
        Gameplay.TogglePause();
        game.Run(1);
        game.Click("ResumeButton");
        game.WaitForResults();
    }

    [Fact]
    public void Of_two_buttons_pressed_at_once_in_the_pause_menu_the_first_counts()
    {
        Start();
        Gameplay.TogglePause();
        game.Run(0.3f);
        foreach (bool down in (bool[])[true, false])
        {
            Controls.SetTouch(1, Stage.Find<Rect>("ExitToMenuButton")!.ScreenPosition, down);
            Controls.SetTouch(2, Stage.Find<Rect>("RestartButton")!.ScreenPosition, down);
            game.Frames(1);
        }
        game.Run(2);
        Assert.Equal(Scenes.SCENECODE_UPGRADES, Stage.SceneName);
    }

    [Theory]
    [InlineData(1, 10, 10), InlineData(0.9f, 9, 9), InlineData(0.5f, 6, 4), InlineData(0.25f, 3, 2), InlineData(0.01f, 1, 1), InlineData(0, 0, 0)]
    public void Bars_have_ten_segments(float share, int ammo, int hitPoints)
    {
        Start();
        Gameplay.gameplayUIController.UpdatePlayerAmmo(share);
        Gameplay.gameplayUIController.UpdatePlayerHP(share);
        Assert.Equal((ammo, hitPoints), Lit);
    }

    /// <summary>Lit segments of the display's bars.</summary>
    static (int Ammo, int HitPoints) Lit => (LitOf("PlayerAmmoBar"), LitOf("PlayerHPBar"));

    static int LitOf(string bar) => Gameplay.canvas.Owner.Need($"{bar}BG")
        .Children.Count(child => child.Name.StartsWith($"{bar}SmallBar") && child.Need<Picture>().Enabled);

    [Fact]
    public void Bars_fall_with_hits_and_shots()
    {
        game.Boot();
        (Profile.WeaponsLevels[(int)WeaponTypes.cannon], Profile.LastSelectedWeapon) = (1, WeaponTypes.cannon);
        Start();
        game.Run(2);
        Assert.Equal((10, 10), Lit);
        Player.ApplyDamageAndCheckDead(Player.MaxHP / 2, DamageTypes.bombBonusDamage);
        Assert.Equal((10, 4), Lit);
        Controls.SetPointer(Camera.Main!.WorldToScreen(Player.TankBase.Position) + new Vector2(300, 0), down: true);
        game.RunUntil(() => Lit.Ammo < 10, atMost: 30);
    }

    [Fact]
    public void The_weapon_selector_closes_on_a_tap_outside_however_soon_it_was_opened_again()
    {
        Start();
        game.Run(1.5f);
        var selector = Gameplay.weaponSwitchController;
        for (int frames = 7; frames < 13; frames++)
        {
            selector.FadeIn();
            game.Run(0.3f);
            selector.FadeOut();
            game.Frames(frames);
            var opener = game.Spawn(new SceneObject("Opener"));
            Tween.Value(opener, _ => selector.FadeIn(), 0, 1, 0.001f).Unscaled(); // after the selector's own update, as a touch may come
            game.Run(0.3f);
            game.Tap(Screen.Size / 2 + new Vector2(0, 200));
            Assert.Equal(WeaponSwitchController.WeaponSwitchControllerState.Off, selector.CurrentState);
            game.Run(0.3f);
        }
    }

    [Fact]
    public void A_level_without_upgrades_is_played_with_the_plain_tank()
    {
        game.Boot();
        (Profile.WeaponsLevels[(int)WeaponTypes.cannon], Profile.LastSelectedWeapon, Profile.TankArmorLevel) = (3, WeaponTypes.cannon, 4);
        game.StartLevel("99999", $"940{EditorCharsHolder.SinglePlayerLaser}9", "99999");
        Assert.Equal((0, 0, 5), (Gameplay.weaponsController.WeaponsLevels[(int)WeaponTypes.cannon], Player.CurrentArmorLevel, Player.CurrentSpeedLevel));
        var button = Gameplay.gameplayUIController.WeaponSelectButton;
        var shown = button.Sprite;
        Gameplay.gameplayUIController.UpdateWeaponSelectButtonFrame(WeaponTypes.machinegun);
        Assert.Same(button.Sprite, shown);
        Gameplay.levelStateController.ShowLevelResultsPanel();
        game.Frames(2);
        Assert.Equal((3, WeaponTypes.cannon), (Profile.WeaponsLevels[(int)WeaponTypes.cannon], Profile.LastSelectedWeapon));
    }

    [Fact]
    public void Enemies_destroyed_within_three_seconds_of_each_other_count_as_one_combo()
    {
        game.StartLevel("99999999", "9499uuuu", "99999999");
        foreach (float pause in (float[])[2.5f, 2.5f, 3.5f, 0])
        {
            Gameplay.enemiesTracker.AllEnemies[0].ApplyDamage(1e6f, DamageTypes.bulletDamage);
            game.Run(pause);
        }
        Assert.Equal((3, 1), (Profile.GameStatistics.GetStat(GameStatistics.Stat.BiggestCombo), State.comboController.CurrentComboValue));
    }

    [Theory]
    //        completed level won  double | completed indicator stored coins arena
    [InlineData(20, 21, true, false, 21, 5, 3, 100, false)]
    [InlineData(20, 15, true, false, 20, 3, null, 100, false)]
    [InlineData(20, 21, false, false, 20, -1, null, 100, false)]
    [InlineData(20, 21, true, true, 21, 5, 3, 200, false)]
    [InlineData(9, 10, true, false, 10, 0, 3, 100, true)]
    public void The_results_pay_the_coins_and_record_progress_and_difficulty(int completed, int level, bool won, bool doubled,
        int completedAfter, int indicator, int? stored, int coins, bool arena)
    {
        game.Boot();
        (Profile.LevelsCompleted, Profile.ProgressIndicator, Profile.DoubleCoinsPurchased) = (completed, 3, doubled);
        Finish(level, won);
        Assert.Contains(Stage.All<AudioSource>(), it => it.IsPlaying && it.Clip == Sounds.musicJingles[won ? 0 : 1]);
        Assert.Equal((completedAfter, indicator, arena), (Profile.LevelsCompleted, Profile.ProgressIndicator, Profile.ArenaUnlockedMessagePending));
        Assert.Equal(stored, Profile.CompletedLevelsProgressIndicators.Count > level ? Profile.CompletedLevelsProgressIndicators[level] : null);
        Assert.Equal((coins, (int)(coins * 0.66f)), (Profile.Money, Profile.IntHiScore));
    }

    [Theory, InlineData(-1, 0), InlineData(0, 1)]
    public void A_player_who_has_bought_no_shotgun_in_time_is_given_one(int levelsLate, int shotgun)
    {
        game.Boot();
        int level = PlayerBalance.GiftShotgunIfNotPurchasedAtLevel + levelsLate;
        Profile.LevelsCompleted = level - 1;
        Finish(level, won: true);
        game.Run(4);
        game.Click("ContinueButton");
        Assert.Equal(shotgun, Profile.WeaponsLevels[(int)WeaponTypes.shotgun]);
    }

    /// <summary>Plays a level long enough to count, with 100 coins, up to its results.</summary>
    void Finish(int level, bool won)
    {
        PerksState.LevelsCompletedRequiredForPerks = 1000;
        App.levelsContainer.oldAllLevels.allLevels[level - 1] = ["99999", "949u9", "99999"];
        game.StartLevel(level);
        game.Run(8);
        State.currentGameStats.PickupMoney(100, showUIText: false);
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.TanksDestroyed);
        Profile.LittleTargetsTracker.CurrentLittleTargetCoinsBonus = 0;
        if (won) Gameplay.enemiesTracker.AllEnemies.Clear();
        else Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage);
        UntilResults();
        game.Frames(2);
    }
}
