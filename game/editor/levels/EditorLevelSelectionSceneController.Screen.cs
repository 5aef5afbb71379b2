namespace Bravura.Game;

// What it looks like
public partial class EditorLevelSelectionSceneController
{
    const float ToySize = Canvas.Height / 7; // as wide as the room beside the panel in the narrowest window

    // What lies about on the mat: corner, then squares from there
    static readonly (string Corner, int X, int Y, string Picture)[] toys =
    [
        ("TL", 0, 0, "wall-steel"), ("TL", 1, 0, "wall-steel-corner-top-left"), ("TL", 0, 1, "wall-steel-corner-top-left"),
        ("TL", 1, 2, "crate-bonus"), ("TL", 0, 4, "bush-summer"), ("TL", 1, 5, "editor-player-spawn"),
        ("TR", 0, 0, "bush-summer"), ("TR", 1, 1, "spawner-shotgun"), ("TR", 0, 3, "barrel-exploding"), ("TR", 1, 4, "editor-enemy-cannon"),
        ("BR", 0, 0, "wall-brick"), ("BR", 1, 0, "wall-brick-corner-bottom"), ("BR", 0, 1, "wall-brick-corner-bottom"),
    ];

    [Scene(Scenes.SCENECODE_EDITORLEVELSELECTION)]
    static SceneObject[] EditorLevelSelection() =>
    [
        new("Main Camera") { new Camera() },
        new("Canvas")
        {
            new Canvas(), new EditorLevelSelectionSceneController(),
            Looks.Tiled("Mat", new("all"), "editor-mat", ToySize / 128).With([.. toys.Select(Toy)]),
            new SceneObject("Panel") { new Rect("C", 0, -14, 630, 540), Looks.Panel() },
            new SceneObject("Scroll View")
            {
                new Rect("C", 0, -19, 600, 488), new ScrollView(),
                new SceneObject("Viewport")
                {
                    new Rect("all"), new Mask(),
                    new SceneObject("Content")
                    {
                        new Rect("top", height: 100),
                        Looks.Wide("AddLevelButton", new("T", 0, -50, 330, 76), "green", "plus", "NewLevelButton", 32),
                    },
                },
            },
            Looks.Ribbon("Ribbon", new("C", 0, 252, 420, 80), "OwnLevelsHeader"),
            Looks.Round("BackButton", new("BL", 46, 48, 70), "violet", "back").OnKey(Key.Escape),
        },
    ];

    static SceneObject Toy((string Corner, int X, int Y, string Picture) toy)
    {
        float x = (toy.X + 0.5f) * ToySize * (toy.Corner[1] == 'L' ? 1 : -1), y = (toy.Y + 0.5f) * ToySize * (toy.Corner[0] == 'B' ? 1 : -1);
        return Looks.Decor("Toy", new(toy.Corner, x, y, ToySize, ToySize), toy.Picture);
    }
}
