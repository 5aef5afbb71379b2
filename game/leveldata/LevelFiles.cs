namespace Bravura.Game;

/// <summary>
/// The levels in assets/levels: texts that look like the level, one character a cell, see the README there. In play the lowest
/// row is the first; in the files it is the last.
/// </summary>
static class LevelFiles
{
    const char FirstUnseen = '\u0080', LastUnseen = '\u00A0', SoftHyphen = '\u00AD';
    const int Shift = 0x100; // the files hold invisible characters under codes that are higher by this

    public static string Folder { get; set; } = Path.Combine(Assets.Folder, "levels");

    /// <summary>None if there is no such file.</summary>
    public static string? ReadText(string file) => Path.Combine(Folder, file) is var path && File.Exists(path) ? File.ReadAllText(path) : null;

    /// <summary>None if there is no such level.</summary>
    public static List<string>? Read(string name)
    {
        if (ReadText($"{name}.txt") is not { } text) return null;
        var rows = text.ReplaceLineEndings("\n").Split('\n').Where(line => line != "" && !line.StartsWith("//")).Select(Decode).ToList();
        rows.Reverse();
        return rows;
    }

    public static string Decode(string row) =>
        string.Concat(row.Select(c => (char)(c - Shift) is (>= FirstUnseen and <= LastUnseen) or SoftHyphen ? (char)(c - Shift) : c));
}
