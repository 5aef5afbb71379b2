namespace Bravura.Render;

/// <summary>Plays a song into samples, left and right in turn. They loop without a seam, unless the song is played once.</summary>
sealed class Band
{
    const int Rate = Synth.Rate;
    const float DuckLength = 0.22f;

    readonly record struct Note(Recipe Instrument, int HalfTone, float Held, uint Take);

    readonly Song song;
    readonly double step; // samples
    readonly int length;
    readonly List<(Note Note, int Start, float Volume)> notes = [];
    readonly List<int> kicks = [];
    uint chance = 1;

    Band(Song song)
    {
        this.song = song;
        step = 60 / song.Tempo / 4 * Rate;
        length = (int)(song.Order.Sum(turn => turn.Part.Chords.Length) * Song.Steps * step) + (song.Once ? 2 * Rate : 0);
    }

    public static float[] Play(Song song)
    {
        var band = new Band(song);
        band.ReadNotes();
        return band.Mix();
    }

    void ReadNotes()
    {
        int firstBar = 0;
        foreach (var (part, up) in song.Order)
        {
            foreach (var (name, row) in part.Rows)
                for (int bar = 0; bar < part.Chords.Length && row.Length > 0; bar++)
                    for (int at = 0; at < Song.Steps; at++)
                        if (row[bar % row.Length][at] is not ('.' or '-')) Read(song.Instruments[name], part, row, bar, at, firstBar, up);
            firstBar += part.Chords.Length;
        }
    }

    void Read(Recipe instrument, Song.Part part, string[] row, int bar, int at, int firstBar, int up)
    {
        char sign = row[bar % row.Length][at];
        int steps = 1; // a hold may run on into the next bars
        for (int next = at + 1; bar + next / Song.Steps < part.Chords.Length
            && row[(bar + next / Song.Steps) % row.Length][next % Song.Steps] == '-'; next++) steps++;

        chance = chance * 1664525 + 1013904223;
        float human = 0.96f + (chance >> 24) / 255f * 0.08f;
        float volume = human * (sign == 'X' ? 1.25f : sign == 'o' ? 0.45f : at % 4 == 0 ? 1 : at % 2 == 0 ? 0.88f : 0.78f);
        int start = (int)(((firstBar + bar) * Song.Steps + at + (at % 2 == 1 ? song.Swing : 0)) * step);
        float held = (float)(steps * step / Rate * 0.95);

        int octave = 12 * (instrument.Octave + 1);
        var chord = part.Chords[bar];
        if (sign is 'x' or 'X' or 'o')
        {
            notes.Add((new(instrument, 60, held, chance >> 30), start, volume)); // four takes of each drum
            if (instrument.Name == "kick") kicks.Add(start);
        }
        else if (!instrument.PlaysChords) notes.Add((new(instrument, octave + song.HalfTone(instrument, chord, sign) + up, held, 0), start, volume));
        else
            foreach (int tone in chord.Tones) // all close to the instrument's octave: from chord to chord the notes move little
                notes.Add((new(instrument, octave + (chord.Root + tone + up + 7) % 12 - 7 + (sign >= '8' ? 12 : 0), held, 0), start, volume));
    }

    float[] Mix()
    {
        var takes = notes.Select(note => note.Note).Distinct().AsParallel()
            .ToDictionary(note => note, note => (Left: Render(note, 0), Right: note.Instrument.Wide ? Render(note, 99) : null));
        float[] dry = new float[length * 2], sent = new float[length * 2], yields = Yields();
        foreach (var (note, start, volume) in notes)
        {
            var (left, right) = takes[note];
            var instrument = note.Instrument;
            float volumeLeft = volume * instrument.Volume * MathF.Min(1, 1 - instrument.Pan),
                volumeRight = volume * instrument.Volume * MathF.Min(1, 1 + instrument.Pan);
            right ??= left;
            int at = start;
            for (int i = 0; i < left.Length; i++, at++)
            {
                if (at == length)
                {
                    if (song.Once) break;
                    at = 0; // what still sounds at the end runs on into the beginning
                }
                float yielding = 1 - instrument.Duck * yields[at];
                float l = left[i] * volumeLeft * yielding, r = right[i] * volumeRight * yielding;
                dry[at * 2] += l;
                dry[at * 2 + 1] += r;
                sent[at * 2] += l * instrument.Send;
                sent[at * 2 + 1] += r * instrument.Send;
            }
        }
        if (song.EchoShare > 0) sent = Echo(sent);
        if (song.RoomShare > 0) AddRoom(sent);
        for (int i = 0; i < dry.Length; i++) dry[i] += sent[i];
        RemoveRumble(dry);

        for (int time = 0; time < 3; time++) // the limit takes some loudness away: again
        {
            float gain = MathF.Pow(10, (song.Loudness - Loudness.Mean(dry)) / 20);
            for (int i = 0; i < dry.Length; i++) dry[i] = SoftLimit.Apply(dry[i] * gain);
        }
        return dry;
    }

    /// <summary>Removes all below 20 Hz, and the constant offset of narrow pulses and overdriven waves. Goes round twice, for the seam.</summary>
    void RemoveRumble(float[] stereo)
    {
        const float Follow = 2 * MathF.PI * 20 / Rate;
        for (int channel = 0; channel < 2; channel++)
        {
            float middle = 0;
            if (!song.Once)
                for (int i = channel; i < stereo.Length; i += 2) middle += (stereo[i] - middle) * Follow;
            for (int i = channel; i < stereo.Length; i += 2) stereo[i] -= middle += (stereo[i] - middle) * Follow;
        }
    }

    static float[] Render(Note note, uint side)
    {
        float[] sum = [];
        uint seed = Chance.Seed(note.Instrument.Name) + (note.Take + side) * 1013;
        foreach (var layer in note.Instrument.Layers)
        {
            var samples = Synth.RenderLayer(layer, seed, Notes.Hertz(note.HalfTone), note.Held);
            seed += 31;
            int start = (int)(layer.Start * Rate);
            if (sum.Length < start + samples.Length) Array.Resize(ref sum, start + samples.Length);
            for (int i = 0; i < samples.Length; i++) sum[start + i] += samples[i];
        }
        return sum;
    }

    /// <summary>How far other instruments yield to the kick drum: 1 at each of its hits, back to 0 soon after.</summary>
    float[] Yields()
    {
        var yields = new float[length];
        int duck = (int)(DuckLength * Rate);
        foreach (int kick in kicks)
            for (int i = 0; i < duck; i++)
                yields[(kick + i) % length] = MathF.Max(yields[(kick + i) % length], 1 - i / (float)duck);
        return yields;
    }

    /// <summary>Goes from side to side, twice round so that it meets itself at the seam.</summary>
    float[] Echo(float[] sent)
    {
        int delay = (int)(song.EchoSteps * step);
        var echo = new float[sent.Length];
        for (int round = song.Once ? 1 : 0; round < 2; round++)
            for (int i = song.Once ? delay : 0; i < length; i++)
            {
                int before = (i < delay ? i - delay + length : i - delay) * 2;
                echo[i * 2] = (sent[before + 1] + echo[before + 1]) * song.EchoShare;
                echo[i * 2 + 1] = (sent[before] + echo[before]) * song.EchoShare;
            }
        for (int i = 0; i < echo.Length; i++) echo[i] += sent[i] * 0.5f;
        return echo;
    }

    void AddRoom(float[] stereo)
    {
        var one = new float[length];
        for (int channel = 0; channel < 2; channel++)
        {
            for (int i = 0; i < length; i++) one[i] = stereo[i * 2 + channel];
            var wet = new Room(song.RoomSize + channel * 0.07f).Apply(one, song.RoomShare, !song.Once);
            for (int i = 0; i < length; i++) stereo[i * 2 + channel] = wet[i];
        }
    }
}
