using System.Text.Json;

namespace Bravura.Server;

/// <summary>The game's own levels, with which a new server begins. They come packed like any upload; assets/levels/README.md tells how.</summary>
public static class StarterLevels
{
    /// <summary>No player can have this id, so they are nobody's.</summary>
    public const string Author = "Bravura Tanks";

    public sealed record Level(string Name, string Data);

    /// <summary>The easiest first.</summary>
    public static Level[] All()
    {
        using var file = typeof(StarterLevels).Assembly.GetManifestResourceStream("starter-levels.json")!;
        return JsonSerializer.Deserialize<Level[]>(file)!;
    }
}
