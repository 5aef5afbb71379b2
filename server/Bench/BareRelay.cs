using System.Net;
using LiteNetLib;

namespace Bravura.Server;

/// <summary>What our rooms are measured against: the same transport, passing each packet on unread to all others of its version.</summary>
static class BareRelay
{
    public static void Run()
    {
        var groups = new Dictionary<int, List<LiteNetPeer>>();
        var listener = new EventBasedLiteNetListener();
        var net = Udp.Manager(listener);
        listener.ConnectionRequestEvent += request =>
        {
            int version = Udp.GreetingOf(request.Data.GetRemainingBytes())?.Version ?? 0;
            groups.TryAdd(version, []);
            var peer = request.Accept();
            groups[version].Add(peer);
            peer.Tag = groups[version];
        };
        listener.NetworkReceiveEvent += (from, data, how) =>
        {
            foreach (var peer in (List<LiteNetPeer>)from.Tag)
                if (peer != from) peer.Send(data.GetRemainingBytesSpan(), how);
        };
        net.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, port: 0);
        Console.WriteLine($"{ServerProcess.Ready}{IPAddress.Loopback}:{net.LocalPort}");
        Thread.Sleep(Bench.LongestRun);
        net.Stop();
    }
}
