using System.Diagnostics;
using System.Net;
using LiteNetLib;

namespace Bravura.Server;

/// <summary>Many players on one thread, each with a socket of his own, who send the state of a tank ten times a second.</summary>
sealed class Crowd(string address, int rooms, int playersARoom, bool bare) : IDisposable
{
    const int StateSize = 56; // bytes
    static readonly TimeSpan interval = TimeSpan.FromMilliseconds(100);

    sealed class Player(LiteNetManager net)
    {
        public LiteNetManager Net => net;
        public int Number;
        public bool IsRoomShut;
        public TimeSpan NextState;
    }

    readonly List<Player> players = [];
    readonly PacketWriter packet = new();
    readonly Stopwatch clock = Stopwatch.StartNew();
    TimeSpan lastTurn;

    /// <summary>Of each state that has arrived, in ms.</summary>
    public List<double> Delays { get; } = [];
    public int Expected { get; private set; }

    /// <summary>The bare relay tells rooms apart by version alone. So each room has its own, which no crowd of another size uses.</summary>
    public void Gather()
    {
        for (int seat = 0; seat < playersARoom; seat++)
        {
            var next = Enumerable.Range(0, rooms).Select(Connect).ToList();
            TurnUntil(() => next.All(player => player.Net.ConnectedPeersCount == 1));
            if (bare) continue;
            var request = new RoomRequest(seat == 0 ? Op.Create : Op.Join, "bench", (byte)playersARoom, Listed: false, "Player", []);
            foreach (var player in next) player.Net.FirstPeer.Send(request.Pack().Written, reliable: true);
            TurnUntil(() => next.All(player => player.Number > 0));
        }
        if (bare) return;
        foreach (var master in players.Take(rooms)) master.Net.FirstPeer.Send(packet.Begin(Op.SetOpen).Bool(false).Written, reliable: true);
        players.Take(rooms).ToList().ForEach(SpawnTank);
        TurnUntil(() => players.All(player => player.IsRoomShut)); // until then the guests' tanks would be dropped
        players.Skip(rooms).ToList().ForEach(SpawnTank);
    }

    void SpawnTank(Player player) => player.Net.FirstPeer.Send(packet.Begin(Op.Spawn).Int(TankOf(player)).Bool(false).Written, reliable: true);

    public void Play(TimeSpan length)
    {
        var start = clock.Elapsed;
        Delays.Clear();
        Expected = 0;
        for (int i = 0; i < players.Count; i++) players[i].NextState = start + interval * i / players.Count;
        while (clock.Elapsed < start + length) Turn(sending: true);
        while (clock.Elapsed < start + length + interval * 3) Turn(sending: false);
    }

    Player Connect(int room)
    {
        var listener = new EventBasedLiteNetListener();
        var player = new Player(Udp.Manager(listener));
        listener.NetworkReceiveEvent += (_, data, _) => Hear(player, data.GetRemainingBytes());
        player.Net.StartInManualMode(IPAddress.Loopback, IPAddress.IPv6Loopback, port: 0);
        Udp.Knock(player.Net, listener, IPEndPoint.Parse(address), version: rooms * rooms + room);
        players.Add(player);
        return player;
    }

    void Hear(Player player, byte[] heard)
    {
        if (Wire.OpOf(heard) == Op.Joined) player.Number = Wire.SenderOf(heard);
        if (Wire.OpOf(heard) == Op.Shut) player.IsRoomShut = true;
        if (Wire.OpOf(heard) != Op.State) return;
        var body = Wire.BodyOf(heard);
        body.Int();
        Delays.Add((clock.Elapsed - new TimeSpan(body.Long())).TotalMilliseconds);
    }

    void TurnUntil(Func<bool> done)
    {
        while (!done())
        {
            if (clock.Elapsed > Bench.LongestRun) throw new IOException("The bench's players do not get into their rooms");
            Turn(sending: false);
        }
    }

    void Turn(bool sending)
    {
        var now = clock.Elapsed;
        foreach (var player in players)
        {
            if (sending && player.NextState <= now) SendState(player);
            player.Net.PollEvents();
            player.Net.ManualUpdate((float)(now - lastTurn).TotalMilliseconds);
        }
        lastTurn = now;
        Thread.Sleep(1);
    }

    void SendState(Player player)
    {
        player.NextState += interval;
        Expected += playersARoom - 1;
        packet.Begin(Op.State).Int(TankOf(player)).Long(clock.Elapsed.Ticks);
        player.Net.FirstPeer?.Send(packet.Raw(stackalloc byte[StateSize - packet.Written.Length]).Written, reliable: false);
    }

    static int TankOf(Player player) => player.Number << Wire.MakerShift;

    public void Dispose() => players.ForEach(player => player.Net.Stop());
}
