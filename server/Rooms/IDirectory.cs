using System.Net;

namespace Bravura.Server;

/// <summary>How rooms are found. This is all that one server and several differ in.</summary>
public interface IDirectory
{
    /// <summary>The address of the server that has or gets this room; none if it is this one. If it is another, that server now expects the player.</summary>
    Task<string?> Elsewhere(RoomKey room, IPAddress player);

    /// <inheritdoc cref="Lobby.TakeSeat"/>
    Task<string?> TakeSeat(int version);

    /// <inheritdoc cref="Lobby.MayOpen"/>
    Task<bool> MayOpen(RoomKey room, int seats);

    /// <inheritdoc cref="Lobby.Offer"/>
    void Offer(RoomKey room, int seats);
}
