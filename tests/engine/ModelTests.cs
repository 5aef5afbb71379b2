using System.Numerics;
using SkiaSharp;

namespace Bravura.Tests;

public sealed class ModelTests : IDisposable
{
    readonly HeadlessGame game = new();
    readonly Camera camera = new() { Tilt = new(), Background = Color.White };

    public ModelTests() => game.Spawn(new("Camera") { camera });

    public void Dispose() => game.Dispose();

    SKColor PixelAt(Vector3 point)
    {
        game.Frames(1);
        using var picture = Painter.Shot();
        var at = camera.WorldToScreen(point);
        return picture.GetPixel((int)at.X, picture.Height - 1 - (int)at.Y);
    }

    ModelRenderer Stand(string text) => game.Spawn(new("Thing") { new ModelRenderer(Model.Parse("thing", text)) }).Need<ModelRenderer>();

    [Fact]
    public void Every_model_loads_and_has_no_more_triangles_than_its_kind_may()
    {
        var shown = Stand("box main 10 10 10");
        game.Frames(1);
        var costly = new List<string>();
        foreach (string name in Model.Names)
        {
            shown.Model = Model.Need(name);
            int budget = name.StartsWith("wall-") ? 200 : name is "bush" or "plane" || name.StartsWith("boss-") ? 550 : 350;
            int triangles = Drawing.Record().Solids.Triangles;
            if (triangles == 0 || triangles > budget) costly.Add($"{name} {triangles}");
        }
        Assert.Equal("", string.Join(", ", costly));
    }

    [Theory]
    [InlineData("cube red 1 1 1", "'cube' is none of")]
    [InlineData("box pink 1 1 1", "no paint 'pink'")]
    [InlineData("box red 1 5..2 1", "from the smaller number")]
    [InlineData("box red 1 1", "ends too early")]
    [InlineData("box red 9 9 9 shiny", "'shiny' means nothing")]
    [InlineData("prism red 9 0,0 9,0", "more pairs")]
    [InlineData("ball red 9 9 9 sides 900", "at most")]
    [InlineData("use nothing", "no model 'nothing'")]
    [InlineData("picture nothing 9 9 9", "no picture 'nothing'")]
    public void A_wrong_line_in_a_model_is_reported_with_its_number_and_the_reason(string line, string reason)
    {
        string told = Assert.Throws<FormatException>(() => Model.Parse("toy", $"// a note\n{line}")).Message;
        Assert.StartsWith("toy.model, line 2: ", told);
        Assert.Contains(reason, told);
    }

    [Theory]
    [InlineData(0, 0, 30.5f)]
    [InlineData(Tilt.Air, 0, 30.5f)]
    [InlineData(Tilt.Air, 12, 40)]
    public void The_corners_of_the_screen_go_to_the_world_and_back(float z, float roll, float fieldOfView)
    {
        (camera.Owner.Position2D, camera.Owner.Rotation, camera.Tilt!.FieldOfView) = (new(20, -8), roll, fieldOfView);
        foreach (var corner in new[] { default, new(Screen.Width, 0), Screen.Size, new(0, Screen.Height) })
            Assert.True(Vector2.Distance(corner, camera.WorldToScreen(camera.ScreenToWorld(corner, z).AtZ(z))) < 0.1f);
    }

    [Fact]
    public void A_near_solid_hides_a_far_one_and_the_floor_and_its_top_has_its_true_paint()
    {
        Stand("box red 128 128 0..90");
        Stand("box green 400 400 0..20");
        game.Spawn(new("Ground") { new SpriteRenderer("white") { Size = new(8), Tint = Color.Black, Layer = "Floor" } });
        Assert.Equal(SKColor.Parse("#f24c3d"), PixelAt(new(0, 0, -0.77f)));
        Assert.Equal(SKColor.Parse("#5ecb3e"), PixelAt(new(1.2f, 0, -0.17f)));
    }

    [Fact]
    public void A_shadow_falls_down_the_screen_unless_shadows_are_off_or_its_model_is_concealed()
    {
        var shadow = new Vector3(0.2f, -0.8f, 0);
        Stand("box red 128 128 0..200");
        Assert.NotEqual(SKColors.White, PixelAt(shadow));

        camera.Tilt!.Conceals = at => at == default;
        Assert.Equal((SKColors.White, SKColors.White), (PixelAt(shadow), PixelAt(default)));

        camera.Tilt = new() { ShadowColor = Color.Clear };
        Assert.Equal(SKColors.White, PixelAt(shadow));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("ragged", false)]
    public void Only_a_ragged_model_lets_light_through_between_its_solids(string word, bool shaded)
    {
        Stand($"{word}\nbox red 100..200 128 0..20 mirror");
        Assert.Equal(shaded, PixelAt(default) != SKColors.White);
    }

    [Fact]
    public void Any_number_of_free_colours_leaves_the_named_paints_alone()
    {
        Stand("box red 64 64 0..90 at 200 0 0");
        var painted = Stand("box main 64 64 0..90");
        game.Frames(1);
        for (int i = 0; i < 400; i++)
        {
            painted.Paint = $"#10{i:x4}";
            Drawing.Record();
        }
        Assert.Equal((SKColor.Parse(painted.Paint), SKColor.Parse("#f24c3d")), (PixelAt(new(0, 0, -0.77f)), PixelAt(new(1.7f, 0, -0.77f))));
    }
}
