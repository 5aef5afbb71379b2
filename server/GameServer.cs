using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.Options;

namespace Bravura.Server;

/// <summary>A whole server: web requests on a TCP port, rooms on the UDP port of the same number.</summary>
public sealed class GameServer : IAsyncDisposable
{
    const int RequestsASecond = 60, RequestBurst = 600; // from one address: a class of thirty, and each look at a level takes three

    readonly ServerOptions options;
    readonly TimeProvider time;
    readonly WebApplication app;
    readonly Gate gate;
    readonly ClusterWatch? cluster;
    UdpDoor? door;
    ITimer? sweeper;
    long lastNeeded;

    public Database Database { get; }
    public int Port { get; private set; }
    public bool HasRooms => gate.HasRooms;

    GameServer(ServerOptions options, TimeProvider time, Action<string> log)
    {
        this.options = options;
        this.time = time;
        lastNeeded = time.GetTimestamp();
        Database = options.Postgres is { } address ? Database.OnPostgres(address) : Database.InFolder(options.Data);

        var host = WebApplication.CreateEmptyBuilder(new()); // the usual builders watch the whole working folder for settings
        var limitLog = new LimitLog(time, log);
        host.Logging.AddSimpleConsole(lines => (lines.SingleLine, lines.TimestampFormat) = (true, $"{Program.TimeFormat} "))
            .SetMinimumLevel(LogLevel.Error)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None) // a failed start is told in one plain line
            .AddFilter("Orleans", LogLevel.None); // what happens among several servers is told by ClusterWatch
        host.WebHost.UseKestrelCore().ConfigureKestrel(web => web.Limits.MaxRequestBodySize = Api.LargestBody);
        host.Services.AddRouting().AddRateLimiter(limits =>
        {
            (limits.RejectionStatusCode, limits.GlobalLimiter) = (StatusCodes.Status429TooManyRequests, RateLimiter());
            limits.OnRejected = (refused, _) =>
            {
                limitLog.Name(refused.HttpContext.Connection.RemoteIpAddress!, "sends too many web requests");
                return ValueTask.CompletedTask;
            };
        });
        host.Services.AddSingleton(options);
        host.Services.AddSingleton(all => new Gate(time, all.GetService<IDirectory>() ?? new LocalDirectory(), options.Regions, log));
        if (options is { Redis: { } redis, Silo: { } silo })
        {
            ClusterDirectory.AddTo(host, redis, silo);
            host.Services.AddSingleton<IFatalErrorHandler>(cluster = new(redis, silo, log));
        }

        app = host.Build();
        app.Use((call, next) =>
        {
            lastNeeded = time.GetTimestamp();
            return next(call);
        });
        app.UseRateLimiter();
        new Api(Database, time, options.Admins, log, limitLog).MapTo(app);
        gate = app.Services.GetRequiredService<Gate>();
    }

    /// <summary>Throws an <see cref="IOException"/> if the port is taken: of two that start together, one ends here.</summary>
    public static async Task<GameServer> Start(ServerOptions options, TimeProvider time, Action<string> log)
    {
        var server = new GameServer(options, time, log);
        try
        {
            if (options.WithStarterLevels) await new Levels(server.Database, time).AddStarters();
            await server.Listen();
            return server;
        }
        catch (IOException taken) when (options.Port == 0 && taken.InnerException is AddressInUseException) // the port is free for UDP only
        {
            await server.DisposeAsync();
            return await Start(options, time, log);
        }
        catch (Exception)
        {
            await server.DisposeAsync();
            throw;
        }
    }

    /// <summary>UDP first: who finds the web port open may count on both.</summary>
    async Task Listen()
    {
        door = new(gate, new(options.Listen, options.Port));
        Port = door.Port;
        app.Services.GetRequiredService<IOptions<KestrelServerOptions>>().Value.Listen(options.Listen, Port);
        await (cluster?.StartAmongOthers(app) ?? app.StartAsync());
        sweeper = time.CreateTimer(_ => Sweep(), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
    }

    void Sweep()
    {
        gate.Sweep();
        if (gate.ConnectionCount > 0) lastNeeded = time.GetTimestamp();
        if (time.GetElapsedTime(lastNeeded) > options.UntilIdle) app.Lifetime.StopApplication();
    }

    /// <summary>Until somebody asks it to end (Ctrl+C), or it has been idle for too long.</summary>
    public async Task Serve() =>
        await Task.Delay(Timeout.Infinite, app.Lifetime.ApplicationStopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);

    /// <summary>Requests under way are still answered.</summary>
    public async ValueTask DisposeAsync()
    {
        sweeper?.Dispose();
        door?.Dispose();
        if (app.Lifetime.ApplicationStarted.IsCancellationRequested) await app.StopAsync();
        await app.DisposeAsync();
        cluster?.Dispose();
        Database.Dispose();
    }

    /// <summary>This machine is not limited: it is the owner's game, or a proxy that speaks for all players.</summary>
    public static PartitionedRateLimiter<HttpContext> RateLimiter() => PartitionedRateLimiter.Create<HttpContext, IPAddress>(call =>
        call.Connection.RemoteIpAddress is { } from && Ration.CountsFor(from)
            ? RateLimitPartition.GetTokenBucketLimiter(from, _ => new()
            {
                TokenLimit = RequestBurst, TokensPerPeriod = RequestsASecond, ReplenishmentPeriod = TimeSpan.FromSeconds(1),
            })
            : RateLimitPartition.GetNoLimiter(IPAddress.Loopback));
}
