namespace Bravura.Render;

/// <summary>Lets only low, high or middle tones through. It stays stable however fast its frequency moves.</summary>
struct Filter
{
    float g, damping, scale, state1, state2;

    public void Set(float frequency, float sharpness)
    {
        g = MathF.Tan(MathF.PI * Math.Clamp(frequency, 15, Synth.Rate * 0.45f) / Synth.Rate);
        damping = 1 / sharpness;
        scale = 1 / (1 + g * (g + damping));
    }

    (float Low, float Band, float High) Run(float sample)
    {
        float high = (sample - (g + damping) * state1 - state2) * scale;
        float band = g * high + state1;
        float low = g * band + state2;
        state1 = g * high + band;
        state2 = g * band + low;
        return (low, band, high);
    }

    public float Low(float sample) => Run(sample).Low;
    public float High(float sample) => Run(sample).High;
    public float Band(float sample) => Run(sample).Band * damping;
}

/// <summary>A mouth: makes a buzz say vowels, one after another.</summary>
sealed class VowelFilter(string vowels, float step)
{
    static readonly Dictionary<char, float[]> resonances = new()
    {
        ['a'] = [760, 1200, 2550, 3500],
        ['e'] = [530, 1840, 2480, 3500],
        ['i'] = [290, 2250, 2950, 3500],
        ['o'] = [500, 850, 2500, 3500],
        ['u'] = [330, 700, 2300, 3500],
        ['@'] = [550, 1400, 2500, 3500], // as in "the"
    };
    static readonly float[] sharpness = [8, 11, 14, 14], volume = [1, 0.9f, 0.8f, 0.7f];

    readonly Filter[] filters = new Filter[4];

    public void Set(float time)
    {
        float at = MathF.Min(time / step, vowels.Length - 1);
        int now = (int)at, next = Math.Min(now + 1, vowels.Length - 1);
        float part = Math.Clamp((at - now) * 2 - 0.5f, 0, 1); // rests on each vowel
        for (int i = 0; i < filters.Length; i++)
            filters[i].Set(float.Lerp(resonances[vowels[now]][i], resonances[vowels[next]][i], part), sharpness[i]);
    }

    public float Apply(float sample)
    {
        float sum = 0;
        for (int i = 0; i < filters.Length; i++) sum += filters[i].Band(sample) * volume[i];
        return sum;
    }
}
