namespace Bravura.Tests;

/// <summary>A level as the bot sees it: what it costs to enter each cell, 0 where nobody can.</summary>
sealed class BotMap(List<string> rows, IEnumerable<IntVector2> portalEnds)
{
    readonly Dictionary<IntVector2, int> costs = [];
    readonly List<IntVector2> portals = [.. portalEnds];

    public int this[IntVector2 cell]
    {
        get => costs.TryGetValue(cell, out int cost) ? cost : IsSolid(cell) ? 0 : 1;
        set => costs[cell] = value;
    }

    bool IsSolid(IntVector2 cell) => cell.y < 0 || cell.y >= rows.Count || cell.x < 0 || cell.x >= rows[cell.y].Length
        || EditorChars.AllIndestructableChars.Contains(rows[cell.y][cell.x]);

    public bool IsPortal(IntVector2 cell) => portals.Contains(cell);

    IEnumerable<IntVector2> OpenNeighbours(IntVector2 cell) => LevelGrid.Sides(cell).Where(next => this[next] > 0);

    /// <summary>A tank may stand in the free half of a steel corner: then the nearest cell beside it.</summary>
    public IntVector2 OpenCellAt(IntVector2 cell, Vector2 position) =>
        this[cell] > 0 ? cell : OpenNeighbours(cell).DefaultIfEmpty(cell).MinBy(next => Vector2.Distance(next.Position.XY(), position));

    /// <summary>The cheapest way to any goal, including the start, or null. A way that enters a portal goes on from its other end.</summary>
    public List<IntVector2>? Route(IntVector2 start, Func<IntVector2, bool> isGoal)
    {
        var cameFrom = new Dictionary<IntVector2, IntVector2>();
        var open = new PriorityQueue<(IntVector2 Cell, IntVector2 From), int>([((start, start), 0)]);
        while (open.TryDequeue(out var step, out int cost))
        {
            var cell = step.Cell;
            if (!cameFrom.TryAdd(cell, step.From)) continue;
            if (isGoal(cell))
            {
                List<IntVector2> steps = [cell];
                while (steps[0] != start) steps.Insert(0, cameFrom[steps[0]]);
                return steps;
            }
            foreach (var next in OpenNeighbours(cell != start && IsPortal(cell) ? OtherEnd(cell) : cell)) open.Enqueue((next, cell), cost + this[next]);
        }
        return null;
    }

    IntVector2 OtherEnd(IntVector2 portal) => portals.FirstOrDefault(end => end != portal && rows[end.y][end.x] == rows[portal.y][portal.x], portal);
}
