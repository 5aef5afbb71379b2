using static Bravura.Game.EditorLooks;

namespace Bravura.Game;

// What it looks like
public partial class EditorItemSelectionMenu
{
    const float TabHeight = -18;

    /// <summary>Where a button stands on the "Board". Fractions lie between two buttons.</summary>
    static Vector2 SlotAt(float column, float row) => new(74 * column - 370, 175 - 74 * row);

    [Template("Templates/UI/Editor/EditorItemSelectionMenu")]
    static SceneObject Palette() => new("EditorItemSelectionMenu")
    {
        new Rect("all"), new Group(), new EditorItemSelectionMenu(),
        // Fade the group, not the picture: the box and the back button go with it.
        new SceneObject("ScaledBG")
        {
            new Rect("all"), new Group(), new Picture("shop-wall") { Fit = SpriteFit.Tiled },
            new SceneObject("Box")
            {
                new Rect("C", 0, 0, 880, 600), new ShrinkToWindow(),
                new SceneObject("Panel") { new Rect("C", 0, -13, 870, 496), Looks.Panel(1) },
                // One for each page; only that of the open page is seen.
                Mats("Page1Mats", MatUnder(0, 0, 10, 1, "summer"), MatUnder(0, 2, 10, 5.07f, "desert")),
                Mats("Page2Mats", MatUnder(3.8f, 1.85f, 6.2f, 2.15f, "desert"), MatUnder(1.8f, 3.85f, 8.2f, 5.05f, "summer"),
                    Looks.Decor("Mascot", new("C", -318, 112, 156, 189), "mascot")),
                Mats("Page3Mats",
                    MatUnder(0.8f, -0.05f, 9.2f, 1.1f, "summer"),
                    MatUnder(0.8f, 2.85f, 6.2f, 3.15f, "winter"), MatUnder(0.8f, 4.85f, 6.2f, 5.1f, "desert"),
                    MatUnder(8, 2.85f, 8, 3.15f, "summer"), MatUnder(8, 4.85f, 8, 5.1f, "summer")),
            },
            Looks.Round("BackButton", new("BL", 46, 42, 64), "violet", "back").OnKey(Key.Escape),
        },
        new SceneObject("Board") // the buttons of the page are put here
        {
            new Rect("C", 0, 0, 880, 600), new ShrinkToWindow(),
            Looks.Text("NoUpgradesText", new("C", 86, 146, 610, 110), 26, "PaletteNoUpgrades", TextWeight.Bold, alignX: -1),
            Looks.Text("LevelTargetDescText", new("C/L", 278, -47, 134, 96), 20, "LevelTargetTxt", TextWeight.Bold, alignX: -1),
            Looks.Text("BulldozerDescText", new("C/L", 278, -190, 134, 96), 20, "BulldozerTxt", TextWeight.Bold, alignX: -1),
        },
        Tab("Page1Button", -254, "editor-enemy-cannon", "PalettePage1"),
        Tab("Page2Button", 0, "pickup-weapon-machinegun", "PalettePage2"),
        Tab("Page3Button", 254, "crate-bonus", "PalettePage3"),
        Looks.Text("HeaderText", new("B", 0, 22, 620, 30), 22, "PaletteHeader", TextWeight.Bold, Looks.Violet),
    };

    /// <summary>It hangs from the upper edge; the open one is pulled lower.</summary>
    static SceneObject Tab(string name, float x, string picture, string words) =>
        Looks.Button(name, new("T", x, TabHeight, 246, 100), "violet", scale: 0.65f).With(
            Looks.Decor("Icon", new("BL", 40, 38, 38, 38), picture),
            Looks.Text("Text", new("B", 24, 38, 158, 40), 21, words));

    static SceneObject Mats(string name, params SceneObject[] mats) => new SceneObject(name) { new Rect("all"), new Group() }.With(mats);

    static SceneObject MatUnder(float left, float top, float right, float bottom, string season)
    {
        Vector2 from = SlotAt(left, top), to = SlotAt(right, bottom), middle = (from + to) / 2;
        return new("Mat") { new Rect("C", middle.X, middle.Y + 2, to.X - from.X + 88, from.Y - to.Y + 74), Mat(season) };
    }

    /// <summary>A veil through which the part can still be seen. It is made for a button at scale 1.</summary>
    static SceneObject Lock() => Looks.Decor("Lock", new("C", 0, 0, 70, 70), "ui-part-locked");
}
