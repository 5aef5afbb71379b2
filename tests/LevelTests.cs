using System.Numerics;

namespace Bravura.Tests;

public class LevelTests
{
    [Fact]
    public void Level_1_stands_as_written()
    {
        using var game = new HeadlessGame();
        game.StartLevel(1);
        Assert.Equal(["fffff999999999999", "f9999E0700c1d60D9"], GameplayCommons.Instance.currentLevel.Take(2));
        Assert.Equal(new Vector2(3, 3) * GlobalCommons.GRID_SIZE, GameplayCommons.Instance.playersTankController.Owner.Position2D);
    }

    [Fact]
    public void A_test_may_bring_its_own_level()
    {
        using var game = new HeadlessGame();
        game.StartLevel("9999", "9409", "9109", "9999");
        Assert.Equal("9109", GameplayCommons.Instance.currentLevel[1]);
    }
}
