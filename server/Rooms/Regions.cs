namespace Bravura.Server;

/// <summary>A server belongs to one region. It may tell games where the servers of others are, by their codes.</summary>
public sealed record Regions(string Own, Dictionary<string, string> Others)
{
    public static Regions Local => new("local", []);
}
