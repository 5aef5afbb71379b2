namespace Bravura.Protocol;

/// <summary>A game's connection to a server. Nothing calls back: the game fetches what has come, between frames.</summary>
public interface ILink : IDisposable
{
    /// <summary>It was refused, lost or closed by the server, and nothing is left to fetch.</summary>
    bool Ended { get; }
    /// <summary>The server has another <see cref="Wire.Edition"/>, and says so.</summary>
    bool MeetsOtherEdition { get; }

    /// <summary>Reliable packets all arrive, in their order; others may get lost or overtake.</summary>
    void Send(ReadOnlySpan<byte> packet, bool reliable);

    /// <summary>The next packet, or none.</summary>
    byte[]? Receive();
}
