using LiteNetLib;

namespace Bravura.Protocol;

/// <summary>How both ends use the transport.</summary>
public static class Udp
{
    const int Beat = 5; // ms; packets leave only at this beat
    const int ResendDelay = 100; // ms; the library's own rule waits a second and more on a line that loses packets
    const int MostFragments = 20; // enough for the largest packet

    static Udp() => NetDebug.Logger = new Silence(); // else any stranger's datagram could write to the console

    /// <summary>The listener is called on the library's threads.</summary>
    public static LiteNetManager Manager(EventBasedLiteNetListener listener)
    {
        listener.PeerConnectedEvent += peer => (peer.ResendFixedDelay, peer.ResendRttMultiplier) = (ResendDelay, 0);
        return new(listener)
        {
            AutoRecycle = true, UnsyncedEvents = true, IPv6Enabled = false, UseNativeSockets = true,
            MaxFragmentsCount = MostFragments, UpdateTime = Beat,
        };
    }

    /// <summary>What a game says when it knocks.</summary>
    public static byte[] Greeting(int version) => new PacketWriter().Byte(Wire.Edition).Int(version).ToArray();

    /// <summary>None if it is not a game of this edition that knocks.</summary>
    public static int? VersionOf(LiteConnectionRequest request) =>
        request.Data.GetRemainingBytes() is [Wire.Edition, _, _, _, _] greeting ? new PacketReader(greeting, 1, greeting.Length).Int() : null;

    /// <summary>An unreliable packet must fit one datagram: a larger one goes reliably.</summary>
    public static void Send(this LiteNetPeer peer, ReadOnlySpan<byte> packet, bool reliable)
    {
        reliable |= packet.Length > peer.GetMaxSinglePacketSize(DeliveryMethod.Unreliable);
        peer.Send(packet, reliable ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);
    }

    sealed class Silence : INetLogger
    {
        public void WriteNet(NetLogLevel level, string text, params object[] arguments) { }
    }
}
