using System.Numerics;

namespace Bravura.Tests;

public class MenuTests : IDisposable
{
    readonly HeadlessGame game = new();

    static GlobalCommons App => GlobalCommons.Instance;
    static GlobalGameStats Player => App.globalGameStats;

    public void Dispose() => game.Dispose();

    void WaitFor(string scene) => game.RunUntil(() => Stage.SceneName == scene && !App.StateFaderController.IsCurrentlyFading);

    /// <summary>Goes there as a player would, with a profile of the test's own.</summary>
    void GoTo(string scene)
    {
        App.StateFaderController.ChangeSceneTo(scene);
        WaitFor(scene);
    }

    [Fact]
    public void The_road_from_the_menu_to_a_level()
    {
        game.Boot();
        Player.tutorialCompleted = true;
        Player.LevelsCompleted = 16;
        GoTo(Scenes.SCENECODE_LEVELSELECTION);
        game.Run(0.5f); // the levels fly in
        game.Click("MenuButton");
    }
}
