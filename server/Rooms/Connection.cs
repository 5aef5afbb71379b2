namespace Bravura.Server;

/// <summary>A game that is connected to this server. The transport says how to reach it.</summary>
public abstract class Connection(int version)
{
    /// <summary>Only games of one version meet.</summary>
    public int Version => version;
    /// <summary>How the others in a room know him. It is new for each connection, and tells nothing about the player.</summary>
    public string UserId { get; } = Guid.NewGuid().ToString("N");

    internal bool IsOpen, IsAsking;
    internal Seat? Seat;
    internal long LastHeard;
    internal double Credit; // bytes that he may still send

    /// <summary>It takes in less than it is sent, and the rest piles up here.</summary>
    public virtual bool IsClogged => false;

    public abstract void Send(ReadOnlySpan<byte> packet, bool reliable);
    public abstract void HangUp();

    internal void Send(PacketWriter packet) => Send(packet.Written, reliable: true);
    internal void Refuse(Refusal why) => Send(PacketWriter.For(Op.Refused).Short((short)why));
}
