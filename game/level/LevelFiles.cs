namespace Bravura.Game;

/// <summary>
/// The levels in assets/levels: texts that look like the level, one character a cell, see the README there. In play the lowest
/// row is the first; in the files it is the last.
/// </summary>
static class LevelFiles
{
    const char FirstUnseen = '\u0080', LastUnseen = '\u00A0', SoftHyphen = '\u00AD';
    const int Shift = 0x100; // characters that nobody can see are written so much higher

    /// <summary>None if there is no such level.</summary>
    public static List<string>? Read(string name)
    {
        if (Assets.ReadText($"levels/{name}.txt") is not { } text) return null;
        var rows = text.ReplaceLineEndings("\n").Split('\n').Where(line => line != "" && !line.StartsWith("//")).Select(Decode).ToList();
        rows.Reverse();
        return rows;
    }

    static string Decode(string row) => string.Concat(row.Select(c => (char)(c - Shift) is (>= FirstUnseen and <= LastUnseen) or SoftHyphen ? (char)(c - Shift) : c));
}
