using System.Net;
using LiteNetLib;

namespace Bravura.Protocol;

/// <summary>How both ends use the transport.</summary>
public static class Udp
{
    const int Beat = 5; // ms; packets leave only at this beat
    const int ResendDelay = 100; // ms; the library's own rule waits a second and more on a line that loses packets
    const int MostFragments = 20; // enough for the largest packet
    const int GreetingSize = 13, TokenSize = 8, EditionSize = 1; // bytes
    const int MostKnocks = 3; // a token may run out just as it is shown

    static Udp() => NetDebug.Logger = new Silence(); // else any stranger's datagram could write to the console

    /// <summary>The listener is called on the library's threads.</summary>
    public static LiteNetManager Manager(EventBasedLiteNetListener listener)
    {
        listener.PeerConnectedEvent += peer => (peer.ResendFixedDelay, peer.ResendRttMultiplier) = (ResendDelay, 0);
        return new(listener) // without UseNativeSockets: after a halt, as on a laptop that sleeps, those would hear nobody
        {
            AutoRecycle = true, UnsyncedEvents = true, UnsyncedDeliveryEvent = true, IPv6Enabled = false, DisconnectTimeout = Wire.LongestSilence,
            MaxFragmentsCount = MostFragments, UpdateTime = Beat,
        };
    }

    /// <summary>
    /// Connects to a server. The server refuses the first knock with a token, and lets in who knocks again with that token: so it knows
    /// that the sender's address is not forged.
    /// </summary>
    /// <param name="ended">When the connection is over, or none has come about. True if the server is of another edition.</param>
    public static void Knock(LiteNetManager net, EventBasedLiteNetListener listener, IPEndPoint server, int version, Action<bool>? ended = null)
    {
        int knocks = 0;
        listener.PeerDisconnectedEvent += (_, end) =>
        {
            int answer = end.Reason == DisconnectReason.ConnectionRejected ? end.AdditionalData.AvailableBytes : 0;
            if (answer == TokenSize && ++knocks < MostKnocks && net.IsRunning) Greet(end.AdditionalData.GetLong());
            else ended?.Invoke(answer == EditionSize);
        };
        Greet(token: 0);

        void Greet(long token) => net.Connect(server, new PacketWriter().Byte(Wire.Edition).Int(version).Long(token).Written);
    }

    /// <summary>None if it is not a game of this edition that knocks.</summary>
    public static (int Version, long Token)? GreetingOf(byte[] knock)
    {
        if (knock is not ([Wire.Edition, ..] and { Length: GreetingSize })) return null;
        var greeting = new PacketReader(knock, 1, knock.Length);
        return (greeting.Int(), greeting.Long());
    }

    /// <summary>A game of another edition is told ours. Shorter than any knock, so that nobody can flood a forged address with answers.</summary>
    public static byte[] AnswerToStranger(byte[] knock) => knock is [not Wire.Edition, ..] ? [Wire.Edition] : [];

    /// <summary>An unreliable packet must fit one datagram: a larger one goes reliably.</summary>
    public static DeliveryMethod MethodFor(this LiteNetPeer peer, ReadOnlySpan<byte> packet, bool reliable) =>
        reliable || packet.Length > peer.GetMaxSinglePacketSize(DeliveryMethod.Unreliable) ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable;

    public static void Send(this LiteNetPeer peer, ReadOnlySpan<byte> packet, bool reliable) => peer.Send(packet, peer.MethodFor(packet, reliable));

    sealed class Silence : INetLogger
    {
        public void WriteNet(NetLogLevel level, string text, params object[] arguments) { }
    }
}
