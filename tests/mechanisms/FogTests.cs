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

    /// <summary>Points are covered cells.</summary>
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

    [Fact]
    public void A_whole_level_that_fades_in_at_once_is_drawn_in_few_pieces()
    {
        game.StartLevel([.. Enumerable.Repeat(new string('9', 40), 20), $"94{new string('0', 37)}9", .. Enumerable.Repeat(new string('9', 40), 19)]);
        Fog.UncoverPortion(0, 100, 0, 100);
        game.Frames(2);
        Assert.InRange(Stage.Find<MeshRenderer>("Fog")!.Mesh.Points.Count, 1, 8000); // 40,000 took three frames' time
    }

    [Fact]
    public void A_secret_room_appears_and_stays_dark_when_the_map_is_revealed()
    {
        LevelBuilder.SecretRoomChance = 1;
        game.Boot();
        do game.StartLevel("9999999", "9000009", "9004009", "9000009", "9999999");
        while (Effects.WeatherSystemActive); // it would give the room away
        Assert.Contains(Gameplay.currentLevel, row => row.Contains(EditorCharsHolder.IndestructableWallCrackedChar));
        Fog.SlowlyRevealAll();
        game.Run(5);
        var left = Stage.All<VisibilityCover>().FindAll(cover => !cover.proceedWithDisappear);
        Assert.NotEmpty(left);
        Assert.All(left, cover => Assert.True(cover.isSpecialCover));
    }
}
