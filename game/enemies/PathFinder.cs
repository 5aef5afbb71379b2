namespace Bravura.Game;

public enum HeuristicFormula { Manhattan = 1, MaxDXDY, DiagonalShortCut, Euclidean, EuclideanNoSQR, Custom1 }

public class PathFinderOptions
{
    public HeuristicFormula Formula = HeuristicFormula.Manhattan;
    public int HeuristicEstimate = 2;
    public bool Diagonals = true;
    /// <summary>A step aslant costs more than a straight one.</summary>
    public bool HeavyDiagonals;
    /// <summary>Turns cost, the more the farther from the goal.</summary>
    public bool PunishChangeDirection;
    /// <summary>Of equal ways, prefers the one near the straight line.</summary>
    public bool TieBreaker;
}

/// <summary>One step of a way.</summary>
public readonly record struct PathFinderNode(int X, int Y, int ParentX, int ParentY, int Gone, int F_Gone_Plus_Heuristic);

/// <summary>
/// Finds ways over a grid whose cells hold the cost of entering them; 0 is blocked. It is made for many searches on one grid: marks tell
/// which cells the running search has reached, so that nothing is cleared in between and nothing is allocated.
/// </summary>
public class PathFinder
{
    struct Cell
    {
        public int F_Gone_Plus_Heuristic, Gone, ParentX, ParentY;
        public byte Status; // one of the two marks of this search, or anything older
    }

    sealed class ComparePfNodeMatrix(Cell[,] matrix) : IComparer<IntVector2>
    {
        public int Compare(IntVector2 a, IntVector2 b) => matrix[a.x, a.y].F_Gone_Plus_Heuristic.CompareTo(matrix[b.x, b.y].F_Gone_Plus_Heuristic);
    }

    const double HeavyDiagonalCost = 2.41;

    static readonly (int X, int Y)[] directions = [(0, -1), (1, 0), (0, 1), (-1, 0), (1, -1), (1, 1), (-1, 1), (-1, -1)]; // the last four aslant

    readonly byte[,] grid;
    readonly PathFinderOptions options;
    readonly int directionCount;
    readonly Cell[,] cells;
    readonly PriorityQueueB<IntVector2> open;
    readonly List<PathFinderNode> path = [];
    byte openMark = 1, closedMark = 2;

    public PathFinder(byte[,] grid, PathFinderOptions? options = null)
    {
        this.grid = grid ?? throw new ArgumentNullException(nameof(grid), "Grid cannot be null");
        this.options = options ?? new();
        directionCount = this.options.Diagonals ? 8 : 4;
        cells = new Cell[grid.GetLength(0), grid.GetLength(1)];
        open = new(new ComparePfNodeMatrix(cells));
    }

    public bool IsValidMapPoint(IntVector2 cell) => (uint)cell.x < grid.GetLength(0) && (uint)cell.y < grid.GetLength(1);
    public bool IsGridItemPassable(IntVector2 cell) => grid[cell.x, cell.y] == 1;
    public void ModifyGridItem(IntVector2 cell, byte cost) => grid[cell.x, cell.y] = cost;

    /// <summary>The way from the end back to the start, or null if there is none or the search gets too long. The next call refills the same list.</summary>
    public List<PathFinderNode>? FindPath(IntVector2 start, IntVector2 end, int maxSteps)
    {
        NextMarks();
        open.Clear();
        cells[start.x, start.y] = new() { F_Gone_Plus_Heuristic = options.HeuristicEstimate, ParentX = start.x, ParentY = start.y, Status = openMark };
        open.Push(start);
        for (int steps = 0; open.Count > 0;)
        {
            var at = open.Pop();
            ref var cell = ref cells[at.x, at.y];
            if (cell.Status == closedMark) continue; // it was queued twice, and is done
            if (at == end) return OrderClosedListAsPath(end);
            if (steps++ > maxSteps) return null;
            Expand(at, cell, start, end);
            cell.Status = closedMark;
        }
        return null;
    }

    void NextMarks()
    {
        if (closedMark < 254) (openMark, closedMark) = ((byte)(openMark + 2), (byte)(closedMark + 2));
        else
        {
            for (int x = 0; x < cells.GetLength(0); x++)
                for (int y = 0; y < cells.GetLength(1); y++) cells[x, y].Status = 0;
            (openMark, closedMark) = (1, 2);
        }
    }

    void Expand(IntVector2 at, in Cell cell, IntVector2 start, IntVector2 end)
    {
        bool cameSideways = at.x != cell.ParentX;
        double offLine = Math.Abs((at.x - end.x) * (start.y - end.y) - (start.x - end.x) * (at.y - end.y)) * 0.001;
        for (int i = 0; i < directionCount; i++)
        {
            var next = new IntVector2(at.x + directions[i].X, at.y + directions[i].Y);
            if (!IsValidMapPoint(next)) continue;
            int cost = grid[next.x, next.y];
            if (cost == 0) continue;

            int gone = cell.Gone + (i >= 4 && options.HeavyDiagonals ? (int)(cost * HeavyDiagonalCost) : cost);
            if (options.PunishChangeDirection && (next.x != at.x && !cameSideways || next.y != at.y && cameSideways))
                gone += Math.Abs(next.x - end.x) + Math.Abs(next.y - end.y);
            ref var there = ref cells[next.x, next.y];
            if ((there.Status == openMark || there.Status == closedMark) && there.Gone <= gone) continue;

            int left = DetermineH(Math.Abs(next.x - end.x), Math.Abs(next.y - end.y));
            if (options.TieBreaker) left = (int)(left + offLine);
            there = new() { F_Gone_Plus_Heuristic = gone + left, Gone = gone, ParentX = at.x, ParentY = at.y, Status = openMark };
            open.Push(next);
        }
    }

    /// <summary>Estimates the cost of the rest of the way.</summary>
    int DetermineH(int dx, int dy) => options.Formula switch
    {
        HeuristicFormula.MaxDXDY => options.HeuristicEstimate * Math.Max(dx, dy),
        HeuristicFormula.Euclidean => (int)(options.HeuristicEstimate * Math.Sqrt(dx * dx + dy * dy)),
        HeuristicFormula.EuclideanNoSQR => options.HeuristicEstimate * (dx * dx + dy * dy),
        HeuristicFormula.Custom1 => options.HeuristicEstimate * (Math.Max(dx, dy) + dx + dy),
        _ => options.HeuristicEstimate * (dx + dy),
    };

    List<PathFinderNode> OrderClosedListAsPath(IntVector2 end)
    {
        path.Clear();
        for (var at = end; ;)
        {
            var cell = cells[at.x, at.y];
            path.Add(new(at.x, at.y, cell.ParentX, cell.ParentY, cell.Gone, cell.F_Gone_Plus_Heuristic));
            var parent = new IntVector2(cell.ParentX, cell.ParentY);
            if (parent == at) return path;
            at = parent;
        }
    }
}
