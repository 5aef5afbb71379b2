using System.Numerics;

namespace Bravura.Tests;

public class PlayersTankTests
{
    static PlayersTankController Tank => GameplayCommons.Instance.playersTankController;

    static readonly string[] hall = ["999999999999", "900000000009", "900000000009", "940000000009", "900000000009", "900000000009", "999999999999"];

    [Theory]
    [InlineData(0, 5f), InlineData(10, 7.7777778f)]
    public void Keys_drive_it_at_the_speed_of_its_level(int level, float speed)
    {
        using var game = new HeadlessGame();
        game.Boot();
        GlobalCommons.Instance.globalGameStats.TankSpeedLevel = level;
        game.StartLevel(hall);
        Controls.SetKey(Key.D, down: true);
        game.Run(0.5f);
        var from = Tank.tankBase.Position2D;
        game.Run(0.5f);
        Assert.Equal(speed, (Tank.tankBase.Position2D - from).Length() / 0.5f, 0.05f);
        Assert.Equal(270, Tank.tankBase.Rotation, 1f);
    }
}
