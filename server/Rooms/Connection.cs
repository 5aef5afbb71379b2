using System.Net;

namespace Bravura.Server;

/// <summary>A game that is connected to this server. The transport says how to reach it.</summary>
public abstract class Connection(int version, IPAddress address)
{
    /// <summary>Only games of one version meet.</summary>
    public int Version => version;
    public IPAddress Address => address;
    /// <summary>How the others in a room know him. It is new for each connection, and tells nothing about the player.</summary>
    public string UserId { get; } = Guid.NewGuid().ToString("N");

    internal bool IsOpen, IsAsking;
    internal Seat? Seat;
    internal long LastHeard;
    internal double Credit; // bytes that he may still send

    /// <summary>The game has fallen so far behind that packets to it were dropped. The connection is of no more use.</summary>
    public bool IsClogged { get; protected set; }

    public abstract void Send(ReadOnlySpan<byte> packet, bool reliable);
    public abstract void HangUp();

    /// <summary>An answer uses up the player's credit like his own packets: else a few bytes could ask for a whole room, again and again.</summary>
    internal void Answer(PacketWriter packet)
    {
        Credit -= packet.Written.Length;
        Send(packet.Written, reliable: true);
    }

    internal void Refuse(Refusal why) => Answer(PacketWriter.For(Op.Refused).Short((short)why));
}
