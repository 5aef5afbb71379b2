using System.Runtime.InteropServices;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Bravura.Server;

/// <summary>The server as a game starts it. It outlives that game, so it logs to a file; only the reason why it cannot start goes to the game.</summary>
static class GamesOwnServer
{
    public static async Task Serve(ServerOptions options, string gamesFolder, Action<string> log)
    {
        if (!OperatingSystem.IsWindows()) setsid(); // leaves the game's terminal, whose Ctrl+C would end everybody's match
        var handover = new Handover(options.Data);
        using var presence = await handover.Enter();
        if (presence == null) return;

        var file = new FileStream(Path.Combine(options.Data, "server.log"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite);
        Console.SetOut(new StreamWriter(file) { AutoFlush = true });
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log($"{crash.ExceptionObject}");

        Handover.NeedFree(new(options.Listen, options.Port));
        TakeOverLevels(from: gamesFolder, to: options.Data);
        await using (var server = await GameServer.Start(options, TimeProvider.System, log))
        {
            log($"{ServerProcess.Ready}{options.Listen}:{server.Port}");
            await handover.ServeUntilClaimed(server);
        }
        log(handover.IsClaimed ? "The server has given way to ./serve" : "The server has stopped");
    }

    [DllImport("libc")] static extern int setsid();

    /// <summary>Older versions kept the levels in the game's data folder. They are copied only while this server has no database of its own.</summary>
    static void TakeOverLevels(string from, string to)
    {
        string old = Path.Combine(from, "server.db"), own = Path.Combine(to, "server.db"), unfinished = own + ".new";
        if (!File.Exists(old) || File.Exists(own)) return;
        try
        {
            File.Delete(unfinished);
            using (var db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = old, Pooling = false }.ToString()))
                db.Execute("vacuum into @unfinished", new { unfinished }); // with what is still in its journal
            File.Move(unfinished, own);
        }
        catch (SqliteException e)
        {
            throw new IOException($"{old} cannot be copied to {own}: {e.Message}", e);
        }
    }
}
