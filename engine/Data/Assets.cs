namespace Bravura.Engine;

/// <summary>The files that come with the game.</summary>
public static class Assets
{
    public static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>A text by its name below assets/, such as "texts/english.json"; none if there is no such file.</summary>
    public static string? ReadText(string file)
    {
        string path = Path.Combine(Folder, file);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    /// <summary>A list with one entry a line, without empty ones. The file must be there.</summary>
    public static string[] ReadLines(string file) =>
        [.. File.ReadLines(Path.Combine(Folder, file)).Select(line => line.Trim()).Where(line => line != "")];
}
