namespace Bravura.Game;

/// <summary>A cell by its column and its row, counted from the top.</summary>
public readonly record struct Point2(int x, int y)
{
    public override int GetHashCode() => x ^ y;
}
