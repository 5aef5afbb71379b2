using System.Globalization;

namespace Bravura.Engine;

/// <summary>The game's typeface as it is drawn in assets/font/bravura.font. That file explains its own grammar.</summary>
sealed class FontFile
{
    public readonly Dictionary<string, float> Settings = [], Kerns = [];
    /// <summary>A letter with a mark: the letter without it, and the mark's name.</summary>
    public readonly Dictionary<char, (char Letter, string Mark)> Composed = [];
    readonly HashSet<char> letters = [];
    readonly Dictionary<string, string[]> written = [];
    readonly Dictionary<string, Skeleton> traced = [];

    public FontFile(IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            var words = line.Split("##")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length < 2) continue;
            var rest = words[1..];
            if (words[0] is "set:" or "kern:")
                foreach (var pair in rest.Chunk(2)) (words[0] == "set:" ? Settings : Kerns)[pair[0]] = Number(pair[1]);
            else if (words[0] == "with:")
                foreach (var pair in rest[1..]) Composed[pair[1]] = (pair[0], rest[0][1..]);
            else if (words[0][0] == '◌') written[words[0][1..]] = rest;
            else
                foreach (char letter in words[0]) written[letter.ToString()] = rest;
        }
        letters.UnionWith(Composed.Keys);
        letters.UnionWith(written.Keys.Where(name => name.Length == 1).Select(name => name[0]));
    }

    public bool Knows(char letter) => letters.Contains(letter);

    /// <summary>Traces a letter or mark when it is first asked for.</summary>
    public Skeleton Trace(string name)
    {
        if (!traced.TryGetValue(name, out var skeleton)) traced[name] = skeleton = Read(written[name]);
        return skeleton;
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    Skeleton Read(string[] words)
    {
        var strokes = new List<Stroke>();
        var nodes = new List<Spot>();
        float pen = 1;
        float? above = null, below = null;
        foreach (var word in words.Append("/"))
        {
            if (word is "/" or "o")
            {
                if (nodes.Count == 1) nodes.Add(nodes[0] with { At = nodes[0].At + new Vector2(0, 2) }); // so short a line is a dot
                if (nodes.Count > 0) strokes.Add(new(Trace(nodes, word == "o"), word == "o"));
                nodes.Clear();
                pen = 1;
            }
            else if (word[0] == '=') strokes.AddRange(Trace(word[1..]).Strokes);
            else if (word[0] == '^') above = Number(word[1..]);
            else if (word[0] == '_') below = Number(word[1..]);
            else
            {
                var part = word.Split(':');
                var point = part[0].Trim('(', ')').Split(',');
                if (part.Length > 1) pen = Number(part[1]) / 100;
                nodes.Add(new(new(Number(point[0]), Number(point[1])), pen, word[0] == '('));
            }
        }
        var across = strokes.SelectMany(stroke => stroke.Line).Select(spot => spot.At.X).ToArray();
        float middle = (across.Min() + across.Max()) / 2;
        return new([.. strokes], above ?? middle, below ?? middle);
    }

    /// <summary>Turns the nodes of a stroke into a line of many points. A bend takes it from one side to the next in about a quarter of an ellipse.</summary>
    Spot[] Trace(List<Spot> nodes, bool closed)
    {
        const int Steps = 16;
        var line = new List<Spot>();
        Spot Node(int i) => nodes[(i + nodes.Count) % nodes.Count];

        // Bends that share a side divide it by how sharply they turn.
        float Claim(int i)
        {
            if (!Node(i).Bend) return 0;
            float turn = Vector2.Dot(Vector2.Normalize(Node(i).At - Node(i - 1).At), Vector2.Normalize(Node(i + 1).At - Node(i).At));
            return MathF.Sqrt((1.01f - turn) / (1.01f + turn));
        }

        for (int i = 0; i < nodes.Count; i++)
        {
            Spot corner = Node(i), before = Node(i - 1), after = Node(i + 1);
            if (!corner.Bend)
            {
                line.Add(corner);
                continue;
            }
            float side1 = Vector2.Distance(before.At, corner.At), side2 = Vector2.Distance(after.At, corner.At), claim = Claim(i);
            float arm1 = side1 * claim / (claim + Claim(i - 1)), arm2 = side2 * claim / (claim + Claim(i + 1));
            Spot from = Spot.Mix(corner, before, Math.Min(arm1, arm2 * 1.4f) / side1), to = Spot.Mix(corner, after, Math.Min(arm2, arm1 * 1.4f) / side2);
            float pull = Settings["bend"] + 0.11f * (1 - claim);
            Spot pull1 = Spot.Mix(from, corner, pull), pull2 = Spot.Mix(to, corner, pull);
            for (int step = 0; step <= Steps; step++)
            {
                float part = step / (float)Steps;
                Spot a = Spot.Mix(from, pull1, part), b = Spot.Mix(pull1, pull2, part), c = Spot.Mix(pull2, to, part);
                line.Add(Spot.Mix(Spot.Mix(a, b, part), Spot.Mix(b, c, part), part));
            }
        }
        return [.. line.Where((spot, i) => i == 0 && !closed || Vector2.Distance(spot.At, line[(i + line.Count - 1) % line.Count].At) > 0.2f)];
    }
}
