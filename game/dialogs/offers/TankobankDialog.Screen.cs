namespace Bravura.Game;

// What it looks like
public partial class TankobankDialog
{
    [Template("Templates/UI/Ingame/TankoBankDialog")]
    static SceneObject Dialog() => new("TankoBankDialog")
    {
        new Rect("all"), new Group(), new TankobankDialog(),
        Looks.Dim(alpha: 0.8f),
        new SceneObject("TankoBankDialogImage")
        {
            new Rect("C", 0, 10, 640, 340), Looks.Panel(),
            Looks.Ribbon("Title", new("T", 0, -4, 420, 80), "TankBankNameText"),
            new SceneObject("Display")
            {
                new Rect("C", -152, 2, 260, 210), Looks.Sliced("ui-selected", 32),
                Looks.Image("Bank", new("C", 0, -2, 216, 152), "coins-bank"),
                Looks.Image("Badge", new("TR", -20, -20, 84, 84), "ui-badge-2x"),
            },
            Looks.Image("Coin", new("C", 58, 76, 52, 56), "coin"),
            Looks.Image("Arrow", new("C", 122, 76, 44, 44), "icon-onward"),
            Looks.Image("Coin", new("C", 186, 76, 52, 56), "coin"),
            Looks.Image("Coin", new("C", 226, 76, 52, 56), "coin"),
            Looks.Words("DescriptionText", new("C", 142, 0, 240, 76), 24, "ShopDoubleCoinsText"),
            Looks.Text("CostText", new("C", 142, -74, 280, 54), 44, color: Looks.Gold),
            Looks.Button("CancelPurchaseButton", new("B", -152, 2, 124, 76), "violet", "cross"),
            Looks.Wide("ConfirmPurchaseButton", new("B", 80, 2, 290, 88), "green", "check", "BuyButton", 40),
        },
    };
}
