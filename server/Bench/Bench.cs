using System.Diagnostics;

namespace Bravura.Server;

/// <summary>Measures our rooms against the bare transport, and the lists of a large database. Prints one "name value" a line.</summary>
static class Bench
{
    const int ManyRooms = 100, FewRooms = 3, PlayersARoom = 8, LevelCount = 100_000;

    /// <summary>How long the bench's players may take to get into their rooms. The bare relay ends after this time, even if the bench was broken off.</summary>
    public static readonly TimeSpan LongestRun = TimeSpan.FromMinutes(2);
    static readonly TimeSpan warmUp = TimeSpan.FromSeconds(3), measured = TimeSpan.FromSeconds(6);

    sealed record Relaying(double Cores, double MedianDelay, double Lost);

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("BravuraBench");
        try
        {
            await MeasureRooms(Path.Combine(folder.FullName, "rooms"));
            await MeasureLists(Path.Combine(folder.FullName, "lists"));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Both at the same time, so that whatever else the machine does hits them alike.</summary>
    static async Task MeasureRooms(string folder)
    {
        using var server = new ServerProcess(["--port", "0", "--data", folder, "--until-idle", "30"]);
        using var relay = new ServerProcess(["--bare"]);
        async Task<(Relaying Ours, Relaying Bare)> Both(int rooms)
        {
            var ours = Task.Run(() => Load(server, rooms, bare: false));
            var bare = Task.Run(() => Load(relay, rooms, bare: true));
            return (await ours, await bare);
        }

        var busy = await Both(ManyRooms);
        Print("relay_cores", busy.Ours.Cores);
        Print("bare_cores", busy.Bare.Cores);
        Print("relay_ratio", busy.Ours.Cores / busy.Bare.Cores);
        Print("lost_percent", busy.Ours.Lost * 100);

        var quiet = await Both(FewRooms); // a large crowd would mostly measure its own queue
        Print("delay_ms", quiet.Ours.MedianDelay);
        Print("added_delay_ms", quiet.Ours.MedianDelay - quiet.Bare.MedianDelay);
    }

    static Relaying Load(ServerProcess server, int rooms, bool bare)
    {
        using var crowd = new Crowd(server.Address, rooms, PlayersARoom, bare);
        crowd.Gather();
        crowd.Play(warmUp);
        var before = server.ProcessorTime;
        crowd.Play(measured);
        return new((server.ProcessorTime - before) / measured, Median(crowd.Delays), 1 - (double)crowd.Delays.Count / crowd.Expected);
    }

    static async Task MeasureLists(string folder)
    {
        using var database = Database.InFolder(folder);
        var (dice, now) = (new Random(1), DateTimeOffset.UtcNow);
        var year = Enumerable.Range(0, LevelCount).Select(i => new
        {
            author = Caller.HashOf($"{dice.Next(5000)}"),
            created = now.AddDays(-365.0 * (LevelCount - i) / LevelCount).ToUnixTimeSeconds(),
            shuffle = dice.Next(),
            plays = dice.Next(100, 1000),
            wins = dice.Next(100),
            likes = dice.Next(100),
        });
        await database.Change("""
            insert into levels(author, nickname, level_name, created, shuffle, plays, wins, likes)
            values(@author, 'Somebody', 'Some level', @created, @shuffle, @plays, @wins, @likes)
            """, year);

        var levels = new Levels(database, TimeProvider.System);
        double slowest = 0;
        foreach (string list in Levels.Lists)
        {
            var times = new List<double>();
            for (int i = 0; i < 330; i++)
            {
                long start = Stopwatch.GetTimestamp();
                await levels.List(list, new($"{i}"), size: 10, page: i % 11); // the pages that the game shows
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            slowest = Math.Max(slowest, Median(times));
        }
        Print("list_ms", slowest);
    }

    static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
    static void Print(string name, double value) => Console.WriteLine($"{name} {value:0.00}");
}
