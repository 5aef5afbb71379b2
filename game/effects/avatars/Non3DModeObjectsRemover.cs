namespace Bravura.Game;

/// <summary>Its object exists only in the tilted look.</summary>
public class Non3DModeObjectsRemover : Component
{
    protected override void Created()
    {
        if (TiltedLook) Remove();
        else Owner.Destroy();
    }
}
