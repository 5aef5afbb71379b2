namespace Bravura.Engine;

/// <summary>
/// A file of assets/models; the README there tells how one is written. Its space: picture units, x right, y ahead, z up from the floor.
/// </summary>
public sealed class Model
{
    /// <summary>Name of the point around which the spinning solids turn.</summary>
    public const string Hub = "AnimatedBarrel";

    /// <summary>From a model's space to its object's, where up is -z.</summary>
    internal static readonly Matrix4x4 ToObject = Matrix4x4.CreateScale(new Vector3(1, 1, -1) / Sprite.UnitsPerWorld);

    static readonly Dictionary<string, Model?> loaded = []; // null while it is being read

    public string Name { get; }
    /// <summary>What "main" is, unless the renderer says otherwise.</summary>
    public string Paint { get; }
    public bool HasTrim { get; }
    /// <summary>The highest first: what they hide is then not filled at all.</summary>
    public Solid[] Solids { get; }
    public Sticker[] Stickers { get; }
    public int VertexCount { get; }
    /// <summary>Named places, in the space of the object that shows it.</summary>
    public IReadOnlyDictionary<string, Vector3> Points { get; }
    /// <summary>The spinning solids as a model of their own, placed around the <see cref="Hub"/>. <see cref="Solids"/> does not hold them.</summary>
    public Model? Rotor { get; }

    internal ModelText Text { get; }
    /// <summary>For each shadow, the few outermost points that give its shape. A model has one shadow, a ragged one has one for each solid.</summary>
    internal Vector3[][] Shadows { get; }
    internal float Radius { get; }

    /// <summary>All files of assets/models.</summary>
    public static IEnumerable<string> Names =>
        Directory.EnumerateFiles(Path.Combine(Assets.Folder, "models"), "*.model").Select(file => Path.GetFileNameWithoutExtension(file));

    public static bool Exists(string name) => File.Exists(Path.Combine(Assets.Folder, "models", name + ".model"));

    /// <summary>The same name gives the same model.</summary>
    public static Model Need(string name)
    {
        if (loaded.TryGetValue(name, out var model)) return model ?? throw new FormatException($"'{name}' uses itself");
        string text = Assets.ReadText($"models/{name}.model") ?? throw new MissingPartException($"There is no model '{name}'");
        loaded[name] = null;
        try
        {
            return loaded[name] = Parse(name, text);
        }
        catch
        {
            loaded.Remove(name);
            throw;
        }
    }

    /// <summary>A wrong line is an error that tells file, line and reason.</summary>
    public static Model Parse(string name, string text)
    {
        var read = new ModelText(name, text);
        var spinning = read.Solids.FindAll(solid => solid.Finish.Spins);
        Model? rotor = null;
        if (spinning.Count > 0)
        {
            if (!read.Points.TryGetValue(Hub, out var hub)) throw new FormatException($"{name}.model spins, but has no point {Hub}");
            rotor = new(name, read, spinning.Select(solid => solid.Moved(Matrix4x4.CreateTranslation(-hub))), [], [], null);
        }
        return new(name, read, read.Solids.Where(solid => !solid.Finish.Spins), [.. read.Stickers], read.Points, rotor);
    }

    Model(string name, ModelText text, IEnumerable<Solid> solids, Sticker[] stickers, Dictionary<string, Vector3> points, Model? rotor)
    {
        Name = name;
        Text = text;
        Paint = text.Paint;
        Stickers = stickers;
        Rotor = rotor;
        Solids = [.. solids.OrderByDescending(solid => solid.Points.Max(point => point.Z))];
        if (Solids.Length == 0) throw new FormatException($"{name}.model has no solid");
        VertexCount = Solids.Sum(solid => solid.Vertices.Length);
        Points = points.ToDictionary(point => point.Key, point => Vector3.Transform(point.Value, ToObject));
        HasTrim = Solids.Any(solid => solid.Finish.Paint == Finish.Trim) || stickers.Any(sticker => sticker.Dye?.Paint == Finish.Trim);

        var all = Solids.SelectMany(solid => solid.Points).ToArray();
        Shadows = text.Ragged ? [.. Solids.Select(solid => Extremes(solid.Points))] : [Extremes(all)];
        Radius = all.Max(point => point.Length());
    }

    static Vector3[] Extremes(Vector3[] points)
    {
        var ways = from way in Outlines.Circle(16) from up in new[] { -0.4f, 0.4f } select way.AtZ(up);
        return [.. ways.Select(way => points.MaxBy(point => Vector3.Dot(point, way))).Distinct()];
    }
}
