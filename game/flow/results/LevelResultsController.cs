using static Bravura.Game.GlobalCommons;
using static Bravura.Game.MetricsInitializer;

namespace Bravura.Game;

/// <summary>
/// The panel at the end of a level. In its first frame it saves what the level has brought, whatever the player presses afterwards; then
/// it counts the coins and leads on.
/// </summary>
public partial class LevelResultsController : Component
{
    const float FadeStep = 0.05f, maxFaderAlpha = 0.7f; // a frame
    const float AdShare = 0.8f; // chance that it is the ad, where an ad and double coins could both be offered
    const int CoinsForOffers = 100;

    /// <summary>How often double coins are offered.</summary>
    public static float tankobankChance = 0.2f;
    /// <summary>Hides the picture of the outcome.</summary>
    public static bool REMOVE_TANKMAN;

    /// <summary>The coins are not counted meanwhile.</summary>
    public bool tankobankDialogOpen;
    public bool HasPaid { get; private set; }

    Picture levelResultsFadeImage = null!;
    SceneObject levelResultsBackground = null!, resolutionImage = null!, timerText = null!, profitImage = null!, earningsText = null!;
    Group panelCanvasGroup = null!;
    Label newUpgradesAvailableText = null!;
    Picture continueButton = null!, likeButton = null!, reportButton = null!, shareButton = null!, tankobankButton = null!;
    Picture? restartButton; // not after the tutorial, nor after the last level
    SceneObject rewardedAdButton = null!;

    CoinCounter? profit; // none in community levels
    Vector2 earningsTextPosition;
    float initialControlButtonsDistance;
    bool isShown, rewadEligible, tankobankEligible;
    bool checkWeaponGift, giftedWeapon;
    Fireworks? fireworks;

    static CurrentGameStats Played => Gameplay.levelStateController.currentGameStats;
    static bool PlayerWon => !Player.PlayerDead;

    public static void ShowResults() => Templates.LevelResultsController.Spawn(Screens.Root);

    protected override void Started()
    {
        FindWidgets();
        HideWidgets();
        LogGameplayResults();
        ProcessRewards();
        Profile.IncreaseMoney(Played.MoneyCollected);
        App.SaveGame(); // so that a player who closes the window now loses nothing
        HasPaid = true;
    }

    void FindWidgets()
    {
        levelResultsFadeImage = Owner.Need<Picture>("LevelResultsFadeImage");
        levelResultsBackground = Owner.Need("LevelResultsBackground");
        panelCanvasGroup = levelResultsBackground.Need<Group>();
        resolutionImage = levelResultsBackground.Need("ResolutionImage");
        timerText = levelResultsBackground.Need("TimerText");
        profitImage = levelResultsBackground.Need("ProfitImage");
        earningsText = levelResultsBackground.Need("EarningsText");
        earningsTextPosition = earningsText.Need<Rect>().Position;
        newUpgradesAvailableText = levelResultsBackground.Need<Label>("NewUpgradesAvailableText");
        rewardedAdButton = levelResultsBackground.Need("RewardedAdButton");
        rewardedAdButton.Add(new AdReadySign { Ready = rewardedAdButton.Need("InnerItemsHolder"), Waiting = rewardedAdButton.Need("SpinnerImage") });

        restartButton = Arm("RestartButton", RestartButtonClick);
        continueButton = Arm("ContinueButton", ContinueButtonClick);
        continueButton.Owner.OnKey(Key.Enter, Key.Escape);
        likeButton = Arm("LikeButton", LikeButtonClick);
        reportButton = Arm("ReportButton", ReportButtonClick);
        shareButton = Arm("ShareProgressButton", NativeShare.ShareGeneral);
        tankobankButton = Arm("TankobankButton", TankobankButtonClick);
        rewardedAdButton.Bind(RewardedAdButtonClick);
        initialControlButtonsDistance = continueButton.Rect.Position.X;
        if (Mode == GameplayMode.TutorialLevel) RemoveRestartButton();
    }

    Picture Arm(string button, Action click) => levelResultsBackground.Bind(button, click).Need<Picture>();

    void RemoveRestartButton()
    {
        restartButton?.Owner.Destroy();
        restartButton = null;
    }

    /// <summary>All that comes in later.</summary>
    void HideWidgets()
    {
        panelCanvasGroup.Alpha = 0;
        resolutionImage.Active = timerText.Active = profitImage.Active = rewardedAdButton.Active = false;
        foreach (var widget in (ReadOnlySpan<Widget?>)[continueButton, restartButton, likeButton, reportButton,
            shareButton, tankobankButton, newUpgradesAvailableText])
            if (widget != null) (widget.Enabled, widget.Alpha) = (false, 0);
    }

    static void LogGameplayResults()
    {
        try
        {
            string won = GameplayCommons.instance?.playersTankController == null ? "undef" : PlayerWon ? "true" : "false";
            MetricsInitializer.Instance.LogEvent(MetricsEvent.ended_gameplay,
                new("mode", $"{Mode}"), new("selected_level", $"{App.SelectedLevel}"), new("player_won", won));
        }
        catch (Exception e)
        {
            DebugHelper.Log($"Failed to log level results: {e.Message}");
        }
    }

    // --- what the level brings ---

    void ProcessRewards()
    {
        MetricsInitializer.Instance.SuppressMetricsStuff = false;
        Gameplay.weaponsController.RememberSelection();
        if (PlayerWon) CelebrateVictory();
        if (Mode != GameplayMode.TutorialLevel) Profile.AchievementsTracker.ProcessAfterLevelCheck();

        LevelStateController.ProcessLevelEarnings();
        int firstUpgrade = PlayerBalance.WeaponsUpgradesCost[(int)WeaponTypes.machinegun][1];
        if (Mode == GameplayMode.TutorialLevel) Played.PickupMoney(Math.Max(0, firstUpgrade - Played.MoneyCollected), showUIText: false);
        if (Profile.DoubleCoinsPurchased) Played.PickupMoney(Played.MoneyCollected, showUIText: false);

        bool isNewLevel = Mode == GameplayMode.RegularLevel && App.SelectedLevel == Profile.LevelsCompleted + 1;
        if (!PlayerWon) ProcessLoss(isNewLevel);
        else if (isNewLevel) ProcessNewLevel();
        else if (Mode == GameplayMode.TutorialLevel && !Profile.TutorialCompleted)
        {
            Profile.TutorialCompleted = true;
            MetricsInitializer.Instance.LogEvent(MetricsEvent.tutorial_complete);
            AnalyticsHelper.ReportNewLevelComplete();
        }
        ChooseOffer();

        int coins = Played.MoneyCollected;
        Profile.IncreaseScore((int)(coins * 0.66f));
        if ((Mode is GameplayMode.RegularLevel or GameplayMode.TutorialLevel)
            && !PerksState.HasPerk(PerksState.PerkType.MoreCoins))
            Profile.MaxLevelIncome = Math.Max(Profile.MaxLevelIncome, coins);

        if (Mode != GameplayMode.CustomLevel) profit = new(earningsText.Need<Label>(), coins, coinsWidth: 1);
        else
        {
            earningsText.Destroy();
            levelResultsBackground.Need("ProfitBGImage").Destroy();
        }
        WriteOutcome();
        App.lastLevelResolution = PlayerWon ? LevelResolution.Completed : LevelResolution.Failed;
        if (isNewLevel) ProgressIndicatorHelper.ModifyProgressIndicator();
        if (SocialWorker.SocialAuthenticated)
        {
            SocialWorker.instance!.ReportHiScore();
            if (Mode == GameplayMode.SurvivalLevel) SocialWorker.instance.ReportSurvivalEnemiesCrushed();
        }
        if (Gameplay.LastLevelCompleted)
        {
            RemoveRestartButton();
            AllLevelsCompleteSceneController.Owe();
        }
        PlayRewardedAdSceneController.SetNextRewardValue(PlayRewardedAdSceneController.RewadResetLocation.LevelResults);
    }

    void CelebrateVictory()
    {
        After(Gameplay.levelGoalTransform != null ? 0.5f : 0, // the goal has a sound of its own
            () => Sound.ToggleMusic(SoundManager.MusicType.JingleMusic, levelResolutionIsCompleted: true, doFadeIn: false), unscaled: true);
        if (Mode == GameplayMode.CustomLevel && Profile.PlayerID != LevelEditorController.LoadedCustomLevelCreatorID) AsyncRestCaller.TrackLevelWin();
    }

    static void ProcessLoss(bool isNewLevel)
    {
        MetricsInitializer.Instance.LogEvent(MetricsEvent.failed_level);
        if (isNewLevel) Profile.timesLastLevelAttempted++;
    }

    void ProcessNewLevel()
    {
        int level = ++Profile.LevelsCompleted;
        checkWeaponGift = true;
        MetricsInitializer.Instance.SetUserProperty(MetricsUserProperty.LevelsCompleted, $"{level}");
        MetricsInitializer.Instance.LogEvent(MetricsEvent.completed_level, new(MetricsParameterAlias_ParameterCharacter, "player"),
            new(MetricsParameterAlias_ParameterLevel, $"{level}"));
        Gameplay.newRegularLevelCompleted = true;
        AnalyticsHelper.ReportNewLevelComplete();

        // The level keeps the difficulty at which it was won; the player's own moves on afterwards.
        var indicators = Profile.CompletedLevelsProgressIndicators;
        while (indicators.Count <= level) indicators.Add(0);
        indicators[level] = Profile.ProgressIndicator;
        Profile.timesLastLevelAttempted = 1;

        if (level == GlobalBalance.ARENA_LEVEL_REQUIREMENT) Profile.ArenaUnlockedMessagePending = true;
        if (level == GlobalBalance.SURVIVAL_LEVEL_REQUIREMENT) Profile.SurvivalUnlockedMessagePending = true;
        if (level % LevelSelectionMenuController.levelsPerScreen == 0) LevelSelectionMenuController.lastSelectedScreen = -1; // a page is full
    }

    void ChooseOffer()
    {
        if (Mode is GameplayMode.TutorialLevel or GameplayMode.CustomLevel or GameplayMode.EditorLevel || Played.MoneyCollected <= CoinsForOffers
            || Profile.LevelsCompleted < GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_OFFERS || Gameplay.LastLevelCompleted) return;
        rewadEligible = App.AdsProcessor is { AdsSystemRequirementsMet: true } && PlayRewardedAdSceneController.CanMultiply;
        tankobankEligible = Purchaser.Instance is { IsInitialized: true } && !Profile.DoubleCoinsPurchased && Dice.Range(0f, 1f) < tankobankChance;
        if (!rewadEligible || !tankobankEligible) return;
        if (Dice.Range(0f, 1f) > AdShare) rewadEligible = false;
        else tankobankEligible = false;
    }

    void WriteOutcome()
    {
        var picture = resolutionImage.Need<Picture>();
        string outcome = "LevelCompleteText", profitWords = Localized("CoinsEarnedText") + (Profile.DoubleCoinsPurchased ? " x2" : "");
        if (Mode == GameplayMode.SurvivalLevel)
        {
            (picture.Sprite, outcome) = (Sprite.Need("result-over"), "GameOverText");
            profitWords = LocalizedText.Join(Localized("SurvivalKillsTxt"), Played.GameStatistics.GetStat(GameStatistics.Stat.TanksDestroyed));
        }
        else if (!PlayerWon) (picture.Sprite, outcome) = (Sprite.Need("result-lost"), "LevelFailed");
        else if (Gameplay.NewRegularLevelCompleted) (picture.Sprite, outcome) = (Sprite.Need("result-record"), "NewLevelComplete");
        resolutionImage.Write("ResolutionText", Localized(outcome));
        LocalizedText.Show(profitImage, profitWords);
        if (Mode == GameplayMode.CustomLevel)
            LocalizedText.Show(timerText, LocalizedText.Join(Localized("CustomLevelPlayedId"), LevelEditorController.LoadedCustomLevelID));
    }

    // --- how it comes in ---

    protected override void Update()
    {
        if (!isShown)
        {
            isShown = levelResultsBackground.Active = true;
            if (Gameplay.NewRegularLevelCompleted || Mode == GameplayMode.CustomLevel && PlayerWon) fireworks = Fireworks.OverLevel();
            FadeInControls();
        }
        levelResultsFadeImage.Alpha = MathF.Min(levelResultsFadeImage.Alpha + FadeStep, maxFaderAlpha);
        panelCanvasGroup.Alpha = MathF.Min(panelCanvasGroup.Alpha + FadeStep, 1);
        fireworks?.Update();
        CountProfit();
    }

    void CountProfit()
    {
        if (profit is not { IsDone: false } || tankobankDialogOpen) return;
        var text = earningsText.Need<Rect>();
        text.Position = earningsTextPosition + new Vector2(Dice.Range(-3f, 3f), Dice.Range(-3f, 3f));
        if (!profit.Count()) return;
        text.Position = earningsTextPosition;
        ShowMenuButtons();
    }

    void FadeInControls()
    {
        if (restartButton == null) MoveTo(continueButton, 0);
        if (Mode == GameplayMode.CustomLevel)
        {
            timerText.Need<Rect>().Position -= new Vector2(0, 75);
            FadeIn(timerText.Need<Label>(), 0.5f, 0.15f);
        }
        if (profit != null) FadeIn(profitImage.Need<Label>(), 0.5f, 0.33f);
        resolutionImage.Active = true;
        resolutionImage.Need<Picture>().Enabled = !REMOVE_TANKMAN;
        var outcome = resolutionImage.Need<Group>();
        outcome.Alpha = 0;
        outcome.FadeTo(1, 0.5f);
        resolutionImage.Scale = 0.5f;
        resolutionImage.ScaleTo(1, 0.5f);
        if (profit is not { IsDone: false }) ShowMenuButtons();
    }

    static void MoveTo(Picture? button, float x)
    {
        if (button != null) button.Rect.Position = button.Rect.Position with { X = x };
    }

    static void FadeIn(Widget widget, float seconds, float delay)
    {
        widget.Owner.Active = widget.Enabled = true;
        widget.Alpha = 0;
        widget.FadeTo(1, seconds).Delay(delay);
    }

    void ShowMenuButtons()
    {
        float delay = 0;
        if (restartButton != null)
        {
            FadeIn(restartButton, 0.2f, 0);
            delay = 0.1f;
        }
        FadeIn(continueButton, 0.2f, delay);
        if (Mode != GameplayMode.TutorialLevel)
        {
            if (UpgradesMenuController.AnyUpgradeAvailable)
            {
                newUpgradesAvailableText.Enabled = true;
                newUpgradesAvailableText.FadeTo(1, 0.75f).Delay(delay + 0.2f).Loop(-1, yoyo: true);
            }
            if (NativeShare.IsCurrentPlatformSupported) FadeIn(shareButton, 0.2f, delay);
        }
        if (Mode == GameplayMode.CustomLevel)
        {
            float distance = MathF.Abs(reportButton.Rect.Position.X - likeButton.Rect.Position.X);
            FadeIn(reportButton, 0.2f, delay + 0.1f);
            FadeIn(likeButton, 0.2f, delay + 0.1f);
            MoveTo(continueButton, continueButton.Rect.Position.X + distance);
            MoveTo(restartButton, restartButton!.Rect.Position.X - distance);
        }
        if (rewadEligible) OfferAd();
        else if (tankobankEligible) OfferDoubleCoins();
    }

    void OfferAd()
    {
        rewardedAdButton.Active = true;
        PlayRewardedAdSceneController.WriteMultiplier(rewardedAdButton);
        ControlsAnimator.FadeInControl(rewardedAdButton, new(0, -50), 1, 0.25f, 0.25f);
    }

    void OfferDoubleCoins()
    {
        foreach (var button in (ReadOnlySpan<Picture?>)[tankobankButton, continueButton, restartButton])
            if (button != null) button.Rect.Position -= new Vector2(0, 9);
        MoveTo(continueButton, 95);
        MoveTo(restartButton, -95);
        tankobankButton.Rect.Position = new(0, continueButton.Rect.Position.Y + 7);
        tankobankButton.Owner.Scale = 1.2f;
        FadeIn(tankobankButton, 0.2f, 0);
    }

    /// <summary>Double coins are the player's now, from the next level on.</summary>
    public void ProcessDoubleCoinsPurchase()
    {
        tankobankEligible = tankobankButton.Enabled = false;
        MoveTo(continueButton, initialControlButtonsDistance);
        MoveTo(restartButton, -initialControlButtonsDistance);
    }
}
