namespace Bravura.Server;

/// <summary>The rules of one room: who may say what, and who hears it. It puts things in order and passes them on; it knows no tank.</summary>
sealed class Room(RoomKey key, int capacity, bool listed, IDirectory directory)
{
    const int LastNumber = int.MaxValue >> Wire.MakerShift; // higher ones would not fit into the ids of objects
    const int LongestOffer = 120_000; // ms from the second player on; a public room that never starts would take all strangers for ever

    readonly List<Seat> seats = []; // by number; the first is the master
    readonly Dictionary<string, byte[]> properties = [];
    readonly Dictionary<int, int> owners = []; // of each object: a player's number, or the room
    readonly Dictionary<int, int> objectCounts = []; // of each owner
    int lastNumber;
    long? companySince;
    bool open = true;
    bool shut; // for good

    public RoomKey Key => key;
    public bool IsEmpty => seats.Count == 0;
    /// <summary>For strangers who ask for any room.</summary>
    public int PublicSeats => listed && Admits && !IsEmpty ? capacity - seats.Count : 0;

    bool Admits => open && !shut;
    Seat Master => seats[0];

    public void Enter(Connection who, RoomRequest request, long now)
    {
        if (!Admits || seats.Count >= capacity)
        {
            who.Refuse(Admits ? Refusal.Full : Refusal.Closed);
            return;
        }
        var seat = who.Seat = new(this, who, ++lastNumber, request);

        // In many packets: the whole room could exceed the largest. His own entry comes last and tells him that he has it all.
        who.Answer(PacketWriter.For(Op.Joined, seat.Number).Text(key.Name).Bool(IsEmpty));
        foreach (var other in seats) who.Answer(other.Introduction());
        foreach (var (name, value) in properties) who.Answer(PacketWriter.For(Op.Property).Short(Wire.TheRoom).Text(name).Block(value));
        seats.Add(seat);
        Tell(seat.Introduction().Written);
        if (seats.Count > 1) companySince ??= now;
        if (lastNumber == LastNumber) Shut();
    }

    public void ShutIfStale(long now)
    {
        if (listed && now - companySince >= LongestOffer) Shut();
    }

    /// <summary>Who is master now and which objects vanish, each game works out by itself.</summary>
    public void Remove(Seat seat)
    {
        seats.Remove(seat);
        seat.Connection.Seat = null;
        foreach (var (id, owner) in owners)
            if (owner == seat.Number) owners.Remove(id);
        objectCounts.Remove(seat.Number);
        Tell(PacketWriter.For(Op.Gone, seat.Number).Written);
        Advertise();
    }

    /// <summary>What the sender has no right to is dropped. False if he has broken a limit.</summary>
    public bool Handle(Seat from, byte[] packet, bool reliable)
    {
        Wire.Sign(packet, from.Number);
        var body = Wire.BodyOf(packet);
        switch (Wire.OpOf(packet))
        {
            case Op.State when Controls(from, body.Int()):
                Tell(packet, but: from, reliable);
                break;
            case Op.Event:
                PassEvent(from, packet, body, reliable);
                break;
            case Op.Call when owners.TryGetValue(body.Int(), out int owner):
                (SeatOf(owner) ?? Master).Connection.Send(packet, reliable: true);
                break;
            case Op.Property:
                return SetProperty(from, packet, whose: body.Short(), name: body.Text(), value: body.Block());
            case Op.Spawn when AddObject(from, id: body.Int(), ofRoom: body.Bool()):
                Tell(packet, but: from);
                break;
            case Op.Destroy when body.Int() is var id && Controls(from, id):
                objectCounts[owners[id]]--;
                owners.Remove(id);
                Tell(packet, but: from);
                break;
            case Op.SetOpen when from == Master:
                open = body.Bool();
                if (listed && !open) Shut();
                break;
        }
        return true;
    }

    void PassEvent(Seat from, byte[] packet, PacketReader body, bool reliable)
    {
        var to = (To)body.Byte();
        Span<short> numbers = stackalloc short[Math.Min(body.Count(itemSize: 2), Wire.MostPlayers)];
        foreach (ref short number in numbers) number = body.Short();
        foreach (var seat in seats)
        {
            bool hears = to switch
            {
                To.Others => seat != from,
                To.All => true,
                To.Master => seat == Master,
                To.Listed => numbers.Contains((short)seat.Number),
                _ => false,
            };
            if (hears) seat.Connection.Send(packet, reliable);
        }
    }

    bool SetProperty(Seat from, byte[] packet, int whose, string name, byte[] value)
    {
        var table = whose == Wire.TheRoom ? properties : SeatOf(whose)?.Properties;
        if (table == null || from != Master && whose != from.Number) return true;

        if (!(whose == Wire.TheRoom ? FitsRoom(name, value) : Wire.FitsPlayer(name, value))) return false;
        if (value.Length == 0) table.Remove(name);
        else if (table.Count < Wire.MostKeys || table.ContainsKey(name)) table[name] = value;
        else return from == Master && whose != from.Number && whose != Wire.TheRoom; // not his fault that another's table is full
        Tell(packet, but: from);
        return true;
    }

    bool FitsRoom(string name, byte[] value) =>
        name.Length <= Wire.LongestKey &&
        value.Length + properties.Sum(other => other.Key == name ? 0 : other.Value.Length) <= Wire.LargestRoomValues;

    /// <summary>A guest may be the first to start, but only when the master has closed the room: else any guest could close it.</summary>
    bool AddObject(Seat maker, int id, bool ofRoom)
    {
        bool isGuest = maker != Master;
        if (id >> Wire.MakerShift != maker.Number || isGuest && (ofRoom || open)) return false;
        int owner = ofRoom ? Wire.TheRoom : maker.Number, count = objectCounts.GetValueOrDefault(owner);
        if (count >= (isGuest ? Wire.MostObjectsOfGuest : Wire.MostObjects) || !owners.TryAdd(id, owner)) return false;
        objectCounts[owner] = count + 1;
        open = false;
        Shut(); // objects are not replayed to latecomers
        return true;
    }

    bool Controls(Seat seat, int id) => owners.TryGetValue(id, out int owner) && (owner == Wire.TheRoom ? seat == Master : owner == seat.Number);

    Seat? SeatOf(int number) => seats.Find(seat => seat.Number == number);

    void Tell(ReadOnlySpan<byte> packet, Seat? but = null, bool reliable = true)
    {
        foreach (var seat in seats)
            if (seat != but) seat.Connection.Send(packet, reliable);
    }

    void Shut()
    {
        if (shut) return;
        shut = true;
        Advertise();
        Tell(PacketWriter.For(Op.Shut).Written);
    }

    void Advertise()
    {
        if (listed) directory.Offer(key, PublicSeats);
    }
}
