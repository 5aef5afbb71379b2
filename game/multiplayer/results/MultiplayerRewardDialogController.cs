namespace Bravura.Game;

/// <summary>Shows what a match has brought, offers more for an ad, and leads on to the next lobby.</summary>
public partial class MultiplayerRewardDialogController : Component
{
    const float FadeTime = 0.25f, CountingTime = 2; // seconds
    const int FramesBetweenCoins = 10;

    SceneObject RewardedAdButton = null!;
    Label EarningsText = null!;
    Fireworks? fireworks;
    int RewardAmount, AdBtnCoinSpewTicker;

    static bool CanShowAd => App.AdsProcessor is { CanShowRewardedAd: true };
    static int Multiplier => GlobalBalance.AFTER_LEVEL_AND_PRIZE_REWAD_MULTIPLIER;

    public static void ShowDialog(int reward, int place) =>
        Templates.MultiplayerRewardDialog.Open<MultiplayerRewardDialogController>().Init(reward, place);

    void Init(int reward, int place)
    {
        RewardAmount = reward;
        EarningsText = Owner.Need("EarningsText").Saying("0").Need<Label>();
        RewardedAdButton = Owner.Arm("RewardedAdButton", RewardedAdButtonClick, Feel.Still);
        RewardedAdButton.Write("RewardedAdText", Localized("RewadCoinsMultiplierText", "{multiplier}", $"{Multiplier}"));
        RewardedAdButton.Active = PlayRewardedAdSceneController.CanMultiply;
        ControlsAnimator.FadeInControl(RewardedAdButton, new(0, -50), 1, FadeTime, delay: 0.25f);
        ControlsAnimator.FadeInControl(Owner.Need("ContinueButton"), new(0, -50), 1, FadeTime, delay: 0.5f);
        Owner.Write("ResolutionText", Localized(place == 1 ? "MpRewardWinner" : "MpRewardNonWinner"));
        if (place == 1) Owner.Need<Picture>("ResolutionImage").Sprite = App.Sprites.TankmanSmiling._Sprite;

        Owner.Appear(FadeTime).Then(() =>
        {
            Tween.Value(this, UpdateRewardText, 0, RewardAmount, CountingTime);
            Owner.Arm("ContinueButton", () => PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_GAMEPLAY, throughAd: true), Feel.Still)
                .OnKey(Key.Enter, Key.Escape);
            if (place == 1) fireworks = Fireworks.OfFeast(Effects);
        });
    }

    void UpdateRewardText(float value)
    {
        Sound.PlayCoinCountSound();
        EarningsText.Text = $"{(int)MathF.Round(value)}";
        Effects.SpawnOverUICoinFlyoffEffect(EarningsText.Owner.Position, 1);
    }

    protected override void Update()
    {
        fireworks?.Update();
        if (!CanShowAd || RewardedAdButton is not { Active: true } || Profile.isPayingPlayer || ++AdBtnCoinSpewTicker < FramesBetweenCoins) return;
        AdBtnCoinSpewTicker = 0;
        var offset = TiltedLook ? default : new Vector3(Dice.Range(-0.7f, 0.7f), Dice.Range(-0.7f, 0.7f), 0);
        Effects.SpawnOverUICoinFlyoffEffect(RewardedAdButton.Position + offset, 0.5f);
    }

    void RewardedAdButtonClick()
    {
        if (!CanShowAd)
        {
            Screens.Tell("RewadNotAvailable");
            return;
        }
        Effects.DisableAllParticles();
        int more = RewardAmount * (Multiplier - 1);
        PlayRewardedAdSceneController.SetNextRewardValue(PlayRewardedAdSceneController.RewadResetLocation.MultiplayerResults, more);
        App.SceneToTransferTo = Scenes.SCENECODE_GAMEPLAY;
        MenuWays.GoTo(Scenes.SCENECODE_PLAYREWAD);
    }
}
