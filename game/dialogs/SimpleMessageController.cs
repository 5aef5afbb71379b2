namespace Bravura.Game;

/// <summary>A message with fixed words: its button ends it at once.</summary>
public class SimpleMessageController : Component
{
    public static SceneObject ShowThanks() => Templates.ThankYouMessage.Spawn(Screens.Root);
    public static void ShowPurchaseFailed() => Templates.PurchaseFailedMessage.Spawn(Screens.Root);

    protected override void Created() => Owner.Arm("OKButton", OKButtonClick, Feel.Still, backKey: true).OnKey(Key.Enter);

    void OKButtonClick()
    {
        Stage.First<LevelResultsController>()?.tankobankDialogOpen = false;
        Owner.Destroy();
    }

    [Template("Templates/UI/Messages/ArenaModeLockedMessage", "ArenaModeLockedMessage")]
    [Template("Templates/UI/Messages/ArenaModeUnlockedMessage", "ArenaModeUnlockedMessage")]
    [Template("Templates/UI/Messages/SurvivalModeLockedMessage", "SurvivalModeLockedMessage")]
    [Template("Templates/UI/Messages/SurvivalModeUnlockedMessage", "SurvivalModeUnlockedMessage")]
    [Template("Templates/UI/Messages/ThankYouMessage", "ThankYouMessage")]
    [Template("Templates/UI/Messages/PurchaseFailedMessage", "PurchaseFailedMessage")]
    static SceneObject Message(string key) => new(key)
    {
        new Rect("all"), new SimpleMessageController(),
        Looks.Dim(),
        SimpleUIMessageController.Box(key),
    };
}
