using System.Net;
using Orleans.Configuration;
using StackExchange.Redis;

namespace Bravura.Server;

/// <summary>
/// For several servers: Orleans knows which of them live, where each room is and which rooms have seats. No packet of a match passes
/// through it, which would cost several times the work: a player who asks the wrong server is sent to the right one.
/// </summary>
sealed class ClusterDirectory(ServerOptions options, IGrainFactory grains) : IDirectory
{
    readonly Dictionary<RoomKey, int> waitingOffers = [];
    readonly HashSet<RoomKey> offering = [];

    public static void AddTo(IHostApplicationBuilder host, string redis, IPEndPoint silo) => host.UseOrleans(orleans => orleans
        .UseRedisClustering(it => it.ConfigurationOptions = ConfigurationOptions.Parse(redis))
        // With Orleans' own directory, a dying server would end grains on the others too.
        .UseRedisGrainDirectoryAsDefault(it => it.ConfigurationOptions = ConfigurationOptions.Parse(redis))
        .ConfigureEndpoints(silo.Address, silo.Port, gatewayPort: 0)
        .Configure<ClusterOptions>(it => it.ClusterId = it.ServiceId = "bravura")
        .Configure<SiloMessagingOptions>(it => it.ResponseTimeout = TimeSpan.FromSeconds(5))
        .Services.AddSingleton<IDirectory, ClusterDirectory>());

    public async Task<string?> Elsewhere(RoomKey room, IPAddress player)
    {
        string address = await grains.GetGrain<IRoomGrain>(room.Version, RoomGrain.Encode(room.Name)).Address(options.PublicAddress, player);
        return address == options.PublicAddress ? null : address;
    }

    public Task<string?> TakeSeat(int version) => LobbyOf(version).TakeSeat();
    public Task<bool> MayOpen(RoomKey room, int seats) => LobbyOf(room.Version).MayOpen(room.Name, seats);

    public void Offer(RoomKey room, int seats)
    {
        lock (offering)
        {
            waitingOffers[room] = seats;
            if (offering.Add(room)) Task.Run(() => SendOffers(room));
        }
    }

    /// <summary>One after the other, since Orleans keeps no order between calls under way. Of those that wait, only the newest counts.</summary>
    async Task SendOffers(RoomKey room)
    {
        while (NextOffer(room) is { } seats)
            try
            {
                await LobbyOf(room.Version).Offer(room.Name, seats);
            }
            catch (Exception)
            {
                // The lobby's server is gone. Rooms with seats offer them again every second, and the new lobby knows no others.
            }
    }

    int? NextOffer(RoomKey room)
    {
        lock (offering)
        {
            if (waitingOffers.Remove(room, out int seats)) return seats;
            offering.Remove(room);
            return null;
        }
    }

    ILobbyGrain LobbyOf(int version) => grains.GetGrain<ILobbyGrain>(version);
}
