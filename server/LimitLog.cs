using System.Net;

namespace Bravura.Server;

/// <summary>Names whoever meets a limit: once an hour for each address and limit, however often he meets it. Any thread may call it.</summary>
public sealed class LimitLog(TimeProvider time, Action<string> log)
{
    readonly Lock one = new();
    readonly HashSet<(IPAddress, string)> named = [];
    long since = time.GetTimestamp();

    /// <summary>Writes "ADDRESS opens too many connections". Only for an address that cannot be forged, and with a fixed text.</summary>
    public void Name(IPAddress address, string what)
    {
        lock (one)
        {
            if (time.GetElapsedTime(since) > TimeSpan.FromHours(1))
            {
                named.Clear();
                since = time.GetTimestamp();
            }
            if (named.Add((address, what))) log($"{address} {what}");
        }
    }
}
