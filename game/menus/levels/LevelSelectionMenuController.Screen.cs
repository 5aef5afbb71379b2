namespace Bravura.Game;

// What it looks like
public partial class LevelSelectionMenuController
{
    const float CellSize = 65; // of the ground, in canvas units
    const int GroundColumns = 24, GroundRows = 10, EarlierColumns = 10;

    static Sprite ActivePage => Sprite.Need("ui-page-on");
    static Sprite InactivePage => Sprite.Need("ui-page-off");

    [Scene(Scenes.SCENECODE_LEVELSELECTION)]
    static SceneObject[] LevelSelection()
    {
        var pages = new SceneObject("Content") { new Rect("all") };
        for (int i = 0; i <= levelPagesCount; i++) pages.Add(Page(i));
        return
        [
            new("Main Camera") { new Camera() },
            new("Canvas")
            {
                new Canvas { TapReach = 24 }, // a finger may slip by this much (2.5 mm on a phone) and still tap a level instead of turning pages
                new LevelSelectionMenuController(),
                new SceneObject("Scroll View") { new Rect("all"), new ScrollView(pages: true), pages },
                new SceneObject("PageIndicators") { new Rect("B", -45, 134) },
                Tile("LevelEditorButton", -162, "tile-editor", "EditorButton"),
                Tile("CustomLevelButton", -54, "tile-players", "MoreButton"),
                Tile("ArenaButton", 54, "tile-arena", "ArenaButton"),
                Tile("SurvivalButton", 162, "tile-survival", "SurvivalButton"),
                Tile("MultiplayerButton", 0, "tile-versus", "OnlineButton"),
                Looks.Round("MenuButton", new("BL", 52, 56, 76), "violet", "back"),
            },
        ];
    }

    static SceneObject Tile(string name, float x, string picture, string words) => new(name)
    {
        new Rect("B", x, 62, 88, 88), new Picture(picture), new Button(), Looks.Tag(words, 18),
    };

    // Share of the page's width and height, then canvas units from there
    static readonly (float Right, float Up, float X, float Y)[] bushes =
        [(0.341f, 1, 0, -4), (0.73f, 1, 0, 2), (0, 1, 21, -193), (0, 0, 100, 29), (1, 1, -11, -392), (1, 0, -83, 12), (1, 0, -21, 43)];

    static SceneObject Page(int index)
    {
        bool hasLevels = index < levelPagesCount;
        var (season, bush) = (index % 3) switch
        {
            0 => (TileMap.TilesType.SummerTiles, "bush-summer"),
            1 => (TileMap.TilesType.DesertTiles, "bush-desert"),
            _ => (TileMap.TilesType.WinterTiles, "bush-winter"),
        };
        var page = new SceneObject($"LevelsScreen{index + 1}") { new Rect("all", 0, 14), Ground(season, index == 0) };
        foreach (float y in hasLevels ? (float[])[200, 50, -100] : [50])
            page.Add(new SceneObject("Tracks")
            {
                new Rect { AnchorMin = new(0, 0.5f), AnchorMax = new(1, 0.5f), Position = new(0, y), SizeDelta = new(0, 36) },
                new Picture("ui-tracks") { Fit = SpriteFit.Tiled, BorderScale = 0.6f, TakesTaps = false },
            });
        var hedge = new SceneObject("Bushes") { new Rect("all", 0, -14), new Mask() }; // the mask keeps bushes from reaching over to the next page
        page.Add(hedge);
        foreach (var (right, up, x, y) in bushes)
            hedge.Add(new SceneObject("Bush")
            {
                new Rect { AnchorMin = new(right, up), AnchorMax = new(right, up), Position = new(x, y), SizeDelta = new(CellSize) },
                new Picture(bush) { TakesTaps = false },
            });
        if (hasLevels) return page;

        page.Add(Looks.Text("Header", new("C", 0, 196, 900, 60), 50, "MoreLevelsHeader"));
        page.Add(Looks.Text("Words", new("C", 0, 142, 690, 36), 28, "MoreLevelsText"));
        page.Add(new SceneObject("CustomLevelButton2")
        {
            new Rect("C", 0, 10, 340, 140), Looks.ButtonFace("green", 1), new Button(),
            Looks.Image("Icon", new("C", 0, 16, 80, 80), "icon-players"),
            Looks.Text("Text", new("B", 0, 14, 320, 46), 36, "MoreLevelsButton"),
        });
        return page;
    }

    /// <summary>
    /// Begins at its page's left edge and is wider than the window: the next page covers the rest. That of the first page begins further
    /// left, so that no gap shows when a finger pulls the page to the right.
    /// </summary>
    static SceneObject Ground(TileMap.TilesType season, bool first) =>
        new("Ground") { new Rect("TL"), TileMap.NewGround(season, first ? GroundColumns + EarlierColumns : GroundColumns, GroundRows) };

    /// <summary>Enlarges the cells of the ground for a window that is very high or very wide, so that they still fill it.</summary>
    static void FitGround(Rect ground, bool first)
    {
        float cell = MathF.Max(CellSize, MathF.Max(Canvas.Size.X / (GroundColumns - 2), Canvas.Size.Y / (GroundRows - 0.5f)));
        ground.Owner.Scale = cell / GlobalCommons.GRID_SIZE;
        ground.Position = new Vector2(first ? 0.5f - EarlierColumns : 0.5f, -0.5f) * cell;
    }

    [Template("Templates/UI/LevelSelectButton")]
    static SceneObject LevelButton() =>
        new("LevelSelectButton") { new Rect("C", 0, 0, 94, 101), new Picture("ui-button-level"), new Button(), new LevelNumComponent() };

    [Template("Templates/UI/LevelSelectButtonNew")]
    static SceneObject NewLevelButton() => new("LevelSelectButtonNew")
    {
        new Rect("C", 0, 0, 94, 101), new Picture("ui-button-level/green"), new Button(), new LevelNumComponent(),
        Looks.PlayersTank(new("L", -32, -2, 52, 52), heading: -90),
    };

    // The pivots of number and lock are off their middles, which makes up for the places that the controller gives them.
    [Template("Templates/UI/LevelSelectButtonNumber")]
    static SceneObject LevelNumber()
    {
        var number = Looks.Text("LevelSelectButtonNumber", new("C", 0, 0, 90, 44), 44);
        number.Need<Rect>().Pivot = new(0.467f, 0.5f);
        return number;
    }

    [Template("Templates/UI/LevelLockedIcon")]
    static SceneObject LockedIcon() =>
        new("LevelLockedIcon") { new Rect("C", 0, 0, 117.5f, 118.8f) { Pivot = new(0.468f, 0.53f) }, new Picture("ui-level-locked") };

    [Template("Templates/UI/LevelSelection/LevelPageIcon")]
    static SceneObject PageIcon() => new("LevelPageIcon")
    {
        new Rect("C", 0, 0, 30, 30), new Picture("ui-page-off"), new Button(),
        new SceneObject("Reach") { new Rect("C", 0, 0, 45, 45), new Picture { Alpha = 0 } }, // larger than the dot, for thumbs
    };
}
