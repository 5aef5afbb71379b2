namespace Bravura.Game;

// What it looks like: a market stall on the battlefield
public partial class ShopMenuController
{
    [Scene(Scenes.SCENECODE_SHOP_OLD)]
    static SceneObject[] OldShop() => Shop();

    [Scene(Scenes.SCENECODE_SHOP)]
    static SceneObject[] Shop()
    {
        var battlefield = new MainMenuTanksController { ReduceTanksCount = true, SlowTanksDown = true, dragCameraAround = true };
        var funds = Looks.Text("PlayerFundsText", new("L/L", 48, 0, 160, 30), 30, alignX: -1);
        var header = Looks.Ribbon("Header", new("T", 0, -48, 420, 80), label: "HeaderText");
        return
        [
            new("Main Camera") { new Camera() },
            TileMap.New(),
            new("Battlefield") { battlefield },
            new("Canvas")
            {
                new Canvas(), new ShopMenuController { PlayerFundsText = funds.Need<Label>(), Battlefield = battlefield },
                new SceneObject("Stall") { new Rect("C", 0, 12, 736, 448), Looks.Panel() },
                Looks.Tiled("Awning", new("top/T", 0, 0, 0, 72), "stall-awning", 0.79f), // any higher, and a second row would begin
                header,
                Looks.Round("BackButton", new("BL", 48, 48, 70), "violet", "back"),
                new SceneObject("CoinPlate")
                {
                    new Rect("B", 0, 42, 220, 46), Looks.Plate(),
                    Looks.Image("Coin", new("L", 14, 3, 48, 52), "coin"),
                    funds,
                },
                Looks.Button("RestorePurchasesBtn", new("BR", -125, 42, 220, 54), "violet", "reset", "RestoreButton", 18, scale: 0.6f),
            },
        ];
    }

    [Template("Templates/UI/Shop/ShopItemBtn")]
    [Template("Templates/UI/Shop/ShopItemBtnNew")]
    static SceneObject Item() => new("ShopItemBtn")
    {
        new Rect("C", 0, 0, 208, 178), new Picture("ui-shop-card"), new Button(),
        Looks.Image("ItemImage", new("C", 0, 38), "coins-1"),
        Looks.Text("ItemValue", new("C", 0, -27, 150, 26), 25),
        Looks.Image("CoinImage", new("C", 0, -26, 28, 30), "coin"),
        new SceneObject("CostPlate") { new Rect("B", 0, 28, 140, 42), Looks.ButtonFace("green", 0.5f) },
        Looks.Text("CostText", new("B", 0, 31, 124, 26), 25),
        Looks.Text("BottomText", new("B", 0, -2, 216, 20), 17, color: Looks.Gold),
        new SceneObject("2xBadgeImage") { new Rect("TR", -20, -16, 74, 74), new Picture("ui-badge-2x") { Enabled = false } },
    };
}
