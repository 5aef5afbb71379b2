using System.Numerics;
using SkiaSharp;

namespace Bravura.Tests;

public sealed class DrawingTests : IDisposable
{
    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    static SceneObject Camera() => new("Camera") { new Camera() };

    static SKColor PixelAt(SKBitmap picture, float x, float y)
    {
        var at = Engine.Camera.Main!.WorldToScreen(new(x, y, 0));
        return picture.GetPixel((int)at.X, picture.Height - 1 - (int)at.Y);
    }

    [Fact]
    public void Layer_order_depth_and_age_decide_what_covers_what()
    {
        var pass = new Pass();
        // Each quad carries its expected place in its tint.
        (uint Place, int Layer, int Order, float Depth)[] recorded =
        [
            (8, 2, -5, 0), (3, 0, 1, 5), (1, 0, 0, 5), (5, 1, 0, 0), (6, 1, 0, -0f), (2, 0, 0, -3), (7, 1, 0, -0.5f), (0, 0, -1, -9), (4, 1, 0, 0.5f),
        ];
        foreach (var (place, layer, order, depth) in recorded) pass.Add(layer, order, depth).Tint = place;

        var drawn = new List<uint>();
        foreach (int item in pass.Sort()) drawn.Add(pass.Quads[item].Tint);
        Assert.Equal([0u, 1, 2, 3, 4, 5, 6, 7, 8], drawn);
    }

    [Fact]
    public void Clips_within_clips_show_only_what_all_of_them_show()
    {
        var pass = new Pass();
        pass.PushClip(0, 0, 100, 100);
        pass.PushClip(50, -20, 300, 60);
        Assert.Equal(new ClipArea(50, 0, 100, 60), pass.Clips[pass.Add(0, 0, 0).Clip]);
        pass.PopClip();
        Assert.Equal(new ClipArea(0, 0, 100, 100), pass.Clips[pass.Add(0, 0, 0).Clip]);
        pass.PopClip();
        Assert.Equal(0, pass.Add(0, 0, 0).Clip);
    }

    [Theory]
    [InlineData("player-hull-1/#6DE400", "#6DE400")]
    [InlineData("enemy-hull-machinegun", "#ffb52e")]
    [InlineData("enemy-hull-machinegun/minigun", "#f2609f")]
    [InlineData("ui-panel/violet", "#4a3f7d")]
    [InlineData("ui-button-round/green", "#5ecb3e")]
    [InlineData("ui-button-round/green + floor-winter-1", "#dfecf7")]
    public void A_picture_is_painted_as_its_name_says(string name, string color)
    {
        game.Spawn(Camera());
        game.Spawn(new("Picture") { new SpriteRenderer(name) });
        game.Frames(1);
        using var picture = Painter.Shot();
        var (seen, expected) = (PixelAt(picture, 0, 0), SKColor.Parse(color));
        Assert.True(Math.Abs(seen.Red - expected.Red) + Math.Abs(seen.Green - expected.Green) + Math.Abs(seen.Blue - expected.Blue) < 8,
            $"{name} is {seen}, not {expected}");
    }

    [Fact]
    public void A_picture_has_one_sprite_and_an_unknown_one_has_none()
    {
        Assert.Same(Sprite.Load("ui-button-round/red + coin@1.2"), Sprite.Load("ui-button-round/red + coin@1.2"));
        Assert.Equal(new Vector2(48, 52), Sprite.Need("coin").Size);
        Assert.Equal(new Vector2(24, 13), Sprite.Need("coin").Part(0, 0.25f, 0.5f, 0.5f).Size);
        foreach (var wrong in new[] { "coyn", "coin/blurred", "coin + nothing", "" }) Assert.Null(Sprite.Load(wrong));
        Assert.Contains("coins-bank", Assert.Throws<MissingPartException>(() => Sprite.Need("coin-banks")).Message);
    }

    [Fact]
    public void Particles_come_as_often_as_asked_and_stay_in_the_world()
    {
        var below = new ParticleSystem("coin") { Burst = 3, Life = 10 };
        var system = new ParticleSystem("coin") { Burst = 5, Life = 10, Speed = 0 };
        var owner = game.Spawn(new SceneObject("Fountain") { system, new SceneObject("Below") { below } });
        game.Frames(2);
        Assert.Equal((0, 0), (system.Count, below.Count));

        system.Emit(7); // works while stopped, and adds no burst
        Assert.Equal((7, 0), (system.Count, below.Count));
        system.Play();
        system.Play(); // the living ones stay
        Assert.Equal((17, 6), (system.Count, below.Count));

        game.Spawn(Camera());
        owner.Position2D = new(3, 0);
        system.StartTint = Color.Black;
        system.Emit(1);
        var pass = Drawing.Record();
        Assert.Equal(18 + 6, pass.Count);
        Assert.Equal(1, pass.Quads.ToArray().Count(quad => quad.Corner.X > 2));
        Assert.Equal(1, pass.Quads.ToArray().Count(quad => quad.Tint == Color.Black.Packed));

        system.SimulationSpeed = 60;
        Clock.Scale = 0;
        game.Run(1);
        Assert.Equal(18, system.Count);
        Clock.Scale = 1;
        game.Run(0.2f);
        Assert.Equal((0, 6), (system.Count, below.Count));
    }

    [Fact]
    public void The_showcase_is_full_of_colour()
    {
        game.Load("Showcase");
        game.Run(0.3f);
        using var picture = Painter.Shot();
        var colors = new HashSet<uint>();
        for (int y = 0; y < picture.Height; y += 8)
            for (int x = 0; x < picture.Width; x += 8) colors.Add((uint)picture.GetPixel(x, y));
        Assert.True(colors.Count > 200, $"only {colors.Count} colours");
    }
}
