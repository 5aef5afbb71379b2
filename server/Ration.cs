using System.Net;

namespace Bravura.Server;

/// <summary>How much one address may have of something: the most at once, which then grows back evenly. Any thread may call it.</summary>
public sealed class Ration(TimeProvider time, double most, TimeSpan growsBackIn)
{
    readonly Lock one = new();
    readonly Dictionary<IPAddress, TimeSpan> wholeAt = []; // when an address will have the most again
    readonly long started = time.GetTimestamp();
    int tidyAt;

    /// <summary>All but 127.0.0.1 and ::1, which are the owner's game, or a proxy that speaks for all players.</summary>
    public static bool CountsFor(IPAddress address) =>
        !(address.Equals(IPAddress.Loopback) || address.Equals(IPAddress.IPv6Loopback) || address.Equals(IPAddress.Loopback.MapToIPv6()));

    /// <summary>False, and nothing is taken, if the address has less left.</summary>
    public bool Take(IPAddress address, double amount = 1)
    {
        if (!CountsFor(address)) return true;
        lock (one)
        {
            var now = time.GetElapsedTime(started);
            if (wholeAt.Count >= tidyAt) Tidy(now);
            var then = (wholeAt.TryGetValue(address, out var whole) && whole > now ? whole : now) + growsBackIn * (amount / most);
            if (then > now + growsBackIn) return false;
            wholeAt[address] = then;
            return true;
        }
    }

    void Tidy(TimeSpan now)
    {
        foreach (var (address, whole) in wholeAt)
            if (whole <= now) wholeAt.Remove(address);
        tidyAt = 2 * wholeAt.Count + 100;
    }
}
