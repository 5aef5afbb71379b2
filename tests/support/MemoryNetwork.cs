using System.Net;
using Bravura.Protocol;
using Bravura.Server;

namespace Bravura.Tests;

/// <summary>The server's real rooms on simulated time, behind lines of a set quality. Each run of a test goes the same way.</summary>
public sealed class MemoryNetwork : TimeProvider
{
    const double ResendDelay = 100, SweepInterval = 1000; // ms

    readonly PriorityQueue<Action, (double Due, long Order)> underWay = new();
    readonly Random dice = new(1);
    double now, nextSweep;
    long sent;

    /// <summary>In ms, each way between a game and the server.</summary>
    public double Delay { get; set; } = 20;
    /// <summary>The share of packets lost each way. A reliable one is sent again, and holds up those behind it.</summary>
    public double Loss { get; set; }
    /// <summary>The address from which the next links come.</summary>
    public IPAddress From { get; set; } = IPAddress.Loopback;

    public Gate Gate { get; }
    /// <summary>What the server has logged.</summary>
    public List<string> Lines { get; } = [];
    /// <summary>All links so far, in the order of their making.</summary>
    public List<Link> Links { get; } = [];

    public MemoryNetwork() => Gate = new(this, new LocalDirectory(), Regions.Local, Lines.Add);

    public override long TimestampFrequency => 1000;
    public override long GetTimestamp() => (long)now;

    /// <summary>Fits <see cref="Netplay.Dial"/>. The address means nothing.</summary>
    public Link Dial(string address, int version)
    {
        var link = new Link(this, version);
        Links.Add(link);
        return link;
    }

    public void Advance(double ms)
    {
        double end = now + ms;
        while (underWay.TryPeek(out _, out var next) && next.Due <= end)
        {
            now = next.Due;
            underWay.Dequeue()();
        }
        now = end;
        if (now < nextSweep) return;
        nextSweep = now + SweepInterval;
        Gate.Sweep();
    }

    /// <summary>One direction of a link.</summary>
    sealed class Line(MemoryNetwork network)
    {
        double lastReliable;

        public void Carry(bool reliable, Action arrive)
        {
            double due = network.now + network.Delay;
            for (; network.dice.NextDouble() < network.Loss; due += ResendDelay)
                if (!reliable) return;
            if (reliable) lastReliable = due = Math.Max(due, lastReliable);
            network.underWay.Enqueue(arrive, (due, network.sent++));
        }
    }

    /// <summary>A test may also send over a game's link, to forge what the game never would.</summary>
    public sealed class Link : ILink
    {
        readonly Gate gate;
        readonly Line up, down;
        readonly FarEnd farEnd;
        readonly Queue<byte[]> arrived = [];
        bool over;

        public Link(MemoryNetwork network, int version)
        {
            (gate, up, down, farEnd) = (network.Gate, new(network), new(network), new(this, version, network.From));
            up.Carry(reliable: true, () => gate.Open(farEnd));
        }

        /// <summary>As in <see cref="RoomPlayer.UserId"/>.</summary>
        public string UserId => farEnd.UserId;
        /// <summary>Nothing gets through, either way, and neither end is told.</summary>
        public bool IsSilent { get; set; }
        public bool MeetsOtherEdition { get; set; }
        public bool Ended => over && arrived.Count == 0;

        public byte[]? Receive() => arrived.TryDequeue(out var packet) ? packet : null;
        public void Dispose() => up.Carry(reliable: true, () => gate.Close(farEnd));

        public void Send(ReadOnlySpan<byte> packet, bool reliable)
        {
            byte[] copy = packet.ToArray();
            if (!IsSilent) up.Carry(reliable, () => gate.Receive(farEnd, copy, reliable));
        }

        /// <summary>The connection is lost, and both ends notice.</summary>
        public void Break() => gate.Close(farEnd);

        sealed class FarEnd(Link link, int version, IPAddress from) : Connection(version, from)
        {
            public override void HangUp() => link.down.Carry(reliable: true, () => link.over = true);

            public override void Send(ReadOnlySpan<byte> packet, bool reliable)
            {
                byte[] copy = packet.ToArray();
                if (!link.IsSilent) link.down.Carry(reliable, () => link.arrived.Enqueue(copy));
            }
        }
    }
}
