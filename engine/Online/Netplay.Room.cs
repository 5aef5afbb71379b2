using Bravura.Protocol;

namespace Bravura.Engine;

// The room: getting in and out, its players, properties and events
public static partial class Netplay
{
    static readonly List<RoomPlayer> players = [];
    static readonly Dictionary<string, object?> properties = [];
    static readonly HashSet<string> setWhileAsking = []; // own properties that were set after the request had been sent
    static RoomRequest? asked;
    static bool madeRoom;

    public static bool InRoom { get; private set; }
    public static string? RoomName { get; private set; }
    /// <summary>Nobody can enter the room any more: its match has begun, or it is a listed one that was closed or has waited too long.</summary>
    public static bool IsRoomShut { get; private set; }
    /// <summary>This game's own player; a new one for each connection.</summary>
    public static RoomPlayer Me { get; private set; } = new();
    /// <summary>In the order of their numbers; empty outside a room.</summary>
    public static IReadOnlyList<RoomPlayer> Players => InRoom ? players : [];
    /// <summary>The player with the lowest number.</summary>
    public static RoomPlayer? Master => InRoom ? players[0] : null;
    public static bool IsMaster => Master == Me;

    /// <summary>True if this game has made the room. All its players and properties are known by now.</summary>
    public static event Action<bool>? Joined;
    public static event Action<Refusal>? Refused;
    public static event Action? Left;
    public static event Action<RoomPlayer>? Entered;
    /// <summary>When somebody goes, first his objects vanish, then the master changes if it was he, then he is reported gone.</summary>
    public static event Action<RoomPlayer>? Gone;
    public static event Action? MasterChanged;
    public static event Action<string>? RoomPropertyChanged;
    /// <summary>An event's code, its content, which may be anything, and its sender, for whom the server vouches.</summary>
    public static event Action<byte, object?[], RoomPlayer>? Heard;

    /// <summary>Without a name the server makes one up. Strangers can join a listed room; while one has free seats, another is refused.</summary>
    public static void Create(string name, int capacity, bool listed) => Ask(Op.Create, name, (byte)Math.Clamp(capacity, 1, Wire.MostPlayers), listed);
    public static void Join(string name) => Ask(Op.Join, name);
    public static void JoinRandom() => Ask(Op.JoinRandom, "");

    /// <summary>The game stays in the room until <see cref="Left"/>, but may ask for the next one at once.</summary>
    public static void Leave() => Send(Begin(Op.Leave));

    /// <summary>For the master. An open room takes no objects from guests. The first object that a room takes, whoever made it, closes it for good.</summary>
    public static void SetOpen(bool open) => Send(Begin(Op.SetOpen).Bool(open));

    public static RoomPlayer? PlayerWith(int number)
    {
        foreach (var player in players)
            if (player.Number == number) return player;
        return null;
    }

    // --- properties: own writes count here at once, without waiting for the server, or the second of two quick kills would be lost ---

    public static object? Get(string key) => InRoom ? properties.GetValueOrDefault(key) : null;

    /// <summary>For the master. Null removes the key. <see cref="Values"/> lists what may be sent.</summary>
    public static void Set(string key, object? value)
    {
        if (!IsMaster) return;
        Send(Begin(Op.Property).Short(Wire.TheRoom).Text(key).Block(Values.Encode(value)));
        Put(properties, key, value);
        reports.Enqueue(() => RoomPropertyChanged?.Invoke(key));
    }

    /// <summary>One's own, also before there is a room; the master may write anybody's.</summary>
    public static void Set(RoomPlayer whose, string key, object? value)
    {
        if (whose != Me && !IsMaster) return;
        if (InRoom) Send(Begin(Op.Property).Short((short)whose.Number).Text(key).Block(Values.Encode(value)));
        if (asked != null && whose == Me) setWhileAsking.Add(key);
        Put(whose.Properties, key, value);
    }

    static void Put(Dictionary<string, object?> table, string key, object? value)
    {
        if (value == null) table.Remove(key);
        else table[key] = value;
    }

    // --- events ---

    /// <summary>The numbers are those of the players for <see cref="To.Listed"/>. Outside a room nothing happens.</summary>
    public static void Raise(byte code, object?[] content, To to, bool reliable, params ReadOnlySpan<int> numbers)
    {
        if (!InRoom) return;
        var whole = Begin(Op.Event).Byte((byte)to).Count(numbers.Length);
        foreach (int number in numbers) whole.Short((short)number);
        Send(whole.Byte(code).List(content), reliable);
    }

    // --- getting in ---

    static void Ask(Op op, string name, byte capacity = 0, bool listed = false)
    {
        if (!IsConnected) return;
        detours = 1; // counts anew; 0 would mean that the region is still to be found
        Ask(new(op, name, capacity, listed, Me.Nickname, []));
    }

    static void Ask(RoomRequest request)
    {
        asked = request with { Properties = Me.Properties.ToDictionary(property => property.Key, property => Values.Encode(property.Value)) };
        setWhileAsking.Clear();
        Send(asked.Pack());
    }

    static void CompleteJoining()
    {
        players.Add(Me);
        (InRoom, asked) = (true, null);
        foreach (string key in setWhileAsking) Set(Me, key, Me[key]);
        Joined?.Invoke(madeRoom);
    }

    // --- what the server tells ---

    static void HearOfRoom(Op op, int number, PacketReader body)
    {
        var sender = InRoom ? PlayerWith(number) : null;
        switch (op)
        {
            case Op.Elsewhere when asked != null && !InRoom:
                string address = body.Text();
                asked = asked with { Op = asked.Op == Op.Create ? Op.Create : Op.Join, Name = body.Text() };
                MoveTo(address);
                break;
            case Op.Refused:
                var why = (Refusal)body.Short();
                if (why != Refusal.AlreadyInRoom || InRoom) asked = null; // else an earlier request is still under way
                Refused?.Invoke(why);
                break;
            case Op.Joined when !InRoom:
                Me.Number = number;
                RoomName = body.Text();
                madeRoom = body.Bool();
                break;
            case Op.Entered when !InRoom && number == Me.Number:
                CompleteJoining();
                break;
            case Op.Entered when sender == null:
                var player = new RoomPlayer { Number = number, UserId = body.Text(), Nickname = body.Text() };
                foreach (var (key, value) in body.Table()) Put(player.Properties, key, Values.Decode(value));
                players.Add(player);
                if (InRoom) Entered?.Invoke(player);
                break;
            case Op.Gone when sender is { IsLocal: false }:
                SeeOff(sender);
                break;
            case Op.Left:
                ForgetRoom();
                Left?.Invoke();
                break;
            case Op.Shut:
                IsRoomShut = true;
                break;
            case Op.Property:
                HearProperty(whose: body.Short(), key: body.Text(), value: Values.Decode(body.Block()));
                break;
            case Op.Event when sender != null:
                body.Byte(); // to whom
                for (int listed = body.Count(itemSize: 2); listed > 0; listed--) body.Short();
                Heard?.Invoke(body.Byte(), body.List(), sender);
                break;
            case Op.Spawn or Op.Destroy or Op.State or Op.Call when sender != null:
                HearOfObject(op, sender, id: body.Int(), body);
                break;
        }
    }

    static void HearProperty(int whose, string key, object? value)
    {
        if ((whose == Wire.TheRoom ? properties : PlayerWith(whose)?.Properties) is { } table) Put(table, key, value);
        if (whose == Wire.TheRoom && InRoom) RoomPropertyChanged?.Invoke(key);
    }

    static void SeeOff(RoomPlayer player)
    {
        bool wasMaster = player.IsMaster;
        players.Remove(player);
        DestroyObjects(view => view.Player == player);
        if (wasMaster) Tell(MasterChanged); // first, so that the new master can write who has gone
        Gone?.Invoke(player);
    }

    static void ForgetRoom()
    {
        // Before the objects are destroyed: by this, walls know that they must not explode
        InRoom = false;
        IsRoomShut = false;
        RoomName = null;
        made = 0;
        DestroyObjects(static _ => true);
        players.Clear();
        properties.Clear();
    }
}
