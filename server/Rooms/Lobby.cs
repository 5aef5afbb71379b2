namespace Bravura.Server;

/// <summary>The public rooms of one version that have seats left.</summary>
public sealed class Lobby
{
    readonly Dictionary<string, int> freeSeats = [];

    public bool IsEmpty => freeSeats.Count == 0;

    /// <summary>A room has so many seats for strangers now.</summary>
    public void Offer(string room, int seats)
    {
        if (seats > 0) freeSeats[room] = seats;
        else freeSeats.Remove(room);
    }

    /// <summary>The name of a room with a seat, or none. The seat counts as taken at once, so that a crowd is spread.</summary>
    public string? TakeSeat()
    {
        string? room = freeSeats.Keys.FirstOrDefault();
        if (room != null) Offer(room, freeSeats[room] - 1);
        return room;
    }

    /// <summary>Not while another room has seats: two who found nothing in the same moment would each wait alone for ever.</summary>
    public bool MayOpen(string room, int seats)
    {
        if (!IsEmpty) return false;
        Offer(room, seats);
        return true;
    }
}
