namespace Bravura.Game;

/// <summary>Sells the bundle of the day: double coins, a coin pack, no forced ads and all parts of the editor.</summary>
public partial class PromoDialogController : Component
{
    const float FadeInOutDuration = 0.25f, SlideAmount = 30;

    public static PromoDialogOffers? PromoDialogOffers;
    public static bool ShowUpgradesMenuButton, ShownPromoThisSession;

    public PromoDialogOfferData? promoDialogOfferData { get; private set; }

    Rect PromoDialogContentRT => Owner.Need<Rect>("PromoDialogContent");

    /// <summary>False if no offer is open today.</summary>
    public static bool ShowPromoDialog(bool checkShownThisSession)
    {
        if (PromoDialogOffers?.GetActivePromo(checkShownThisSession) is not { } offer) return false;
        Templates.PromoDialog.Open<PromoDialogController>().Initialize(offer);
        return true;
    }

    void Initialize(PromoDialogOfferData offer)
    {
        promoDialogOfferData = offer;
        ShownPromoThisSession = true;
        Owner.Write("HeaderText", Localized(offer.HeaderLocalizationKey));
        Owner.Write("PromoDialogContent/BuyButtton/Text", Purchaser.Instance.GetLocalizedPrice(offer.ShopItemId));
        Owner.Need<Picture>("Coins").Sprite = Sprite.Need($"coins-{offer.CoinPackIndex}");
        string[] benefits =
        [
            Localized("ShopDoubleCoinsText"), Purchaser.DescribeCoinPack(offer.CoinPackIndex), Localized("NoForcedAds"),
            Localized("UnlockAllEditorItems"),
        ];
        Owner.Need<Label>("PromoDialogContent/Text").Text = string.Join('\n', benefits.Select(line => CheckMark + line));

        PromoDialogContentRT.Position -= new Vector2(0, SlideAmount);
        Owner.Need<Group>().Alpha = 0;
        Slide(SlideAmount, alpha: 1).Then(ArmButtons);
    }

    Tween Slide(float by, float alpha)
    {
        PromoDialogContentRT.MoveYTo(PromoDialogContentRT.Position.Y + by, FadeInOutDuration);
        return Owner.Need<Group>().FadeTo(alpha, FadeInOutDuration);
    }

    void ArmButtons()
    {
        DisarmButtons();
        Owner.Arm("CloseButton", ProcessCloseClick, backKey: true);
        Owner.Bind("BuyButtton", ProcessBuyClick);
    }

    void DisarmButtons() => Owner.Disarm("CloseButton", "BuyButtton");

    void ProcessBuyClick()
    {
        DisarmButtons();
        Purchaser.Instance.BuyProduct(promoDialogOfferData!.ShopItemId);
    }

    void ProcessCloseClick()
    {
        DisarmButtons();
        After(FadeInOutDuration, CloseDialog, unscaled: true);
    }

    void CloseDialog() => Slide(-SlideAmount, alpha: 0).Then(Owner.Destroy);

    public void ProcessSuccessfulPurchase()
    {
        CloseDialog();
        SimpleMessageController.ShowThanks();
        Stage.First<UpgradesMenuController>()?.ProcessCoinsPurchase();
    }

    public void ProcessFailedPurchase()
    {
        SimpleMessageController.ShowPurchaseFailed();
        ArmButtons();
    }
}
