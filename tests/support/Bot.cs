using static Bravura.Game.BonusController.BonusType;
using static Bravura.Game.DestructableObstacleTypes;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Tests;

/// <summary>
/// Plays a level with keys and mouse: drives to the nearest enemy or crate, through portals and walls that break, and shoots what comes
/// into sight with its best weapon, sidestepping. It keeps off barrels and blows them up from afar. Badly hurt, it backs off.
/// </summary>
public sealed partial class Bot(HeadlessGame game, Bot.Skill skill, int seed = 1)
{
    /// <param name="ThinkingTime">Seconds from one decision to the next.</param>
    /// <param name="AimError">Degrees, at most, to either side.</param>
    /// <param name="Distance">At which it likes to fight, in world units.</param>
    public record Skill(float ThinkingTime, float AimError, float Distance)
    {
        public static readonly Skill Beginner = new(0.5f, 12, 3), Careful = new(0.5f, 12, 4), Expert = new(0.2f, 4, 4.5f);
    }

    public enum Outcome { Won, Destroyed, Stuck, OutOfTime }

    /// <param name="Place">Where the tank was in the end.</param>
    /// <param name="FoesLeft">Where they stand, the nearest first.</param>
    public record Result(Outcome Outcome, float Seconds, float HealthLeft, IntVector2 Place, IntVector2[] FoesLeft)
    {
        public bool Won => Outcome == Outcome.Won;
        public bool IsOver => Outcome is Outcome.Won or Outcome.Destroyed;
    }

    const float Reach = 5.5f, BlastReach = 2.6f; // world units
    const float Hurt = 0.6f, Worrying = 0.4f;    // health left: below Hurt it opens crates before the next fight, below Worrying it keeps its distance
    const int WallCost = 6, BarrelCost = 40;     // a free cell costs 1
    // Seconds
    const float SureOfVictory = 1;               // after the level counts as won: the last spawner may still let a tank out
    const float Restless = 12, Detour = 1.5f;    // after Restless on one spot it drives elsewhere for the time of Detour
    const float Hopeless = 90;                   // without anything destroyed
    const float BarrelPatience = 7.5f, TakingAim = 0.5f;

    /// <summary>The weapons that it can handle, weakest first.</summary>
    public static readonly WeaponTypes[] Arms = [machinegun, shotgun, minigun, cannon, homingRocket, laser, railgun, ricochet, triple, shocker];

    readonly Random random = new(seed); // its own, so that the bot does not use up the game's random numbers
    readonly Queue<Vector2> way = [];
    Vector2 drive, spot, lastPosition;
    Vector2? aim;
    Vector2? arrival; // where a portal has put it, until it is out of that portal's reach
    float side = 90, timeOnSpot, timeOnBarrels, timeAiming, timeToThink;

    public static Vector2 Position => Player.TankBase.Position2D;

    public static IEnumerable<SceneObject> Foes => Gameplay.enemiesTracker.AllEnemies.Where(it => it.IsAlive()).Select(it => it.TankBase)
        .Concat(Gameplay.enemiesTracker.AllSpawners.Where(it => it.IsAlive()).Select(it => it.Owner))
        .Concat(Session == null ? [] : Stage.All<RivalAvatar>().Where(it => it.HPPercentage > 0).Select(it => it.Owner));

    static IEnumerable<SceneObject> Obstacles(DestructableObstacleTypes type) =>
        Gameplay.enemiesTracker.AllDestObstacles.Where(it => it.IsAlive() && it.destructableObstacleType == type).Select(it => it.Owner);

    /// <summary>Plays until the game counts the level as won, the tank is destroyed, the bot is stuck or the time is over.</summary>
    /// <param name="until">Ends the time early when it becomes true.</param>
    public Result ClearLevel(float atMost, Func<bool>? until = null)
    {
        game.SkipPerks();
        StudyPuzzle();
        float time = 0, nextThought = 0, lastChange = 0;
        var standing = (Foes: 0, Obstacles: 0);
        Outcome? outcome;
        for (; (outcome = Judge()) == null; time += Clock.FrameLength)
        {
            if (time >= nextThought && push == null)
            {
                nextThought = time + skill.ThinkingTime;
                var now = (Foes.Count(), Gameplay.enemiesTracker.AllDestObstacles.Count);
                if (now != standing) (standing, lastChange) = (now, time);
                Think();
            }
            Act();
            var before = Position;
            game.Frames(1);
            NoticePortal(before);
        }
        Controls.ReleaseAll();
        return new(outcome.Value, time, Player.HPPercentage, Cell(Player.TankBase), [.. Foes.OrderBy(Distance).Select(Cell)]);

        Outcome? Judge() =>
            Player.PlayerDead ? Outcome.Destroyed
            : Clock.PhysicsTime - Gameplay.levelStateController.levelCompletedTimestamp > SureOfVictory ? Outcome.Won
            : time - lastChange > Hopeless ? Outcome.Stuck
            : time >= atMost || until?.Invoke() == true ? Outcome.OutOfTime : null;
    }

    /// <summary>For a match, where the test itself runs the frames of all games: to be called before each frame.</summary>
    public void PlayFrame()
    {
        NoticePortal(lastPosition);
        lastPosition = Position;
        if ((timeToThink -= Clock.FrameLength) <= 0)
        {
            timeToThink = skill.ThinkingTime;
            Think();
        }
        Act();
    }

    void NoticePortal(Vector2 before)
    {
        if (Vector2.Distance(before, Position) > 3)
        {
            way.Clear();
            arrival = Position;
        }
        if (arrival is { } came && Vector2.Distance(came, Position) > 1.4f) arrival = null;
    }

    // --- deciding ---

    void Think()
    {
        (drive, aim) = (default, null);
        way.Clear();
        if (IsRestless()) way.Enqueue(Position + 2 * Safest(Vector2.UnitX.Rotate(random.Next(360))));
        else if (Foes.Where(IsInView).MinBy(Distance) is { } foe) Fight(foe);
        else
        {
            aim = BarrelToShoot()?.Position2D;
            if (aim == null) FindWay();
            // The shotgun is for walls once there is something better for enemies.
            if (aim != null) Take(IsLoaded(shotgun) && Gameplay.weaponsController.weaponsLevels[(int)minigun] > 0 ? shotgun : machinegun);
        }
    }

    bool IsRestless()
    {
        if (Vector2.Distance(spot, Position) > 1.5f || timeOnSpot > Restless + Detour) (spot, timeOnSpot) = (Position, 0);
        return (timeOnSpot += skill.ThinkingTime) > Restless;
    }

    void Fight(SceneObject foe)
    {
        var towards = foe.Position2D - Position;
        Take(Arms.Last(weapon => IsLoaded(weapon) && (weapon != ricochet || towards.Length() > BlastReach)));
        aim = Position + towards.Rotate((float)(random.NextDouble() * 2 - 1) * skill.AimError);
        float tooFar = towards.Length() - (Player.HPPercentage < Worrying ? Reach : skill.Distance);
        if (random.NextDouble() < 0.4 * skill.ThinkingTime) side = -side;
        drive = Safest(MathF.Abs(tooFar) > 1 ? towards * MathF.Sign(tooFar) : towards.Rotate(side));
    }

    /// <summary>The nearest in plain sight, if none is close enough to hurt.</summary>
    SceneObject? BarrelToShoot()
    {
        var near = Obstacles(explosiveBarrel).Where(it => Distance(it) < 5).ToList();
        if (near.Count == 0) timeOnBarrels = 0;
        if (timeOnBarrels > BarrelPatience || near.Exists(it => Distance(it) < BlastReach)) return null;
        var barrel = near.Where(it => App.IsOnScreen(it.Position) && FirstInLine(it) == it).MinBy(Distance);
        if (barrel != null) timeOnBarrels += skill.ThinkingTime;
        return barrel;
    }

    /// <summary>Near the wanted direction, but not into a wall nor towards a barrel.</summary>
    static Vector2 Safest(Vector2 wanted) => Enumerable.Range(0, 8).Select(i => Vector2.UnitX.Rotate(45 * i)).MaxBy(direction =>
        Vector2.Dot(direction, wanted.Unit())
        - (Physics.RayCast(Position, direction, 1, LayerMasks.allObstacleTypesLayerMask, out _) ? 1.5f : 0)
        - Obstacles(explosiveBarrel).Sum(barrel => MathF.Max(0, 2.4f - Vector2.Distance(barrel.Position2D, Position + direction)))
        - Pits.Count(pit => Vector2.Distance(pit, Position + direction) < PitReach || Vector2.Distance(pit, Position + 2 * direction) < PitReach));

    static bool IsLoaded(WeaponTypes weapon) =>
        Gameplay.weaponsController.weaponsLevels[(int)weapon] > 0 && Gameplay.weaponsController.weaponsAmmo[(int)weapon] > 0;

    static void Take(WeaponTypes weapon)
    {
        if (Gameplay.weaponsController.selectedWeapon != weapon) Gameplay.weaponsController.SelectWeapon(weapon, playSound: false);
    }

    static float Distance(SceneObject it) => Vector2.Distance(it.Position2D, Position);
    public static IntVector2 Cell(SceneObject it) => PathController.GetMapPositionFromWorldCoords(it.Position);

    static bool IsInView(SceneObject foe) => Distance(foe) < Reach && App.IsOnScreen(foe.Position)
        && !Physics.RayCast(Position, foe.Position2D - Position, Distance(foe), LayerMasks.allObstacleTypesLayerMask, out _);

    /// <summary>The obstacle that a shot at this would hit.</summary>
    static SceneObject? FirstInLine(SceneObject it) =>
        Physics.RayCast(Position, it.Position2D - Position, Reach, LayerMasks.allObstacleTypesLayerMask, out var hit) ? hit.Collider.Owner : null;

    // --- finding the way ---

    /// <summary>To the nearest enemy, crate in sight, pickup or move of the puzzle; hurt, it leaves the enemies for later.</summary>
    void FindWay()
    {
        var map = new BotMap(Gameplay.currentLevel, Gameplay.enemiesTracker.AllPortals.Select(it => Cell(it.Owner)));
        var obstacles = new Dictionary<IntVector2, SceneObject>();
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles.Where(it => it.IsAlive() && it.ControlledGatesController == null))
        {
            obstacles[Cell(obstacle.Owner)] = obstacle.Owner;
            map[Cell(obstacle.Owner)] = !obstacle.TakesDamage ? 0 : obstacle.destructableObstacleType == explosiveBarrel ? BarrelCost : WallCost;
        }
        MarkPitsAndGates(map);
        var here = Cell(Player.TankBase);
        var start = map.OpenCellAt(here, Position);
        if (arrival == null && map.IsPortal(start)) return; // the bot waits for the portal to carry it

        var pickups = Gameplay.enemiesTracker.AllBonuses.Where(IsWanted).Select(it => it.Owner).ToList();
        if (pickups.Find(it => Cell(it) == here) is { } near)
        {
            way.Enqueue(near.Position2D);
            return;
        }
        var move = puzzle?.GetOn(PuzzleState(start))?.First;
        if (move?.Stand == start)
        {
            Make(move);
            return;
        }
        var goals = Obstacles(bonusCrate).Where(it => !Gameplay.visibilityController!.IsPointCovered(it.Position)).Concat(pickups);
        var goalCells = goals.Select(Cell).Concat(move == null ? [] : [move.Stand]).ToHashSet();
        var foeCells = Foes.Select(it => map.OpenCellAt(Cell(it), it.Position2D)).ToHashSet();
        if (Player.HPPercentage > Hurt) goalCells.UnionWith(foeCells);
        bool IsClearOfPortal(IntVector2 cell) => map[cell] == 1 && Vector2.Distance(cell.Position.XY(), arrival.Value) is > 2 and < 3.5f;
        var steps = (arrival == null ? null : map.Route(start, IsClearOfPortal))
            ?? map.Route(start, goalCells.Contains)
            ?? map.Route(start, foeCells.Contains);

        foreach (var cell in (steps ?? []).Take(5))
        {
            // The next cell needs no ray, which might begin inside the obstacle and miss it.
            if (obstacles.TryGetValue(cell, out var obstacle) && (way.Count == 0 || (FirstInLine(obstacle) ?? obstacle) == obstacle))
            {
                aim = obstacle.Position2D;
                return;
            }
            if (cell != here) way.Enqueue(cell.Position.XY());
            if (cell != start && map.IsPortal(cell)) return;
        }
    }

    /// <summary>Coins come by themselves.</summary>
    static bool IsWanted(BonusController it) => it.bonusType switch
    {
        bombBonus or bronzeCoinBonus or goldenCoinBonus or platinumCoinBonus => false,
        healthBonus => Player.HPPercentage < 1,
        _ => true,
    };

    // --- keys and mouse ---

    void Act()
    {
        while (way.Count > 0 && Vector2.Distance(way.Peek(), Position) < 0.25f) way.Dequeue();
        if (way.Count > 0) drive = way.Peek() - Position;
        else if (aim == null) drive = default;
        Push();
        MindBeams();
        Steer(drive, least: drive.Length() * 0.38f); // the sine of 22.5 degrees: the nearest of the keys' eight directions

        bool letsGo = Gameplay.weaponsController.SelectedWeaponController is ReleaseController && timeAiming > TakingAim; // such a weapon fires on release
        timeAiming = aim == null || letsGo ? 0 : timeAiming + Clock.FrameLength;
        Controls.SetPointer(aim is { } at ? PointerTowards(at) : Controls.Pointer, down: timeAiming > 0);
    }

    /// <summary>Holds the keys of those axes along which the way is longer than the least.</summary>
    public static void Steer(Vector2 way, float least)
    {
        Controls.SetKey(Key.D, way.X > least);
        Controls.SetKey(Key.A, way.X < -least);
        Controls.SetKey(Key.W, way.Y > least);
        Controls.SetKey(Key.S, way.Y < -least);
    }

    /// <summary>A point close to the tank: farther out, the mouse might press a button of the display.</summary>
    public static Vector2 PointerTowards(Vector2 target) => Camera.Main!.WorldToScreen((Position + 1.5f * (target - Position).Unit()).AtZ(Tilt.Air));
}
