namespace Bravura.Tests;

public class AppTests
{
    static HeadlessGame Boot()
    {
        var game = new HeadlessGame();
        game.Load(Scenes.SCENECODE_GAMELOADING);
        game.RunUntil(() => Stage.SceneName == Scenes.SCENECODE_MAINMENU);
        return game;
    }

    [Fact]
    public void The_game_starts_into_the_main_menu()
    {
        using var game = Boot();
        game.Run(0.5f);
        Assert.False(GlobalCommons.Instance.StateFaderController.IsCurrentlyFading);
    }
}
