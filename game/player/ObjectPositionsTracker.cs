namespace Bravura.Game;

/// <summary>Where the tank has been, to revive it there.</summary>
public class ObjectPositionsTracker(SceneObject tracked)
{
    protected readonly SceneObject tracked = tracked;
    public void Update() { }
}
