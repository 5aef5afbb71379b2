namespace Bravura.Game;

/// <summary>The mark over the target of auto-aim.</summary>
public class AutoaimPointerController : Component
{
    public void BouncePointer() { }
}
