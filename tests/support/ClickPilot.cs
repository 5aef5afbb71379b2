using static Bravura.Tests.Bot;

namespace Bravura.Tests;

/// <summary>
/// Plays with nothing but clicks on what is in view: on the next foe, on the wall that bars the way there, or on the ground towards it.
/// It neither dodges nor wriggles free: where the game's own routes fail, it is stuck.
/// </summary>
public sealed class ClickPilot(HeadlessGame game)
{
    const float ThinkingTime = 0.7f; // seconds
    const int WallCost = 6, PitCost = 200; // a free cell costs 1

    public static bool Won => Gameplay.levelStateController.LevelCompletionPending || Gameplay.levelStateController.GameplayStopped;

    /// <summary>False if it takes longer or the tank is destroyed.</summary>
    public bool ClearLevel(float atMost) => GoFor(() => Foes.Select(Cell), () => Won, atMost);

    /// <summary>Drives and shoots its way to the nearest of these cells until done is true; false if it takes longer or the tank is destroyed.</summary>
    public bool GoFor(Func<IEnumerable<IntVector2>> goals, Func<bool> done, float atMost)
    {
        for (float time = 0; !done(); time += ThinkingTime)
        {
            if (time > atMost || Player.PlayerDead) return false;
            if (NextClick([.. goals()]) is { } point) Click(point);
            game.Run(ThinkingTime);
        }
        return true;
    }

    public void Click(Vector2 point) => game.Tap(Camera.Main!.WorldToScreen(point.AtZ(0)));

    static Vector2? NextClick(HashSet<IntVector2> goals)
    {
        var tracker = Gameplay.enemiesTracker;
        var map = new BotMap(Gameplay.currentLevel, tracker.AllPortals.Select(it => Cell(it.Owner)));
        var targets = new Dictionary<IntVector2, SceneObject>();
        foreach (var pit in PitfallTileController.allPitfallTiles) map[Cell(pit.Owner)] = PitCost;
        foreach (var obstacle in tracker.AllDestObstacles.Where(it => it.IsAlive() && it.ModifiesMapAsNotPassable))
        {
            map[Cell(obstacle.Owner)] = obstacle.TakesDamage ? WallCost : 0;
            targets[Cell(obstacle.Owner)] = obstacle.Owner;
        }
        foreach (var foe in Foes) (map[Cell(foe)], targets[Cell(foe)]) = (1, foe);

        var here = map.OpenCellAt(Cell(Player.TankBase), Position);
        var route = map.Route(here, goals.Contains);
        if (map.IsPortal(here)) route ??= map.Route(here, cell => Vector2.Distance(cell.Position.XY(), Position) > 2); // off the portal, to enter it again
        Vector2? click = null;
        foreach (var (step, cell) in (route ?? []).Index())
        {
            var point = targets.TryGetValue(cell, out var target) ? target.Position2D : cell.Position.XY();
            if (!IsInView(point)) break;
            click = point;
            if (target != null || step > 0 && map.IsPortal(cell)) break;
        }
        return click;
    }

    static bool IsInView(Vector2 point) => Camera.Main!.WorldToScreen(point.AtZ(0)) is var at
        && at == Vector2.Clamp(at, Vector2.Zero, Screen.Size) && Gameplay.touchesController.ButtonAt(at) == null
        && !Gameplay.visibilityController!.IsPointCovered(point.AtZ(0));
}
