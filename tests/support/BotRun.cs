namespace Bravura.Tests;

/// <summary>What "./bot" starts: the bot plays levels of the campaign, and tells how it went in one line each.</summary>
sealed class BotRun
{
    const string Help = """
        ./bot 11 14-20 ...      plays these levels with the upgrades that are usual there; each loss softens the enemies, as in the game
          --all-upgrades        with everything that the shop has
          --tilted              in the tilted look
          --skill careful       or beginner, expert
          --tries 12            at most so many for a level
          --seed 1              other luck
          --film FOLDER         a film strip of each level's last try
          --switches            the versions with switches
          --levels FOLDER       reads the levels from there, not from assets/levels
          --sheets FOLDER       plays nothing, but draws the levels with their names, sixteen on a sheet
        ./bot --duel HOST:PORT  meets a second one with another --seed at that server: they fight, and play each other's level
        Each level starts with a fresh progress indicator, so late ones take more tries than in a campaign that is played in order.
        Places are column,row of the level's file, both from 0 at the top left.
        """;
    const float LongestTry = 900; // seconds
    const int FilmPictures = 25, LevelsOnSheet = 16;

    readonly List<int> levels = [];
    Bot.Skill skill = Bot.Skill.Careful;
    int tries = 12, seed = 1;
    bool allUpgrades, switches, tilted;
    string? levelFolder, filmFolder, sheetFolder, duelServer;

    /// <summary>0 if all levels were won, and the bot was stuck in none.</summary>
    static int Main(string[] arguments)
    {
        var run = new BotRun();
        if (!run.Understands(new(arguments)))
        {
            Console.WriteLine(Help);
            return 2;
        }
        if (run.duelServer != null) BotDuel.Play(run.duelServer, run.seed, run.tilted);
        else if (run.sheetFolder != null) run.DrawSheets(run.sheetFolder);
        else return run.levels.Count(level => !run.Play(level)) == 0 ? 0 : 1;
        return 0;
    }

    bool Understands(Queue<string> words)
    {
        while (words.TryDequeue(out string? word))
        {
            if (word == "--all-upgrades") allUpgrades = true;
            else if (word == "--switches") switches = true;
            else if (word == "--tilted") tilted = true;
            else if (!(word.StartsWith("--") ? words.TryDequeue(out string? value) && Set(word, value) : AddLevels(word))) return false;
        }
        return levels.Count > 0 || duelServer != null;
    }

    bool Set(string option, string value)
    {
        switch (option, value)
        {
            case ("--tries", _): return int.TryParse(value, out tries) && tries > 0;
            case ("--seed", _): return int.TryParse(value, out seed);
            case ("--skill", "beginner"): skill = Bot.Skill.Beginner; break;
            case ("--skill", "careful"): skill = Bot.Skill.Careful; break;
            case ("--skill", "expert"): skill = Bot.Skill.Expert; break;
            case ("--levels", _): levelFolder = value; break;
            case ("--film", _): filmFolder = value; break;
            case ("--sheets", _): sheetFolder = value; break;
            case ("--duel", _) when HomeServer.Parse(value) != null: duelServer = value; break;
            default: return false;
        }
        return true;
    }

    bool AddLevels(string range)
    {
        var ends = range.Split('-');
        if (!int.TryParse(ends[0], out int first) || !int.TryParse(ends[^1], out int last)) return false;
        if (first < 1 || last < first || last > LevelsContainer.LevelsCount) return false;
        levels.AddRange(Enumerable.Range(first, last - first + 1));
        return true;
    }

    HeadlessGame Boot()
    {
        var game = new HeadlessGame(seed, tilted);
        LevelFiles.Folder = levelFolder ?? LevelFiles.Folder;
        TankGame.StartsWithSwitches = switches;
        game.Boot();
        return game;
    }

    bool IsDrawn(int level) => LevelFiles.Read(switches ? $"switches/{level:000}" : $"{level:000}") != null;

    void DrawSheets(string folder)
    {
        using var game = Boot();
        foreach (int[] numbers in levels.Where(IsDrawn).Chunk(LevelsOnSheet))
        {
            string file = Path.Combine(folder, $"{numbers[0]:000}-{numbers[^1]:000}.png");
            LevelSheet.Save(game, numbers, file);
            Console.WriteLine(file);
        }
    }

    bool Play(int level)
    {
        using var game = Boot();
        if (!IsDrawn(level))
        {
            Console.WriteLine($"{level:000}  is not drawn");
            return false;
        }
        Profile.LevelsCompleted = level - 1;
        PerksState.LevelsCompletedRequiredForPerks = int.MaxValue; // so that none are offered: the bot picks none
        if (allUpgrades) Profile.MaximizeProgressValues();
        else Upgrades.GiveUsual(level);

        var results = new List<Bot.Result>();
        while (results.Count < tries && !results.Exists(it => it.Won)) results.Add(Try(game, level, results.Count + 1));
        Console.WriteLine($"{level:000}  {Report(results, new(Gameplay.currentLevel))}");
        return results[^1].Won && results.TrueForAll(it => it.IsOver);
    }

    Bot.Result Try(HeadlessGame game, int level, int number)
    {
        int luck = 10_000 * seed + 100 * level + number;
        Dice.Seed(luck);
        game.StartLevel(level);
        if (filmFolder != null) game.Film(Path.Combine(filmFolder, $"{level:000}.png"), every: 2, atMost: FilmPictures);
        var result = new Bot(game, skill, luck).ClearLevel(LongestTry);
        game.Film(null);
        if (result.Outcome != Bot.Outcome.Destroyed) return result;

        // What the results would do, without the offers that come before them
        Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.SecondsSpentPlaying, (int)result.Seconds);
        ProgressIndicatorHelper.ModifyProgressIndicator();
        return result;
    }

    static string Report(List<Bot.Result> results, LevelGrid grid)
    {
        var last = results[^1];
        string line = $"{(last.Won ? "won " : "LOST")}  tries {results.Count,2}  {last.Seconds,3:0} s  health {100 * last.HealthLeft,3:0} %"
            + $"  enemy fire {100 * Player.DamageMultiplier,3:0} %";
        var deaths = results.Where(it => it.Outcome == Bot.Outcome.Destroyed).Select(it => $"{grid.Name(it.Place)} ({it.Seconds:0} s)").ToList();
        if (deaths.Count > 0) line += $"  died at {string.Join(' ', deaths)}";
        foreach (var stuck in results.Where(it => !it.IsOver))
            line += $"  STUCK at {grid.Name(stuck.Place)} with foes at {string.Join(' ', stuck.FoesLeft.Take(3).Select(grid.Name))}";
        return line;
    }
}
