namespace Bravura.Game;

/// <summary>A rocket that the player steers.</summary>
public class GuidedRocket : Component
{
    public void DestroyRocket() { }
}
