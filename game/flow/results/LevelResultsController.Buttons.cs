namespace Bravura.Game;

// Where its buttons lead, and what they lie on
public partial class LevelResultsController
{
    static void Leave()
    {
        Effects.DisableAllParticles();
        Sound.PlayButtonClickSound();
    }

    void RestartButtonClick()
    {
        Leave();
        Gameplay.desiredTimeScale = App.GameSpeed;
        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_LOADING, throughAd: AdsProcessor.InterstitialAdsAllowedOnLevelRestart);
    }

    void ContinueButtonClick()
    {
        Leave();
        if (Mode != GameplayMode.CustomLevel)
        {
            CheckGiftThen(GoToNextScene);
            return;
        }
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.played_internet_level);
        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_USERLEVELS, throughAd: AdsProcessor.InterstitialAdsAllowedAfterLevelFinish);
    }

    /// <summary>A player who has come far without a second weapon gets one first.</summary>
    void CheckGiftThen(Action goOn)
    {
        int atLevel = PlayerBalance.GiftShotgunIfNotPurchasedAtLevel;
        if (!checkWeaponGift || atLevel <= 0 || Profile.LevelsCompleted < atLevel || Profile.WeaponsLevels[(int)WeaponTypes.shotgun] > 0)
        {
            goOn();
            return;
        }
        giftedWeapon = true;
        WeaponGiftMessageController.Show(goOn);
        Profile.WeaponsLevels[(int)WeaponTypes.shotgun] = 1;
        Profile.WeaponsTutorialPending = true;
        App.SaveGame();
    }

    /// <summary>At most once each time the game is started, and only for a player who is winning and has a second weapon.</summary>
    bool IsTimeToAskForReview =>
        !AskForReviewSceneController.ShownThisSession && AskForReviewSceneController.ReviewAvailable && !Profile.RatedGame
        && Profile.AskForReviewFactor >= 2 && Profile.WeaponsLevels[(int)WeaponTypes.shotgun] > 0 && !giftedWeapon;

    void GoToNextScene()
    {
        if (AllLevelsCompleteSceneController.IsOwed) MenuWays.GoTo(Scenes.SCENECODE_ALLLEVELSCOMPLETE);
        else if (IsTimeToAskForReview) MenuWays.GoTo(Scenes.SCENECODE_ASKFORREVIEW);
        else PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_UPGRADES, throughAd: AdsProcessor.InterstitialAdsAllowedAfterLevelFinish);
    }

    void RewardedAdButtonClick()
    {
        Sound.PlayButtonClickSound();
        if (!App.AdsProcessor!.CanShowRewardedAd)
        {
            Screens.Tell("RewadNotAvailable");
            return;
        }
        Effects.DisableAllParticles();
        int more = Played.MoneyCollected * (GlobalBalance.AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER - 1);
        PlayRewardedAdSceneController.SetNextRewardValue(PlayRewardedAdSceneController.RewadResetLocation.LevelResults, more);
        CheckGiftThen(() =>
        {
            App.SceneToTransferTo = Scenes.SCENECODE_UPGRADES;
            MenuWays.GoTo(Scenes.SCENECODE_PLAYREWAD);
        });
    }

    void TankobankButtonClick()
    {
        Sound.PlayButtonClickSound();
        TankobankDialog.Show();
        tankobankDialogOpen = true;
    }

    // --- community levels ---

    void LikeButtonClick()
    {
        Sound.PlayButtonClickSound();
        if (!int.TryParse(LevelEditorController.LoadedCustomLevelID, out int level)) return;

        var locker = InputLockerController.SpawnLocker(coverAlpha: 0.4f, showSpinner: true); // until the answer, which always comes
        AsyncRestCaller.LikeLevel(level, answer =>
        {
            locker.DestroyLocker();
            if (answer.Success) Spend(likeButton, "icon-like"); // else the player may try again
            if (answer.Status != 0) DebugHelper.Log(answer.Text);
            Screens.Tell(answer.Status switch
            {
                200 => "SuccessfulVoteMsg",
                404 => "LevelIsGone",
                _ => answer.Success ? "AlreadyVotedMsg" : "APIErrorMessage",
            });
        });
    }

    void ReportButtonClick()
    {
        Sound.PlayButtonClickSound();
        Screens.Ask("ConfirmLevelReport", () =>
        {
            Spend(reportButton, "icon-flag");
            if (!int.TryParse(LevelEditorController.LoadedCustomLevelID, out int level)) return;
            AsyncRestCaller.ReportLevel(level, answer =>
            {
                if (answer.Success) Screens.Tell("ThanksForLevelReport");
            });
        });
    }

    /// <summary>It works only once.</summary>
    static void Spend(Picture button, string icon)
    {
        button.Sprite = Sprite.Need($"ui-button-round/faded + {icon}");
        button.Owner.Need<Button>().ClearClicks();
    }

    [Template("Templates/UI/LevelResultsController")]
    static SceneObject Results() => new("LevelResultsController")
    {
        new Rect("all"), new LevelResultsController(),
        Looks.Dim("LevelResultsFadeImage", alpha: 0),
        new SceneObject("LevelResultsBackground", active: false)
        {
            new Rect("C", 0, -31, 470, 322), new Group(), Looks.Panel(1),
            new SceneObject("ResolutionImage")
            {
                new Rect("T", 0, 30, 412, 230), new Group(), new Picture("result-won"),
                Looks.Text("ResolutionText", new("B", 0, 49, 330, 46), 34),
            },
            Looks.Text("ProfitImage", new("C", 0, 77, 400, 24), 19, weight: TextWeight.Bold, color: Looks.Violet),
            new SceneObject("ProfitBGImage")
            {
                new Rect("C", 0, 34, 210, 50), Looks.BarSlot(),
                Looks.Image("CoinIcon", new("L", 6, 0, 62, 67), "coin"),
            },
            Looks.Text("EarningsText", new("C", 12, 34, 140, 48), 42, color: Looks.Gold),
            Looks.Text("TimerText", new("C", 0, 109, 420, 40), 24, weight: TextWeight.Bold),
            Looks.Text("NewUpgradesAvailableText", new("C", 0, -12, 420, 26), 18, "NewUpgradesAvailableText", color: Looks.Green),
            Looks.PictureButton("RestartButton", new("C", -52, -82, 84, 91), "ui-button-round/violet + icon-reset"),
            Looks.PictureButton("ContinueButton", new("C", 52, -82, 98, 106), "ui-button-round/green + icon-play"),
            Looks.PictureButton("LikeButton", new("C", -52, -82, 84, 91), "ui-button-round + icon-like"),
            Looks.PictureButton("ReportButton", new("C", 52, -82, 84, 91), "ui-button-round/violet + icon-flag"),
            Looks.PictureButton("TankobankButton", new("C", 0, -75, 74, 80), "ui-button-round/gold + coins-bank@1.2"),
            new SceneObject("RewardedAdButton")
            {
                new Rect("B", 0, -24, 350, 80), new Group(), Looks.Sliced("ui-button-level", 36, 0.72f), new Button(),
                new SceneObject("InnerItemsHolder")
                {
                    new Rect("all"),
                    Looks.Image("AdIcon", new("L", 48, 5, 60, 60), "icon-film"),
                    Looks.Text("RewardedAdText", new("C", -6, 5, 170, 50), 20),
                    Looks.Text("x3Text", new("R", -50, 5, 70, 50), 40, color: Looks.Gold),
                },
                Looks.Spinner("SpinnerImage", new("C", 0, 5, 54, 54)),
                FlareSliderEffectController.New(),
            },
            Looks.PictureButton("ShareProgressButton", new("C", 226, 116, 60, 65), "ui-button-round/violet + icon-share"),
        },
    };
}
