namespace Bravura.Server;

public interface ILobbyGrain : IGrainWithIntegerKey
{
    Task Offer(string room, int seats);
    Task<string?> TakeSeat();
    Task<bool> MayOpen(string room, int seats);
}

/// <summary>The one lobby of a version among all servers.</summary>
public sealed class LobbyGrain : Grain, ILobbyGrain
{
    readonly Lobby lobby = new();

    public Task<string?> TakeSeat() => Task.FromResult(lobby.TakeSeat());
    public Task<bool> MayOpen(string room, int seats) => Task.FromResult(lobby.MayOpen(room, seats));

    public Task Offer(string room, int seats)
    {
        lobby.Offer(room, seats);
        return Task.CompletedTask;
    }
}
