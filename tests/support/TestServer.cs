using System.Collections.Concurrent;
using Bravura.Server;

namespace Bravura.Tests;

/// <summary>The real server in the test's own process, on a free port of this machine, with an empty database.</summary>
public sealed class TestServer : IDisposable
{
    /// <summary>The id of its one admin.</summary>
    public const string Admin = "DADMIN1111";

    readonly ServerOptions options = new() { Port = 0, Admins = [Admin], Data = Directory.CreateTempSubdirectory("BravuraServer").FullName };
    readonly Calendar calendar = new();
    GameServer? running;

    public string Address => $"127.0.0.1:{options.Port}";
    public string Folder => options.Data;
    public ConcurrentQueue<string> Lines { get; } = [];
    /// <summary>To fill it, or to look into it, without a game.</summary>
    public Database Database => running!.Database;
    public Levels Levels => new(Database, calendar);
    public Comments Comments => new(Database);

    public TestServer(Regions? regions = null, bool withStarterLevels = false)
    {
        (options.Regions, options.WithStarterLevels) = (regions ?? Regions.Local, withStarterLevels);
        Start();
    }

    /// <summary>After a <see cref="Stop"/>, at the same address and with all that it had.</summary>
    public void Start()
    {
        for (int attempt = 1; running == null; attempt++)
            try
            {
                running = Wait(Task.Run(() => GameServer.Start(options, calendar, Lines.Enqueue)));
            }
            catch (IOException) when (attempt < 20) // a port that is free for UDP may be taken for TCP
            {
                Thread.Sleep(50);
            }
        options.Port = running.Port;
    }

    public void Stop()
    {
        if (running is { } server) Task.Run(async () => await server.DisposeAsync()).Wait();
        running = null;
    }

    public void LetPass(TimeSpan time) => calendar.Ahead += time;

    public void Dispose()
    {
        Stop();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>The game must stay on the test's thread, so tests wait instead of awaiting.</summary>
    public static T Wait<T>(Task<T> work) => work.GetAwaiter().GetResult();

    /// <summary>Stands still, so that no test runs into the end of a day.</summary>
    sealed class Calendar : TimeProvider
    {
        public TimeSpan Ahead;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(50) + Ahead;
    }
}
