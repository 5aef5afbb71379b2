using Bravura.Protocol;

namespace Bravura.Engine;

/// <summary>
/// This game's connection to the rooms of a server. It outlives scenes. Its events are raised at the start of a frame, never
/// inside a call of its methods; what was sent reliably arrives in the order in which the room handled it.
/// </summary>
public static partial class Netplay
{
    const int FramesBetweenPings = 30, FramesBetweenStates = 6;
    const int MostDetours = 4; // else servers that name each other could send a player in circles

    /// <summary>Makes a link to an address for a version; none if there is nothing to reach. Tests put in their own.</summary>
    public static Func<string, int, ILink?> Dial { get; set; } = OverUdp;

    /// <summary>The server has let this game in. It may be in a room or not.</summary>
    public static bool IsConnected { get; private set; }
    /// <summary>The last server that was asked is of another edition: it or this game must be updated.</summary>
    public static bool ServerDiffers { get; private set; }
    /// <summary>The region's code while connected.</summary>
    public static string Region { get; private set; } = "";
    /// <summary>The codes of all regions, in alphabetical order. Empty before the first connection.</summary>
    public static IReadOnlyList<string> Regions { get; private set; } = [];

    /// <summary>This game's clock. All times are in ms.</summary>
    public static long Now => (long)Clock.Elapsed.TotalMilliseconds;
    /// <summary>A clock on which all games of a room agree, as well as they can.</summary>
    public static long ServerTime => Now + serverAhead;
    public static long RoundTrip { get; private set; }
    /// <summary>When anything last came from the server.</summary>
    public static long LastReceipt { get; private set; }
    public static Traffic Sent { get; private set; }
    public static Traffic Received { get; private set; }

    public static event Action? Connected;
    /// <summary>For any reason, also if no connection came about.</summary>
    public static event Action? Disconnected;

    static readonly PacketWriter packet = new();
    static readonly Queue<Action> reports = new(); // events that this game's own calls cause, to be raised in the next frame
    static ILink? link;
    static int version, detours;
    static string? wantedRegion;
    static string? silentServer; // the server that was asked; null as soon as it has said anything
    static long serverAhead;

    static ILink? OverUdp(string address, int version) => address == "" ? null : new UdpLink(address, version, HomeServer.Ready(address));

    /// <summary>Only games of the same version meet. Without a region, or with an unknown one, it is the home server's.</summary>
    public static void Connect(int version, string nickname, string? region = null)
    {
        Disconnect();
        Me = new() { Nickname = nickname[..Math.Min(nickname.Length, Wire.LongestNickname)] };
        Netplay.version = version;
        wantedRegion = region;
        detours = 0;
        Sent = default;
        Received = default;
        link = Dial(silentServer = HomeServer.Rooms, version);
        if (link == null) reports.Enqueue(static () => Disconnected?.Invoke());
    }

    /// <summary>Takes effect at once. <see cref="Disconnected"/> follows in the next frame, and only if the game was connected.</summary>
    public static void Disconnect()
    {
        if (IsConnected) reports.Enqueue(static () => Disconnected?.Invoke());
        ServerDiffers = false;
        End();
    }

    static void End()
    {
        HangUp();
        IsConnected = false;
        Region = "";
        RoundTrip = 0;
        asked = null;
        ForgetRoom();
    }

    static void HangUp()
    {
        Send(Begin(Op.Goodbye));
        link?.Dispose();
        link = null;
    }

    /// <summary>Connects to another region, or to the server that has the room. No event tells the game of it.</summary>
    static void MoveTo(string address)
    {
        HangUp();
        if (++detours <= MostDetours) link = Dial(silentServer = address, version);
        if (link == null) Lose();
    }

    static void Lose()
    {
        End();
        Tell(Disconnected);
    }

    // --- each frame ---

    internal static void Advance()
    {
        for (int left = reports.Count; left > 0; left--) Tell(reports.Dequeue());
        while (link?.Receive() is { } next) Hear(next);
        if (link is { Ended: true })
        {
            ServerDiffers = link.MeetsOtherEdition;
            if (silentServer != null) HomeServer.TellSilence(silentServer, "UDP");
            Lose();
        }
        if (IsConnected && Clock.FrameNumber % FramesBetweenPings == 0) Ping();
        if (InRoom && Clock.FrameNumber % FramesBetweenStates == 0) SendStates();
    }

    static void Hear(byte[] heard)
    {
        LastReceipt = Now;
        Received = Received.With(heard.Length);
        silentServer = null;
        if (heard.Length < Wire.Header) return;
        try
        {
            var body = Wire.BodyOf(heard);
            switch (Wire.OpOf(heard))
            {
                case Op.Welcome: HearWelcome(body); break;
                case Op.Ping: HearPing(sentAt: body.Long(), serverTime: body.Long()); break;
                case var op: HearOfRoom(op, Wire.SenderOf(heard), body); break;
            }
        }
        catch (InvalidDataException)
        {
            // Another player's nonsense.
        }
        catch (Exception e)
        {
            Log.Error("At news from the room", e);
        }
    }

    static void HearWelcome(PacketReader body)
    {
        Me.UserId = body.Text();
        serverAhead = body.Long() - Now;
        Region = body.Text();
        var others = new Dictionary<string, string>();
        for (int left = body.Count(); left > 0; left--) others[body.Text()] = body.Text();
        if (detours == 0) Regions = [.. others.Keys.Append(Region).Distinct().Order(StringComparer.Ordinal)];

        if (asked != null) Ask(asked);
        else if (detours == 0 && wantedRegion != Region && others.TryGetValue(wantedRegion ?? "", out string? address)) MoveTo(address);
        else
        {
            IsConnected = true;
            Ping();
            Tell(Connected);
        }
    }

    static void Ping() => Send(Begin(Op.Ping).Long(Now), reliable: false);

    static void HearPing(long sentAt, long serverTime) => (RoundTrip, serverAhead) = (Now - sentAt, serverTime - (sentAt + Now) / 2);

    /// <summary>A listener's fault must not keep the next report from being made.</summary>
    static void Tell(Action? report)
    {
        try
        {
            report?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error("At a report of the room", e);
        }
    }

    /// <summary>There is one packet, used again and again: send it before the next is begun.</summary>
    internal static PacketWriter Begin(Op op) => packet.Begin(op);

    internal static void Send(PacketWriter whole, bool reliable = true)
    {
        int size = whole.Written.Length;
        if (size > Wire.LargestPacket) throw new ArgumentException($"{size} bytes are too many for one packet"); // the server would hang up
        if (link == null) return;
        link.Send(whole.Written, reliable);
        Sent = Sent.With(size);
    }

    internal static void Reset()
    {
        End();
        ServerDiffers = false;
        reports.Clear();
        Dial = OverUdp;
        Me = new();
        Regions = [];
        MaySpawn = Never;
        Connected = null;
        Disconnected = null;
        Joined = null;
        Refused = null;
        Left = null;
        Entered = null;
        Gone = null;
        MasterChanged = null;
        RoomPropertyChanged = null;
        Heard = null;
    }
}
