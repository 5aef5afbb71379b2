using static Bravura.Tests.Bot;

namespace Bravura.Tests;

/// <summary>
/// Drives through a level of mechanisms along a way that it is told, and then to the flag or the foes. It keeps off pits and closed gates,
/// and shoots at foes and at walls in its way. It does not dodge.
/// </summary>
public sealed class Pilot(HeadlessGame game)
{
    const float Reach = 5.5f;    // world units
    const float Patience = 100;  // seconds for one step

    static bool Won => Stage.First<LevelResultsController>() != null;


    /// <summary>Steps are cells, "column,row" from the top left; with "&gt;" in front it drives straight there and pushes what is in its way.</summary>
    public void Win(IEnumerable<string> steps)
    {
        foreach (string step in steps)
        {
            int[] place = [.. step.TrimStart('>').Split(',').Select(int.Parse)];
            var cell = new IntVector2(place[0], Gameplay.currentLevel.Count - 1 - place[1]);
            var goal = cell.Position.XY();
            Drive(step, () => Vector2.Distance(goal, Position) < 0.2f || Won, () => step[0] == '>' ? goal : NextTowards([cell]));
        }
        Drive("the end", () => Won, () =>
            NextTowards(Gameplay.levelGoalTransform is { } flag ? [Cell(flag)] : [.. Foes.Select(Cell).SelectMany(LevelGrid.Sides)]));
    }

    void Drive(string step, Func<bool> done, Func<Vector2> next)
    {
        var heading = Position;
        for (int frame = 0; !done(); frame++)
        {
            Assert.True(!Player.PlayerDead && frame * Clock.FrameLength < Patience,
                $"On the way to {step} it {(Player.PlayerDead ? "died" : "is stuck")} at {Cell(Player.TankBase).x},{RowOf(Cell(Player.TankBase))}");
            if (frame % 4 == 0) heading = next();
            var way = heading - Position;
            Steer(way, least: MathF.Max(way.Length() * 0.15f, 0.05f));
            Shoot(Foes.Where(IsInView).MinBy(foe => Vector2.Distance(foe.Position2D, Position))?.Position2D ?? (IsWall(heading) ? heading : null));
            game.Frames(1);
        }
        Controls.ReleaseAll();
    }

    static void Shoot(Vector2? aim) => Controls.SetPointer(aim is { } at ? PointerTowards(at) : Controls.Pointer, down: aim != null);

    static int RowOf(IntVector2 cell) => Gameplay.currentLevel.Count - 1 - cell.y;

    static bool IsWall(Vector2 at) => Physics.OverlapPoint(at, LayerMasks.allObstacleTypesLayerMask)?.Owner.Layer is { } layer
        && layer == Layers.Index("DestructableObstacles");

    static bool IsInView(SceneObject foe) => foe.Position2D - Position is var way && way.Length() < Reach
        && !Physics.RayCast(Position, way, way.Length(), LayerMasks.allObstacleTypesLayerMask, out _);

    /// <summary>The middle of the next cell. Without a way it stays, and waits for a gate.</summary>
    static Vector2 NextTowards(HashSet<IntVector2> goals)
    {
        var map = new BotMap(Gameplay.currentLevel, []); // portals are avoided
        foreach (var obstacle in Gameplay.enemiesTracker.AllDestObstacles.Where(it => it.IsAlive()))
            map[Cell(obstacle.Owner)] = obstacle.destructableObstacleType == DestructableObstacleTypes.boulder ? 0 : 6;
        foreach (var thing in Gameplay.ComponentWithMetadataItems.Where(it => it.IsAlive()))
            map[Cell(thing.Owner)] = thing is GameplayButtonController or ControlledGatesController { GatesClosed: false } ? 1 : 0;
        foreach (var portal in Gameplay.enemiesTracker.AllPortals) Avoid(Cell(portal.Owner));
        foreach (var pit in PitfallTileController.allPitfallTiles) Avoid(Cell(pit.Owner));

        var here = map.OpenCellAt(Cell(Player.TankBase), Position);
        return (map.Route(here, goals.Contains) is [_, var next, ..] ? next : here).Position.XY();

        void Avoid(IntVector2 cell)
        {
            map[cell] = 0;
            foreach (var beside in LevelGrid.Sides(cell).Where(it => map[it] == 1)) map[beside] = 4;
        }
    }
}
