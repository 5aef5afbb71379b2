using System.Net;
using LiteNetLib;

namespace Bravura.Server;

/// <summary>Leads games from a UDP port to the gate.</summary>
sealed class UdpDoor : IDisposable
{
    readonly LiteNetManager net;

    public UdpDoor(Gate gate, IPEndPoint at)
    {
        var listener = new EventBasedLiteNetListener();
        net = Udp.Manager(listener);
        listener.ConnectionRequestEvent += request =>
        {
            if (Udp.VersionOf(request) is not { } version || gate.IsFull) request.RejectForce();
            else if (request.Accept() is { } peer) gate.Open((Connection)(peer.Tag = new UdpConnection(peer, version)));
        };
        listener.NetworkReceiveEvent += (peer, data, how) =>
        {
            if (peer.Tag is Connection who) gate.Receive(who, data.GetRemainingBytes(), reliable: how != DeliveryMethod.Unreliable);
        };
        listener.PeerDisconnectedEvent += (peer, _) =>
        {
            // Not on this thread: it may hold a lock of the library, for which the gate is just waiting.
            if (peer.Tag is Connection who) Task.Run(() => gate.Close(who));
        };
        if (!net.Start(at.Address, IPAddress.IPv6Loopback, at.Port)) throw new IOException($"UDP port {at.Port} of {at.Address} is not free");
    }

    public int Port => net.LocalPort;

    /// <summary>Tells all games that it is over.</summary>
    public void Dispose() => net.Stop();

    sealed class UdpConnection(LiteNetPeer peer, int version) : Connection(version)
    {
        const int MostWaitingPackets = 20_000; // several whole maps

        public override bool IsClogged => peer.GetPacketsCountInReliableQueue(ordered: true) > MostWaitingPackets;
        public override void Send(ReadOnlySpan<byte> packet, bool reliable) => peer.Send(packet, reliable);
        public override void HangUp() => peer.Disconnect();
    }
}
