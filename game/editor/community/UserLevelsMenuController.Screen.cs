namespace Bravura.Game;

// What it looks like
public partial class UserLevelsMenuController
{
    /// <summary>The list's content is enlarged by this: rows are placed in its own, larger units, the scrolled distance is in canvas units.</summary>
    const float ListScale = 1.36f;
    const float TabsWidth = 728;

    [Scene(Scenes.SCENECODE_USERLEVELS)]
    static SceneObject[] UserLevels() =>
    [
        new("Main Camera") { new Camera() },
        TileMap.New(),
        new("Battlefield") { new MainMenuTanksController() },
        new("Canvas")
        {
            new Canvas(), new UserLevelsMenuController(),
            new SceneObject("TabButtons") { new Rect("C", 0, 222) }.With([.. LevelLists.All.Select(Tab)]),
            new SceneObject("Panel") { new Rect("C", 0, -6, 780, 400), Looks.Panel() },
            new SceneObject("LevelsListScrollView")
            {
                new Rect("C", 0, -2, 740, 366), new Group(), new ScrollView(), new Mask(), // a sixth row peeps in: there is more
                new SceneObject("Viewport")
                {
                    new Rect("all", 0, 0, 0, -20),
                    new SceneObject("LevelsListScrollViewContent", scale: ListScale) { new Rect("T/T", 0, 0, 520, 0), new Group() },
                },
            },
            Looks.Text("NoOwnLevelsText", new("C", 100, 0, 420, 180), 32, weight: TextWeight.Bold, alignX: -1).With(
                Looks.Decor("Mascot", new("L", -130, 0, 200, 242), "mascot")),
            // The spinner blocks all taps in its parent. In a place of its own it leaves the back button free.
            new SceneObject("SpinnerPlace") { new Rect("C", 0, 0, 740, 350) },
            new SceneObject("CheckConnectionBG")
            {
                new Rect("C", 0, -6, 780, 400), Looks.Panel(),
                Looks.Decor("Icon", new("C", 0, 74, 124, 124), "icon-signal"),
                Looks.Text("Text", new("C", 0, -36, 680, 56), 38, "CheckInternetConnection"),
                Looks.Text("Hint", new("C", 0, -88, 680, 34), 24, "TryingAgain", TextWeight.Bold, Looks.Violet),
            },
            PeriodSelector(),
            new SceneObject("IdPlate")
            {
                new Rect("C", 240, -250, 300, 76), Looks.Plate(),
                Looks.Field("LevelIdInputField", new("L/L", 9, 0, 196, 60), 10, "LevelIdPlaceholder"),
                Looks.Button("PlayByIdButton", new("R/R", -9, 0, 82, 60), "green", "search", scale: 0.5f),
            },
            Looks.Round("MenuButton", new("BL", 46, 48, 70), "violet", "back").OnKey(Key.Escape),
        },
    ];

    /// <summary>All tabs share the panel's width. A tab's lower part is hidden behind the panel.</summary>
    static SceneObject Tab(LevelList list, int index)
    {
        float step = TabsWidth / LevelLists.All.Length;
        return Looks.Button(list.Tab, new("C", (index - (LevelLists.All.Length - 1) / 2f) * step, 0, step - 2, 124), "violet", scale: 0.6f).With(
            Looks.Decor("ItemIcon", new("T", 0, -38, 48, 48), $"icon-{list.Icon}"),
            Looks.Text("Text", new("T", 0, -75, step - 14, 22), 17, list.Words));
    }

    /// <summary>The dial's picture points down: turned by 270 degrees it points left, at the week.</summary>
    static SceneObject PeriodSelector() => new("PeriodSelector")
    {
        new Rect("C", -110, -250, 380, 76), new Group(), Looks.Plate(),
        Looks.Decor("Week", new("L", 34, 0, 40, 40), "icon-week"),
        Looks.Text("WeekText", new("C", -84, 0, 88, 30), 22, "PeriodWeek"),
        Looks.Decor("SelectionIndicator", new("C", 0, 0, 82, 82), "ui-dial", rotation: 270),
        Looks.Text("MonthText", new("C", 84, 0, 88, 30), 22, "PeriodMonth"),
        Looks.Decor("Month", new("R", -34, 0, 40, 40), "icon-month"),
        new SceneObject("SelectorButton") { new Rect("all"), new Picture { Alpha = 0 }, new Button() },
    };
}
