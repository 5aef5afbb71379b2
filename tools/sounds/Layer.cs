namespace Bravura.Render;

/// <summary>One line of a recipe: a wave with its course, filters and unrest. Times are seconds, pitches Hz.</summary>
sealed class Layer
{
    public string Wave = "";
    public Curve Pitch = 440;
    public bool PitchIsRatio; // "2x": twice the note that is played
    public Curve Volume = 1;

    // Its course: comes up, stays, dies away to nothing; a held note keeps a share until the key is let go
    public float Start, Attack = 0.001f, Hold, Decay = 0.3f, Bend = 3, Sustain, Release = 0.05f;
    public int Times = 1;
    public float Gap, Fainter = 1; // between repetitions

    public Curve? Low, High, Band;
    public float Sharpness = 0.7f;
    public float Drive;        // overdrive
    public float Crush = 1;    // how many samples each one is held

    public Curve Duty = 0.5f;
    public float ModulatorRatio;
    public Curve ModulatorDepth = 0;
    public int Voices = 1;
    public float Spread;       // half tones that the outer voices are off

    public float VibratoRate, VibratoDepth; // half tones
    public float TremoloRate, TremoloDepth; // share of the volume
    public float JitterRate, JitterDepth;
    public float[]? Arpeggio;  // half tones
    public float ArpeggioStep;
    public string? Vowels;
    public float VowelStep;

    public float Length => Attack + Hold + Decay;
    public float End => Start + Length + (Times - 1) * Gap;

    public static Layer Parse(string[] words)
    {
        var layer = new Layer { Wave = words[0] };
        if (!Generator.Waves.Contains(layer.Wave)) throw new FormatException($"'{layer.Wave}' is no wave, only: {string.Join(" ", Generator.Waves)}");
        int at = 1;
        if (words.Length > 1 && !char.IsLower(words[1][0]))
        {
            layer.PitchIsRatio = words[1].Contains('x');
            layer.Pitch = Curve.Parse(words[1]);
            at = 2;
        }
        while (at < words.Length) layer.Read(words, ref at);
        return layer;
    }

    void Read(string[] words, ref int at)
    {
        string word = words[at++];
        int next = at;
        string Text() => words[next++];
        float Number() => float.Parse(Text());
        Curve Glide() => Curve.Parse(Text());

        switch (word)
        {
            case "at": Start = Number(); break;
            case "a": Attack = Number(); break;
            case "h": Hold = Number(); break;
            case "d": Decay = Number(); break;
            case "bend": Bend = Number(); break;
            case "s": Sustain = Number(); break;
            case "r": Release = Number(); break;
            case "rep":
                Times = (int)Number();
                Gap = Number();
                Fainter = Number();
                break;
            case "vol": Volume = Glide(); break;
            case "lp": Low = Glide(); break;
            case "hp": High = Glide(); break;
            case "bp": Band = Glide(); break;
            case "q": Sharpness = Number(); break;
            case "drive": Drive = Number(); break;
            case "crush": Crush = Number(); break;
            case "duty": Duty = Glide(); break;
            case "fm": (ModulatorRatio, ModulatorDepth) = (Number(), Glide()); break;
            case "uni": (Voices, Spread) = ((int)Number(), Number()); break;
            case "vib": (VibratoRate, VibratoDepth) = (Number(), Number()); break;
            case "trem": (TremoloRate, TremoloDepth) = (Number(), Number()); break;
            case "jit": (JitterRate, JitterDepth) = (Number(), Number()); break;
            case "arp": (Arpeggio, ArpeggioStep) = ([.. Text().Split(',').Select(float.Parse)], Number()); break;
            case "say": (Vowels, VowelStep) = (Text(), Number()); break;
            default: throw new FormatException($"unknown word '{word}'");
        }
        at = next;
    }

    /// <summary>The same, higher or lower and longer or shorter.</summary>
    public Layer Scaled(float pitch, float time)
    {
        var copy = (Layer)MemberwiseClone();
        if (PitchIsRatio) pitch = 1;
        copy.Pitch = Pitch.Scaled(pitch, time);
        copy.Low = Low?.Scaled(pitch, time);
        copy.High = High?.Scaled(pitch, time);
        copy.Band = Band?.Scaled(pitch, time);
        copy.Volume = Volume.Scaled(1, time);
        copy.Duty = Duty.Scaled(1, time);
        copy.ModulatorDepth = ModulatorDepth.Scaled(1, time);
        copy.Start = Start * time;
        copy.Attack = Attack * time;
        copy.Hold = Hold * time;
        copy.Decay = Decay * time;
        copy.Gap = Gap * time;
        copy.ArpeggioStep = ArpeggioStep * time;
        copy.VowelStep = VowelStep * time;
        return copy;
    }
}
