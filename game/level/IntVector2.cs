namespace Bravura.Game;

/// <summary>A cell as its column and its row, counted from the bottom.</summary>
public readonly record struct IntVector2(int x, int y)
{
    public Vector3 Position => new(x * GlobalCommons.GRID_SIZE, y * GlobalCommons.GRID_SIZE, 0);
}
