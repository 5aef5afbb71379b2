using System.Numerics;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Tests;

public sealed class FogTests : IDisposable
{
    readonly HeadlessGame game = new();
    public void Dispose() => game.Dispose();

    static VisibilityController Fog => Gameplay.visibilityController!;
    static bool Covered(int column, int row) => Fog.IsPointCovered(new IntVector2(column, row).Position);

    [Fact]
    public void A_wall_beside_the_tank_is_seen_and_the_room_behind_it_is_not()
    {
        game.StartLevel("99999999999", "94001000009", "99999999999");
        game.Frames(3);
        Assert.Equal("_____......", Row(1));
        Assert.NotNull(Fog.FindCoverAtPoint(new IntVector2(7, 1).Position.XY()));
        Gameplay.enemiesTracker.AllDestObstacles[0].ApplyDamage(100, DamageTypes.bulletDamage);
        game.Frames(4);
        Assert.Equal("________...", Row(1));

        var hull = Player.TankBase;
        hull.Position2D = new(8 * GRID_SIZE - 7.1f, GRID_SIZE);
        game.Frames(4);
        Assert.True(Covered(8, 1));
        hull.Position2D = new(8 * GRID_SIZE - 6.9f, GRID_SIZE);
        game.Frames(4);
        Assert.False(Covered(8, 1));
    }

    [Fact]
    public void A_room_is_drawn_with_its_corners_although_nobody_can_look_at_them()
    {
        game.StartLevel("9999999", "9400009", "9000009", "9000009", "9999999");
        Assert.True(Covered(0, 0));
        Assert.Contains(Stage.Find<MeshRenderer>("TileMap")!.Mesh.Points, it => Vector2.Distance(it.XY(), new(-GRID_SIZE / 2)) < 0.01f);
    }

    /// <summary>A full stop for each cell under the fog, "_" for the others.</summary>
    static string Row(int row) => string.Concat(Enumerable.Range(0, Gameplay.currentLevel[row].Length).Select(column => Covered(column, row) ? '.' : '_'));

    [Fact]
    public void The_whole_level_reveals_itself_by_and_by()
    {
        game.StartLevel([.. Enumerable.Repeat("999999999999999999999999", 10), "940000000000000000000009",
            .. Enumerable.Repeat("999999999999999999999999", 10)]);
        float before = Fog.UncoverPercentage;
        Assert.InRange(before, 0.8f, 0.99f);
        Fog.SlowlyRevealAll();
        game.Frames(30);
        Assert.Equal(before - 90 / 504f, Fog.UncoverPercentage, 0.01f);
        game.Run(4);
        Assert.Equal(0, Fog.UncoverPercentage);
        Assert.False(Covered(20, 1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cloud_lies_on_what_is_unseen_and_water_beside_what_is_seen(bool tilted)
    {
        TankGame.TiltedAtStart = tilted;
        game.StartLevel("99999999999", "94009000009", "99999999999");
        game.Run(3); // until the signs at the start have gone
        using var picture = Painter.Shot();
        SkiaSharp.SKColor Seen(float column, float row)
        {
            var at = Camera.Main!.WorldToScreen(new Vector3(column, row, 0) * GRID_SIZE);
            return picture.GetPixel((int)at.X, (int)(Screen.Height - at.Y));
        }
        static bool IsCloud(SkiaSharp.SKColor it) => it is { Red: > 0x8c, Blue: > 0xc0 } && it.Red > it.Green;

        Assert.True(IsCloud(Seen(6, 1)), "the room behind the wall");
        Assert.True(IsCloud(Seen(8, -1)), "the water beside it, which would tell its outline");
        Assert.False(IsCloud(Seen(2, 1)), "the floor beside the tank");
        Assert.False(IsCloud(Seen(1, -1.3f)), "the water beside the seen wall");
    }

    [Fact]
    public void A_secret_room_appears_and_stays_dark_when_the_map_is_revealed()
    {
        LevelBuilder.SecretRoomChance = 1;
        game.Boot();
        do game.StartLevel("9999999", "9000009", "9004009", "9000009", "9999999");
        while (Effects.WeatherSystemActive); // a level with weather has no secret room
        Assert.Contains(Gameplay.currentLevel, row => row.Contains(EditorCharsHolder.IndestructableWallCrackedChar));
        Fog.SlowlyRevealAll();
        game.Run(5);
        var left = Stage.All<VisibilityCover>().FindAll(cover => !cover.proceedWithDisappear);
        Assert.NotEmpty(left);
        Assert.All(left, cover => Assert.True(cover.isSpecialCover));
    }
}
