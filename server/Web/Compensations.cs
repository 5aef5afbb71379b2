using Dapper;

namespace Bravura.Server;

/// <summary>Gifts from an admin that wait until their player asks for them.</summary>
public sealed class Compensations(Database database)
{
    public sealed record Gift(int Id, string Item, string Count)
    {
        public Gift() : this(0, "", "") { }
    }

    /// <summary>False unless an admin asks.</summary>
    public async Task<bool> Grant(Caller giver, string playerId, string item, string count) => giver.IsAdmin && await database.Change(
        "insert into compensations(player, item_id, item_count) values(@player, @item, @count)", new { player = Caller.HashOf(playerId), item, count });

    /// <summary>Each of them once, oldest first.</summary>
    public async Task<IEnumerable<Gift>> HandOut(Caller player)
    {
        var gifts = await database.Write((db, whole) => db.QueryAsync<Gift>(
            "delete from compensations where player = @Hash returning id, item_id as item, item_count as count", new { player.Hash }, whole));
        return gifts.OrderBy(gift => gift.Id);
    }
}
