using System.Numerics;

namespace Bravura.Tests;

/// <summary>
/// Plays a level with keys and mouse like somebody who has just learnt them: drives to the nearest enemy, breaks the walls in between,
/// and shoots what comes into sight. It thinks four times a second, aims a little beside the target and sidesteps while it fights.
/// </summary>
public sealed class Newcomer(HeadlessGame game)
{
    const float ThinkingTime = 0.25f, AimError = 5; // seconds, degrees
    const float Reach = 5.5f, Comfortable = 3;      // world units
    const int WallCost = 6, BarrelCost = 40;

    readonly Random random = new(1); // its own: the game's chances stay as they are

    Vector2 drive;
    Vector2? aim;

    public record Result(bool Won, float Seconds, float HealthLeft, string Left);

    static GameplayCommons Level => GameplayCommons.Instance;
    static PlayersTankController Tank => Level.playersTankController;
    static Vector2 Position => Tank.tankBase.Position2D;

    static IEnumerable<SceneObject> Foes => Level.enemiesTracker.enemyControllers.Where(enemy => enemy.IsAlive()).Select(enemy => enemy.tankBase!)
        .Concat(Level.enemiesTracker.enemySpawners.Where(spawner => spawner.IsAlive()).Select(spawner => spawner.Owner));

    /// <summary>Plays until no enemy and no spawner is left, the tank is destroyed or the time is over.</summary>
    public Result ClearLevel(float atMost)
    {
        float time = 0;
        for (float nextThought = 0; time < atMost && !Tank.PlayerDead && Foes.Any(); time += Clock.FrameLength)
        {
            if (time >= nextThought)
            {
                nextThought = time + ThinkingTime;
                Think();
            }
            Act();
            game.Frames(1);
        }
        Controls.ReleaseAll();
        return new(!Foes.Any() && !Tank.PlayerDead, time, Tank.HPPercentage, string.Join(", ", Foes.Select(foe => $"{foe.Name} {foe.Position2D / GlobalCommons.GRID_SIZE:0}")));
    }

    void Think()
    {
        (drive, aim) = (default, null);
        if (Foes.Where(IsInView).MinBy(Distance) is { } foe)
        {
            var way = foe.Position2D - Position;
            aim = Position + way.Rotate((float)(random.NextDouble() * 2 - 1) * AimError);
            float tooFar = way.Length() - Comfortable;
            drive = MathF.Abs(tooFar) > 1 ? way * MathF.Sign(tooFar) : way.Rotate(random.Next(2) == 0 ? 90 : -90);
        }
        else if (Foes.Any()) FollowWay();
    }

    static float Distance(SceneObject it) => Vector2.Distance(it.Position2D, Position);

    static bool IsInView(SceneObject foe) => Distance(foe) < Reach && GlobalCommons.Instance.IsOnScreen(foe.Position)
        && !Physics.RayCast(Position, foe.Position2D - Position, Distance(foe), LayerMasks.allObstacleTypesLayerMask, out _);

    /// <summary>To the next cell on the way, or, if something stands there that breaks, shoots it.</summary>
    void FollowWay()
    {
        var rows = Level.currentLevel;
        var grid = new byte[rows[0].Length, rows.Count];
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < rows[y].Length; x++) grid[x, y] = (byte)(EditorChars.AllIndestructableChars.Contains(rows[y][x]) ? 0 : 1);
        var obstacles = new Dictionary<IntVector2, DestructableObstacleController>();
        foreach (var obstacle in Level.enemiesTracker.destructableObstacles)
        {
            if (!obstacle.IsAlive()) continue;
            var at = Cell(obstacle.Owner);
            obstacles[at] = obstacle;
            grid[at.x, at.y] = (byte)(obstacle.destructableObstacleType == DestructableObstacleTypes.explosiveBarrel ? BarrelCost : WallCost);
        }

        var finder = new PathFinder(grid, new() { Diagonals = false, HeuristicEstimate = 1 });
        var way = Foes.Select(foe => finder.FindPath(Cell(Tank.tankBase), Cell(foe), 100_000)?.ToList()).Where(path => path != null).MinBy(path => path![0].Gone);
        if (way is not { Count: > 1 }) return;
        foreach (var step in way.AsEnumerable().Reverse().Skip(1).Take(3))
            if (obstacles.TryGetValue(new(step.X, step.Y), out var obstacle))
            {
                aim = obstacle.Owner.Position2D;
                if (!Physics.RayCast(Position, aim.Value - Position, Reach, LayerMasks.allObstacleTypesLayerMask, out var hit) || hit.Collider.Owner == obstacle.Owner) return;
                aim = null;
                break;
            }
        drive = new IntVector2(way[^2].X, way[^2].Y).Position.XY() - Position;
    }

    static IntVector2 Cell(SceneObject it) => PathController.GetMapPositionFromWorldCoords(it.Position);

    void Act()
    {
        float least = drive.Length() * 0.38f; // keys know eight directions
        Controls.SetKey(Key.D, drive.X > least);
        Controls.SetKey(Key.A, drive.X < -least);
        Controls.SetKey(Key.W, drive.Y > least);
        Controls.SetKey(Key.S, drive.Y < -least);
        Controls.SetPointer(aim is { } at ? Camera.Main!.WorldToScreen(at.AtZ(0)) : Controls.Pointer, down: aim != null);
    }
}
