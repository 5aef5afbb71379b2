using static Bravura.Game.EditorLooks;

namespace Bravura.Game;

// What it looks like
public partial class LevelEditorController
{
    const float GridCell = EditorItem.Side * 0.8f, GridMargin = 96; // canvas units; the margin lies left of and above the cells

    internal static Sprite BushSprite(TileMap.TilesType season) => Sprite.Need($"bush-{EffectsSpawner.GroundName(season)}");

    [Scene(Scenes.SCENECODE_EDITOR)]
    static SceneObject[] LevelEditor()
    {
        var grid = Grid();
        var buttons = new SceneObject("BasePanel")
        {
            new Rect("all"), new Group(),
            Looks.Round("BackButton", new("TL", 46, -46, 70), "violet", "back").OnKey(Key.Escape),
            LevelTray(),
            ToolTray(),
            Looks.Wide("PlayButton", new("BR/BR", -10, 8, 206, 88), "green", "play", "EditorTestButton", 38).OnKey(Key.Enter),
            Looks.Text("DrawScrollText", new("C", 0, 0, 740, 90), 64),
        };
        var done = Looks.Wide("ExitTargetSelectionButton", new("B", 0, 52, 240, 84), "green", "check", "EditorDoneButton", 36).OnKey(Key.Enter, Key.Escape);
        return
        [
            new("Main Camera") { new Camera() },
            new("Canvas")
            {
                new Canvas { Layer = SortingLayers.Default }, // so that the flashes of changed cells are drawn above it
                new LevelEditorController { ScrollView = grid.Need<ScrollView>(), BasePanel = buttons, ExitTargetSelectionButton = done },
                Looks.Tiled("Void", new("all"), "floor-void", GridCell / 128),
                grid, buttons, done,
            },
        ];
    }

    // The view takes taps, so that the margin can be pulled too. A cell may be edited where it is the topmost hit.
    static SceneObject Grid() => new("EditorScrollView")
    {
        new Rect("all"), new ScrollView { Horizontal = true },
        new SceneObject("Viewport")
        {
            new Rect("all"),
            new SceneObject("LevelContent")
            {
                new Rect("TL/TL"),
                new SceneObject("Mat") // the ground under the cells, which show only the thing itself
                {
                    new Rect("TL/TL", GridMargin, -GridMargin),
                    new Picture("editor-mat") { Fit = SpriteFit.Tiled, BorderScale = GridCell / 128, TakesTaps = false },
                },
            },
        },
    };

    /// <summary>What changes the level as a whole. The trays take taps, so that a tap beside a button does not build beneath them.</summary>
    static SceneObject LevelTray() => new("LevelTray")
    {
        new Rect("TR/TR", 30, 30, 440, 126), Looks.Panel(0.8f),
        Tile("NewButton", new("BL", 62, 55, 88, 68), "violet", "icon-broom", "EditorNewButton", 16),
        Tile("ExpandBtn", new("BL", 159, 55, 88, 68), "violet", "icon-resize", "EditorSizeButton", 16),
        Tile("SceneryButton", new("BL", 256, 55, 88, 68), "violet", "bush-summer", "EditorSeasonButton", 16),
        Tile("ShareButton", new("BL", 353, 55, 88, 68), "orange", "icon-upload", "EditorShareButton", 16),
    };

    /// <summary>Orange while the level can be shared, else dark. It takes taps even then, to say why not.</summary>
    void PaintShareButton(bool canShare)
    {
        var button = BasePanel.Need("ShareButton");
        button.Need<Picture>().Sprite = Sprite.Need(canShare ? "ui-button-level" : "ui-button-level/faded");
        button.Need<Picture>("Icon").Alpha = canShare ? 1 : 0.4f;
    }

    /// <summary>Here the player chooses what a tap on the grid does. The "Icon" of ItemSelectorButton shows the chosen part.</summary>
    static SceneObject ToolTray() => new("ToolTray")
    {
        new Rect("BL/BL", -30, -30, 604, 134), Looks.Panel(0.8f),
        Looks.Button("ItemSelectorButton", new("TL/L", 38, -56, 372, 82), "violet", scale: 0.65f).With(
            new SceneObject("Well") { new Rect("L", 46, 3, 70, 62), Mat("summer") },
            Looks.Decor("Icon", new("L", 46, 1, 48, 48), "editor-player-spawn"),
            Looks.Text("SelectedItemDescriptionText", new("L/L", 92, 3, 224, 52), 24, alignX: -1),
            Looks.Decor("Arrow", new("R", -32, 4, 36, 36), "ui-arrow")),
        new SceneObject("DrawSwitch")
        {
            new Rect("TL/L", 420, -56, 164, 82), new Picture("ui-switch-scroll"), new Button(),
            Looks.Text("ScrollTag", new("B", -40, 10, 76, 21), 16, "EditorScrollTag"),
            Looks.Text("DrawTag", new("B", 40, 10, 76, 21), 16, "EditorDrawTag"),
        },
    };

    /// <summary>Says what to tap while a part is moved or linked. The words go into its "Text".</summary>
    [Template("Templates/UI/LevelEditor/EditorSelectTargetText")]
    static SceneObject SelectTargetText() => new("EditorSelectTargetText")
    {
        new Rect("T/T", 0, 30, 770, 112), Looks.Panel(0.8f),
        Looks.Decor("Icon", new("BL", 54, 48, 52, 52), "icon-tap"),
        Looks.Text("Text", new("B", 32, 48, 650, 56), 26),
    };
}
