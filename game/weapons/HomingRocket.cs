namespace Bravura.Game;

/// <summary>A rocket that looks for its target.</summary>
public class HomingRocket : Component
{
    public void ProcessDestruction() { }
}
