namespace Bravura.Game;

/// <summary>
/// Makes its scene one that is seen from the side: things fall. Physics steps are shorter than usual, so that a punch acts at once. When
/// the scene ends, however that happens, the usual physics are back.
/// </summary>
public class FallingWorld : Component
{
    const float Gravity = 15; // units per second squared
    const int StepsInOne = 5; // physics steps in the time of a usual one

    protected override void Created() => (Clock.PhysicsStep, Physics.Gravity) = (Clock.UsualPhysicsStep / StepsInOne, new(0, -Gravity));

    protected override void Destroyed() => (Clock.PhysicsStep, Physics.Gravity) = (Clock.UsualPhysicsStep, default);

    /// <summary>A canvas behind all that falls and bursts, with slowly turning rays.</summary>
    public static SceneObject Backdrop(Component controller) => new("Canvas")
    {
        new Canvas { Layer = SortingLayers.Default }, new FallingWorld(), controller,
        Looks.Rays(-40, new SlowTurn()),
    };

    class SlowTurn : Component
    {
        protected override void Update() => Owner.LocalRotation -= 5 * Clock.Delta;
    }
}
