namespace Bravura.Game;

// The ways to more coins: the prize, coins for an ad, and the offer of the day
public partial class UpgradesMenuController
{
    const float PrizeCoinInterval = 0.1f, RewadCoinInterval = 0.3f, FirstCoinDelay = 0.5f; // seconds

    /// <summary>The button for ads changes places with a neighbour now and then.</summary>
    public static bool SwapRewadButtonPosition = true;

    SceneObject PrizeButton = null!, RewadButtonUpg = null!, PromoButton = null!;
    bool AdsEnabled;
    float lastTimeSpawnedPrizeCoin, lastTimeSpawnedRewadCoin;
    long? shownPrizeSeconds;

    static bool PrizeUnlocked => Profile.LevelsCompleted >= GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_PRIZE;
    static TimeSpan TimeLeftForPrize => GlobalBalance.GetTimeLeftForPrize(initialCheck: true);
    static bool PrizeReady => TimeLeftForPrize <= TimeSpan.Zero;

    static void Lock(SceneObject tile) => tile.Bind(tile.Refuse).Need<Picture>().Sprite = Sprite.Need("tile-locked");

    void BindRewards()
    {
        PrizeButton = Owner.Need("PrizeButton");
        RewadButtonUpg = Owner.Need("RewadButtonUpg");
        PromoButton = Owner.Need("PromoButton");
        PrizeButton.Need("FlareSliderEffect").Active = false;
        if (PrizeUnlocked) PrizeButton.Bind(PrizeButtonClick);
        else Lock(PrizeButton);
        PromoButton.Arm(ProcessPromoButtonClick, Feel.Dent);

        RewadButtonUpg.Active = App.AdsProcessor!.AdsSystemRequirementsMet;
        AdsEnabled = RewadButtonUpg.Active && Profile.LevelsCompleted >= GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_OFFERS
            && AdsProcessor.UpgradesMenuAdsCounter < AdsProcessor.UpgradesMenuAdsInARowAllowed;
        if (AdsEnabled) RewadButtonUpg.Arm(RewadButtonClick, Feel.Still);
        else Lock(RewadButtonUpg);
        UpdateRewards();
    }

    void UpdateRewards()
    {
        bool adReady = App.AdsProcessor!.CanShowRewardedAd;
        RewadButtonUpg.Need("RewadNotReadyImage").Active = AdsEnabled && !adReady;
        if (AdsEnabled && adReady && !Profile.isPayingPlayer) ThrowCoin(RewadButtonUpg, ref lastTimeSpawnedRewadCoin, RewadCoinInterval);
        if (PrizeUnlocked) UpdatePrizeTimerText();
        PromoButton.Active = PromoDialogController.ShowUpgradesMenuButton
            && PromoDialogController.PromoDialogOffers?.GetActivePromo(checkShownThisSession: false) != null;
    }

    /// <summary>Lets a coin fly off a button to draw the eye, unless a dialog or a lesson on upgrades is open. False if none flew.</summary>
    bool ThrowCoin(SceneObject button, ref float lastTime, float interval)
    {
        if (Clock.SceneTime <= FirstCoinDelay || Clock.PhysicsTime - lastTime < interval || upgradeMachinegunTutorActive
            || upgradeArmorTutorActive || UpgradeConfirmationActive || TankColorMenuActive || IsMessageOpen) return false;
        lastTime = Clock.PhysicsTime;
        effectsSpawner.SpawnOverUICoinFlyoffEffect(button.Position, 0.5f);
        return true;
    }

    // --- the prize ---

    void UpdatePrizeTimerText()
    {
        var left = TimeLeftForPrize;
        bool ready = left <= TimeSpan.Zero;
        if (!ready || ThrowCoin(PrizeButton, ref lastTimeSpawnedPrizeCoin, PrizeCoinInterval)) PrizeButton.Need("FlareSliderEffect").Active = ready;

        long seconds = ready ? -1 : (long)left.TotalSeconds;
        if (seconds == shownPrizeSeconds) return;
        shownPrizeSeconds = seconds;
        PrizeButton.Write("PrizeTimeLeftText", ready ? Localized("PrizeReady") : $"{(int)left.TotalHours:0}:{left.Minutes:00}:{left.Seconds:00}");
    }

    void PrizeButtonClick()
    {
        if (!PrizeReady)
        {
            PrizeButton.Refuse();
            return;
        }
        ControlsAnimator.PressControl(PrizeButton);
        Leave(Scenes.SCENECODE_PRIZE);
    }

    // --- coins for an ad ---

    void RewadButtonClick()
    {
        if (!App.AdsProcessor!.CanShowRewardedAd)
        {
            Screens.Tell("RewadNotAvailable");
            return;
        }
        int amount = PlayRewardedAdSceneController.SetNextRewardValue(PlayRewardedAdSceneController.RewadResetLocation.Upgrades);
        string coins = LocalizationManager.Instance.GetCoinsNumberEnding(amount);
        string reward = LocalizationManager.Instance.CurrentLanguage == SystemLanguage.Arabic ? $"؟{coins} {amount}" : $"{amount} {coins}?";
        App.MessagesController.ShowConfirmationDialog($"{Localized("WatchShortVideoForText")}\n{reward}", ProceedToRewad, scale: 0.75f);
    }

    void ProceedToRewad()
    {
        AdsProcessor.UpgradesMenuAdsCounter++;
        effectsSpawner.DisableAllParticles();
        App.SceneToTransferTo = Scenes.SCENECODE_UPGRADES;
        MenuWays.GoTo(Scenes.SCENECODE_PLAYREWAD);
    }

    void ProcessRandomRewadButtonSwap()
    {
        var other = Dice.Range(0, 3) switch { 2 => PrizeButton, 1 => Owner.Need("ShopButton"), _ => RewadButtonUpg };
        var (one, another) = (RewadButtonUpg.Need<Rect>(), other.Need<Rect>());
        (one.Position, another.Position) = (another.Position, one.Position);
    }

    // --- the offer of the day ---

    void ProcessPromoButtonClick()
    {
        effectsSpawner.DisableAllParticles();
        PromoDialogController.ShowPromoDialog(checkShownThisSession: false);
    }

    /// <summary>Coins have come from the store while this screen is open.</summary>
    public void ProcessCoinsPurchase()
    {
        UpdatePlayerFundsText();
        UpdateUpgradeButtons();
    }
}
