using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;

namespace Bravura.Protocol;

/// <summary>The real link. Looking up the name, connecting and closing all take time, so they happen on a thread of its own.</summary>
public sealed class UdpLink : ILink
{
    /// <summary>How long a closing link stays for its last reliable packets, such as a match's final score.</summary>
    static readonly TimeSpan linger = TimeSpan.FromSeconds(1);

    readonly ConcurrentQueue<byte[]> arrived = new();
    readonly TaskCompletionSource over = new(), disposed = new();
    readonly Thread thread;
    volatile LiteNetPeer? peer;

    /// <summary>Connects to "HOST" or "HOST:PORT", as soon as the given task has ended.</summary>
    public UdpLink(string address, int version, Task? first = null)
    {
        thread = new(() => Live(address, version, first ?? Task.CompletedTask)) { IsBackground = true, Name = "Link" };
        thread.Start();
    }

    public bool MeetsOtherEdition { get; private set; }
    public bool Ended => over.Task.IsCompleted && arrived.IsEmpty;
    public void Send(ReadOnlySpan<byte> packet, bool reliable) => peer?.Send(packet, reliable);
    public byte[]? Receive() => arrived.TryDequeue(out var packet) ? packet : null;

    public void Dispose()
    {
        if (disposed.TrySetResult()) new Thread(() => thread.Join(linger)).Start(); // not a background thread: the program ends only after it
    }

    void Live(string address, int version, Task first)
    {
        var listener = new EventBasedLiteNetListener();
        var net = Udp.Manager(listener);
        listener.ConnectionRequestEvent += request => request.RejectForce();
        listener.NetworkReceiveEvent += (from, data, _) =>
        {
            peer = from; // the server speaks first
            arrived.Enqueue(data.GetRemainingBytes());
        };
        if (Task.WaitAny(disposed.Task, first) == 1 && Find(address) is { } server && net.Start())
        {
            Udp.Knock(net, listener, server, version, ended: otherEdition =>
            {
                MeetsOtherEdition = otherEdition;
                over.TrySetResult();
            });
            Task.WaitAny(over.Task, disposed.Task);
            if (peer != null) over.Task.Wait(linger);
            net.Stop();
        }
        over.TrySetResult();
    }

    static IPEndPoint? Find(string address)
    {
        try
        {
            var server = new Uri($"udp://{address}");
            var found = Dns.GetHostAddresses(server.IdnHost, AddressFamily.InterNetwork);
            return found.Length == 0 ? null : new(found[0], server.Port > 0 ? server.Port : Wire.Port);
        }
        catch (Exception e) when (e is UriFormatException or SocketException or ArgumentException)
        {
            return null;
        }
    }
}
