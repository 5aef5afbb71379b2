namespace Bravura.Render;

/// <summary>How loud the ear finds a sound, in dB: low tones count less, high ones more.</summary>
static class Loudness
{
    const int Rate = Synth.Rate;

    /// <summary>The mean over the loudest 0.2 s of a sound.</summary>
    public static float Loudest(float[] samples, bool endless = false)
    {
        var ear = new Ear();
        var recent = new double[Rate / 5];
        double sum = 0, loudest = 0;
        int at = 0;
        for (int round = endless ? 0 : 1; round < 2; round++)
            foreach (float sample in samples)
            {
                sum -= recent[at];
                sum += recent[at] = ear.Power(sample);
                if (++at == recent.Length) at = 0;
                if (round == 1) loudest = Math.Max(loudest, sum);
            }
        return Decibels(loudest / recent.Length);
    }

    /// <summary>Mean over a whole track of two channels side by side.</summary>
    public static float Mean(float[] stereo)
    {
        Ear left = new(), right = new();
        double sum = 0;
        for (int i = 0; i < stereo.Length; i += 2) sum += left.Power(stereo[i]) + right.Power(stereo[i + 1]);
        return Decibels(sum / stereo.Length);
    }

    static float Decibels(double power) => (float)(-0.691 + 10 * Math.Log10(Math.Max(power, 1e-12)));

    /// <summary>The mean size (root mean square) of the loudest 0.01 s, low and high tones alike.</summary>
    public static float Peak(float[] samples)
    {
        int window = Math.Min(samples.Length, Rate / 100);
        double sum = 0, loudest = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            sum += samples[i] * (double)samples[i];
            if (i >= window) sum -= samples[i - window] * (double)samples[i - window];
            loudest = Math.Max(loudest, sum);
        }
        return (float)Math.Sqrt(loudest / window);
    }

    /// <summary>The two filters of ITU-R BS.1770, at 44.1 kHz.</summary>
    struct Ear
    {
        double head1, head2, low1, low2;

        public double Power(double sample)
        {
            double head = 1.5308412300503478 * sample + head1;
            head1 = -2.6509799951547297 * sample + 1.6636551132560204 * head + head2;
            head2 = 1.1690790799215869 * sample - 0.7125954280732254 * head;
            double low = head + low1;
            low1 = -2 * head + 1.9891696736297957 * low + low2;
            low2 = head - 0.9891990357870394 * low;
            return low * low;
        }
    }
}
