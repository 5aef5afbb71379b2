using System.Data.Common;
using System.Net;

namespace Bravura.Server;

static class Program
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    static async Task<int> Main(string[] arguments)
    {
        try
        {
            var options = ServerOptions.Parse(arguments);
            if (options.ShowHelp) Console.WriteLine(ServerOptions.Help);
            else if (options.Bench) await Bench.Run();
            else if (options.Bare) BareRelay.Run();
            else if (options.ForGame is { } folder) await GamesOwnServer.Serve(options, folder, Log);
            else await Serve(options);
            return 0;
        }
        catch (FormatException wrong)
        {
            Console.Error.WriteLine(wrong.Message);
            return 2;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or DbException)
        {
            Console.Error.WriteLine(Timed($"The server cannot start: {(e is DbException failure ? Database.Explain(failure) : e.Message)}"));
            return 1;
        }
    }

    static async Task Serve(ServerOptions options)
    {
        using var claim = options.NeedsGamesPort ? await new Handover(ServerOptions.UsualData).Claim() : null;
        Handover.NeedFree(new(options.Listen, options.Port));
        await using (var server = await GameServer.Start(options, TimeProvider.System, Log))
        {
            Console.WriteLine($"{ServerProcess.Ready}{options.Listen}:{server.Port}");
            string port = server.Port == Wire.Port ? "" : $":{server.Port}";
            Console.WriteLine(IPAddress.IsLoopback(options.Listen)
                ? "Only this machine can reach it. To let friends in: ./serve --listen 0.0.0.0"
                : $"Friends join with: ./play --server THIS_MACHINE{port}   (port {server.Port} must be open to them, TCP and UDP)");
            await server.Serve();
        }
        Log("The server has stopped");
    }

    static void Log(string line)
    {
        try
        {
            Console.WriteLine(Timed(line));
        }
        catch (IOException) // its disk is full; matches need none
        {
        }
    }

    static string Timed(string line) => $"{DateTime.Now.ToString(TimeFormat)} {line}";
}
