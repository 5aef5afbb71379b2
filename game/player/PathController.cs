namespace Bravura.Game;

/// <summary>Ways over the level's cells, for taps and for enemies.</summary>
public partial class PathController(GameplayCommons gameplay)
{
    public static bool _builtChasePathForEnemiesThisFrame;

    protected readonly GameplayCommons gameplay = gameplay;

    public void Update() { }
    public void Cleanup() { }

    /// <summary>A way over free cells, or none.</summary>
    public List<Vector2>? GetPath(Vector3 from, Vector3 to, bool forcePassableForTarget, bool avoidCratesBouldersAndBarrels, bool optimizePath, int maxSteps, bool avoidPitfalls) => null;
    /// <summary>Number of points of the player's way there, -1 without one.</summary>
    public int TrySetPathForPlayer(Vector2 point, bool forcePassableForTarget, bool forWalk, bool actuallySetPath, int maxSteps) => -1;
    public bool IsGridItemPassable(IntVector2 cell) => false;

    public static IntVector2 GetMapPositionFromWorldCoords(Vector3 point) => new((int)MathF.Round(point.X / GlobalCommons.GRID_SIZE), (int)MathF.Round(point.Y / GlobalCommons.GRID_SIZE));
    public static Vector3 GetWorldPositionFromMapCoords(IntVector2 cell) => cell.Position;
}
