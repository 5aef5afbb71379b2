using System.Numerics;
using Xunit.Abstractions;

namespace Bravura.Tests;

/// <summary>
/// A newcomer plays the campaign from a fresh profile, with upgrades from what it has earned. The usual check is short; for the balance of
/// all levels, run it ten times from different seeds: "PLAYTHROUGHS=10 dotnet test tests --filter Playthrough --logger 'console;verbosity=detailed'".
/// The first of them leaves film strips of its levels in "shots" beside the tests.
/// </summary>
public class PlaythroughTests(ITestOutputHelper output)
{
    const int Levels = 10, Tries = 4;

    record Try(int Run, int Level, int Number, Bot.Result Result, int Coins, int NextPrice);

    [Fact]
    public void A_newcomer_gets_on_in_the_campaign()
    {
        bool isLong = int.TryParse(Environment.GetEnvironmentVariable("PLAYTHROUGHS"), out int runs);
        var tries = new List<Try>();
        for (int run = 1; run <= Math.Max(runs, 1); run++) Play(run, isLong ? Levels : 3, tries, filmed: isLong && run == 1);
        foreach (var level in tries.GroupBy(it => it.Level).OrderBy(level => level.Key))
        {
            var first = level.Where(it => it.Number == 1).ToList();
            var won = level.Where(it => it.Result.Won).ToList();
            output.WriteLine(
                $"Level {level.Key,2}: won at once {first.Count(it => it.Result.Won)} of {first.Count}, "
                + $"{level.Count()} tries of {Mean(level, it => it.Result.Seconds):0} s, won in {Mean(won, it => it.Result.Seconds):0} s, "
                + $"health left {Mean(won, it => it.Result.HealthLeft):0%}, {Mean(won, it => it.Coins):0} coins, "
                + $"next upgrade {Mean(won, it => it.NextPrice):0}");
            foreach (var lost in level.Where(it => !it.Result.Won))
                output.WriteLine($"    run {lost.Run} lost after {lost.Result.Seconds:0} s, {lost.Result.FoesLeft.Length} foes left");
        }
        Assert.All(tries.GroupBy(it => it.Level), level => Assert.Contains(level, it => it.Result.Won));
    }

    static float Mean(IEnumerable<Try> tries, Func<Try, float> value) => tries.Select(value).DefaultIfEmpty().Average();

    static void Play(int run, int levels, List<Try> tries, bool filmed)
    {
        using var game = new HeadlessGame(run);
        game.Boot();
        Profile.Money = PlayerBalance.WeaponsUpgradesCost[0][1]; // what the first lesson brings
        for (int level = 1, number = 1; level <= levels && number <= Tries; number++)
        {
            Upgrades.Shop();
            int money = Profile.Money;
            Dice.Seed(100 * run + 10 * number + level); // how many frames the start took must not matter
            game.StartLevel(level);
            if (filmed) game.Film(number > 1 ? null : Path.Combine(AppContext.BaseDirectory, "shots", $"level-{level}.png"), every: 2);
            var result = new Bot(game, Bot.Skill.Beginner, seed: run).ClearLevel(atMost: 300);
            if (result.IsOver) WaitForResults(game);
            else Painter.Save(Painter.Shot(), Path.Combine(AppContext.BaseDirectory, "shots", $"stuck-in-level-{level}.png"));
            game.Run(0.1f);
            tries.Add(new(run, level, number, result, Profile.Money - money, Upgrades.Cheapest().Price));
            if (result.Won) (level, number) = (level + 1, 0);
        }
    }

    /// <summary>All 105 levels in one session, with all weapons in turn. "ENDURANCE=60" goes on for so many minutes of the game.</summary>
    [Fact]
    public void Playing_on_and_on_needs_no_more_memory()
    {
        bool isLong = float.TryParse(Environment.GetEnvironmentVariable("ENDURANCE"), out float minutes);
        using var game = new HeadlessGame();
        game.Boot();
        Profile.MaximizeProgressValues();
        var weapons = Enum.GetValues<WeaponTypes>().Where(weapon => !PlayerBalance.PlayerUnavailableWeaponIndexesList.Contains((int)weapon)).ToList();
        long before = 0;
        for (int round = 1; isLong ? Clock.UnscaledTime < 60 * minutes : round <= 2 * Levels; round++)
        {
            game.StartLevel((round - 1) % LevelsContainer.LevelsCount + 1);
            Gameplay.weaponsController.SelectWeapon(weapons[round % weapons.Count], playSound: false);
            var result = new Bot(game, Bot.Skill.Beginner, seed: round).ClearLevel(atMost: isLong ? 100 : 1);
            if (result.IsOver) WaitForResults(game);
            if (round % Levels != 0) continue;
            long used = GC.GetTotalMemory(forceFullCollection: true);
            output.WriteLine($"{round} levels, {Clock.UnscaledTime / 60:0} min: {used / 1e6:0.0} MB");
            if (round == Levels) before = used; // by now everything has been loaded once
            else Assert.InRange(used, 0, before + 10_000_000);
        }
    }

    static void WaitForResults(HeadlessGame game) => game.RunUntil(() => Stage.All<LevelResultsController>().Any(), atMost: 30);
}
