using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Tests;

/// <summary>Every level that comes with the game can be played. Levels that are not drawn yet are skipped.</summary>
public class LevelDesignTests
{
    // Level 1 to 105: rows x columns, then how many spawners / fixed guns / bosses / crates / barrels
    static readonly string[] plan =
    [
        "7x17 1/0/0/2/2", "18x11 1/0/0/2/2", "16x9 1/0/0/3/2", "19x11 1/0/0/2/1", "11x13 1/0/0/1/2",
        "11x11 1/1/0/1/2", "14x17 1/0/1/2/3", "15x15 2/1/0/2/4", "17x14 2/1/0/3/2", "12x12 2/1/0/2/3",
        "14x15 2/0/0/3/2", "17x17 2/1/0/2/2", "23x17 3/1/0/4/4", "24x13 3/2/0/3/4", "18x16 3/2/0/4/5",
        "13x14 3/2/0/3/5", "17x25 3/1/1/4/5", "19x16 3/2/0/4/5", "15x25 4/2/0/4/6", "32x17 4/2/0/2/7",
        "19x21 4/4/1/4/5", "14x20 4/2/0/4/4", "25x16 4/2/0/4/6", "36x17 4/4/0/3/5", "23x33 5/5/0/5/7",
        "17x21 5/4/0/5/7", "18x26 5/2/1/4/6", "19x19 5/4/0/4/7", "16x23 5/4/0/5/6", "22x28 5/4/0/4/8",
        "27x19 5/5/0/4/7", "29x18 6/3/0/6/9", "22x25 6/5/0/6/10", "23x25 6/6/0/5/8", "31x23 6/6/0/5/7",
        "22x20 6/6/1/5/10", "23x19 6/3/1/3/4", "30x30 8/6/0/8/8", "17x30 8/6/0/5/8", "35x20 8/6/0/4/10",
        "25x29 8/3/0/6/9", "22x21 8/3/0/5/10", "21x26 8/6/0/7/11", "24x29 9/6/0/6/9", "30x23 9/5/0/5/10",
        "33x20 9/6/0/6/10", "23x33 9/5/1/6/8", "56x11 9/6/0/8/14", "32x31 9/6/0/6/8", "30x27 10/6/0/6/9",
        "26x27 10/6/0/6/12", "26x27 10/6/0/6/11", "26x33 10/6/0/8/16", "38x25 10/6/0/6/10", "30x27 10/6/0/6/10",
        "31x33 10/6/1/6/15", "25x23 11/5/1/6/9", "22x29 11/6/0/7/10", "28x27 11/6/0/7/12", "36x25 11/5/0/6/15",
        "17x45 11/6/0/5/10", "39x25 11/7/0/6/17", "32x33 12/7/0/6/18", "30x42 12/6/0/7/15", "34x29 13/7/0/6/14",
        "24x31 12/6/1/7/15", "33x29 12/9/1/13/23", "28x33 12/8/0/9/14", "37x28 13/7/0/8/15", "43x32 13/8/0/9/23",
        "33x34 12/6/4/7/15", "25x41 9/10/7/12/18", "43x35 13/9/0/10/19", "30x32 13/6/0/9/15", "35x37 14/8/2/8/11",
        "30x30 14/6/1/9/13", "35x35 15/4/4/14/20", "20x35 14/6/3/14/18", "35x35 14/8/2/11/22", "35x35 14/6/3/14/20",
        "35x35 13/8/2/9/16", "35x35 13/11/4/13/24", "35x35 14/7/3/13/23", "35x35 14/8/3/12/17", "33x40 11/7/2/5/16",
        "35x35 13/11/3/9/20", "35x35 14/9/3/10/16", "35x40 12/7/2/6/10", "35x35 13/8/4/12/12", "35x35 12/7/9/8/17",
        "29x30 12/7/3/8/11", "40x40 12/6/3/7/27", "18x37 11/7/2/8/12", "30x33 11/7/2/3/12", "33x40 11/7/2/5/16",
        "35x34 11/8/3/7/10", "36x36 13/6/2/8/16", "37x32 11/7/2/7/12", "37x37 13/9/2/8/19", "30x33 13/4/2/4/12",
        "30x40 14/8/2/7/10", "40x40 13/7/2/9/14", "40x40 11/7/0/6/10", "36x36 11/9/3/9/15", "36x36 12/7/6/7/9",
    ];

    const string Portals = "ÀÁÂÃÄÅÆ";
    // From which level on a thing may appear
    static readonly (int Level, string Things)[] newcomers =
    [
        (1, "0f9BCDE1abcde5674"), (3, "8┐"), (6, "u"), (7, "nÀ"), (11, "h"), (16, "v"), (17, "o"), (21, "iw"), (27, "p"), (31, "jx"), (37, "q"), (41, "ky"), (47, "rz"), (51, "l"), (52, "A"),
        (57, "s"), (61, "m"), (70, "O"), (75, "Pt"), (76, "IgÁÂÃ"), (78, "UR"), (82, "S"), (83, "ÄÅÆ"), (85, "Q⌐V"), (94, "╜╣"), (96, "WT"), (100, "╛"), (101, "¬½"),
    ];

    public static TheoryData<string> Drawn => [.. Enumerable.Range(1, LevelsContainer.LevelsCount).Select(number => $"{number:000}").Where(name => LevelFiles.Read(name) != null), "tutorial", "survival"];

    [Theory, MemberData(nameof(Drawn))]
    public void A_level_can_be_played(string name)
    {
        var rows = LevelFiles.Read(name)!;
        int width = rows[0].Length, height = rows.Count;
        Assert.All(rows, row => Assert.Equal(width, row.Length));
        Assert.True(EditorChars.ValidateLevel(rows));
        string cells = string.Concat(rows);
        Assert.Equal(1, cells.Count(c => c == PlayerSpawnChar));
        Assert.All(Portals, portal => Assert.True(cells.Count(c => c == portal) is 0 or 2, $"{portal} needs two ends"));

        char At(int x, int y) => x < 0 || y < 0 || x >= width || y >= height ? VoidChar : rows[y][x];
        for (int y = -1; y <= height; y++)
            for (int x = -1; x <= width; x++)
                if (At(x, y) == VoidChar)
                    foreach (var (nx, ny) in ((int, int)[])[(x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)])
                        Assert.True(At(nx, ny) is VoidChar or IndestructableWallChar, $"The outline is open at column {nx}, row {ny} from the bottom: {At(nx, ny)}");

        var reached = Reach(rows);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (At(x, y) is not (VoidChar or '9' or 'B' or 'C' or 'D' or 'E' or '0'))
                    Assert.True(reached.Contains((x, y)), $"Nobody gets to {At(x, y)} at column {x}, row {y} from the bottom");
    }

    [Theory, MemberData(nameof(Drawn))]
    public void A_level_runs_without_a_fault(string name)
    {
        using var game = new HeadlessGame();
        if (int.TryParse(name, out int number)) game.StartLevel(number);
        else game.StartLevel(mode: name == "tutorial" ? GlobalCommons.GameplayMode.TutorialLevel : GlobalCommons.GameplayMode.SurvivalLevel);
        game.Run(10);
    }

    /// <summary>Look at them in "shots/levels.png" beside the tests.</summary>
    [Fact]
    public void Levels_have_a_picture_without_fog()
    {
        using var game = new HeadlessGame();
        var pictures = new List<SkiaSharp.SKBitmap>();
        for (int number = 1; number <= 10; number++)
        {
            game.StartLevel(number);
            var level = GameplayCommons.Instance;
            level.visibilityController!.RevealAllImmediate();
            level.gameplayUIController.Owner.Active = false;
            game.Run(0.2f);
            var rows = level.currentLevel;
            var camera = Camera.Main!;
            camera.Owner.Position = new((rows[0].Length - 1) * GlobalCommons.GRID_SIZE / 2, (rows.Count - 1) * GlobalCommons.GRID_SIZE / 2, camera.Owner.Position.Z);
            camera.OrthoSize = MathF.Max(rows.Count, rows[0].Length / Screen.Aspect) * GlobalCommons.GRID_SIZE / 2;
            pictures.Add(Painter.Shot());
        }
        FilmStrip.Save(pictures, Path.Combine(AppContext.BaseDirectory, "shots", "levels.png"));
    }

    /// <summary>All cells that the player may get to, breaking what breaks and using portals.</summary>
    static HashSet<(int X, int Y)> Reach(List<string> rows)
    {
        var reached = new HashSet<(int, int)>();
        var open = new Stack<(int, int)>();
        for (int y = 0; y < rows.Count; y++)
            if (rows[y].IndexOf(PlayerSpawnChar) is var x and >= 0) open.Push((x, y));
        while (open.TryPop(out var at))
        {
            var (x, y) = at;
            char here = rows[y][x];
            if (here is VoidChar or '9' or 'B' or 'C' or 'D' or 'E' || !reached.Add(at)) continue;
            foreach (var next in ((int, int)[])[(x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)]) open.Push(next);
            if (!Portals.Contains(here)) continue;
            for (int row = 0; row < rows.Count; row++)
                for (int column = 0; column < rows[row].Length; column++)
                    if (rows[row][column] == here) open.Push((column, row));
        }
        return reached;
    }

    [Fact]
    public void There_are_105_levels_in_both_sets()
    {
        LevelsContainer.useOldLevels = true;
        var levels = new LevelsContainer();
        Assert.All((LevelSet[])[levels.allLevels, levels.oldAllLevels], set => Assert.Equal(LevelsContainer.LevelsCount, set.allLevels.Count));
        Assert.Equal(LevelFiles.Read("003"), levels.GetLevelByIndex(2));
        Assert.Null(levels.GetLevelMetadataByIndex(1));
        Assert.True(levels.GetItemsLevel(200) >= 1);
    }

    [Fact]
    public void Campaign_levels_hold_what_is_planned()
    {
        for (int number = 1; number <= LevelsContainer.LevelsCount; number++)
        {
            if (LevelFiles.Read($"{number:000}") is not { } rows) continue;
            string cells = string.Concat(rows);
            int Count(params char[] kinds) => cells.Count(kinds.Contains);
            string found = $"{rows.Count}x{rows[0].Length} {Count(EditorChars.AllSpawnerChars)}/{Count(EditorChars.AllTurretChars)}/{Count(EditorChars.AllBossChars)}/{Count(BonusCrateChar)}/{Count(ExplosiveBarrelChar)}";
            Assert.True(plan[number - 1] == found, $"Level {number} should have {plan[number - 1]}, but has {found}");
            var known = newcomers.Where(newcomer => newcomer.Level <= number).SelectMany(newcomer => newcomer.Things);
            Assert.True(cells.All(known.Contains), $"Level {number} has things that appear later: {string.Concat(cells.Except(known))}");
        }
    }
}
