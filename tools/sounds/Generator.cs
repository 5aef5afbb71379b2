namespace Bravura.Render;

/// <summary>Makes the raw wave of a layer, sample by sample.</summary>
abstract class Generator
{
    public static readonly string[] Waves = ["sin", "saw", "sqr", "tri", "noise", "pink", "brown", "dust", "metal", "wood", "bell", "glass"];

    public static Generator Make(Layer layer, uint seed, float seconds, double turns) => layer.Wave switch
    {
        "noise" or "pink" or "brown" or "dust" => new Noise(layer.Wave, seed),
        "sin" or "saw" or "sqr" or "tri" => new Tone(layer, seed, turns),
        _ => new Struck(layer.Wave, seconds),
    };

    public virtual void Set(float time, float seconds) { }
    public abstract float Next(int sample, double frequency);
}

/// <summary>A steady tone; several voices slightly apart make it broad, a second wave that bends it makes it ring or growl.</summary>
/// <param name="turns">Of an endless sound, how often the wave turns in its period, else 0: all parts must come round in time.</param>
sealed class Tone(Layer layer, uint seed, double turns) : Generator
{
    readonly double[] phases = [.. Enumerable.Range(0, layer.Voices).Select(voice => layer.Voices == 1 ? 0 : Chance.Value(seed, voice + 77))];
    readonly double[] detuned = [.. Enumerable.Range(0, layer.Voices).Select(voice =>
        layer.Voices == 1 ? 1 : Fit(Notes.Ratio(layer.Spread * (2f * voice / (layer.Voices - 1) - 1)), turns))];
    readonly double modulatorRatio = Fit(layer.ModulatorRatio, turns);
    readonly float loudness = 1 / MathF.Sqrt(layer.Voices);
    readonly Func<Tone, double, double, double> shape = shapes[layer.Wave];
    double modulatorPhase;
    float depth, duty;

    // By phase (0 up to 1) and how far it moves with each sample
    static readonly Dictionary<string, Func<Tone, double, double, double>> shapes = new()
    {
        ["sin"] = (_, phase, _) => Math.Sin(phase * Math.Tau),
        ["tri"] = (_, phase, _) => 4 * Math.Abs(phase - 0.5) - 1,
        ["saw"] = (_, phase, step) => 2 * phase - 1 - Corner(phase, step),
        ["sqr"] = (tone, phase, step) => (phase < tone.duty ? 1 : -1) + Corner(phase, step) - Corner(Part(phase + 1 - tone.duty), step),
    };

    static double Fit(double ratio, double turns) => turns > 0 ? Math.Round(turns * ratio) / turns : ratio;

    public override void Set(float time, float seconds) => (depth, duty) = (layer.ModulatorDepth.At(time, seconds), layer.Duty.At(time, seconds));

    public override float Next(int sample, double frequency)
    {
        double bend = 0;
        if (modulatorRatio > 0)
        {
            modulatorPhase += frequency * modulatorRatio / Synth.Rate;
            bend = Math.Sin(modulatorPhase * Math.Tau) * depth / Math.Tau;
        }
        double sum = 0;
        for (int voice = 0; voice < phases.Length; voice++)
        {
            double step = frequency * detuned[voice] / Synth.Rate;
            phases[voice] = Part(phases[voice] + step);
            sum += shape(this, bend == 0 ? phases[voice] : Part(phases[voice] + bend), step);
        }
        return (float)sum * loudness;
    }

    static double Part(double phase) => phase - Math.Floor(phase);

    /// <summary>Rounds off a jump of the wave, which would add false tones.</summary>
    static double Corner(double phase, double step)
    {
        if (phase < step)
        {
            phase /= step;
            return phase + phase - phase * phase - 1;
        }
        if (phase > 1 - step)
        {
            phase = (phase - 1) / step;
            return phase * phase + phase + phase + 1;
        }
        return 0;
    }
}

/// <summary>Something that was hit: the higher a part of its sound, the sooner it is gone.</summary>
sealed class Struck(string wave, float seconds) : Generator
{
    // The parts of each sound: frequency as a multiple of the keynote's, and volume
    static readonly (float Ratio, float Volume)[]
        metal = [(1, 1), (1.58f, 0.7f), (2.24f, 0.8f), (2.92f, 0.5f), (3.46f, 0.6f), (4.13f, 0.4f), (5.43f, 0.35f), (6.79f, 0.25f)],
        wood = [(1, 1), (2.57f, 0.35f), (4.9f, 0.15f)],
        bell = [(0.5f, 0.3f), (1, 1), (1.2f, 0.3f), (2, 0.5f), (2.76f, 0.4f), (4.07f, 0.25f), (5.4f, 0.15f)],
        glass = [(1, 1), (2.32f, 0.6f), (4.25f, 0.5f), (6.63f, 0.3f), (9.38f, 0.2f)];

    readonly (float Ratio, float Volume)[] partials = wave switch { "metal" => metal, "wood" => wood, "bell" => bell, _ => glass };
    readonly double[] phases = new double[8];

    public override float Next(int sample, double frequency)
    {
        float time = sample / (float)Synth.Rate, sum = 0;
        for (int i = 0; i < partials.Length; i++)
        {
            var (ratio, volume) = partials[i];
            if (frequency * ratio > Synth.Rate * 0.45f) break;
            phases[i] += frequency * ratio / Synth.Rate;
            sum += (float)Math.Sin(phases[i] * Math.Tau) * volume * MathF.Exp(-3 * time * (ratio - 1) / seconds);
        }
        return sum;
    }
}

/// <summary>White, softer (pink) or dull (brown) noise, or single crackles (dust) as often a second as its pitch says.</summary>
sealed class Noise(string wave, uint seed) : Generator
{
    float slow, middle, fast;

    public override float Next(int sample, double frequency)
    {
        float white = Chance.Noise(seed, sample);
        switch (wave)
        {
            case "pink":
                slow = 0.99765f * slow + white * 0.099046f;
                middle = 0.963f * middle + white * 0.2965164f;
                fast = 0.57f * fast + white * 1.0526913f;
                return (slow + middle + fast + white * 0.1848f) * 0.3f;
            case "brown":
                return slow = slow * 0.998f + white * 0.06f;
            case "dust":
                slow = Chance.Value(seed, sample) < frequency / Synth.Rate ? Chance.Noise(seed ^ 9, sample) : slow * 0.6f;
                return slow;
            default:
                return white;
        }
    }
}
