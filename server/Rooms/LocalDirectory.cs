using System.Net;

namespace Bravura.Server;

/// <summary>For a server that is alone. It answers at once, so it always runs under the gate's lock.</summary>
public sealed class LocalDirectory : IDirectory
{
    readonly Dictionary<int, Lobby> lobbies = [];

    public Task<string?> Elsewhere(RoomKey room, IPAddress player) => Task.FromResult<string?>(null);
    public Task<string?> TakeSeat(int version) => Task.FromResult(lobbies.GetValueOrDefault(version)?.TakeSeat());
    public Task<bool> MayOpen(RoomKey room, int seats) => Task.FromResult(LobbyOf(room.Version).MayOpen(room.Name, seats));

    public void Offer(RoomKey room, int seats)
    {
        var lobby = LobbyOf(room.Version);
        lobby.Offer(room.Name, seats);
        if (lobby.IsEmpty) lobbies.Remove(room.Version); // anybody can make up versions
    }

    Lobby LobbyOf(int version) => lobbies.TryGetValue(version, out var lobby) ? lobby : lobbies[version] = new();
}
