namespace Bravura.Game;

public static class FMath
{
    /// <summary>One step towards the target, never past it.</summary>
    public static float MoveFloatStepClamp(float current, float target, float step) =>
        current < target ? Math.Min(current + step, target) : Math.Max(current - step, target);
}
