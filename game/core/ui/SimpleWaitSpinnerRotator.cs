namespace Bravura.Game;

/// <summary>Turns its picture clockwise, once a second.</summary>
public class SimpleWaitSpinnerRotator : Component
{
    protected override void Update() => Owner.LocalRotation -= 360 * Clock.Delta;
}
