using System.Net;
using Orleans.Placement;

namespace Bravura.Server;

public interface IRoomGrain : IGrainWithIntegerCompoundKey
{
    /// <summary>Where games reach the server that has this room.</summary>
    Task<string> Address(string askingServer, IPAddress player);
}

/// <summary>There is one for each room's name among all servers, on the one that first asked for it. There the room is played.</summary>
[PreferLocalPlacement]
public sealed class RoomGrain(ServerOptions options, Gate gate) : Grain, IRoomGrain
{
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    bool askedLately; // then the room may be just about to open

    RoomKey Key => new((int)this.GetPrimaryKeyLong(out string? name), Decode(name!));

    public Task<string> Address(string askingServer, IPAddress player)
    {
        askedLately = true;
        if (askingServer != options.PublicAddress) gate.Expect(player, Key);
        return Task.FromResult(options.PublicAddress);
    }

    public override Task OnActivateAsync(CancellationToken cancel)
    {
        this.RegisterGrainTimer(EndIfUnused, new(patience, patience) { KeepAlive = true });
        return Task.CompletedTask;
    }

    Task EndIfUnused()
    {
        if (!askedLately && !gate.Has(Key)) DeactivateOnIdle();
        askedLately = false;
        return Task.CompletedTask;
    }

    // Orleans takes no blank keys, and a room's name is any text.
    public static string Encode(string name) => $"room {name}";
    static string Decode(string key) => key[Encode("").Length..];
}
