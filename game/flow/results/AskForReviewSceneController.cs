namespace Bravura.Game;

/// <summary>Asks a player who has won twice in a row to rate the game in its store.</summary>
public partial class AskForReviewSceneController : Component
{
    const int Stars = 5;
    const float StarTime = 0.3f; // seconds

    /// <summary>Address of the game's page in a store. There is no such page unless the remote settings name one.</summary>
    public static string StorePageAddress = "";
    public static bool ShownThisSession;

    public static bool ReviewAvailable => StorePageAddress != "";

    Picture Checkbox => Owner.Need<Picture>("DoNotAskAgainCheckbox");
    bool IsTicked => Checkbox.Sprite == CheckboxChecked;

    protected override void Started()
    {
        ShownThisSession = true;
        Owner.Arm("RateButton", RateButtonClick, Feel.Still);
        Owner.Arm("DoNotRateButton", DoNotRateButtonClick, Feel.Still, backKey: true);
        Owner.Arm("DoNotAskAgainCheckbox", () => Checkbox.Sprite = IsTicked ? CheckboxUnchecked : CheckboxChecked, Feel.Still);
        for (int i = 1; i <= Stars; i++) PopIn(Owner.Need<Picture>($"RateStar{i}"), delay: 0.33f + 0.1f * i);
    }

    static void PopIn(Picture star, float delay)
    {
        star.Owner.Scale = 0.5f;
        star.Owner.LocalRotation = 120;
        star.Alpha = 0;
        star.Owner.ScaleTo(1, StarTime).Delay(delay);
        star.Owner.TurnTo(0, StarTime).Delay(delay);
        star.FadeTo(1, StarTime).Delay(delay);
    }

    void DoNotRateButtonClick()
    {
        if (IsTicked) NeverAskAgain();
        GoOn();
    }

    /// <summary>The button stays, to lead on when the player is back from the store.</summary>
    void RateButtonClick()
    {
        Owner.Write("HeaderText", Localized("ThankYouText"));
        Owner.Need("DoNotRateButton").Active = Checkbox.Owner.Active = false;
        NeverAskAgain();

        var button = Owner.Need<Picture>("RateButton");
        button.Sprite = PlayButtonSprite;
        button.Rect.Position = button.Rect.Position with { X = 0 };
        button.Owner.Write("Tag", Localized("ContinueButton"));
        Owner.Disarm("RateButton");
        button.Owner.Arm(GoOn, Feel.Still, backKey: true).OnKey(Key.Enter);

        MetricsInitializer.Instance.SetUserProperty(MetricsInitializer.MetricsUserProperty.RatedGame, "Yup");
        After(0.1f, TransferForRating, unscaled: true);
    }

    static void TransferForRating() => Addresses.Open(StorePageAddress);

    static void NeverAskAgain()
    {
        Profile.RatedGame = true;
        App.SaveGame();
    }

    static void GoOn() => MenuWays.GoTo(Scenes.SCENECODE_UPGRADES);
}
