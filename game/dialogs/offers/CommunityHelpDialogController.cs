namespace Bravura.Game;

/// <summary>A message of the makers to players of some languages. It comes once, may lead to a web page, and may bring coins.</summary>
public partial class CommunityHelpDialogController : Component
{
    const float FadeTime = 0.15f, Rise = 20;

    // widget, and the seconds after which it comes in
    static readonly (string Name, float Delay)[] entrance =
    [
        ("HeaderText", 0),
        ("BodyText", 0.1f),
        ("BottomText", 0.2f),
        ("NoButton", 0.3f),
        ("YesButton", 0.4f),
    ];

    public static bool Active;

    CommunityHelpDialogData message = new();
    bool ClickedYes;

    bool HasPage => message.OffenderUrl != "";

    public static void ShowDialog(CommunityHelpDialogData message)
    {
        if (message.FindTexts() == null || Profile.WasCommunityDialogShown(message.Id)) return;
        bool opens = Dice.Range(0, 100) < message.ChancePercent;
        if (opens) Templates.CommunityHelpDialog.Open<CommunityHelpDialogController>().Initialize(message);
        if (opens && message.CoinsReward > 0) return; // it counts as shown when it is closed, and pays
        Profile.AddShownCommunityDialogId(message.Id);
        App.SaveGame();
    }

    public void Initialize(CommunityHelpDialogData shown)
    {
        (message, Active) = (shown, true);
        var texts = message.FindTexts()!;
        Say(texts.HeaderText, texts.BodyText, texts.BottomText);
        foreach (var (name, _) in entrance) Owner.Need<Widget>(name).Alpha = 0;
        Owner.Need<Picture>("CornerTankmanImage").Alpha = 0;
        Owner.Need("CornerTankmanImage").Active = message.ShowTankman;
        Owner.Need("NoButton").Active = HasPage;
        var yes = Owner.Need<Rect>("YesButton");
        if (!HasPage) yes.Position = yes.Position with { X = 0 };
        Owner.Appear(FadeTime).Then(Enter);
    }

    void Say(string header, string body, string bottom) =>
        Owner.Saying(header, "HeaderText").Saying(body, "BodyText").Saying(bottom, "BottomText");

    void Enter()
    {
        foreach (var (name, delay) in entrance)
        {
            var widget = Owner.Need<Widget>(name);
            widget.Rect.MoveYTo(widget.Rect.Position.Y + Rise, FadeTime).Delay(delay).Unscaled();
            widget.FadeTo(1, FadeTime).Delay(delay).Unscaled();
        }
        ControlsAnimator.FadeInControl(Owner.Need("CornerTankmanImage"), new(-50, -50), 1, duration: 1, delay: 1);
        Owner.Arm("YesButton", HasPage ? ProcessYesClick : ClosePanel, Feel.Still, backKey: !HasPage).OnKey(Key.Enter);
        Owner.Arm("NoButton", ClosePanel, Feel.Still, backKey: true);
    }

    void ProcessYesClick()
    {
        ClickedYes = true;
        if (message.TankmanSmile) Owner.Need<Picture>("CornerTankmanImage").Sprite = App.Sprites.TankmanSmiling._Sprite;
        Addresses.Open(message.OffenderUrl);
        Say("", Localized("ThankYouText"), "");
        Owner.Need("NoButton").Active = false;
        Owner.Need<Rect>("YesButton").MoveXTo(0, 0.2f).Unscaled();
        Owner.Disarm("YesButton");
        Owner.Arm("YesButton", ClosePanel, Feel.Still, backKey: true).OnKey(Key.Enter);
    }

    void ClosePanel()
    {
        if (message.CoinsReward > 0 && (ClickedYes || !message.CoinsRewardRequiresPositiveAction))
        {
            App.MessagesController.ShowSimpleMessage(LocalizationManager.Instance.GetYouGotCoinsText(message.CoinsReward));
            Profile.IncreaseMoney(message.CoinsReward);
        }
        Profile.AddShownCommunityDialogId(message.Id);
        App.SaveGame();
        Owner.Vanish(0.2f, () => Active = false);
    }
}
