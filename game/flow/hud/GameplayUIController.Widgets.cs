namespace Bravura.Game;

// What the display is made of
public partial class GameplayUIController
{
    /// <summary>All widgets that lie over a level while it is played, from back to front.</summary>
    public static SceneObject Display() => new("Canvas")
    {
        new Canvas(), new GameplayUIController(),
        new SceneObject("ScreenFlashImage") { new Rect("all"), new Picture { Tint = Color.Parse("#553617"), Additive = true } },
        new SceneObject("GameplayTextMessagesHolder") { new Rect("TL", 84, -140) },
        new SceneObject("UpperUIItems")
        {
            new Rect("top", 0, 0, 0, 80), new Group(),
            Looks.PictureButton("PauseButton", new("TR", -146, -36, 52, 56), "ui-button-round/violet + icon-pause"),
            TimedBonusPlate("Freeze", -156, "icon-freeze"),
            TimedBonusPlate("Invisibility", -52, "icon-invisibility"),
            TimedBonusPlate("DoubleDamage", 52, "icon-double-damage"),
            TimedBonusPlate("BulletTime", 156, "icon-bullet-time"),
        },
        Looks.Image("WeaponSelectButton", new("TL", 58, -60, 92, 100), WeaponButtonPicture(WeaponTypes.machinegun)),
        Looks.Image("BinocularsButton", new("TR", -54, -56, 84, 91), "ui-button-round/violet + icon-zoom"),
        new SceneObject("LagIndicatorImage") { new Rect("TR", -146, -40, 44, 44), new Picture("icon-signal"), new LagIndicatorImageController() },
        MultiplayerMatchTimerTextController.New(),
        TextPlate("ComboTextBG", -134, 160, 40), // at the side, out of the line of fire
        Looks.Text("ComboText", new("TR/R", -20, -134), 32, color: Looks.Gold),
        TextPlate("ProfitTextBG", -172, 130, 32),
        Looks.Text("ProfitText", new("TR/R", -20, -172), 22),
        Looks.Image("PlayerHiddenImage", new("B", 0, 100, 58, 48), "sign-hidden"),
        new SceneObject("BottomUIItems")
        {
            new Rect("bottom", 0, 0, 0, 76), new Group(),
            new SceneObject("PlayerHPBarBG")
            {
                new Rect("B", -178, 36, 146, 42), Looks.BarSlot(),
                Looks.Image("HPCells", new("L/L", 32, 0, 108, 26), "ui-bar-cells"),
                Segment("PlayerHPBar", new("L/L", 32, 0, 108, 26), "ui-bar-segment"),
                Looks.Image("HPIcon", new("L", 5, 2, 54, 54), "icon-heart"),
            },
            BonusButton("BulletTime", -65, "ui-button-round/violet + icon-bullet-time"),
            BonusButton("Airstrike", 0, "ui-button-round/red + icon-airstrike"),
            Looks.PictureButton("EnemiesVisionButton", new("B", 65, 38, 62, 67), "ui-button-round/green + icon-vision"),
            new SceneObject("PlayerAmmoBarBG")
            {
                new Rect("B", 178, 36, 146, 42), Looks.BarSlot(),
                Looks.Image("AmmoCells", new("L/L", 8, 0, 108, 26), "ui-bar-cells"),
                Segment("PlayerAmmoBar", new("L/L", 8, 0, 108, 26), "ui-bar-segment/gold"),
                Looks.Image("AmmoIcon", new("R", -10, 2, 52, 52), "icon-ammo"),
            },
            Looks.PictureButton("TouchControlsFireButton", new("BR", -74, 126, 92, 100), "ui-button-round/red + weapon-mines"),
        },
        Looks.Text("DebugTextFld", new("TL/TL", 16, -280, 260, 50), 14, weight: TextWeight.Medium, alignX: -1),
        ObjectiveCompletePanelController.Panel(),
        WeaponSwitchController.Selector(),
        PauseMenuController.Menu(),
        MouseCrosshair.New(),
    };

    /// <summary>Weapons that a player cannot have show the machinegun.</summary>
    static string WeaponButtonPicture(WeaponTypes weapon)
    {
        if (PlayerBalance.PlayerUnavailableWeaponIndexesList.Contains((int)weapon)) weapon = WeaponTypes.machinegun;
        return $"ui-button-round + weapon-{weapon.PictureName()}@1.25";
    }

    static SceneObject TimedBonusPlate(string name, float x, string icon) => new($"{name}BonusBG", active: false)
    {
        new Rect("T", x, -26, 92, 30), Looks.BarSlot(),
        Looks.Image($"{name}BonusIcon", new("L", 8, 1, 38, 38), icon),
        Segment($"{name}BonusTimeBar", new("L/L", 30, 0, 54, 14), "ui-bar-segment/gold"),
    };

    static SceneObject BonusButton(string name, float x, string picture)
    {
        var button = Looks.PictureButton($"{name}Button", new("B", x, 38, 62, 67), picture);
        button.Add(new SceneObject($"{name}ReadinessIndicator") { new Rect("C", 0, 0, 62, 67),
            new Picture("ui-shade") { Alpha = 0.33f, FillFrom = PictureFill.Radial } });
        return button;
    }

    static SceneObject TextPlate(string name, float y, float width, float height) =>
        new(name) { new Rect("TR/R", -20, y, width, height), new Group { BlocksTaps = false }, Looks.BarSlot() };
    static SceneObject Segment(string name, Rect place, string picture) => new(name) { place, Looks.BarSegment(picture) };

    [Template("Templates/Tutorial/GUI/WeaponSelectionTutorialImage")]
    static SceneObject WeaponsHint() => new("WeaponSelectionTutorialImage")
    {
        new Rect("R/L", 4, 2, 270, 90), new Picture("bubble-left"),
        Looks.Text("WeaponSelectText", new("C", 12, 0, 216, 64), 19,
            Device.HasKeyboard ? "KeysWeaponSelectTutor" : "WeaponSelectTutorSimpleControls", TextWeight.Bold),
    };
}
