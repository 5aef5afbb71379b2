namespace Bravura.Game;

/// <summary>The menu between two levels: here the player turns coins into weapons, speed and armour.</summary>
public partial class UpgradesMenuController : Component
{
    /// <summary>A purchase waits for its confirmation.</summary>
    public bool UpgradeConfirmationActive;
    public bool TankColorMenuActive;
    public EffectsSpawner effectsSpawner { get; private set; } = null!;

    Label playerFundsText = null!;
    SceneObject WeaponsScroll = null!;
    Rect WeaponsScrollContentRT = null!;
    SceneObject? DebugCashSpentText;
    int DebugCashSpentVal; // in this visit
    int currentMoneyVal; // what the counter shows now

    protected override void Started()
    {
        App.RetryHandshake();
        EditorItemsLevelResolver.CheckLevelChanged();
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.entered_upgrades_menu);
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.UpgradesShop);

        playerFundsText = Owner.Need<Label>("PlayerFundsText");
        WeaponsScroll = Owner.Need("WeaponsScroll");
        WeaponsScrollContentRT = Owner.Need<Rect>("WeaponsScrollContent");
        BindWays();
        BindRewards();
        BuildUpgradeButtons();
        Sound.ToggleMusic(SoundManager.MusicType.MenusMusic);
        currentMoneyVal = Profile.Money;
        UpdatePlayerFundsText();
        App.SaveGame();
        ProcessTutorials();
        if (!upgradeMachinegunTutorActive) SlideInWeapons();
        UpdateUpgradeButtons();
        DebugHelper.Log($"play time in minutes is: {Profile.GameStatistics.GetStat(GameStatistics.Stat.SecondsSpentPlaying) / 60}");
        After(1, App.ProcessCloudAutosave, unscaled: true);
        if (AdsEnabled && SwapRewadButtonPosition && !prizeTutorActive) ProcessRandomRewadButtonSwap();
        if (PromoDialogController.ShowPromoDialog(checkShownThisSession: true)) effectsSpawner.DisableAllParticles();
    }

    /// <summary>The tween holds the start height: one set here would be undone by the scroll view, which starts later, if the list fits its view.</summary>
    void SlideInWeapons()
    {
        var list = WeaponsScrollContentRT;
        Tween.Value(list, y => list.Position = list.Position with { Y = y }, from: 50, to: 0, 1).Ease(Ease.OutQuint);
    }

    protected override void Update()
    {
        if (Controls.Touches.Exists(touch => touch.Phase == TouchPhase.Began)) Tween.KillAll(WeaponsScrollContentRT);
        effectsSpawner.Update();
        UpdateRewards();
        if (upgradeMachinegunTutorActive) PlaceMachinegunCard();
        bool reshaped = Stage.SceneName != Scenes.SCENECODE_UPGRADES; // a wide window has a scene of its own
        if (reshaped && !App.StateFaderController.IsChangingScene && (!Owner.Need("PlayButton").IsCovered() || PutLessonOff()))
            MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
        int gap = Profile.Money - currentMoneyVal;
        if (gap == 0) return;
        currentMoneyVal += Math.Abs(gap) >= 6 ? gap / 6 : Math.Sign(gap);
        UpdatePlayerFundsText();
    }

    public void UpdatePlayerFundsText() => playerFundsText.Text = ShopMenuController.ConvertIntToCoinsString(currentMoneyVal);

    // --- ways ---

    void BindWays()
    {
        Leads("PlayButton", Scenes.SCENECODE_LEVELSELECTION);
        Leads("MenuButton", Scenes.SCENECODE_MAINMENU);
        Owner.Need("MenuButton").OnKey(Key.Escape);
        Leads("AchievementsButton", Scenes.SCENECODE_ACHIEVEMENTS);
        Owner.Need("ExclamationImage").Active = ShopMenuController.IsOpen && App.InappPromoEnabled;
        if (ShopMenuController.IsOpen) Leads("ShopButton", Scenes.GetShopSceneName);
        else Lock(Owner.Need("ShopButton"));
        Owner.Arm("TankColorButton", ProcessTankColorButtonClick, Feel.Dent);
        Owner.Arm("GamesButton", () => SocialWorker.DoOrSignIn(SocialWorker.ShowLeaderboards), Feel.Still);

        if (!DebugFlags.enableDebugButtons) return;
        DebugCashSpentText = Stage.Spawn(Looks.Text("DebugCashSpentText", new("R/R", -6, 8, 130, 24), 18, alignX: 1).Saying("0"), Screens.Root);
        MenuWays.AddDebugButton("MonehButton", -130, "coins", MonehButtonClick);
        MenuWays.AddDebugButton("MaxButton", -80, "plus", () => Restart(Profile.MaximizeProgressValues));
        MenuWays.AddDebugButton("MinButton", -30, "minus", () => Restart(Profile.MinimizeProgressValues));
    }

    void Leads(string name, string scene) => Owner.Bind(name, () =>
    {
        ControlsAnimator.PressControl(Owner.Need(name));
        Leave(scene);
    });

    void Leave(string scene)
    {
        Sound.PlayButtonClickSound();
        effectsSpawner.DisableAllParticles();
        MenuWays.GoTo(scene);
    }

    void ProcessTankColorButtonClick()
    {
        TankColorMenuActive = true;
        TankColorsMenuContoller.ShowMenu(() =>
        {
            var tank = Owner.Need("Tank");
            tank.Need<Picture>("Hull").Tint = PlayersTankController.ColorOf(Profile.PlayersTankBodyColor);
            tank.Need<Picture>("Turret").Tint = PlayersTankController.ColorOf(Profile.PlayersTankTurretColor);
        });
    }

    void UpdateDebugCashSpentText(int price) => DebugCashSpentText?.Saying($"{DebugCashSpentVal += price:#,##0.##}");

    void MonehButtonClick()
    {
        Profile.IncreaseMoney(10050000);
        UpdateUpgradeButtons();
        App.SaveGame();
    }

    void Restart(Action change)
    {
        change();
        Leave(Scenes.SCENECODE_UPGRADES);
    }
}
