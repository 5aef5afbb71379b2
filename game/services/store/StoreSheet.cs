namespace Bravura.Game;

/// <summary>Names a product, says that nothing is charged, warns of heaps of coins, and lets the player take it or cancel.</summary>
public class StoreSheet : PhoneSheet
{
    const float WarningHeight = 92;

    public static void Show(StoreProduct product, string price, Action<bool> taken)
    {
        var sheet = Open<StoreSheet>(Templates.StoreSheet, taken);
        sheet.Owner.Need<Picture>("ProductImage").Sprite = Sprite.Need(product.Picture);
        sheet.Owner.Write("ProductNameText", product.Name());
        sheet.Owner.Write("PriceText", price);
        sheet.Owner.Arm("TakeButton", () => sheet.Answer(true), Feel.Still).OnKey(Key.Enter);
        sheet.Owner.Arm("CancelButton", () => sheet.Answer(false), Feel.Still, backKey: true);
        if (product.Id != Purchaser.PRODUCT_DOUBLE_COINS) sheet.WarnOfShortCut(); // all else holds a pack of coins
        Rise(sheet.Owner.Need("Sheet"));
    }

    void WarnOfShortCut()
    {
        Owner.Need<Rect>("Sheet").SizeDelta += new Vector2(0, WarningHeight);
        Stage.Spawn(Notice(-244 - WarningHeight, "ui-exclamation", "StoreShortCut"), Owner.Need("Sheet"));
    }

    [Template("Templates/UI/StoreSheet")]
    static SceneObject Sheet() => new("StoreSheet")
    {
        new Rect("all"), new StoreSheet(),
        Looks.Dim(),
        new SceneObject("Sheet")
        {
            new Rect("B/B", 0, -40, 640, 450), Paper(),
            Looks.Words("HeaderText", new("T", 0, -44, 560, 32), 22, "StoreHeader", Looks.Faint),
            new SceneObject("ProductImage") { new Rect("TL", 124, -132, 162, 114), new Picture { KeepShape = true } },
            Looks.Words("ProductNameText", new("TL/L", 226, -110, 374, 48), 36, color: Color.Ink, alignX: -1),
            Looks.Words("PriceText", new("TL/L", 226, -156, 374, 34), 24, color: Looks.Faint, alignX: -1),
            Notice(-244, "icon-gift", "StoreNothingCharged"),
            Looks.Wide("CancelButton", new("B", -162, 102, 236, 80), "violet", "cross", "StoreCancel", 26),
            Looks.Wide("TakeButton", new("B", 128, 102, 304, 80), "green", "check", "StoreTake", 32),
        },
    };
}
