namespace Bravura.Engine;

/// <summary>A wall clock that advances with the frames: the same seed then gives the same game, however fast it runs.</summary>
public sealed class FrameTime(DateTimeOffset start) : TimeProvider
{
    static readonly DateTime timestampZero = new(2020, 1, 1); // recent: GetElapsedTime computes with a double, which holds only 28 years of ticks exactly

    public override DateTimeOffset GetUtcNow() => start.ToUniversalTime().AddSeconds(Clock.ExactUnscaledTime);
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => (GetUtcNow().DateTime - timestampZero).Ticks;
}
