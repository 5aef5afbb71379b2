namespace Bravura.Game;

/// <summary>The ways from a cell to the four that share a side with it.</summary>
static class GridNeighbors
{
    public static readonly Vector2[] Ways =
        [new(GlobalCommons.GRID_SIZE, 0), new(-GlobalCommons.GRID_SIZE, 0), new(0, GlobalCommons.GRID_SIZE), new(0, -GlobalCommons.GRID_SIZE)];
}
