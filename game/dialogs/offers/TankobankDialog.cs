namespace Bravura.Game;

/// <summary>Offers double coins for good, over the results of a level.</summary>
public partial class TankobankDialog : Component
{
    const float fadeTime = 0.15f, inScale = 0.9f;

    SceneObject Panel => Owner.Need("TankoBankDialogImage");
    static LevelResultsController? Results => Stage.First<LevelResultsController>();

    public static void Show() => Templates.TankoBankDialog.Spawn(Screens.Root);

    protected override void Created()
    {
        Owner.Arm("ConfirmPurchaseButton", ConfirmPurchaseButtonClick, Feel.Still);
        Owner.Arm("CancelPurchaseButton", CancelPurchaseButtonClick, Feel.Still, backKey: true);
        Owner.Write("CostText", Purchaser.Instance.GetLocalizedPrice(Purchaser.PRODUCT_DOUBLE_COINS));
        Owner.Need<Group>().Alpha = 0;
        Panel.Scale = inScale;
        FadeTo(alpha: 1, scale: 1);
    }

    Tween FadeTo(float alpha, float scale)
    {
        var group = Owner.Need<Group>();
        Tween.KillAll(group);
        Tween.KillAll(Panel);
        Panel.ScaleTo(scale, fadeTime).Unscaled();
        return group.FadeTo(alpha, fadeTime).Unscaled();
    }

    static void ConfirmPurchaseButtonClick()
    {
        Canvas.Main!.TakesTaps = false;
        Purchaser.Instance.BuyProduct(Purchaser.PRODUCT_DOUBLE_COINS);
    }

    void CancelPurchaseButtonClick()
    {
        Owner.Disarm("ConfirmPurchaseButton", "CancelPurchaseButton"); // a purchase begun now would block all taps, and the closed dialog could not free them
        FadeTo(alpha: 0, inScale).Then(() =>
        {
            Results?.tankobankDialogOpen = false;
            Owner.Destroy();
        });
    }

    public void ProcessDoubleCoinsPurchase()
    {
        Canvas.Main!.TakesTaps = true;
        SimpleMessageController.ShowThanks();
        Results?.ProcessDoubleCoinsPurchase();
        Owner.Destroy();
    }

    public void ProcessPurchaseFailed(PurchaseFailureReason reason)
    {
        Canvas.Main!.TakesTaps = true;
        if (reason != PurchaseFailureReason.UserCancelled) SimpleMessageController.ShowPurchaseFailed();
    }
}
