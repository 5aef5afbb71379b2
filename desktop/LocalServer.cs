using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Bravura.Game;
using Bravura.Protocol;

namespace Bravura.Desktop;

/// <summary>
/// The server on this machine, for a player who names none. It is built and started when it is first needed; all windows share it,
/// and it ends by itself when nobody uses it. If it cannot be had, requests and connections just fail.
/// </summary>
sealed class LocalServer(string? script, string folder)
{
    const int IdleSeconds = 120;
    static readonly TimeSpan longestStart = TimeSpan.FromMinutes(3); // the first time, it is built
    static readonly TimeSpan restAfterFailure = TimeSpan.FromSeconds(30);

    readonly TaskCompletionSource menuStands = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly SemaphoreSlim one = new(1);
    Stopwatch? sinceFailure;

    public static void MakeHome()
    {
        var server = new LocalServer(FindScript(), Path.GetFullPath(DataFolder.Path));
        HomeServer.UseSleeping(new($"http://{IPAddress.Loopback}:{Wire.Port}/"), server.Wake);
        Stage.SceneActivated += scene =>
        {
            // Not before: it would slow the game's own start.
            if (scene != Scenes.SCENECODE_GAMELOADING) server.menuStands.TrySetResult();
        };
    }

    static string? FindScript()
    {
        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above != null; above = above.Parent)
            if (File.Exists(Path.Combine(above.FullName, "server", "Server.csproj"))) return Path.Combine(above.FullName, "serve");
        return null;
    }

    async Task Wake()
    {
        await menuStands.Task;
        await one.WaitAsync();
        try
        {
            if (script == null || await Listens() || sinceFailure?.Elapsed < restAfterFailure) return;
            if (await Start(script)) return;
            sinceFailure = Stopwatch.StartNew();
            Console.WriteLine($"The game's own server does not start, so there is nothing online. {LogFile} tells why");
        }
        finally
        {
            one.Release();
        }
    }

    string LogFile => Path.Combine(folder, "server.log");

    async Task<bool> Start(string script)
    {
        // It outlives the game, so it must not hold the game's terminal or pipes.
        const string detached = """log=$1; shift; mkdir -p "$(dirname "$log")"; exec "$@" > "$log" 2>&1 < /dev/null""";
        try
        {
            using var server = Process.Start("bash", ["-c", detached, "serve", LogFile, script, "--data", folder, "--until-idle", $"{IdleSeconds}"]);
            for (var waited = Stopwatch.StartNew(); waited.Elapsed < longestStart && !server.HasExited; await Task.Delay(25))
                if (await Listens()) return true;
        }
        catch (System.ComponentModel.Win32Exception) // no shell
        {
            return false;
        }
        await Task.Delay(1000); // another window's server may have been quicker to the port
        return await Listens();
    }

    static async Task<bool> Listens()
    {
        using var probe = new TcpClient();
        try
        {
            await probe.ConnectAsync(IPAddress.Loopback, Wire.Port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
