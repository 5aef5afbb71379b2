using System.Globalization;
using System.Text.RegularExpressions;

namespace Bravura.Engine;

/// <summary>The folder assets/pictures: finds what a picture's name means, and its size, without painting it.</summary>
static partial class Pictures
{
    /// <summary>One file in one paint, laid on the face of those before it.</summary>
    public readonly record struct Layer(string File, string? Paint, float Factor);

    static readonly string folder = Path.Combine(Assets.Folder, "pictures");
    static readonly Dictionary<string, string> aliases = ReadAliases();
    static readonly Dictionary<string, PictureImage> images = [];

    /// <summary>The image that a name stands for; the same for two names of the same thing. None if it names nothing.</summary>
    public static PictureImage? Find(string name)
    {
        for (int depth = 0; depth < 5 && aliases.TryGetValue(name, out var meant); depth++) name = meant;
        if (images.TryGetValue(name, out var image)) return image;
        if (Read(name) is not { } layers) return null;
        return images[name] = new(layers, SizeOf(layers[0].File));
    }

    /// <summary>"a/red + b@1.2": b on the face of a red a, a fifth larger than usual.</summary>
    static Layer[]? Read(string expression)
    {
        var parts = expression.Split(" + ", StringSplitOptions.TrimEntries);
        var layers = new Layer[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            var match = LayerText().Match(parts[i]);
            if (!match.Success) return null;
            var (file, paint, factor) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
            if (!File.Exists(PathOf(file)) || paint != "" && !Paints.Knows(paint)) return null;
            layers[i] = new(file, paint == "" ? null : paint, factor == "" ? 1 : float.Parse(factor, CultureInfo.InvariantCulture));
        }
        return layers;
    }

    static Dictionary<string, string> ReadAliases()
    {
        var read = new Dictionary<string, string>();
        foreach (var line in Assets.ReadLines("pictures/names.txt"))
        {
            int equals = line.IndexOf('=');
            if (equals > 0 && !line.StartsWith("//")) read[line[..equals].Trim()] = line[(equals + 1)..].Trim();
        }
        return read;
    }

    public static string PathOf(string file) => Path.Combine(folder, file + ".svg");

    static Vector2 SizeOf(string file)
    {
        var match = ViewBox().Match(File.ReadAllText(PathOf(file)));
        if (!match.Success) throw new FormatException($"{file}.svg has no viewBox");
        return new(float.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture), float.Parse(match.Groups[2].Value, CultureInfo.InvariantCulture));
    }

    /// <summary>All file names and aliases.</summary>
    public static IEnumerable<string> Names =>
        Directory.EnumerateFiles(folder, "*.svg").Select(file => Path.GetFileNameWithoutExtension(file)).Concat(aliases.Keys);

    [GeneratedRegex(@"^([^/@+\s]+)(?:/([^@\s]+))?(?:@([0-9.]+))?$")]
    private static partial Regex LayerText();

    [GeneratedRegex("viewBox=\"\\S+ \\S+ (\\S+) (\\S+?)\"")]
    private static partial Regex ViewBox();
}
