namespace Bravura.Game;

/// <summary>The fog over what the player has not seen yet.</summary>
public class VisibilityController : Component
{
    /// <summary>The ground of a cell is drawn when it comes into sight. Without fog all of it is, at once.</summary>
    public void Initialize(List<Vector2> coversCoords, List<Vector2> specialCovers)
    {
        foreach (var cover in coversCoords.Concat(specialCovers))
            GameplayCommons.Instance.AddMeshFragment((int)MathF.Round(cover.X / GlobalCommons.GRID_SIZE), GameplayCommons.Instance.currentLevel.Count - 1 - (int)MathF.Round(cover.Y / GlobalCommons.GRID_SIZE));
    }

    public bool IsPointCovered(Vector3 point, List<Vector2>? points = null) => false;
    public SceneObject? FindCoverAtPoint(Vector2 point) => null;
    public void RevealAroundPoint(Vector3 position, float radius) { }
    public void UncoverPortion(float xmin, float xmax, float ymin, float ymax) { }
    public void RevealAllImmediate() { }
    public void SlowlyRevealAll() { }
    public void ReinitVisibilityCoversGraphics() { }
    public float UncoverPercentage => 0;
}
