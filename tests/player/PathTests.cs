using System.Numerics;

namespace Bravura.Tests;

public class PathTests
{
    [Fact]
    public void The_path_finder_finds_a_way_wherever_there_is_one()
    {
        const int side = 24;
        var random = new Random(3);
        var grid = new byte[side, side];
        for (int x = 0; x < side; x++)
            for (int y = 0; y < side; y++) grid[x, y] = (byte)(random.Next(10) < 4 ? 0 : 1);
        var finder = new PathFinder(grid, new() { Diagonals = false });
        for (int search = 0; search < 1000; search++) // its marks wrap every 127 searches
        {
            var (start, end) = (Cell(), Cell());
            var way = finder.FindPath(start, end, 1000);
            Assert.Equal(CanReach(start, end), way != null);
            if (way == null) continue;
            Assert.Equal((end, start), (new(way[0].X, way[0].Y), new(way[^1].X, way[^1].Y)));
            for (int i = 1; i < way.Count; i++) Assert.Equal((way[i].X, way[i].Y, 1),
                (way[i - 1].ParentX, way[i - 1].ParentY, Math.Abs(way[i].X - way[i - 1].X) + Math.Abs(way[i].Y - way[i - 1].Y)));
        }

        IntVector2 Cell() => new(random.Next(side), random.Next(side));

        bool CanReach(IntVector2 from, IntVector2 to)
        {
            var seen = new HashSet<IntVector2> { from };
            var next = new Queue<IntVector2>(seen);
            while (next.TryDequeue(out var at))
            {
                if (at == to) return true;
                foreach (var near in (IntVector2[])[new(at.x + 1, at.y), new(at.x - 1, at.y), new(at.x, at.y + 1), new(at.x, at.y - 1)])
                    if (finder.IsValidMapPoint(near) && grid[near.x, near.y] > 0 && seen.Add(near)) next.Enqueue(near);
            }
            return false;
        }
    }

    [Fact]
    public void A_finger_that_stays_down_in_the_pause_neither_steers_nor_piles_up_marks()
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.SimpleControlsChosen = true;
        game.StartLevel("99999999", "90000009", "94000009", "90000009", "99999999");
        Gameplay.visibilityController!.RevealAllImmediate();
        void PointAt(int x) => Controls.SetTouch(1, Camera.Main!.WorldToScreen(new Vector3(x, 2, 0) * GlobalCommons.GRID_SIZE), down: true);
        (int Marks, Vector2 Goal) Seen() => (Stage.All<TouchSelectorCursorController>().Count(), Player.CurrentPath![^1]);
        PointAt(6);
        game.Frames(3);
        game.Press(Key.Escape);
        var before = Seen();

        PointAt(4);
        game.Run(1);
        Assert.Equal(before, Seen());
    }

    [Theory]
    [InlineData(EditorCharsHolder.Spawner1Char)]
    [InlineData(EditorCharsHolder.Turret1Char)]
    [InlineData(EditorCharsHolder.EnemySimpleTank1Char)]
    [InlineData(EditorCharsHolder.WallChar)]
    public void A_tap_leads_round_a_wall_to_a_target_until_it_can_be_shot(char item)
    {
        using var game = new HeadlessGame();
        game.Boot();
        Profile.SimpleControlsChosen = true;
        game.StartLevel("99999999", "90090009", $"94090{item}09", "90090009", "90000009", "99999999");
        Gameplay.levelStateController.FreezeEnemies();
        Gameplay.visibilityController!.RevealAllImmediate();
        game.Frames(2);
        var cells = Cells();

        game.Tap(Camera.Main!.WorldToScreen(new Vector3(5, 3, 0) * GlobalCommons.GRID_SIZE + new Vector3(0.3f, 0.3f, 0)));
        var target = Gameplay.touchesController.ForceSelectedEntity!;
        Assert.True(Player.HasPath);
        game.RunUntil(() => AutoAimHelper.CheckTargetPositionEligible(target.GetWorldPosition()!.Value, target.GetColliderGO()), atMost: 3);
        game.Run(0.25f);
        Assert.False(Player.HasPath);
        var stopped = Player.TankBase.Position;
        game.Run(0.3f);
        Assert.Equal(0, Vector3.Distance(stopped, Player.TankBase.Position), 0.01f);

        Assert.Equal(cells, Cells()); // the search for a way has left the map as it was
        game.Tap(Camera.Main.WorldToScreen(new Vector3(1, 1, 0) * GlobalCommons.GRID_SIZE));
        Assert.Null(Gameplay.touchesController.ForceSelectedEntity);
        game.RunUntil(() => !Player.HasPath, atMost: 3);
        game.Frames(3); // it comes to a stop
        Assert.Equal(0, Vector2.Distance(Player.TankBase.Position2D, new Vector2(1, 1) * GlobalCommons.GRID_SIZE), 0.06f);
    }

    static List<bool> Cells() => [.. Enumerable.Range(0, 48).Select(i => Gameplay.PathController.IsGridItemPassable(new(i % 8, i / 8)))];

    [Fact]
    public void Auto_aim_takes_the_nearest_target_with_a_clear_line_among_the_twenty_nearest()
    {
        using var game = new HeadlessGame();
        game.StartLevel("99999999", "90000009", "94001509", "90000009", "99999999");
        Gameplay.levelStateController.FreezeEnemies(); // else they shoot the wall down
        game.Run(0.5f);
        foreach (var enemy in Gameplay.enemiesTracker.AllEnemies) enemy.Owner.Destroy(); // the spawner sends the first ones at once
        var spawner = Stage.First<EnemySpawnerController>()!;
        Assert.Null(Aim()); // a wall stands between, even if it can be broken

        var clear = new Vector2(3, 1);
        spawner.Owner.Position2D = Player.TankBase.Position2D + clear;
        Assert.Equal(Angles.Of(clear), Angles.Of(Aim()!.Value.XY()), 0.1f);

        for (int i = 0; i < 20; i++) // nearer, but behind the wall
            Templates.EnemiesSpawner2D.Spawn(new Vector3(4, 2, 0) * GlobalCommons.GRID_SIZE - new Vector3(0.2f, 0, 0));
        game.Frames(1);
        Assert.Null(Aim());

        Vector3? Aim()
        {
            for (int i = 0; i < 20; i++) // targets are sorted and chosen anew only now and then
            {
                game.Frames(1);
                AutoAimHelper.UpdateAutoaimLogicAndGetVector(false, false);
            }
            return AutoAimHelper.GetAutoaimVectorOrPosition(getPosition: false);
        }
    }
}
