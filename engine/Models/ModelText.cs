using System.Globalization;

namespace Bravura.Engine;

/// <summary>Reads the text of a model, one thing a line.</summary>
sealed class ModelText
{
    const string Kinds = "box cylinder cone ball dome prism lathe picture use point paint soft ragged";
    const float Shading = 0.4f; // of the tone, for "dark" and "light"

    public readonly List<Solid> Solids = [];
    public readonly List<Sticker> Stickers = [];
    public readonly Dictionary<string, Vector3> Points = [];
    public string Paint { get; private set; } = "metal";
    public bool Ragged { get; private set; }

    bool soft;
    Queue<string> words = []; // what is left of the line
    List<Matrix4x4> places = []; // of the line's copies

    public ModelText(string name, string text)
    {
        foreach (var (index, line) in text.Split('\n').Index())
        {
            words = new(line.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
            try
            {
                if (words.Count > 0) ReadLine(Word());
            }
            catch (Exception e) when (e is FormatException or MissingPartException)
            {
                throw new FormatException($"{name}.model, line {index + 1}: {e.Message}");
            }
        }
    }

    void ReadLine(string kind)
    {
        places = [Matrix4x4.Identity];
        switch (kind)
        {
            case "soft": soft = true; break;
            case "ragged": Ragged = true; break;
            case "paint": _ = ToneSheet.Row(Paint = Word()); break;
            case "point": Points[Word()] = Triple(); break;
            case "use": ReadUse(); break;
            case "picture": ReadPicture(); break;
            case "box" or "cylinder" or "cone" or "ball" or "dome" or "prism" or "lathe": ReadSolid(kind); break;
            default: throw new FormatException($"'{kind}' is none of: {Kinds}");
        }
        if (words.Count > 0) throw Meaningless(Word());
    }

    void ReadUse()
    {
        var other = Model.Need(Word()).Text;
        while (words.TryDequeue(out var word)) ReadPlace(word, axis: 2);
        foreach (var place in places)
        {
            Solids.AddRange(other.Solids.Select(solid => solid.Moved(place)));
            Stickers.AddRange(other.Stickers.Select(sticker => sticker.Moved(place)));
            foreach (var (name, point) in other.Points) Points[name] = Vector3.Transform(point, place);
        }
    }

    void ReadPicture()
    {
        var frames = Array.ConvertAll(Word().Split('|'), Sprite.Need);
        var x = Range();
        var y = Range();
        float height = Number();
        Vector4? crop = null;
        Finish? dye = null;
        int sides = 0;
        while (words.TryDequeue(out var word))
            switch (word)
            {
                case "crop": crop = new(Triple(), Number()); break;
                case "sides": sides = Count(3); break;
                case "in": dye = new(Word(), Inked: false); break;
                default: ReadPlace(word, axis: 2); break;
            }
        var sticker = Sticker.Over(new(x.Low, y.Low, height), new(x.High - x.Low, y.High - y.Low), frames, crop, sides, dye);
        Stickers.AddRange(places.Select(sticker.Moved));
    }

    void ReadSolid(string kind)
    {
        var finish = new Finish(Word(), Inked: !soft);
        var loft = new Loft(kind);
        if (kind != "lathe")
        {
            var x = Range();
            var (y, z) = kind == "prism" ? (x, x) : (Range(), Range()); // a prism has one range, along whichever is its axis
            (loft.From, loft.To) = (new(x.Low, y.Low, z.Low), new(x.High, y.High, z.High));
        }
        while (words.TryPeek(out var next) && next.Contains(',')) loft.Pairs.Add(Pair());

        while (words.TryDequeue(out var word))
            switch (word)
            {
                case "along": loft.Axis = Word() switch { "x" => 0, "y" => 1, "z" => 2, _ => throw new FormatException("along needs x, y or z") }; break;
                case "bevel": loft.Bevel = Number(); break;
                case "cut": (loft.Corner, loft.CornerSteps) = (Number(), 1); break;
                case "round": (loft.Corner, loft.CornerSteps) = (Number(), 3); break;
                case "taper": loft.Taper = Number(); break;
                case "sides": loft.Sides = Count(3); break;
                case "soft": finish = finish with { Inked = false }; break;
                case "bare": finish = finish with { Bare = true }; break;
                case "dark": finish = finish with { Shift = -Shading }; break;
                case "light": finish = finish with { Shift = Shading }; break;
                case "spins": finish = finish with { Spins = true }; break;
                default: ReadPlace(word, loft.Axis); break;
            }
        Solids.AddRange(places.Select(loft.Build(finish).Moved));
    }

    /// <summary>Words that move or copy, each applied to what those before it have made.</summary>
    void ReadPlace(string word, int axis)
    {
        Matrix4x4[] steps = word switch
        {
            "at" => [Matrix4x4.CreateTranslation(Triple())],
            "scale" => [Matrix4x4.CreateScale(Number())],
            "tilt" => [Turn(0, Number())],
            "roll" => [Turn(1, Number())],
            "turn" => [Turn(2, Number())],
            "mirror" => [Matrix4x4.Identity, Matrix4x4.CreateScale(-1, 1, 1)],
            "ring" => Ring(Count(1)),
            "row" => Row(Count(1), Triple()),
            _ => throw Meaningless(word),
        };
        places = [.. from place in places from step in steps select place * step];

        Matrix4x4[] Ring(int count) => [.. Enumerable.Range(0, count).Select(i => Turn(axis, i * 360f / count))];
        static Matrix4x4[] Row(int count, Vector3 step) => [.. Enumerable.Range(0, count).Select(i => Matrix4x4.CreateTranslation(step * i))];
    }

    static Matrix4x4 Turn(int axis, float degrees) => Matrix4x4.CreateFromAxisAngle(Vector3.Zero.WithElement(axis, 1), degrees * Angles.Radians);
    static FormatException Meaningless(string word) => new($"'{word}' means nothing here");

    string Word() => words.TryDequeue(out var word) ? word : throw new FormatException("the line ends too early");
    float Number() => ToNumber(Word());
    int Count(int least) => (int)Number() is var count && count >= least ? count : throw new FormatException($"it takes at least {least}");
    Vector3 Triple() => new(Number(), Number(), Number());
    Vector2 Pair() => Word().Split(',') is [var a, var b] ? new(ToNumber(a), ToNumber(b)) : throw new FormatException("a pair has two numbers");

    (float Low, float High) Range() => Word().Split("..") switch
    {
        [var size] when ToNumber(size) > 0 => (-ToNumber(size) / 2, ToNumber(size) / 2),
        [var low, var high] when ToNumber(low) < ToNumber(high) => (ToNumber(low), ToNumber(high)),
        _ => throw new FormatException("a range goes from the smaller number to the larger"),
    };

    static float ToNumber(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : throw new FormatException($"'{word}' is no number");
}
