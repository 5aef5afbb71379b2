namespace Bravura.Game;

/// <summary>The fire control must be held for a moment before the first shot; let go, it runs back as fast.</summary>
struct Windup
{
    const float Seconds = 0.2f;
    float held;

    public readonly bool Complete => held >= Seconds;

    /// <summary>Held during this frame. Was it complete before?</summary>
    public bool Hold()
    {
        if (Complete) return true;
        held = MathF.Min(held + Clock.Delta, Seconds);
        return false;
    }

    public void Release() => held = MathF.Max(held - Clock.Delta, 0);
}
