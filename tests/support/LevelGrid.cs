using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Tests;

/// <summary>The rows of a level, the lowest first, to ask questions of. All round them is void.</summary>
sealed class LevelGrid(List<string> rows)
{
    public const string Portals = "ÀÁÂÃÄÅÆ";
    const string Solid = "f9BCDE";

    public List<string> Rows => rows;
    public int Width => rows[0].Length;
    public int Height => rows.Count;
    public string Size => $"{Height}x{Width}";

    public char this[IntVector2 cell] => Holds(cell) ? rows[cell.y][cell.x] : VoidChar;
    public IEnumerable<IntVector2> Cells => Enumerable.Range(0, Width * Height).Select(i => new IntVector2(i % Width, i / Width));
    public IEnumerable<IntVector2> Edge => Cells.Where(cell => !Sides(cell).All(Holds));

    bool Holds(IntVector2 cell) => cell.x >= 0 && cell.y >= 0 && cell.x < Width && cell.y < Height;
    public bool IsSolid(IntVector2 cell) => Solid.Contains(this[cell]);
    public IEnumerable<IntVector2> Find(char kind) => Cells.Where(cell => this[cell] == kind);
    public int Count(char kind) => rows.Sum(row => row.Count(kind));
    public int RowsUnlike(LevelGrid other) => rows.Zip(other.Rows).Count(pair => pair.First != pair.Second);

    /// <summary>As one reads the file: column and row, both from 0 at the top left.</summary>
    public string Name(IntVector2 cell) => $"{cell.x},{Height - 1 - cell.y}";

    public static IntVector2[] Sides(IntVector2 cell) => [new(cell.x + 1, cell.y), new(cell.x - 1, cell.y), new(cell.x, cell.y + 1), new(cell.x, cell.y - 1)];

    public IEnumerable<IntVector2> WaysFrom(IntVector2 cell) => Sides(cell).Concat(Portals.Contains(this[cell]) ? Find(this[cell]) : []);

    /// <summary>All cells that can be reached from the starts over open ones, using portals.</summary>
    public HashSet<IntVector2> Spread(IEnumerable<IntVector2> starts, Func<IntVector2, bool> isOpen)
    {
        var reached = new HashSet<IntVector2>();
        var open = new Stack<IntVector2>(starts);
        while (open.TryPop(out var cell))
        {
            if (!Holds(cell) || !isOpen(cell) || !reached.Add(cell)) continue;
            foreach (var next in WaysFrom(cell)) open.Push(next);
        }
        return reached;
    }

    /// <summary>How many cells of void have no way to the edge.</summary>
    public int EnclosedVoid => Count(VoidChar) - Spread(Edge, cell => this[cell] == VoidChar).Count;
}
