namespace Bravura.Game;

/// <summary>The fog over what the player has not seen yet.</summary>
public class VisibilityController : Component
{
    public void Initialize(List<Vector2> coversCoords, List<Vector2> specialCovers) { }
    public bool IsPointCovered(Vector3 point, List<Vector2>? points = null) => false;
    public SceneObject? FindCoverAtPoint(Vector2 point) => null;
    public void RevealAroundPoint(Vector3 position, float radius) { }
    public void UncoverPortion(float xmin, float xmax, float ymin, float ymax) { }
    public void RevealAllImmediate() { }
    public void SlowlyRevealAll() { }
    public float UncoverPercentage => 0;
}
