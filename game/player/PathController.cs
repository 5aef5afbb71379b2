namespace Bravura.Game;

/// <summary>Ways over the level's cells, for taps and for enemies.</summary>
public partial class PathController(GameplayCommons gameplay)
{
    public static bool _builtChasePathForEnemiesThisFrame;

    protected readonly GameplayCommons gameplay = gameplay;

    public void Update() { }
    public void Cleanup() { }
    public static Point2 GetMapPositionFromWorldCoords(Vector3 point) =>
        new((int)MathF.Round(point.X / GlobalCommons.GRID_SIZE), (int)MathF.Round(point.Y / GlobalCommons.GRID_SIZE));
}
