namespace Bravura.Game;

/// <summary>The main menu.</summary>
public class MainMenuController : Component
{
    /// <summary>A level could not be built; the menu tells so when it opens.</summary>
    public static bool FailedLevelMessagePending;

    [Scene(Scenes.SCENECODE_MAINMENU)]
    static SceneObject[] MainMenu() =>
    [
        new("Main Camera") { new Camera() },
        new("Canvas")
        {
            new Canvas(),
            new MainMenuController(),
            new SceneObject("TanksText") { new Rect("T", 0, -184, 532, 185), new Picture("title-tanks") },
            new SceneObject("BravuraText") { new Rect("T", 0, -74, 532, 123), new Picture("title-bravura") },
        },
    ];
}
