using System.Data.Common;
using System.Net;
using System.Threading.Channels;

namespace Bravura.Server;

static class Program
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss";

    static readonly Channel<string> lines = Channel.CreateBounded<string>(10_000); // more are dropped: a terminal may stay halted for days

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
        var logging = Task.Run(WriteLines);
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            lines.Writer.TryComplete();
            logging.Wait(TimeSpan.FromSeconds(1)); // the last line says why it ends
        };
        using var claim = options.NeedsGamesPort ? await new Handover(ServerOptions.UsualData).Claim() : null;
        Handover.NeedFree(new(options.Listen, options.Port));
        await using (var server = await GameServer.Start(options, TimeProvider.System, LogAside))
        {
            Say($"{ServerProcess.Ready}{options.Listen}:{server.Port}");
            string port = server.Port == Wire.Port ? "" : $":{server.Port}";
            Say(IPAddress.IsLoopback(options.Listen)
                ? "Only this machine can reach it. To let friends in: ./serve --listen 0.0.0.0"
                : $"Friends join with: ./play --server THIS_MACHINE{port}   (port {server.Port} must be open to them, TCP and UDP)");
            await server.Serve();
        }
        LogAside("The server has stopped");
    }

    static void LogAside(string line) => Say(Timed(line));

    /// <summary>Never waits: a halted terminal (Ctrl+S, or on Windows a click into it) or a slow disk would halt every match.</summary>
    static void Say(string line) => lines.Writer.TryWrite(line);

    static async Task WriteLines()
    {
        await foreach (string line in lines.Reader.ReadAllAsync()) Write(line);
    }

    static void Log(string line) => Write(Timed(line));

    static void Write(string line)
    {
        try
        {
            Console.WriteLine(line);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) // a full disk, or no output at all; matches need none
        {
        }
    }

    static string Timed(string line) => $"{DateTime.Now.ToString(TimeFormat)} {line}";
}
