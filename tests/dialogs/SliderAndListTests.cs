namespace Bravura.Tests;

public class SliderAndListTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly SceneObject canvas;

    public SliderAndListTests()
    {
        game.Spawn(new SceneObject("Camera") { new Camera() });
        canvas = game.Spawn(new SceneObject("Canvas") { new Canvas() });
    }

    public void Dispose() => game.Dispose();

    static Vector2 Pixel(float x, float y = 0) => Screen.Size / 2 + new Vector2(x, y) * Canvas.Scale;

    [Fact]
    public void A_slider_rounds_the_picked_value_and_leaves_its_knob_a_margin()
    {
        float value = -1;
        var slider = Stage.Spawn(Looks.Slider("Slider", new("C", 0, 0, 200, 50)), canvas);
        slider.Need<UISliderController>().Initialize(0, 10, 2, picked => value = picked, precision: 1);
        game.Tap(Pixel(0, 40));
        Assert.Equal(-1, value);
        game.Tap(Pixel(50.7f));
        game.Run(0.2f);
        Assert.Equal(7.5f, value);
        Assert.Equal(20 + 160 * 0.75f, slider.Need<Rect>("Indicator").Position.X, 0.01f);

        Controls.SetTouch(1, Pixel(0), down: true);
        game.Frames(1);
        game.Tap(Pixel(300));
        Assert.Equal(10, value);

        Stage.Spawn(Looks.Dim(), canvas);
        game.Tap(Pixel(0));
        Assert.Equal(10, value);
    }

    sealed class Row : ScrollViewItem
    {
        public override float GetHeight() => 100;
    }

    [Fact]
    public void A_list_stacks_its_rows_and_switches_off_those_out_of_sight()
    {
        var list = new ScrollViewItemsContainer();
        var content = Stage.Spawn(new SceneObject("Content") { new Rect("top"), list }, canvas).Need<Rect>();
        list.Initialize(content, -50, 15);
        for (int i = 0; i < 9; i++) list.AddItem(new SceneObject { new Rect("T"), new Row() });
        Assert.Equal(100 + 9 * 115, content.Size.Y);

        content.Position = new(0, 300);
        game.Frames(2);
        Assert.Equal("001111110", string.Concat(content.Owner.Children.Select(row => row.Active ? 1 : 0)));
    }
}
