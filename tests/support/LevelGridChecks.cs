using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Tests;

/// <summary>What is asked of every level and map that comes with the game.</summary>
static class LevelGridChecks
{
    /// <summary>The outline is closed, and from the start one gets to everything, breaking what breaks and using portals.</summary>
    /// <param name="pockets">Floor that is walled off, and may border the void.</param>
    /// <param name="cornersOutside">Corners of steel may be part of the outline.</param>
    public static void AssertPlayable(this LevelGrid grid, char start, IntVector2[]? pockets = null, bool cornersOutside = false)
    {
        Assert.All(grid.Rows, row => Assert.Equal(grid.Width, row.Length));
        Assert.True(EditorChars.ValidateLevel(grid.Rows));
        Assert.All(LevelGrid.Portals, portal => Assert.True(grid.Count(portal) is 0 or 2, $"{portal} needs two ends"));

        var reached = grid.Spread(grid.Find(start).Take(1), cell => !grid.IsSolid(cell));
        foreach (var cell in pockets ?? [])
            Assert.True(grid[cell] == ClearChar && !reached.Contains(cell), $"{grid.Name(cell)} should be floor that is walled off");
        foreach (var cell in grid.Cells.Except(pockets ?? []).Where(cell => grid[cell] is not (VoidChar or IndestructableWallChar)))
        {
            bool inside = LevelGrid.Sides(cell).All(next => grid[next] != VoidChar);
            Assert.True(inside || cornersOutside && grid.IsSolid(cell), $"The outline is open at {grid.Name(cell)}");
            Assert.True(reached.Contains(cell) || grid.IsSolid(cell) || grid[cell] == ClearChar, $"Nobody gets to {grid[cell]} at {grid.Name(cell)}");
        }
    }

    /// <param name="things">Characters as in the files: "h" is one, "h*2" are two, "I+" are some. Nothing else may be there.</param>
    public static void AssertHolds(this LevelGrid grid, string things, string anyNumberOf)
    {
        var words = LevelFiles.Decode(things).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var wanted = words.ToDictionary(thing => thing[0], thing => thing[1..] switch
        {
            "" => 1,
            "+" => Math.Max(1, grid.Count(thing[0])),
            _ => int.Parse(thing[2..]),
        });
        var faults = grid.Cells.Select(cell => grid[cell]).Except(anyNumberOf).Union(wanted.Keys)
            .Where(kind => grid.Count(kind) != wanted.GetValueOrDefault(kind))
            .Select(kind => $"{grid.Count(kind)} of {kind} (U+{(int)kind:X4}) in place of {wanted.GetValueOrDefault(kind)}").ToList();
        Assert.True(faults.Count == 0, $"It has {string.Join(", ", faults)}");
    }
}
