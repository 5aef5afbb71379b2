using System.Globalization;

namespace Bravura.Game;

/// <summary>Maps that come from outside: with the remote settings, or from the master.</summary>
public static class MatchMaps
{
    const int LongestSide = 100, LargestText = 16_000; // cells; bytes, so that it fits one packet
    const int MostThings = 1600; // foes, barrels and the like: as in the largest level that can be shared

    /// <summary>From its rows with commas between them, a colon, and the number of its season.</summary>
    public static MLC? Parse(string? text) =>
        text?.Split(':', 2) is [var rows, var season] && int.TryParse(season, CultureInfo.InvariantCulture, out int number)
            ? new() { lc = [.. rows.Split(',')], sc = number }
            : null;

    /// <summary>Can it be sent, built, and played by so many?</summary>
    public static bool IsFit(MLC map, int players) =>
        map.lc is [{ Length: > 0 and <= LongestSide } first, ..] and { Count: <= LongestSide } rows
        && Enum.IsDefined((TileMap.TilesType)map.sc)
        && rows.TrueForAll(row => row.Length == first.Length && row.All(CanBeShared))
        && EditorChars.ValidateLevel(rows)
        && rows.Sum(row => row.Count(item => LevelItems.Of(item) is { AppearsAfterFlash: true })) <= MostThings
        && rows.Sum(row => System.Text.Encoding.UTF8.GetByteCount(row) + 1) <= LargestText
        && Starts(rows).Count >= Math.Max(players, 2); // two at least, since no tank comes back where the last one did

    /// <summary>Switches need records, which a map has not.</summary>
    static bool CanBeShared(char item) => item is not (',' or ':') && LevelItems.Of(item)?.Kind != LevelItem.Kinds.Switchable;

    /// <summary>Zero outside the map.</summary>
    public static char CharAt(List<string> rows, Vector2 place)
    {
        var cell = Vector2.Round(place / GlobalCommons.GRID_SIZE);
        return rows.ElementAtOrDefault((int)cell.Y)?.ElementAtOrDefault((int)cell.X) ?? default;
    }

    public static List<Vector3> Starts(List<string> rows) =>
    [
        .. from row in Enumerable.Range(0, rows.Count)
           from column in Enumerable.Range(0, rows[row].Length)
           where rows[row][column] is EditorCharsHolder.PlayerSpawnChar or EditorCharsHolder.MPPlayerSpawn
           select new IntVector2(column, row).Position,
    ];
}
