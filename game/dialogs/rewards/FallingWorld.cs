namespace Bravura.Game;

/// <summary>
/// Makes its scene one that is seen from the side: things fall, in short steps, so that a punch acts at once. However the scene ends,
/// the usual physics come back with it.
/// </summary>
public class FallingWorld : Component
{
    const float Gravity = 15; // units per second squared
    const int StepsInOne = 5;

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
