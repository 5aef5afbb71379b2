namespace Bravura.Render;

/// <summary>
/// A track as text: tempo, key and effects, then instruments (recipes), then parts, then their order.
/// A part has a chord for each bar, and a row for each instrument with a word of 16 steps for each bar: "x", "X", "o" are
/// hits, normal, hard and soft; "1" to "9" and "a" to "f" are notes, counted up the scale from the chord's root or the key;
/// "-" holds, "." rests. "*3" plays a bar three times in all, and a short row begins again.
/// </summary>
sealed class Song
{
    public const int Steps = 16;

    static readonly Dictionary<string, int[]> scales = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
    };

    public sealed class Part
    {
        public Chord[] Chords = [];
        public Dictionary<string, string[]> Rows = [];
    }

    public float Tempo = 120, Swing, Loudness = -24;
    public int EchoSteps;
    public float EchoShare, RoomSize, RoomShare;
    public bool Once; // a jingle: it ends
    public readonly Dictionary<string, Recipe> Instruments = [];
    public readonly Dictionary<string, Part> Parts = [];
    public readonly List<(Part Part, int HalfTonesUp)> Order = [];
    int keynote;
    int[] scale = scales["minor"];

    public static Song Parse(string text)
    {
        var song = new Song();
        Part? part = null;
        Recipe? instrument = null;
        Recipe.ForEachLine(text, (words, indented) =>
        {
            if (indented && part != null)
            {
                if (!song.Instruments.ContainsKey(words[0])) throw new FormatException($"unknown instrument '{words[0]}'");
                part.Rows[words[0]] = ParseRow(words[1..]);
            }
            else if (indented) (instrument ?? throw new FormatException("a layer before any instrument")).Layers.Add(Layer.Parse(words));
            else if (words[0] == "part") song.Parts.Add(words[1], part = song.ParsePart(words[2..]));
            else if (!song.ParseSetting(words)) song.Instruments.Add(words[0], instrument = Recipe.ParseHead(words, song.Instruments));
        });
        return song;
    }

    bool ParseSetting(string[] words)
    {
        float Number(int at) => float.Parse(words[at]);
        switch (words[0])
        {
            case "tempo": (Tempo, Swing) = (Number(1), words.Length > 3 ? Number(3) : 0); return true;
            case "key": (keynote, scale) = (Notes.Parse(words[1] + "0") % 12, scales[words[2]]); return true;
            case "loud": Loudness = Number(1); return true;
            case "echo": (EchoSteps, EchoShare) = ((int)Number(1), Number(2)); return true;
            case "room": (RoomSize, RoomShare) = (Number(1), Number(2)); return true;
            case "once": Once = true; return true;
            case "song":
                foreach (string word in words[1..])
                {
                    var name = word.Split('+'); // "A+2": two half tones higher
                    Order.Add((Parts[name[0]], name.Length > 1 ? int.Parse(name[1]) : 0));
                }
                return true;
            default: return false;
        }
    }

    Part ParsePart(string[] words)
    {
        var part = new Part();
        if (words.Length > 1 && words[0] == "like")
        {
            var other = Parts[words[1]];
            (part.Chords, part.Rows) = (other.Chords, new(other.Rows));
            words = words[2..];
        }
        if (words.Length > 0) part.Chords = [.. words.Select(Chord.Parse)];
        return part;
    }

    static string[] ParseRow(string[] words)
    {
        var bars = new List<string>();
        foreach (string word in words)
            if (word == "off") bars.Clear();
            else if (word[0] == '*') bars.AddRange(Enumerable.Repeat(bars[^1], int.Parse(word[1..]) - 1));
            else if (word.Length == Steps) bars.Add(word);
            else throw new FormatException($"{word.Length} steps in '{word}'");
        return [.. bars];
    }

    /// <summary>The half tone of a row's digit. Third, fifth and seventh are the chord's own, what lies between follows the key.</summary>
    public int HalfTone(Recipe instrument, Chord chord, char digit)
    {
        int number = (digit <= '9' ? digit - '0' : digit - 'a' + 10) - 1;
        int octave = number / 7 * 12, step = number % 7;
        if (instrument.OnKey) return keynote + scale[step] + octave;
        if (step % 2 == 0 && step / 2 < chord.Tones.Length) return chord.Root + chord.Tones[step / 2] + octave;
        int root = Math.Max(0, Array.FindIndex(scale, halfTone => halfTone >= (chord.Root - keynote + 12) % 12));
        return chord.Root + octave + scale[(root + step) % 7] + (root + step >= 7 ? 12 : 0) - scale[root];
    }

    /// <summary>Long melody notes that rub against their chord by half a tone: read them when a tune sounds wrong.</summary>
    public IEnumerable<string> Clashes()
    {
        foreach (var (name, part) in Parts)
            foreach (var (row, bars) in part.Rows)
                for (int bar = 0; bar < part.Chords.Length && bars.Length > 0 && Instruments[row].OnKey; bar++)
                    for (int step = 0; step < Steps; step++)
                    {
                        string steps = bars[bar % bars.Length];
                        if (!char.IsAsciiLetterOrDigit(steps[step]) || steps[step..].Skip(1).TakeWhile(c => c == '-').Count() < 3) continue;
                        var chord = part.Chords[bar];
                        int note = HalfTone(Instruments[row], chord, steps[step]) % 12;
                        int[] off = [.. chord.Tones.Select(tone => (chord.Root + tone - note + 24) % 12)];
                        if (!off.Contains(0) && (off.Contains(1) || off.Contains(11)))
                            yield return $"{name} {row} bar {bar + 1} step {step + 1} '{steps[step]}'";
                    }
    }
}
