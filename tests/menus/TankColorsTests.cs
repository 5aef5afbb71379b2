using System.Numerics;

namespace Bravura.Tests;

public sealed class TankColorsTests : IDisposable
{
    readonly HeadlessGame game = new();

    public TankColorsTests() => game.Boot();
    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("#101010", "#666666"), InlineData("#0A1E32", "#667A8E"), InlineData("#000066", "#000066"), InlineData("nonsense", "#6DE400")]
    public void Opening_the_colour_menu_brightens_a_colour_that_is_dark_in_all_channels(string stored, string lifted)
    {
        Profile.PlayersTankBodyColor = stored;
        TankColorsMenuContoller.ShowMenu();
        Assert.Equal(lifted, Profile.PlayersTankBodyColor);
        Assert.Equal(PlayersTankController.ColorOf(stored), Stage.Find<Picture>("TankBottom")!.Tint);
    }

    [Fact]
    public void Storing_rounds_to_the_nearest_step()
    {
        TankColorsMenuContoller.ShowMenu();
        Stage.First<TankColorsMenuContoller>()!.ProcessTurretColorChange(new(0.999f, 0.001f, 0.003f));
        Assert.Equal("#FF0001", Profile.PlayersTankTurretColor);
    }

    [Fact]
    public void Pots_and_sliders_paint_their_own_part_and_closing_saves()
    {
        int closed = 0;
        TankColorsMenuContoller.ShowMenu(() => closed++);
        game.Run(0.3f);
        SceneObject body = Stage.Find("BodyColorSelector")!, turret = Stage.Find("TurretColorSelector")!;
        game.Tap(body.Need<Rect>("PredefinedColorButton1").ScreenPosition);
        game.Tap(turret.Need<Rect>("PredefinedColorButton3").ScreenPosition);
        Assert.Equal(("#F35467", "#4FCFF3"), (Profile.PlayersTankBodyColor, Profile.PlayersTankTurretColor));

        // 127.9 steps are 127. Then the mouse slips off the end, onto the other picker.
        var green = body.Need("GreenSelector").Need<Rect>("Clickarea");
        Controls.SetPointer(green.ScreenPosition + new Vector2(green.Size.X * Canvas.Scale * 0.4f / 255, 0), down: true);
        game.Frames(2);
        Assert.Equal("#F37F67", Profile.PlayersTankBodyColor);
        Controls.SetPointer(turret.Need<Rect>("BlueSelector").ScreenPosition, down: true);
        game.Frames(2);
        Controls.SetPointer(Controls.Pointer, down: false);
        game.Frames(2);

        game.TapOnTop("OKButton", thenWait: 0);
        game.TapOnTop("OKButton");
        Assert.Equal(1, closed);
        game.Restart();
        Assert.Equal(("#F3FF67", "#4FCFF3"), (Profile.PlayersTankBodyColor, Profile.PlayersTankTurretColor));

        TankColorsMenuContoller.ShowMenu();
        game.Click("ResetButton");
        Assert.Equal(("#6DE400", "#6DE400"), (Profile.PlayersTankBodyColor, Profile.PlayersTankTurretColor));
    }
}
