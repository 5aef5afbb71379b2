namespace Bravura.Game;

/// <summary>Asks a new player for the look. The chosen card blinks, and the main menu follows.</summary>
public class GraphicsModeSelectionSceneController : Component
{
    const int Flips = 5;
    const float FlipTime = 0.06f; // seconds
    const float Whiteness = 0.75f;
    const string UnansweredKey = "lookNotChosen";

    Picture? imageToFlash;
    double? selectionTime; // of the last flip
    int flipsCount;

    /// <summary>The game was closed before the player had chosen a look.</summary>
    public static bool IsUnanswered => Preferences.Has(UnansweredKey);

    protected override void Started()
    {
        Preferences.Set(UnansweredKey, 1);
        Owner.Bind("ClassicModeButton", () => ProcessModeSelection("ClassicModeButton", tilted: false));
        Owner.Bind("3DModeButton", () => ProcessModeSelection("3DModeButton", tilted: true));
    }

    void ProcessModeSelection(string button, bool tilted)
    {
        imageToFlash = Owner.Need<Picture>(button);
        Profile.PerspectiveModeEnabled = tilted;
        Preferences.Remove(UnansweredKey);
        App.SaveGame(); // the main menu does not save when it first opens
        Owner.Disarm("ClassicModeButton", "3DModeButton");
        Sound.PlayLevelSelectSound();
        FlipSprite();
    }

    void FlipSprite()
    {
        imageToFlash!.Flash = Whiteness - imageToFlash.Flash;
        selectionTime = Clock.UnscaledTime;
        flipsCount++;
    }

    protected override void Update()
    {
        if (selectionTime == null) return;
        if (Clock.UnscaledTime - selectionTime > FlipTime) FlipSprite();
        if (flipsCount < Flips) return;
        selectionTime = null;
        App.StateFaderController.ChangeSceneTo(Scenes.SCENECODE_MAINMENU);
    }

    [Scene(Scenes.SCENECODE_GRAPHICSMODESELECTION)]
    static SceneObject[] Build() =>
    [
        new("Main Camera") { new Camera() },
        TileMap.New(),
        new("Battlefield") { new MainMenuTanksController { ReduceTanksCount = true, SlowTanksDown = true } },
        new("Canvas")
        {
            new Canvas(),
            new GraphicsModeSelectionSceneController(),
            Looks.Text("HeaderText", new("T", 0, -72, 700, 56), 46, "GraphicsModeHeader"),
            Card("ClassicModeButton", -190, "mode-flat", "GraphicsModeFlat"),
            Card("3DModeButton", 190, "mode-depth", "GraphicsModePerspective"),
        },
    ];

    static SceneObject Card(string name, float x, string picture, string words) => new(name)
    {
        new Rect("C", x, -36, 350, 328), new Picture(picture), new Button(), Looks.Text("Label", new("B", 0, 46, 300, 50), 40, words),
    };
}
