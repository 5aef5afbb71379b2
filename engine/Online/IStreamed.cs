using Bravura.Protocol;

namespace Bravura.Engine;

/// <summary>A component of a networked object whose state goes from the game that controls it to all others, ten times a second.</summary>
public interface IStreamed
{
    /// <summary>For example <c>state.Float(heading).Bool(lagging)</c>. Writing nothing sends nothing.</summary>
    void Write(PacketWriter state);

    /// <summary>
    /// Reads in the same order. Numbers are always finite: if one is not, or a value is missing, an exception ends the call; do not catch it.
    /// The time is that of <see cref="Netplay.ServerTime"/>.
    /// </summary>
    void Read(PacketReader state, long sentAt);
}
