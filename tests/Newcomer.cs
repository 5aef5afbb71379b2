using System.Numerics;
using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Tests;

/// <summary>
/// Plays a level with keys and mouse like somebody who has just learnt them: drives to the nearest enemy or crate, breaks the walls in between,
/// and shoots what comes into sight, sidestepping. Badly hurt, it backs off. Between levels it buys what it can. The slower it thinks and the farther it aims beside the target, the clumsier it is.
/// </summary>
/// <param name="thinkingTime">Seconds from one decision to the next.</param>
/// <param name="aimError">Degrees to both sides.</param>
public sealed class Newcomer(HeadlessGame game, float thinkingTime = 0.5f, float aimError = 12, int seed = 1)
{
    const float Reach = 5.5f, Comfortable = 3;      // world units
    const float Hurt = 0.6f, Worrying = 0.4f;       // of its health: it looks into crates before the next fight; it keeps away
    const int WallCost = 6, BarrelCost = 40;

    readonly Random random = new(seed); // its own: the game's chances stay as they are

    readonly Queue<Vector2> way = [];
    Vector2 drive;
    Vector2? aim;

    public record Result(bool Won, float Seconds, float HealthLeft, string Left)
    {
        public bool IsOver => Won || HealthLeft == 0;
    }

    static GameplayCommons Level => GameplayCommons.Instance;
    static PlayersTankController Tank => Level.playersTankController;
    static Vector2 Position => Tank.tankBase.Position2D;

    static IEnumerable<SceneObject> Foes => Level.enemiesTracker.enemyControllers.Where(enemy => enemy.IsAlive()).Select(enemy => enemy.tankBase)
        .Concat(Level.enemiesTracker.enemySpawners.Where(spawner => spawner.IsAlive()).Select(spawner => spawner.Owner));

    /// <summary>Plays until no enemy and no spawner is left, the tank is destroyed or the time is over.</summary>
    public Result ClearLevel(float atMost)
    {
        float time = 0;
        for (float nextThought = 0; time < atMost && !Tank.PlayerDead && Foes.Any(); time += Clock.FrameLength)
        {
            if (time >= nextThought)
            {
                nextThought = time + thinkingTime;
                Think();
            }
            Act();
            game.Frames(1);
        }
        Controls.ReleaseAll();
        return new(!Foes.Any() && !Tank.PlayerDead, time, Tank.HPPercentage, string.Join(", ", Foes.Select(foe => $"{foe.Name} {foe.Position2D / GlobalCommons.GRID_SIZE:0}")));
    }

    /// <summary>Buys the cheapest upgrades while the coins last, as one who cannot wait.</summary>
    public static void Shop()
    {
        var player = GlobalCommons.Instance.globalGameStats;
        while (NextUpgrade() is var (price, buy) && price <= player.Money)
        {
            player.DecreaseMoney(price);
            buy();
        }
    }

    public static (int Price, Action Buy) NextUpgrade()
    {
        var player = GlobalCommons.Instance.globalGameStats;
        var offers = new List<(int Price, Action Buy)>();
        void Offer(int level, int[] prices, Action buy)
        {
            if (level < prices.Length) offers.Add((prices[level], buy));
        }
        Offer(player.TankSpeedLevel, PlayerBalance.speedUpgradeCost, player.UpgradeTankSpeed);
        Offer(player.TankArmorLevel, PlayerBalance.armorUpgradeCost, player.UpgradeTankArmor);
        foreach (var weapon in (WeaponTypes[])[WeaponTypes.machinegun, WeaponTypes.shotgun])
            Offer(player.WeaponsLevels[(int)weapon], PlayerBalance.WeaponsUpgradesCost[(int)weapon], () => player.WeaponsLevels[(int)weapon]++);
        return offers.MinBy(offer => offer.Price);
    }

    void Think()
    {
        (drive, aim) = (default, null);
        way.Clear();
        if (Foes.Where(IsInView).MinBy(Distance) is { } foe)
        {
            var towards = foe.Position2D - Position;
            aim = Position + towards.Rotate((float)(random.NextDouble() * 2 - 1) * aimError);
            float tooFar = towards.Length() - (Tank.HPPercentage < Worrying ? Reach : Comfortable);
            drive = MathF.Abs(tooFar) > 1 ? towards * MathF.Sign(tooFar) : towards.Rotate(random.Next(2) == 0 ? 90 : -90);
        }
        else FindWay();
    }

    static float Distance(SceneObject it) => Vector2.Distance(it.Position2D, Position);

    static bool IsInView(SceneObject foe) => Distance(foe) < Reach && GlobalCommons.Instance.IsOnScreen(foe.Position)
        && !Physics.RayCast(Position, foe.Position2D - Position, Distance(foe), LayerMasks.allObstacleTypesLayerMask, out _);

    /// <summary>To the nearest enemy, crate in sight or pickup, or without the enemies if it is hurt; what stands in the way is shot if it breaks.</summary>
    void FindWay()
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

        var start = Cell(Tank.tankBase);
        if (grid[start.x, start.y] == 0) // beside a corner of steel
            start = new IntVector2[] { new(start.x + 1, start.y), new(start.x - 1, start.y), new(start.x, start.y + 1), new(start.x, start.y - 1) }
                .Where(cell => grid[cell.x, cell.y] > 0).MinBy(cell => Vector2.Distance(cell.Position.XY(), Position));

        var finder = new PathFinder(grid, new() { Diagonals = false, HeuristicEstimate = 1 });
        var crates = obstacles.Values.Where(it => it.destructableObstacleType == DestructableObstacleTypes.bonusCrate && !Level.visibilityController!.IsPointCovered(it.Owner.Position)).Select(it => it.Owner);
        var pickups = Level.enemiesTracker.bonuses.Where(IsWanted).Select(it => it.Owner).ToList();
        if (pickups.Find(it => Cell(it) == Cell(Tank.tankBase)) is { } near)
        {
            way.Enqueue(near.Position2D);
            return;
        }
        var aims = crates.Concat(pickups).ToList();
        if (Tank.HPPercentage > Hurt || aims.Count == 0) aims.AddRange(Foes);
        var steps = aims.Select(foe => finder.FindPath(start, Cell(foe), 100_000)?.ToList()).Where(path => path != null).MinBy(path => path![0].Gone);
        if (steps == null) return;
        steps.Reverse();
        foreach (var step in steps.Take(5))
        {
            var cell = new IntVector2(step.X, step.Y);
            if (obstacles.TryGetValue(cell, out var obstacle))
            {
                var at = obstacle.Owner.Position2D;
                bool inView = !Physics.RayCast(Position, at - Position, Reach, LayerMasks.allObstacleTypesLayerMask, out var hit) || hit.Collider.Owner == obstacle.Owner;
                if (inView || way.Count == 0) // close up, a ray may begin in it
                {
                    aim = at;
                    return;
                }
            }
            if (cell != Cell(Tank.tankBase)) way.Enqueue(cell.Position.XY()); // in its own, something pushed there may stand beside it
        }
    }

    /// <summary>Coins come by themselves.</summary>
    static bool IsWanted(BonusController it) => it.bonusType switch
    {
        bombBonus or bronzeCoinBonus or goldenCoinBonus or platinumCoinBonus => false,
        healthBonus => Tank.HPPercentage < 1,
        _ => true,
    };

    static IntVector2 Cell(SceneObject it) => PathController.GetMapPositionFromWorldCoords(it.Position);

    void Act()
    {
        while (way.Count > 0 && Vector2.Distance(way.Peek(), Position) < 0.25f) way.Dequeue();
        if (way.Count > 0) drive = way.Peek() - Position;
        else if (aim == null) drive = default;
        float least = drive.Length() * 0.38f; // keys know eight directions
        Controls.SetKey(Key.D, drive.X > least);
        Controls.SetKey(Key.A, drive.X < -least);
        Controls.SetKey(Key.W, drive.Y > least);
        Controls.SetKey(Key.S, drive.Y < -least);
        Controls.SetPointer(aim is { } at ? Camera.Main!.WorldToScreen(at.AtZ(0)) : Controls.Pointer, down: aim != null);
    }
}
