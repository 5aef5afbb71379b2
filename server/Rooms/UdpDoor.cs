using System.Net;
using System.Security.Cryptography;
using System.Text;
using LiteNetLib;

namespace Bravura.Server;

/// <summary>Leads games from a UDP port to the gate.</summary>
sealed class UdpDoor : IDisposable
{
    const int TokenLife = 60_000; // ms

    readonly LiteNetManager net;
    readonly byte[] secret = RandomNumberGenerator.GetBytes(32);

    public UdpDoor(Gate gate, IPEndPoint at)
    {
        var listener = new EventBasedLiteNetListener();
        net = Udp.Manager(listener);
        listener.ConnectionRequestEvent += request =>
        {
            var from = request.RemoteEndPoint;
            long token = TokenFor(from);
            byte[] knock = request.Data.GetRemainingBytes();
            // What a stranger gets is shorter than his knock: nobody can flood a forged address through us.
            if (Udp.GreetingOf(knock) is not { } greeting) request.RejectForce(Udp.AnswerToStranger(knock));
            else if (greeting.Token != token) request.RejectForce(new PacketWriter().Long(token).Written);
            else if (!gate.Admits(from.Address, HeldBy(from.Address))) request.RejectForce();
            else if (request.Accept() is { } peer) gate.Open((Connection)(peer.Tag = new UdpConnection(peer, greeting.Version)));
        };
        listener.DeliveryEvent += (peer, size) => ((UdpConnection)peer.Tag).Delivered((int)size);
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

    /// <summary>A game that sends it back proves that it receives at this address. Computed anew each time, so that nothing is stored for strangers.</summary>
    long TokenFor(IPEndPoint address) =>
        BitConverter.ToInt64(HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes($"{address} {Environment.TickCount64 / TokenLife}")));

    /// <summary>Also those that have ended: the library keeps them and their packets for some seconds, or as long as the other end talks.</summary>
    int HeldBy(IPAddress address) => net.Count(peer => peer.Address.Equals(address));

    sealed class UdpConnection(LiteNetPeer peer, int version) : Connection(version, peer.Address)
    {
        const int MostWaiting = 2_000_000; // bytes; more than a whole map and all that two room mates may send at once

        int waiting;

        public void Delivered(int size) => Interlocked.Add(ref waiting, -size);
        public override void HangUp() => peer.Disconnect();

        public override void Send(ReadOnlySpan<byte> packet, bool reliable)
        {
            var how = peer.MethodFor(packet, reliable);
            int size = packet.Length + Gate.CostOfAPacket;
            if (how == DeliveryMethod.Unreliable) peer.Send(packet, how); // sent within milliseconds and then forgotten, so it never piles up
            else if (IsClogged || Interlocked.Add(ref waiting, size) > MostWaiting) IsClogged = true;
            else peer.SendWithDeliveryEvent(packet, how, size);
        }
    }
}
