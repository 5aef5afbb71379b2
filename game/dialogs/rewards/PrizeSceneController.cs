namespace Bravura.Game;

/// <summary>The free prize: a box that the player punches until it bursts. Each punch knocks coins out, and more while it stays in the air.</summary>
public partial class PrizeSceneController : Component
{
    public const string Floor = "FloorGO";
    const int prizeHPMax = 7; // punches
    const int LeastIncome = 13;
    const float PrizeOfIncome = 2.33f; // what a box pays without combos, in multiples of the coins of the player's best level
    const float particleDeviation = 1;
    const float countdownScaleBig = 1.2f, countdownScaleTime = 0.5f, TextAlpha = 0.5f, TextFadeTime = 0.5f;
    const float BoundsDistance = 50; // from the edge of the view to the middle of walls and floor
    const float HandAfter = 3; // seconds, in which the box has come to rest
    const int FramesBetweenOfferCoins = 11;

    public static float PrizeIncomeCoefficient = 1;
    /// <summary>The player's own look, kept while scenes are shown that are always flat.</summary>
    public static bool PrePrizeSceneRenderMode;

    public required PrizeController Prize;
    public required SceneObject LeftWall, RightWall, FloorGO, RewardedAdButton;
    public required Label CountdownText, BravuraText;
    /// <summary>Points at the box, for players who do not know what to do with it.</summary>
    public required Picture Hand;
    public EffectsSpawner effectsSpawner { get; private set; } = null!;

    int prizeHP = prizeHPMax, punchCoins, coinsGot;
    int currentComboValue; // punches since it last touched the floor
    bool adsEnabled, showsOuch;
    string praise = "";
    CoinCounter? profit;

    protected override void Started()
    {
        adsEnabled = Profile.LevelsCompleted >= GlobalBalance.LEVELS_COMPLETED_NEEDED_FOR_OFFERS && PlayRewardedAdSceneController.CanMultiply;
        Sound.FadeOutMusic();
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene);
        PlayRewardedAdSceneController.WriteMultiplier(RewardedAdButton);
        float income = MathF.Max(LeastIncome, MathF.Round(PrizeIncomeCoefficient * Profile.MaxLevelIncome));
        punchCoins = (int)MathF.Ceiling(income * PrizeOfIncome / prizeHPMax);
        CountdownText.Alpha = BravuraText.Alpha = 0;
        Hand.FadeTo(1, TextFadeTime).Delay(HandAfter);
        Prize.Landed += ProcessFloorContact;
        Prize.TouchedFloorAt += point => effectsSpawner.SpawnSmoke(point, 2, 0);
        App.SaveGame();
    }

    protected override void Update()
    {
        if (RewardedAdButton.ActiveInScene && App.AdsProcessor!.CanShowRewardedAd && Clock.FrameNumber % FramesBetweenOfferCoins == 0)
            effectsSpawner.SpawnOverUICoinFlyoffEffect(
                RewardedAdButton.Position + new Vector3(Dice.Range(-0.7f, 0.7f), Dice.Range(-0.7f, 0.7f), 0), 0.5f);
        PlaceBounds();
        effectsSpawner.Update();
        if (prizeHP > 0) ProcessTouches();
        if (profit?.Count() == true) Pay();
    }

    /// <summary>Just outside the view, whatever shape the window takes.</summary>
    void PlaceBounds()
    {
        var reach = Camera.Main!.ViewSize / 2 + new Vector2(BoundsDistance);
        LeftWall.Position2D = new(-reach.X, 0);
        RightWall.Position2D = new(reach.X, 0);
        FloorGO.Position2D = new(0, -reach.Y);
    }

    // --- punching ---

    void ProcessTouches()
    {
        Prize.RememberPosition();
        foreach (var touch in Controls.Touches)
        {
            if (touch.Phase != TouchPhase.Began) continue;
            var point = Camera.Main!.ScreenToWorld(touch.Position);
            effectsSpawner.CreateFlareEffect(point, 0.5f);
            if (!Prize.IsHitAt(point.XY())) continue;
            Punch();
            return;
        }
        if (!Controls.Pressed(Key.Space)) return;
        effectsSpawner.CreateFlareEffect(default);
        Punch();
    }

    void Punch()
    {
        var at = Prize.Owner.Position;
        coinsGot += punchCoins + (int)MathF.Ceiling((float)punchCoins / prizeHPMax * currentComboValue);
        currentComboValue++;
        prizeHP--;
        Hand.Enabled = false;
        Prize.Punch((float)prizeHP / prizeHPMax);
        for (int i = 0; i < currentComboValue / 2 + 4; i++) // a force acts for one short step only: hence its size
            Templates.PrizeCoin.Spawn(at).Need<Body>()
                .AddForce(Angles.Direction(Dice.Range(0f, 360f)) * Dice.Range(1000f, 2000f) + new Vector2(0, 2250));
        UpdateTexts();
        if (prizeHP == 0)
        {
            Burst(at);
            return;
        }
        Sound.PlayPrizePunchSound();
        PrizeParticle.Scatter(at, 5, particleDeviation);
    }

    void Burst(Vector3 at)
    {
        Sound.PlayPrizeBreakSound();
        Prize.Break();
        if (Profile.DoubleCoinsPurchased) coinsGot *= 2;
        Tween.KillAll(CountdownText.Owner);
        Tween.KillAll(BravuraText.Owner);
        BravuraText.FadeTo(0, TextFadeTime);
        CountdownText.FadeTo(0, TextFadeTime).Then(ShowResults);
        effectsSpawner.CreateExplosionEffect(at, 1, playSound: false, spawnDarkSmoke: false, 1);
        effectsSpawner.CreateCoinsExplosionEffect(at);
        PrizeParticle.Scatter(at, 40, particleDeviation * 1.66f, leastForce: 1.2f, mostForce: 2);
    }

    void ProcessFloorContact()
    {
        Sound.PlayPrizeDropSound();
        currentComboValue = 0;
        if (prizeHP < prizeHPMax) UpdateTexts();
    }

    void UpdateTexts()
    {
        if (!showsOuch) Pop(CountdownText); // "Ouch!" pops up once, not each time that the box bounces
        showsOuch = currentComboValue == 0;
        string words = showsOuch ? Localized("PrizeOuch") : LocalizedText.Join(currentComboValue, Localized("GameplayUICombo"), "!");
        LocalizedText.Show(CountdownText.Owner, words);
        CountdownText.Alpha = currentComboValue == 1 ? 0 : TextAlpha;

        string before = praise;
        praise = currentComboValue switch
        {
            >= 10 => Localized("PrizeBravura"),
            >= 5 => Localized("PrizeGreat"),
            >= 2 => Localized("PrizeNice"),
            _ => "",
        };
        LocalizedText.Show(BravuraText.Owner, praise);
        BravuraText.Alpha = TextAlpha;
        if (praise != before) Pop(BravuraText);
    }

    static void Pop(Label text)
    {
        Tween.KillAll(text.Owner);
        text.Owner.Scale = countdownScaleBig;
        text.Owner.ScaleTo(1, countdownScaleTime);
    }

    // --- the coins ---

    void ShowResults()
    {
        var results = Owner.Need("ResultsBlock");
        if (!adsEnabled) (results.Need<Rect>().Position, results.Need<Rect>("BackButton").Position) = (default, new(2, -83.77f));
        results.Active = true;
        results.Appear(0.5f);
        results.Write("ResultsBravuraText", Localized(currentComboValue == prizeHPMax ? "PrizePerfectUnboxing" : "PrizeBravura"));
        profit = new(results.Need<Label>("ProfitText"), coinsGot, coinsWidth: 1) { Spawner = effectsSpawner, Grouped = true };
        Sound.PlayRewadWinSound();
    }

    /// <summary>Saves coins, prize level and time together: with the coins alone, the same box could be opened again at each start.</summary>
    void Pay()
    {
        Profile.IncreaseMoney(coinsGot);
        Profile.PrizeLevel++;
        Profile.LastTimeGotPrize = Clock.Now;
        App.SaveGame();
        if (!adsEnabled)
        {
            ShowBackButton();
            return;
        }
        RewardedAdButton.Active = true;
        ControlsAnimator.FadeInControl(RewardedAdButton, default, 0.75f, 0.33f,
            onComplete: () => RewardedAdButton.Arm(RewardedAdButtonClick, Feel.Still));
        After(1.33f, ShowBackButton, unscaled: true);
    }

    void ShowBackButton()
    {
        var button = Owner.Arm("BackButton", () => Leave(Scenes.SCENECODE_UPGRADES), Feel.Still, backKey: true).OnKey(Key.Enter);
        button.Active = true;
        ControlsAnimator.BumpControl(button);
    }

    void RewardedAdButtonClick()
    {
        if (!App.AdsProcessor!.CanShowRewardedAd)
        {
            Screens.Tell("RewadNotAvailable");
            return;
        }
        PlayRewardedAdSceneController.SetNextRewardValue(PlayRewardedAdSceneController.RewadResetLocation.LevelResults,
            coinsGot * (GlobalBalance.AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER - 1));
        App.SceneToTransferTo = Scenes.SCENECODE_UPGRADES;
        Leave(Scenes.SCENECODE_PLAYREWAD);
    }

    void Leave(string scene)
    {
        Owner.Need<Group>("ResultsBlock").Interactable = false;
        effectsSpawner.DisableAllParticles();
        MenuWays.GoTo(scene);
    }
}
