using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace Bravura.Server;

/// <summary>What whoever runs a server asks for. Secrets come from the environment, since a command line is no secret.</summary>
public sealed class ServerOptions
{
    public const string Help = """
        ./serve                     starts a server for this machine
          --listen 0.0.0.0          for others too
          --port 7373               TCP and UDP; 0 takes a free one
          --data FOLDER             keeps levels and comments there
          --until-idle SECONDS      ends when nobody has needed it for so long
          --region eu               the region that games show
          --other us=HOST:PORT      another region that games may choose; once for each
          --bench                   measures speed and ends
        BRAVURA_ADMINS=ID,ID        the players who may disable any level, delete any comment and grant compensations;
                                    an id is the PID in the game's credits. Their buttons for it show in ./play --dev,
                                    once they have popped three tanks in its main menu

        On several machines, each with:
          --redis HOST:PORT         where they find each other
          --silo ADDRESS:PORT       where the other servers reach this one
          --public HOST:PORT        where games reach this one
        BRAVURA_POSTGRES="Host=...;Username=...;Password=...;Database=..."
        Nothing is encrypted: keep Redis and the silo ports private, and put a TLS proxy that limits the rate before a public server.
        """;

    public static readonly string UsualData = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "BravuraTanks");

    public IPAddress Listen = IPAddress.Loopback;
    public int Port = Wire.Port;
    public string Data = UsualData;
    public TimeSpan UntilIdle = TimeSpan.MaxValue;
    public Regions Regions = Regions.Local;
    public string[] Admins = [];
    public string? Redis, Public, Postgres;
    public IPEndPoint? Silo;
    public bool Bench, ShowHelp;
    public bool WithStarterLevels = true;
    /// <summary>For the bench: only the transport, without rooms.</summary>
    public bool Bare;
    /// <summary>A game has started it, and this is that game's data folder.</summary>
    public string? ForGame;

    /// <summary>Is it to listen where a game's own server does?</summary>
    public bool NeedsGamesPort => Port == Wire.Port && (Listen.Equals(IPAddress.Loopback) || Listen.Equals(IPAddress.Any));
    public string PublicAddress => Public ?? $"{Listen}:{Port}";

    public static ServerOptions Parse(string[] arguments)
    {
        var options = new ServerOptions
        {
            Postgres = Environment.GetEnvironmentVariable("BRAVURA_POSTGRES") is { Length: > 0 } address ? address : null,
            Admins = (Environment.GetEnvironmentVariable("BRAVURA_ADMINS") ?? "").Replace("-", "").Split(',', StringSplitOptions.TrimEntries),
        };
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            FormatException Needs(string what) => new($"{name} needs {what}");
            string Next() => i + 1 < arguments.Length ? arguments[++i] : throw Needs("a value");
            int Number() => ushort.TryParse(Next(), CultureInfo.InvariantCulture, out ushort value) ? value : throw Needs("a number up to 65535");
            switch (name)
            {
                case "--listen":
                    bool isAddress = IPAddress.TryParse(Next(), out var own) && own.AddressFamily == AddressFamily.InterNetwork;
                    options.Listen = isAddress ? own! : throw Needs("an address such as 0.0.0.0");
                    break;
                case "--other":
                    if (Next().Split('=') is not [var code, var server]) throw Needs("a region and its server, such as us=HOST:PORT");
                    options.Regions.Others[code] = server;
                    break;
                case "--port": options.Port = Number(); break;
                case "--data": options.Data = Next(); break;
                case "--until-idle": options.UntilIdle = TimeSpan.FromSeconds(Number()); break;
                case "--region": options.Regions = options.Regions with { Own = Next() }; break;
                case "--redis": options.Redis = Next(); break;
                case "--silo": options.Silo = IPEndPoint.TryParse(Next(), out var silo) && silo.Port > 0 ? silo : throw Needs("ADDRESS:PORT"); break;
                case "--public": options.Public = Next(); break;
                case "--bench": options.Bench = true; break;
                case "--for-game": options.ForGame = Next(); break;
                case "--bare": options.Bare = true; break;
                case "--help" or "-h": options.ShowHelp = true; break;
                default: throw new FormatException($"Unknown option {name}. ./serve --help lists them all");
            }
        }
        if (options is { Redis: not null } and ({ Silo: null } or { Public: null } or { Postgres: null }))
            throw new FormatException("--redis needs --silo, --public and BRAVURA_POSTGRES. ./serve --help tells more");
        return options;
    }
}
