namespace Bravura.Game;

/// <summary>How often each player may cause something: so many times at once, and then at this rate.</summary>
public sealed class Allowance(int count, float perSecond)
{
    readonly Dictionary<int, (double Left, long At)> accounts = [];

    /// <summary>False if he has used it up.</summary>
    public bool Take(RoomPlayer player, int times = 1)
    {
        var (left, at) = accounts.GetValueOrDefault(player.Number, (count, Netplay.Now));
        left = Math.Min(count, left + Math.Max(Netplay.Now - at, 0) / 1000.0 * perSecond);
        accounts[player.Number] = (left >= times ? left - times : left, Netplay.Now);
        return left >= times;
    }
}
