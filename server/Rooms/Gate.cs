using System.Net;

namespace Bravura.Server;

/// <summary>
/// The connections and rooms of this server: who is where, and how much each may send. It has no socket, thread or timer, so that
/// tests can run it on simulated time. Any thread may call it.
/// </summary>
public sealed class Gate(TimeProvider time, IDirectory directory, Regions regions, Action<string> log)
{
    internal const int CostOfAPacket = 100; // bytes
    const int MostConnections = 10_000, MostOfOneAddress = 128; // a class behind one router, all changing rooms at once
    const double BytesASecond = 64_000, Burst = 512_000; // the master sends a whole map at once
    const int LongestDetour = 15_000; // ms, for a player whom another server has sent here

    readonly Lock one = new();
    readonly HashSet<Connection> connections = [];
    readonly Dictionary<RoomKey, Room> rooms = [];
    readonly Ration tries = new(time, most: 100, growsBackIn: TimeSpan.FromMinutes(5)); // of rooms' names, which are secrets
    readonly Dictionary<(IPAddress, RoomKey), long> expectedUntil = [];
    readonly LimitLog limits = new(time, log);
    readonly long started = time.GetTimestamp();
    int loggedRooms;

    public int ConnectionCount { get { lock (one) return connections.Count; } }
    public bool HasRooms { get { lock (one) return rooms.Count > 0; } }
    public bool Has(RoomKey room) { lock (one) return rooms.ContainsKey(room); }

    long Now => (long)time.GetElapsedTime(started).TotalMilliseconds;

    /// <summary>May an address that holds so many connections have one more?</summary>
    public bool Admits(IPAddress address, int held)
    {
        if (held >= MostOfOneAddress && Ration.CountsFor(address)) limits.Name(address, "is turned away: holds too many connections");
        else if (ConnectionCount >= MostConnections) limits.Name(address, "is turned away: the server is full");
        else return true;
        return false;
    }

    /// <summary>Another server sends a player from this address here. He has asked there already, so asking again here is not counted as a try.</summary>
    public void Expect(IPAddress address, RoomKey room)
    {
        lock (one) expectedUntil[(address, room)] = Now + LongestDetour;
    }

    public void Open(Connection who)
    {
        lock (one)
        {
            connections.Add(who);
            who.IsOpen = true;
            who.LastHeard = Now;
            who.Credit = Burst;
            var welcome = PacketWriter.For(Op.Welcome).Text(who.UserId).Long(Now).Text(regions.Own).Count(regions.Others.Count);
            foreach (var (code, address) in regions.Others) welcome.Text(code).Text(address);
            who.Answer(welcome);
        }
    }

    public void Close(Connection who)
    {
        lock (one)
        {
            if (!connections.Remove(who)) return;
            who.IsOpen = false;
            Unseat(who);
            who.HangUp();
        }
    }

    /// <summary>About once a second.</summary>
    public void Sweep()
    {
        lock (one)
        {
            foreach (var who in connections.ToArray())
                if (Now - who.LastHeard > Wire.LongestSilence) CutOff(who, "has fallen silent"); // a frozen master would freeze the match
                else if (who.IsClogged) CutOff(who, "does not keep up");

            foreach (var (visit, until) in expectedUntil)
                if (Now > until) expectedUntil.Remove(visit);

            foreach (var room in rooms.Values)
            {
                room.ShutIfStale(Now);
                // The lobby may have been lost with another server, or have counted somebody who never came.
                if (room.PublicSeats > 0) directory.Offer(room.Key, room.PublicSeats);
            }

            // Not a line for each room: anybody can make thousands in a second.
            if (rooms.Count != loggedRooms) log($"Rooms now: {loggedRooms = rooms.Count}");
        }
    }

    /// <summary>The gate writes into the packet: do not use it again.</summary>
    public void Receive(Connection who, byte[] packet, bool reliable)
    {
        lock (one)
        {
            if (!who.IsOpen) return;
            long now = Now;
            who.Credit = Math.Min(Burst, who.Credit + (now - who.LastHeard) * BytesASecond / 1000) - packet.Length - CostOfAPacket;
            who.LastHeard = now;
            try
            {
                if (who.Credit < 0 || packet.Length > Wire.LargestPacket) CutOff(who, "sends too much");
                else if (packet.Length >= Wire.Header) Handle(who, packet, reliable);
            }
            catch (InvalidDataException)
            {
                if (Wire.OpOf(packet) is Op.Create or Op.Join or Op.JoinRandom) who.Refuse(Refusal.BadRequest); // he waits for an answer
            }
        }
    }

    void Handle(Connection who, byte[] packet, bool reliable)
    {
        switch (Wire.OpOf(packet))
        {
            case Op.Ping:
                who.Send(PacketWriter.For(Op.Ping).Long(Wire.BodyOf(packet).Long()).Long(Now).Written, reliable: false);
                break;
            case Op.Create or Op.Join or Op.JoinRandom:
                var request = RoomRequest.Unpack(packet);
                if (who.Seat != null || who.IsAsking) who.Refuse(Refusal.AlreadyInRoom);
                else if (!request.KeepsLimits) who.Refuse(Refusal.BadRequest);
                else if (!MayTry(who, request)) who.Refuse(Refusal.TooManyTries);
                else _ = FindRoom(who, request);
                break;
            case Op.Leave when who.Seat != null:
                Unseat(who);
                who.Answer(PacketWriter.For(Op.Left));
                break;
            case Op.Goodbye:
                Close(who);
                break;
            default:
                if (who.Seat is { } seat && !seat.Room.Handle(seat, packet, reliable)) CutOff(who, "sets too many or too large properties");
                break;
        }
    }

    /// <summary>Making a room by name counts too: it tells whether the name is taken.</summary>
    bool MayTry(Connection who, RoomRequest request)
    {
        if (request is { Op: Op.JoinRandom } or { Op: Op.Create, Name: "" }) return true;
        var room = new RoomKey(who.Version, request.Name);
        if (expectedUntil.ContainsKey((who.Address, room))) return true;
        if (!tries.Take(who.Address))
        {
            limits.Name(who.Address, "must wait: tries too many room numbers");
            return false;
        }
        if (request.Op == Op.Join && rooms.ContainsKey(room)) tries.Take(who.Address, -1); // he knew it: a class may crowd before a full one
        return true;
    }

    async Task FindRoom(Connection who, RoomRequest request)
    {
        who.IsAsking = true;
        try
        {
            string? name = request.Op == Op.JoinRandom ? await directory.TakeSeat(who.Version)
                : request is { Op: Op.Create, Name: "" } ? Guid.NewGuid().ToString("N")
                : request.Name;
            var key = new RoomKey(who.Version, name ?? "");
            string? elsewhere = name == null ? null : await directory.Elsewhere(key, who.Address);
            bool isSecond = elsewhere == null && request is { Op: Op.Create, Listed: true } && !await directory.MayOpen(key, request.Capacity - 1);
            lock (one)
            {
                who.IsAsking = false;
                if (name == null) who.Refuse(Refusal.NoOpenRoom);
                else if (isSecond) who.Refuse(Refusal.OpenRoomExists);
                else if (elsewhere != null) who.Answer(PacketWriter.For(Op.Elsewhere).Text(elsewhere).Text(name));
                else Seat(who, key, request);
            }
        }
        catch (Exception e)
        {
            CutOff(who, $"cannot be seated{(who.IsAsking ? ", since the other servers are out of reach" : "")} ({e.GetType().Name})");
        }
    }

    void Seat(Connection who, RoomKey key, RoomRequest request)
    {
        var room = rooms.GetValueOrDefault(key);
        if (who.IsOpen) // he may have gone while the directory was asked
        {
            if (request.Op != Op.Create && room == null) who.Refuse(Refusal.NoSuchRoom);
            else if (request.Op == Op.Create && room != null) who.Refuse(Refusal.NameTaken);
            else (room ??= rooms[key] = new(key, request.Capacity, request.Listed, directory)).Enter(who, request, Now);
        }
        directory.Offer(key, room?.PublicSeats ?? 0); // the lobby has counted seats in advance; these are the real ones
    }

    void Unseat(Connection who)
    {
        if (who.Seat is not { Room: var room } seat) return;
        room.Remove(seat);
        if (room.IsEmpty) rooms.Remove(room.Key);
    }

    void CutOff(Connection who, string why)
    {
        limits.Name(who.Address, $"is cut off: {why}");
        Close(who);
    }
}
