using Bravura.Render;

namespace Bravura.Tests;

public class MixerTests
{
    const int Rate = Mixer.Rate;

    /// <summary>A quarter of a second of 400 Hz: whole waves, so that the end fits the beginning.</summary>
    static readonly AudioClip tone = Clip(Rate / 4, i => 0.5f * MathF.Sin(MathF.Tau * 400 * i / Rate));

    static AudioClip Clip(int length, Func<int, float> sample) =>
        AudioClip.FromFile("test", QoaWriter.Write([.. Enumerable.Range(0, length).Select(sample)], channels: 1));

    static AudioSource Playing(AudioClip clip, float pitch = 1, bool loop = false)
    {
        GameLoop.Reset();
        var source = new AudioSource { Clip = clip, Pitch = pitch, Loop = loop };
        Stage.Spawn(new SceneObject { source });
        source.Play();
        return source;
    }

    /// <summary>The left channel of what is heard next.</summary>
    static float[] Listen(float seconds)
    {
        var heard = new List<float>();
        for (int left = (int)(seconds * Rate), count; left > 0; left -= count)
        {
            count = Math.Min(left, 441);
            var buffer = new float[2 * count];
            Mixer.Mix(buffer);
            for (int i = 0; i < count; i++) heard.Add(buffer[i * 2]);
        }
        return [.. heard];
    }

    static int Turns(float[] samples) => samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0);
    static float LargestJump(float[] samples) => samples.Zip(samples.Skip(1)).Max(pair => MathF.Abs(pair.Second - pair.First));

    [Fact]
    public void Pitch_changes_tone_and_length()
    {
        var source = Playing(tone, pitch: 0.5f);
        Assert.InRange(Turns(Listen(0.45f)), 88, 91);
        Assert.True(source.IsPlaying);
        Listen(0.06f);
        Assert.False(source.IsPlaying);
        Assert.All(Listen(0.01f), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_loop_has_no_seam()
    {
        var source = Playing(tone, loop: true);
        var heard = Listen(1);
        Assert.True(source.IsPlaying);
        Assert.InRange(Turns(heard), 399, 401);
        Assert.InRange(LargestJump(heard), 0, 0.045f); // the tone itself climbs up to 0.03
    }

    [Fact]
    public void Cutting_stopping_and_fading_make_no_click()
    {
        var source = Playing(tone, loop: true);
        var heard = Listen(0.0106f).ToList(); // near the top of a wave
        Assert.True(MathF.Abs(heard[^1]) > 0.3f);
        source.Play();
        heard.AddRange(Listen(0.1006f));
        source.Volume = 0.2f;
        heard.AddRange(Listen(0.1006f));
        source.Stop();
        heard.AddRange(Listen(0.05f));
        Assert.InRange(LargestJump([.. heard]), 0, 0.06f);
        Assert.Equal(0, heard[^1]);
    }

    [Fact]
    public void Thirty_loud_sounds_stay_within_bounds()
    {
        Playing(tone, loop: true);
        for (int i = 0; i < 29; i++)
        {
            var source = new AudioSource { Clip = tone, Loop = true };
            Stage.Spawn(new SceneObject { source });
            source.Play();
        }
        Assert.InRange(Listen(0.1f).Max(), 0.85f, 0.91f);
    }

    [Fact]
    public void A_minimised_game_plays_on_unheard()
    {
        var source = Playing(tone, loop: true);
        var heard = Listen(0.0106f).ToList();
        GameLoop.TellPaused(true);
        heard.AddRange(Listen(0.02f));
        float before = source.Time;
        Assert.All(Listen(0.05f), sample => Assert.Equal(0, sample));
        Assert.NotEqual(before, source.Time);
        GameLoop.TellPaused(false);
        heard.AddRange(Listen(0.1006f));
        Assert.InRange(LargestJump([.. heard]), 0, 0.06f);
        Assert.True(heard[^1] != 0);
    }

    [Fact]
    public void Without_a_sound_device_sounds_still_end_in_their_time()
    {
        var source = Playing(tone);
        for (int i = 0; i < 14; i++) GameLoop.Frame();
        Assert.True(source.IsPlaying);
        source.Pause();
        for (int i = 0; i < 10; i++) GameLoop.Frame();
        source.Resume();
        Assert.True(source.IsPlaying);
        for (int i = 0; i < 2; i++) GameLoop.Frame();
        Assert.False(source.IsPlaying);
    }
}
