namespace Bravura.Engine;

/// <summary>Plays one clip at a time. Without a sound device it runs on in silence.</summary>
public sealed class AudioSource : Component
{
    const float DyingAway = 0.985f; // by this factor with each sample: gone within 10 ms

    AudioClip? playing;
    double position;                    // samples into the clip
    float gain;                         // volume at the end of the last buffer
    float left, right;                  // what came out last
    float restLeft, restRight;          // the last samples of a cut sound, which fade out: a jump to silence would click

    // The two samples that the position lies between, and the decoded frame they come from
    int nearest = -1, frameStart = -1;
    float left0, right0, left1, right1;
    short[] frame = [];

    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    public bool Loop { get; set; }
    public bool IsPlaying { get; private set; }

    public float Time // seconds into the clip
    {
        get => (float)(position / Mixer.Rate);
        set { lock (Mixer.Gate) Jump(value * (double)Mixer.Rate); }
    }

    /// <summary>From the start. What it played before is cut.</summary>
    public void Play()
    {
        lock (Mixer.Gate)
        {
            Cut();
            Jump(0);
            if (Clip == null) return;
            if (playing != Clip) frameStart = -1;
            playing = Clip;
            Go();
        }
    }

    public void Stop()
    {
        lock (Mixer.Gate)
        {
            Cut();
            Jump(0);
        }
    }

    public void Pause()
    {
        lock (Mixer.Gate) Cut();
    }

    /// <summary>After a pause.</summary>
    public void Resume()
    {
        lock (Mixer.Gate)
            if (!IsPlaying && position > 0) Go();
    }

    protected internal override void Destroyed() => Stop();

    void Go()
    {
        IsPlaying = true;
        gain = Volume;
        Mixer.Join(this);
    }

    void Cut()
    {
        IsPlaying = false;
        (restLeft, restRight) = (restLeft + left, restRight + right);
        (left, right) = (0, 0);
    }

    void Jump(double to) => (position, nearest) = (to, -1);

    internal bool Silent => !IsPlaying && restLeft == 0 && restRight == 0;

    internal void Mix(Span<float> stereo)
    {
        if (IsPlaying) MixClip(stereo);
        if (restLeft == 0 && restRight == 0) return;
        for (int i = 0; i < stereo.Length; i += 2)
        {
            stereo[i] += restLeft *= DyingAway;
            stereo[i + 1] += restRight *= DyingAway;
        }
        if (MathF.Abs(restLeft) + MathF.Abs(restRight) < 1e-5f) (restLeft, restRight) = (0, 0);
    }

    void MixClip(Span<float> stereo)
    {
        float change = (Volume - gain) / (stereo.Length / 2); // a volume that jumps would click
        for (int i = 0; i < stereo.Length; i += 2)
        {
            if (!Advance(0)) return;
            int whole = (int)position;
            if (whole != nearest) Read(whole);
            float part = (float)(position - whole);
            gain += change;
            stereo[i] += left = (left0 + (left1 - left0) * part) * gain;
            stereo[i + 1] += right = (right0 + (right1 - right0) * part) * gain;
            position += Pitch;
        }
        gain = Volume;
        Advance(0);
    }

    internal void Skip(float seconds)
    {
        (restLeft, restRight) = (0, 0);
        if (IsPlaying) Advance(seconds * (double)Mixer.Rate * Pitch);
    }

    /// <summary>False if this was the end.</summary>
    bool Advance(double samples)
    {
        position += samples;
        if (position < playing!.Samples) return true;
        if (Loop)
        {
            position %= playing.Samples;
            return true;
        }
        Cut();
        Jump(0);
        return false;
    }

    void Read(int sample)
    {
        if (sample == nearest + 1 && nearest >= 0) (left0, right0) = (left1, right1);
        else (left0, right0) = Sample(sample);
        int next = sample + 1;
        (left1, right1) = next < playing!.Samples ? Sample(next) : Loop ? Sample(0) : (0, 0);
        nearest = sample;
    }

    (float Left, float Right) Sample(int at)
    {
        int start = at - at % Qoa.FrameLength;
        if (start != frameStart)
        {
            if (frame.Length < Qoa.FrameLength * playing!.Channels) frame = new short[Qoa.FrameLength * playing.Channels];
            playing.Decode(start, frame);
            frameStart = start;
        }
        int i = (at - start) * playing!.Channels;
        return (frame[i] / 32768f, frame[i + playing.Channels - 1] / 32768f);
    }
}
