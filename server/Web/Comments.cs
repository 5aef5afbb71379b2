using Dapper;

namespace Bravura.Server;

/// <summary>What players write under a level, and how they vote on it.</summary>
public sealed class Comments(Database database)
{
    public sealed record Comment(int Id, string Author, string Text, int Rating, string Nickname)
    {
        public Comment() : this(0, "", "", 0, "") { }
    }

    const string Thread = "from comments where level_id = @level and (region = @region or region = '' or @region = '')";

    /// <summary>First the best few of those that reach the threshold, then all others, oldest first. An empty region matches all.</summary>
    public Task<IEnumerable<Comment>> Page(int level, string region, int featured, int threshold, int offset, int limit) =>
        database.Read(db => db.QueryAsync<Comment>($"""
            with featured as (select id as top, rating as score {Thread} and rating >= @threshold order by rating desc, id limit @featured)
            select id, author, text, rating, nickname from (select * {Thread}) as thread left join featured on top = id
            order by top is null, score desc, id limit @limit offset @offset
            """, new { level, region, featured, threshold, offset, limit }));

    /// <summary>Its id; none if there is no such level.</summary>
    public Task<int?> Add(int level, string region, Caller author, string nickname, string text) =>
        database.Write((db, whole) => db.ExecuteScalarAsync<int?>("""
            insert into comments(level_id, region, author, nickname, text)
            select id, @region, @Hash, @nickname, @text from levels where id = @level and disabled = 0 returning id
            """, new { level, region, author.Hash, nickname, text }, whole));

    /// <summary>Replaces the player's earlier vote. False for his own comment, or one that is gone.</summary>
    public Task<bool> Rate(int id, Caller voter, int vote) => database.Write(async (db, whole) =>
    {
        var values = new { id, voter.Hash, vote };
        // Changes nothing, but holds the row: two votes at once would each miss the other in their sums.
        if (await db.ExecuteAsync("update comments set rating = rating where id = @id and author <> @Hash", values, whole) == 0) return false;
        await db.ExecuteAsync("""
            insert into votes values(@id, @Hash, @vote) on conflict(comment_id, player) do update set vote = @vote;
            update comments set rating = (select sum(vote) from votes where comment_id = @id) where id = @id
            """, values, whole);
        return true;
    });

    /// <summary>False unless its author or an admin asks.</summary>
    public Task<bool> Delete(int id, Caller caller) => database.Write(async (db, whole) =>
    {
        var values = new { id, caller.Hash, caller.IsAdmin };
        if (await db.ExecuteAsync("delete from comments where id = @id and (author = @Hash or @IsAdmin)", values, whole) == 0) return false;
        await db.ExecuteAsync("delete from votes where comment_id = @id", values, whole);
        return true;
    });
}
