namespace Bravura.Engine;

/// <summary>Adds up all that plays. The sound device asks for it on a thread of its own.</summary>
public static class Mixer
{
    public const int Rate = AudioClip.Rate;
    const int SilentAfter = 1000; // ms without the device asking

    internal static readonly Lock Gate = new();
    static readonly List<AudioSource> playing = [];
    static long lastAsked = -SilentAfter;
    static float gain = 1; // at the end of the last buffer

    /// <summary>While the window is minimised, everything plays on unheard.</summary>
    internal static bool Muffled { get; set; }

    /// <summary>Does a sound device take the sound? One that has gone away just stops asking.</summary>
    public static bool Heard => Environment.TickCount64 - Volatile.Read(ref lastAsked) < SilentAfter;

    /// <summary>Fills the buffer (left, right, left, right...) with what comes next.</summary>
    public static void Mix(Span<float> stereo)
    {
        Volatile.Write(ref lastAsked, Environment.TickCount64);
        stereo.Clear();
        lock (Gate)
        {
            foreach (var source in playing) source.Mix(stereo);
            playing.RemoveAll(static source => source.Silent);
        }
        float newGain = Muffled ? 0 : 1, change = (newGain - gain) / stereo.Length; // a jump would click
        for (int i = 0; i < stereo.Length; i++) stereo[i] = SoftLimit.Apply(stereo[i] * (gain += change));
        gain = newGain;
    }

    /// <summary>Called every frame. Without a sound device it moves the sounds on, so that they end in time.</summary>
    internal static void PassTime(float seconds)
    {
        if (playing.Count == 0 || Heard) return;
        lock (Gate)
        {
            foreach (var source in playing) source.Skip(seconds);
            playing.RemoveAll(static source => source.Silent);
        }
    }

    internal static void Join(AudioSource source)
    {
        if (!playing.Contains(source)) playing.Add(source);
    }

    internal static void Reset()
    {
        lock (Gate) playing.Clear();
        lastAsked = -SilentAfter;
        (Muffled, gain) = (false, 1);
    }
}
