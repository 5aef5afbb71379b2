namespace Bravura.Engine;

/// <summary>A wall clock that advances with the frames: the same seed then gives the same game, however fast it runs.</summary>
public sealed class FrameTime(DateTimeOffset start) : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => start.ToUniversalTime().AddSeconds(Clock.ExactUnscaledTime);
}
