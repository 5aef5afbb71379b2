using System.ComponentModel;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Bravura.Game;
using Bravura.Protocol;

namespace Bravura.Desktop;

/// <summary>
/// The server on this machine, for a player who names none. It is started when it is first needed; all windows share it, and it
/// ends by itself when nobody uses it, or when ./serve needs its port. If it cannot be had, requests and connections just fail.
/// </summary>
sealed class LocalServer(string folder)
{
    const int IdleSeconds = 120;
    static readonly TimeSpan longestStart = TimeSpan.FromMinutes(1), longestWaitForOther = TimeSpan.FromSeconds(15);
    static readonly TimeSpan restAfterFailure = TimeSpan.FromSeconds(30);

    readonly TaskCompletionSource menuStands = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly SemaphoreSlim one = new(1);
    Stopwatch? sinceFailure;

    public static void MakeHome()
    {
        var server = new LocalServer(Path.TrimEndingDirectorySeparator(Path.GetFullPath(DataFolder.Path)));
        HomeServer.UseSleeping(new($"http://{IPAddress.Loopback}:{Wire.Port}/"), server.Wake);
        Stage.SceneActivated += scene =>
        {
            // The server is started only after loading: sooner, it would slow the game's own start.
            if (scene != Scenes.SCENECODE_GAMELOADING) server.menuStands.TrySetResult();
        };
    }

    async Task Wake()
    {
        await menuStands.Task;
        await one.WaitAsync();
        try
        {
            if (await Listens() || sinceFailure?.Elapsed < restAfterFailure) return;
            await Start();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Win32Exception)
        {
            if (sinceFailure == null && !GameLoop.Quitting) // a closed terminal also ends the build
                Log.Error($"The game's own server does not start, so there is nothing online. {e.Message}");
            sinceFailure = Stopwatch.StartNew();
        }
        finally
        {
            one.Release();
        }
    }

    async Task Start()
    {
        PointOutOtherLevels();
        using var server = await ServerProgram.Start("--for-game", folder, "--until-idle", $"{IdleSeconds}");
        var complaint = server.StandardError.ReadToEndAsync();
        for (var waited = Stopwatch.StartNew(); waited.Elapsed < longestStart && !server.HasExited; await Task.Delay(25))
            if (await Listens()) return;
        if (!server.HasExited) throw new IOException("It takes too long");
        if (server.ExitCode != 0) throw new IOException((await complaint).Trim());

        // Exit code 0: it has left the port to ./serve, or to another window's server.
        for (var waited = Stopwatch.StartNew(); waited.Elapsed < longestWaitForOther; await Task.Delay(25))
            if (await Listens()) return;
        throw new IOException($"Another server has claimed port {Wire.Port}, but does not answer");
    }

    /// <summary>The server used to keep its file in the data folder of whichever game woke it.</summary>
    void PointOutOtherLevels()
    {
        string other = Path.Combine(folder, "server.db"), served = Path.Combine(DataFolder.Usual, "server.db");
        if (other != served && File.Exists(other) && File.Exists(served))
            Log.Info($"The game's own server uses {served}. For the levels in {other}: ./serve --data \"{folder}\"");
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
