using System.Net;
using System.Net.Sockets;
using StackExchange.Redis;

namespace Bravura.Server;

/// <summary>
/// Tells in plain words how this server stands among the others. One that has lost its place ends: it would go on alone, with rooms
/// that nobody finds and numbers that exist twice.
/// </summary>
sealed class ClusterWatch(string redis, IPEndPoint silo, Action<string> log) : IFatalErrorHandler, IDisposable
{
    static readonly TimeSpan longStart = TimeSpan.FromSeconds(8);

    readonly ConfigurationOptions address = ConfigurationOptions.Parse(redis);
    readonly PeriodicTimer seconds = new(TimeSpan.FromSeconds(1));

    /// <summary>Throws an <see cref="IOException"/> if Redis or the others cannot be reached.</summary>
    public async Task StartAmongOthers(IHost server)
    {
        try
        {
            var line = await ConnectionMultiplexer.ConnectAsync(address);
            _ = Watch(line, await Count(line), server.Services.GetRequiredService<IHostApplicationLifetime>().ApplicationStopping);
        }
        catch (Exception e) when (e is RedisException or TimeoutException)
        {
            throw new IOException($"{Redis} is out of reach, or does not let this server in");
        }
        try
        {
            // Orleans would share the port with a server that still runs there, and have that one given up for dead.
            using (var probe = new Socket(silo.AddressFamily, SocketType.Stream, ProtocolType.Tcp)) probe.Bind(silo);
            var start = server.StartAsync();
            if (await Task.WhenAny(start, Task.Delay(longStart)) != start)
                log("Waiting for other servers that do not answer. If they have died, that takes up to two minutes");
            await start;
        }
        catch (Exception e) when (e is not IOException)
        {
            throw new IOException($"it cannot join the other servers as {silo} ({e.GetBaseException().Message})");
        }
    }

    /// <summary>Counts the seconds in Redis. If the count ever falls back, Redis has forgotten other things too.</summary>
    async Task Watch(ConnectionMultiplexer line, long count, CancellationToken stopping)
    {
        using var closing = line;
        bool answers = true;
        while (await seconds.WaitForNextTickAsync())
            try
            {
                long before = count;
                count = await Count(line);
                if (count <= before) End($"{Redis} has forgotten what it knew");
                if (!answers) log($"{Redis} answers again");
                answers = true;
            }
            catch (Exception e) when (e is RedisException or TimeoutException)
            {
                if (stopping.IsCancellationRequested) // an orderly end would wait for Redis, however long that takes
                {
                    log($"The server has stopped without telling the others, since {Redis} is out of reach");
                    Environment.Exit(1);
                }
                if (answers) log($"{Redis} is out of reach. Matches go on, but no new ones can meet");
                answers = false;
            }
    }

    Task<long> Count(ConnectionMultiplexer line) => line.GetDatabase().StringIncrementAsync($"bravura/seconds/{silo}");

    /// <summary>Not the whole setting, which may hold a password.</summary>
    string Redis => $"Redis at {string.Join(", ", address.EndPoints.Select(Format))}";
    static string Format(EndPoint at) => at is DnsEndPoint named ? $"{named.Host}:{named.Port}" : $"{at}";

    bool IFatalErrorHandler.IsUnexpected(Exception exception) => exception is not ThreadAbortException;

    void IFatalErrorHandler.OnFatalException(object? sender, string? context, Exception? exception) =>
        End(exception == null ? "the other servers have given it up for dead" : $"something went wrong ({exception.Message})");

    /// <summary>At once: an orderly leave needs the very place that is lost.</summary>
    void End(string why)
    {
        log($"This server has lost its place and ends, since {why}. Start it anew");
        Environment.Exit(1);
    }

    public void Dispose() => seconds.Dispose();
}
