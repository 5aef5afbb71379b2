namespace Bravura.Render;

/// <summary>How loud the ear finds a sound, in dB: low tones count less, high ones more.</summary>
static class Loudness
{
    const int Rate = 44100;

    /// <summary>Its loudest 0.2 s.</summary>
    public static float Loudest(float[] samples, bool endless = false) => Measure(samples, Rate / 5, endless);

    /// <summary>Mean over a whole track of two channels side by side.</summary>
    public static float Mean(float[] stereo)
    {
        double power = 0;
        for (int channel = 0; channel < 2; channel++)
        {
            var one = new float[stereo.Length / 2];
            for (int i = 0; i < one.Length; i++) one[i] = stereo[i * 2 + channel];
            power += Math.Pow(10, Measure(one, one.Length, false) / 10) / 2;
        }
        return (float)(10 * Math.Log10(power));
    }

    /// <summary>Plain size of its loudest 0.01 s.</summary>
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

    static float Measure(float[] samples, int window, bool endless)
    {
        // The ear's two filters of ITU-R BS.1770, at 44.1 kHz
        double head1 = 0, head2 = 0, low1 = 0, low2 = 0;
        double Weigh(double sample)
        {
            double head = 1.5308412300503478 * sample + head1;
            head1 = -2.6509799951547297 * sample + 1.6636551132560204 * head + head2;
            head2 = 1.1690790799215869 * sample - 0.7125954280732254 * head;
            double low = head + low1;
            low1 = -2 * head + 1.9891696736297957 * low + low2;
            low2 = head - 0.9891990357870394 * low;
            return low;
        }

        var recent = new double[window];
        double sum = 0, loudest = 1e-12;
        int at = 0;
        for (int round = endless ? 0 : 1; round < 2; round++)
            foreach (float sample in samples)
            {
                double weighed = Weigh(sample);
                sum -= recent[at];
                sum += recent[at] = weighed * weighed;
                if (++at == window) at = 0;
                if (round == 1) loudest = Math.Max(loudest, sum);
            }
        return (float)(-0.691 + 10 * Math.Log10(loudest / window));
    }
}
