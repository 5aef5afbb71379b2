namespace Bravura.Render;

/// <summary>
/// A sound or an instrument: a line with its name and settings, then its layers, each on an indented line.
/// "#" begins a comment.
/// </summary>
sealed class Recipe
{
    public required string Name;
    public List<Layer> Layers = [];

    // Of sounds
    public float Period;            // seconds; an endless sound
    public float Loudness = -18;    // dB
    public float RoomSize, RoomShare;

    // Of instruments
    public float Volume = 1, Pan, Send, Duck; // Send: how much echo and room; Duck: how much it yields to the kick drum
    public int Octave = 4;
    public bool Wide, OnKey, PlaysChords;     // OnKey: its digits count from the key's first note, not the chord's

    public static List<Recipe> ParseSounds(string text)
    {
        var sounds = new Dictionary<string, Recipe>();
        Recipe? sound = null;
        ForEachLine(text, (words, indented) =>
        {
            if (indented) (sound ?? throw new FormatException("a layer before any sound")).Layers.Add(Layer.Parse(words));
            else sounds.Add(words[0], sound = ParseHead(words, sounds));
        });
        return [.. sounds.Values];
    }

    /// <summary>Splits each line that says something into words; an error tells its line.</summary>
    public static void ForEachLine(string text, Action<string[], bool> read)
    {
        int number = 0;
        foreach (string full in text.Split('\n'))
        {
            number++;
            string line = full.StartsWith('#') ? "" : full.Split(" #")[0];
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                read(words, char.IsWhiteSpace(line[0]));
            }
            catch (Exception e)
            {
                throw new FormatException($"({number}): error : {e.Message}: {line.Trim()}");
            }
        }
    }

    public static Recipe ParseHead(string[] words, Dictionary<string, Recipe> known)
    {
        var recipe = new Recipe { Name = words[0] };
        float pitch = 1, time = 1;
        int at = 1;
        float Number() => float.Parse(words[at++]);
        while (at < words.Length)
            switch (words[at++])
            {
                case "like": recipe.TakeOver(known[words[at++]]); break;
                case "pitch": pitch = Notes.Ratio(Number()); break;
                case "long": time = Number(); break;
                case "loop": recipe.Period = Number(); break;
                case "loud": recipe.Loudness = Number(); break;
                case "room": (recipe.RoomSize, recipe.RoomShare) = (Number(), Number()); break;
                case "vol": recipe.Volume = Number(); break;
                case "pan": recipe.Pan = Number(); break;
                case "send": recipe.Send = Number(); break;
                case "duck": recipe.Duck = Number(); break;
                case "oct": recipe.Octave = (int)Number(); break;
                case "wide": recipe.Wide = true; break;
                case "key": recipe.OnKey = true; break;
                case "chord": recipe.PlaysChords = true; break;
                default: throw new FormatException($"unknown word '{words[at - 1]}'");
            }
        if (pitch != 1 || time != 1) recipe.Layers = recipe.Layers.ConvertAll(layer => layer.Scaled(pitch, time));
        return recipe;
    }

    void TakeOver(Recipe other)
    {
        Layers.AddRange(other.Layers);
        Period = other.Period;
        Loudness = other.Loudness;
        RoomSize = other.RoomSize;
        RoomShare = other.RoomShare;
    }
}
