namespace Bravura.Game;

/// <summary>
/// Plays a rewarded ad, pays for it, and leads on to <see cref="GlobalCommons.SceneToTransferTo"/>. A player who came from the
/// upgrades menu also picks one of three boxes, which may double the coins.
/// </summary>
public partial class PlayRewardedAdSceneController : Component
{
    public enum RewadResetLocation { Upgrades, LevelResults, MultiplayerResults }

    const int BoxesCount = 3;
    const int LeastIncome = 100, RewardStep = 50;
    const float FadeTime = 0.33f;

    static RewadResetLocation lastRewadResetLocation = RewadResetLocation.LevelResults;
    public static int NextRewardValue { get; private set; }

    EffectsSpawner effectsSpawner = null!;
    CoinCounter? profit;
    bool SkippedAd, selectedX2Prize;

    static int Multiplier => GlobalBalance.AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER;
    static bool NoPrizeBoxes => lastRewadResetLocation != RewadResetLocation.Upgrades;

    /// <summary>Whether an ad may be offered to multiply coins that were just earned.</summary>
    public static bool CanMultiply => Multiplier >= 2;

    /// <summary>Fills in the two texts of a button that offers to multiply coins.</summary>
    public static void WriteMultiplier(SceneObject button)
    {
        button.Need<Label>("x3Text").Text = $"x{Multiplier}";
        button.Write("RewardedAdText", Localized("RewadCoinsMultiplierText", "{multiplier}", $"{Multiplier}"));
    }

    /// <summary>
    /// Sets what the next ad will pay. Without an exact amount it follows from the coins of the player's best level; the upgrades menu keeps
    /// its offer until another screen has made one.
    /// </summary>
    public static int SetNextRewardValue(RewadResetLocation rewadResetLocation, int exactAmount = -1)
    {
        if (rewadResetLocation == RewadResetLocation.Upgrades && lastRewadResetLocation == RewadResetLocation.Upgrades) return NextRewardValue;
        lastRewadResetLocation = rewadResetLocation;
        float factor = Dice.Range(GlobalBalance.UPGRADES_REWAD_MULTIPLIER_FROM, GlobalBalance.UPGRADES_REWAD_MULTIPLIER_TO);
        int drawn = (int)MathF.Ceiling(Math.Max(Profile.MaxLevelIncome, LeastIncome) * factor) / RewardStep * RewardStep;
        return NextRewardValue = exactAmount > 0 ? exactAmount : Profile.DoubleCoinsPurchased ? drawn * 2 : drawn;
    }

    protected override void Started()
    {
        Sound.StopMusic();
        effectsSpawner = new(EffectsSpawner.EffectsSpawnerPreset.RewardedVideoAndShopMenuAndPrizeScene);
        Owner.Arm("BackButton", Leave, Feel.Still, backKey: true).OnKey(Key.Enter);
        AdsProcessor.MakeRoomForAd();
        After(0.1f, () =>
        {
            if (!App.AdsProcessor!.ShowRewardedVideo(ProcessAdResult, restoreMusicOnComplete: true)) Leave();
        }, unscaled: true);
    }

    protected override void Update()
    {
        effectsSpawner.Update();
        if (profit?.Count() == true) FadeIn("BackButton");
    }

    void Leave()
    {
        Owner.Disarm("BackButton");
        effectsSpawner.DisableAllParticles();
        App.StateFaderController.ChangeSceneTo(App.SceneToTransferTo, immediate: true);
    }

    void Say(string words) => Owner.Write("AdResultDebugText", words);

    void FadeIn(string widget)
    {
        Owner.Need(widget).Active = true;
        ControlsAnimator.FadeInControl(Owner.Need(widget), default, 1, FadeTime);
    }

    void ProcessAdResult(AdDisplayResult result)
    {
        if (!this.IsAlive()) return;
        Owner.Need("CoverImage").Active = false;
        SkippedAd = result == AdDisplayResult.Skipped;
        var verdict = AdVerdict.Of(result);
        Say(verdict.Message ?? $"{LocalizedText.Join(Localized("ThankYouText"), "!")}\n{Localized("RewadSelectPrizeBox")}");
        if (!verdict.Pays) Owner.Need("BackButton").Active = true;
        else if (NoPrizeBoxes)
        {
            FadeIn("Heap");
            Pay(NextRewardValue);
            ShowProfit(NextRewardValue);
        }
        else ShowPrizeBoxes();
    }

    // --- three boxes ---

    SceneObject Box(int index) => Owner.Need($"Prize{index + 1}Button");

    void ShowPrizeBoxes()
    {
        Profile.RewardedWatched++;
        Pay(NextRewardValue); // before he picks: if he closes the window now, he misses the doubling at most
        Owner.Need("Boxes").Active = true;
        for (int i = 0; i < BoxesCount; i++)
        {
            var box = Box(i).Need<Picture>();
            float delay = 0.2f + 0.2f * i, home = box.Rect.Position.Y;
            box.Tint = new Color(Dice.Range(0.85f, 1), Dice.Range(0.85f, 1), Dice.Range(0.85f, 1)).WithAlpha(0);
            box.Rect.Position += new Vector2(0, 70);
            box.Rect.MoveYTo(home, FadeTime).Ease(Ease.InQuart).Delay(delay).Then(() => RaiseDust(box.Rect));
            var fade = box.FadeTo(1, FadeTime).Delay(delay);
            if (i == BoxesCount - 1) fade.Then(ArmBoxes);
        }
    }

    void RaiseDust(Rect box)
    {
        const int Puffs = 19;
        float half = box.Size.Y / 2;
        for (int i = 0; i < Puffs; i++) effectsSpawner.SpawnSmoke(box.Owner.ToWorld(new(float.Lerp(-half, half, i / (Puffs - 1f)), -half, 0)), 1, 0);
        Sound.PlayPrizeDropSound();
    }

    void ArmBoxes()
    {
        foreach (int index in Enumerable.Range(0, BoxesCount)) Box(index).Arm(() => Pick(index), Feel.Still);
    }

    void Pick(int picked)
    {
        Say("");
        selectedX2Prize = Dice.Value > 0.5f || !Profile.FirstRewadPrizePicked;
        int x2PrizeIndex = selectedX2Prize ? picked : (picked + Dice.Range(1, BoxesCount)) % BoxesCount;
        if (selectedX2Prize)
        {
            Profile.FirstRewadPrizePicked = true;
            Pay(NextRewardValue);
            Sound.PlayRewadWinSound();
        }

        float nextDelay = 0.3f;
        for (int i = 0; i < BoxesCount; i++)
        {
            var box = Box(i);
            bool doubles = i == x2PrizeIndex;
            box.Need<Button>().ClearClicks();
            After(i == picked ? 0.3f : nextDelay += 0.2f, () => Pop(box, doubles), unscaled: true);
        }
        Box(picked).Scale = 0.7f;
        Box(picked).ScaleTo(1.1f, 0.3f);
        After(0.9f, () => ShowProfit(selectedX2Prize ? NextRewardValue * 2 : NextRewardValue), unscaled: true);
    }

    void Pop(SceneObject box, bool doubles)
    {
        ShowFactor(box.Need<Rect>().Position, doubles);
        if (doubles && selectedX2Prize) effectsSpawner.CreateCoinsExplosionEffect(box.Position);
        Sound.PlayPrizeBoxPopSound();
        effectsSpawner.CreateExplosionEffect(box.Position, 1, playSound: false, spawnDarkSmoke: false, 1);
        PrizeParticle.Scatter(box.Position, 25, deviation: 1);
        box.Destroy();
    }

    static void ShowFactor(Vector2 place, bool doubles)
    {
        var sign = (doubles ? Templates.x2Image : Templates.x1Image).Spawn(Screens.Root);
        sign.Need<Rect>().Position = place;
        sign.Scale = doubles ? 0.7f : 0.5f;
        sign.ScaleTo(doubles ? 1.1f : 0.8f, FadeTime);
        sign.Need<Rect>().MoveYTo(place.Y + 15, 1).Delay(FadeTime).Then(() =>
        {
            sign.TurnTo(180, 0.2f);
            sign.ScaleTo(0, 0.2f).Then(sign.Destroy);
        });
    }

    // --- the coins ---

    static void Pay(int coins)
    {
        Profile.IncreaseMoney(coins);
        App.SaveGame();
    }

    void ShowProfit(int paid)
    {
        if (!(SkippedAd && NoPrizeBoxes)) Say(Localized(selectedX2Prize ? "RewadDoubleBravuraness" : "LevelsCompleteBravuraText"));

        // The coins of a level or a prize were paid before; they are shown together with the new ones.
        bool whole = lastRewadResetLocation == RewadResetLocation.LevelResults && CanMultiply;
        int shown = whole ? (int)((float)paid / (Multiplier - 1) * Multiplier) : paid;
        FadeIn("ProfintUnderlyingImage");
        FadeIn("ProfitText");
        profit = new(Owner.Need<Label>("ProfitText"), shown, coinsWidth: 1) { Spawner = effectsSpawner, Grouped = true };
        if (profit.IsDone) FadeIn("BackButton");
    }
}
