namespace Bravura.Game;

// What it looks like
public partial class UpgradesMenuController
{
    const string Folder = "Templates/UI/UpgradesMenu/";

    [Scene("UpgradesWide")]
    static SceneObject[] UpgradesWide() => Upgrades(wide: true);
    [Scene("Upgrades")]
    static SceneObject[] Upgrades() => Upgrades(wide: false);

    static SceneObject[] Upgrades(bool wide) =>
    [
        new("Main Camera") { new Camera() },
        new("Canvas")
        {
            new Canvas(), new UpgradesMenuController(),
            new SceneObject("Wall") { new Rect("all"), new Picture("shop-wall") { Fit = SpriteFit.Tiled } },
            WeaponsPanel(wide),
            Garage(wide),
            MachinegunCover(),
        },
    ];

    static SceneObject WeaponsPanel(bool wide)
    {
        var panel = new SceneObject("WeaponsPanel") { wide ? new Rect("L/L", 12, 0, 596, 576) : new Rect("L/L", 12, -13, 332, 550), Looks.Panel(1) };
        panel.Add(new SceneObject("WeaponsScroll")
        {
            wide ? new Rect("T/T", 0, -27, 608, 569) : new Rect("T/T", 0, -38, 308, 490), new ScrollView(), new Mask(),
            new SceneObject("WeaponsScrollContent") { wide ? new Rect("T/T", 0, 0, 560, 560) : new Rect("T/T", 0, 0, 300, 960) },
        });
        if (!wide) panel.Add(Looks.Ribbon("Ribbon", new("T", 0, 0, 290, 66), "WeaponsHeader", 30));
        return panel;
    }

    /// <summary>It takes the room beside the weapons. In a high window both keep to the middle.</summary>
    static SceneObject Garage(bool wide) => new("Garage")
    {
        new Rect("C", wide ? 304 : 172, 0, wide ? -608 : -344, Canvas.Height) { AnchorMin = new(0, 0.5f), AnchorMax = new(1, 0.5f) },
        Looks.Image("Light", new("T/T", 0, 0, 240, 240), "garage-light"),
        new SceneObject("Cord") { new Rect("T/B", 0, 54, 5, 2000), new Picture { Tint = Looks.Violet } }, // cord and lamp: only a high window shows them
        Looks.Image("Lamp", new("T/B", 0, 0, 96, 56), "garage-lamp"),
        Looks.Image("Cable", new("C", -100, 22, 100, 64), "garage-cable"),
        Mirrored(Looks.Image("Cable", new("C", 100, 22, 100, 64), "garage-cable")),
        Looks.Image("Stage", new("C", 0, 96, 188, 132), "garage-stage"),
        Looks.PlayersTank(new("C", 0, 112, 112, 112), turretTurn: -25),
        TankCard(SpeedButton, -142, "icon-speed"),
        TankCard(ArmorButton, 142, "icon-armor"),
        new SceneObject("CoinPlate")
        {
            new Rect("TL/L", 24, -38, 176, 46), Looks.Plate(),
            Looks.Image("Coin", new("L", 14, 3, 48, 52), "coin"),
            Looks.Text("PlayerFundsText", new("L/L", 48, 0, 114, 30), 30, alignX: -1),
        },
        Looks.Round("GamesButton", new("TR", -188, -40, 62), "violet", "podium"),
        Looks.Round("AchievementsButton", new("TR", -116, -40, 62), "violet", "trophy"),
        Looks.Round("MenuButton", new("TR", -44, -40, 62), "violet", "home"),
        Looks.Round("TankColorButton", new("C", 66, 50, 58), "violet", "paint"),
        Looks.Round("PromoButton", new("C", -66, 50, 58), "red", "coins-plus"),
        Tile("PrizeButton", -124, "tile-prize", FlareSliderEffectController.New(FlareSliderEffectController.SliderActivationMode.AlwaysOn),
            Looks.Tag("", name: "PrizeTimeLeftText")),
        Tile("RewadButtonUpg", 0, "tile-film", Looks.Tag("FreeCoinsButton"), Sign("RewadNotReadyImage", "icon-time")),
        Tile("ShopButton", 124, "tile-shop", Looks.Tag("ShopButton"), Sign("ExclamationImage", "ui-exclamation")),
        Looks.PlayButton(new("B", 0, 78, 352, 116)),
        WireSparksSpawner.At(-142, 24),
        WireSparksSpawner.At(142, 24),
        PrizeCover(),
        ArmorCover(),
    };

    static SceneObject Mirrored(SceneObject image)
    {
        image.LocalScale = new(-1, 1, 1);
        return image;
    }

    static SceneObject TankCard(string name, float x, string icon) => new(name)
    {
        new Rect("C", x, 110, 116, 140), new Picture("ui-tank-card"), new Button(),
        Looks.Image("Icon", new("C", 0, 28, 62, 62), icon),
        Looks.Text("CostText", new("C", 0, -15, 100, 22), 20, color: Looks.Gold),
    };

    static SceneObject Tile(string name, float x, string picture, params SceneObject[] parts) =>
        Looks.PictureButton(name, new("C", x, -66, 104, 104), picture).With(parts);

    static SceneObject Sign(string name, string picture) => Looks.Image(name, new("TR", -8, -8, 40, 40), picture);

    [Template(Folder + "UpgradeWeaponItem")]
    static SceneObject UpgradeWeaponItem() => new("UpgradeWeaponItem")
    {
        new Rect("T", 0, 0, 160, 150), new Picture("ui-weapon-card"), new Button(),
        Looks.Image("UnavailableCover", new("C", 0, 0, 160, 150), "ui-weapon-empty"),
    };

    [Template(Folder + "UpgradeWeaponItemImage", "weapon-machinegun", 96, 96)]
    [Template(Folder + "WeaponLevelIndicator", "ui-pip-weapon-on", 22, 14)]
    [Template(Folder + "WeaponLevelIndicatorInactive", "ui-pip-weapon-off", 22, 14)]
    [Template(Folder + "TankLevelIndicator", "ui-pip-tank-on", 16, 16)]
    [Template(Folder + "TankLevelIndicatorInactive", "ui-pip-tank-off", 16, 16)]
    [Template(Folder + "UnpurchasedWeaponCover", "ui-weapon-cover", 168, 158)]
    [Template(Folder + "UnpurchasedWeaponCoverNew", "ui-weapon-cover-new", 168, 158)]
    static SceneObject Part(string picture, int width, int height) => Looks.Image(picture, new("C", 0, 0, width, height), picture);

    [Template(Folder + "ItemPurchaseAvailableIndicator")]
    static SceneObject PurchaseIndicator() => new("ItemPurchaseAvailableIndicator")
    {
        new Rect("C", 0, 0, 48, 48), new Picture("ui-upgrade-ready"), new ItemPurchaseAvailableIndicatorShaker(),
    };

    [Template(Folder + "WeaponItemCostText")]
    static SceneObject WeaponItemCostText() => Looks.Text("WeaponItemCostText", new("C", 0, 0, 110, 22), 21, color: Looks.Gold);
}
