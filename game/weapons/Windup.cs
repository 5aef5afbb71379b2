namespace Bravura.Game;

/// <summary>The time that the fire control must be held before the first shot. Letting go does not reset it: it runs back as fast as it rose.</summary>
struct Windup
{
    const float Seconds = 0.2f;
    float held;

    public readonly bool Complete => held >= Seconds;

    /// <summary>Call it in each frame in which the control is held. Returns whether the time was complete before.</summary>
    public bool Hold()
    {
        if (Complete) return true;
        held = MathF.Min(held + Clock.Delta, Seconds);
        return false;
    }

    public void Release() => held = MathF.Max(held - Clock.Delta, 0);
}
