using System.Net;
using Bravura.Protocol;
using LiteNetLib;

namespace Bravura.Tests;

/// <summary>Strangers who use the transport by hand, at a real server.</summary>
public sealed class UdpDoorTests : IDisposable
{
    readonly TestServer server = new();
    readonly List<LiteNetManager> sockets = [];

    IPEndPoint Door => IPEndPoint.Parse(server.Address);

    public void Dispose()
    {
        sockets.ForEach(net => net.Stop());
        server.Dispose();
    }

    [Fact]
    public void A_knock_brings_only_a_short_token_which_lets_in_no_other_address()
    {
        long token = 0;
        foreach (string address in new[] { "127.0.0.1", "127.0.0.9" })
        {
            var (net, listener) = Socket(address);
            long shown = token;
            listener.PeerDisconnectedEvent += (_, end) => token = end.AdditionalData.GetLong();
            net.Connect(Door, new PacketWriter().Byte(Wire.Edition).Int(1).Long(shown).Written);
            Until(() => token != shown, net);
            Assert.InRange(net.Statistics.BytesReceived, 1, net.Statistics.BytesSent);
        }
        Assert.Empty(server.Lines);
    }

    [Fact]
    public void A_game_of_another_edition_is_told_the_servers_own()
    {
        byte[]? answer = null;
        var (net, listener) = Socket("127.0.0.1");
        listener.PeerDisconnectedEvent += (_, end) => answer = end.AdditionalData.GetRemainingBytes();
        net.Connect(Door, [Wire.Edition + 1, 0]);
        Until(() => answer != null, net);
        Assert.Equal(Wire.Edition, Assert.Single(answer!));
        Assert.InRange(net.Statistics.BytesReceived, 1, net.Statistics.BytesSent);
    }

    [Fact]
    public void One_address_holds_only_so_many_connections_and_others_still_get_in()
    {
        var crowd = Enumerable.Range(0, 140).Select(_ => Knock("127.0.0.9")).ToArray();
        Until(() => !server.Lines.IsEmpty && crowd.Sum(net => net.ConnectedPeersCount) >= 128, crowd);
        var other = Knock("127.0.0.10");
        Until(() => other.ConnectedPeersCount == 1, [other, .. crowd]);
        Assert.Equal(128, crowd.Sum(net => net.ConnectedPeersCount));
        Assert.StartsWith("127.0.0.9 is turned away", Assert.Single(server.Lines));
    }

    [Fact]
    public void Who_does_not_read_what_he_is_sent_is_cut_off_but_not_who_reads_the_same_amount()
    {
        int heard = 0;
        var (deaf, listening) = (Enter("127.0.0.9", Op.Create), Enter("127.0.0.10", Op.Join, hear: () => heard++));
        for (int round = 1; round <= 6; round++) // each stays within what one connection may send
        {
            var talker = Enter("127.0.0.1", Op.Join);
            var news = PacketWriter.For(Op.Event).Byte((byte)To.Others).Count(0).Raw(new byte[15_000]);
            for (int i = 0; i < 30; i++) talker.FirstPeer.Send(news.Written, reliable: true);
            Until(() => heard == 30 * round || KeepAlive(), talker, listening);
        }
        Until(() => server.Lines.Contains("127.0.0.9 is cut off: does not keep up") || KeepAlive(), listening);
        Assert.DoesNotContain(server.Lines, line => line.StartsWith("127.0.0.10"));

        bool KeepAlive()
        {
            foreach (var net in new[] { deaf, listening }) net.FirstPeer.Send([0], reliable: false);
            deaf.ManualUpdate(0);
            return false;
        }
    }

    LiteNetManager Enter(string address, Op how, Action? hear = null)
    {
        bool joined = false;
        var net = Knock(address, op =>
        {
            joined |= op == Op.Joined;
            if (op == Op.Event) hear?.Invoke();
        });
        Until(() => net.ConnectedPeersCount == 1, net);
        net.FirstPeer.Send(new RoomRequest(how, "room", Wire.MostPlayers, false, "", []).Pack().Written, reliable: true);
        Until(() => joined, net);
        return net;
    }

    LiteNetManager Knock(string address, Action<Op>? hear = null)
    {
        var (net, listener) = Socket(address);
        listener.NetworkReceiveEvent += (_, data, _) => hear?.Invoke((Op)data.GetByte());
        Udp.Knock(net, listener, Door, version: 1);
        return net;
    }

    (LiteNetManager, EventBasedLiteNetListener) Socket(string address)
    {
        var listener = new EventBasedLiteNetListener();
        var net = Udp.Manager(listener);
        (net.EnableStatistics, net.DisconnectTimeout, net.MaxConnectAttempts) = (true, 60_000, 1000);
        net.StartInManualMode(IPAddress.Parse(address), IPAddress.IPv6Loopback, port: 0);
        sockets.Add(net);
        return (net, listener);
    }

    /// <summary>Only these sockets hear and answer meanwhile.</summary>
    static void Until(Func<bool> done, params LiteNetManager[] awake)
    {
        for (int turns = 0; !done(); turns++)
        {
            Assert.True(turns < 3000, "It has not happened");
            Thread.Sleep(10);
            foreach (var net in awake)
            {
                net.PollEvents();
                net.ManualUpdate(10);
            }
        }
    }
}
