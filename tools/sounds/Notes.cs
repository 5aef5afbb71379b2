namespace Bravura.Render;

/// <summary>Pitches, written "C4", "F#3" or "Bb2", as half tones above C-1 (A4 is 69), and in Hz.</summary>
static class Notes
{
    public static int Parse(string name)
    {
        int halfTone = "C D EF G A B".IndexOf(name[0]);
        if (halfTone < 0 || name.Length < 2) throw new FormatException($"'{name}' is no note");
        int octave = name[1] is '#' or 'b' ? 2 : 1;
        if (octave == 2) halfTone += name[1] == '#' ? 1 : -1;
        return 12 * (int.Parse(name[octave..]) + 1) + halfTone;
    }

    public static float Hertz(float note) => 440 * MathF.Pow(2, (note - 69) / 12);

    /// <summary>What half tones up or down do to a frequency.</summary>
    public static float Ratio(float halfTones) => MathF.Pow(2, halfTones / 12);
}
