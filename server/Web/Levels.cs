using System.Data.Common;
using System.Security.Cryptography;
using System.Text;
using Dapper;

namespace Bravura.Server;

/// <summary>The levels that players have shared. A disabled one is neither listed nor loaded.</summary>
public sealed class Levels(Database database, TimeProvider time)
{
    public enum Mark { Like, Report }
    public enum Marking { Counted, AlreadyCounted, NoSuchLevel }

    public sealed record Entry(int Id, string Nickname, string Name)
    {
        public Entry() : this(0, "", "") { }
    }

    public sealed record Level(int Id, string Data, string Nickname, string Name, int Plays, int Wins, string Author)
    {
        public Level() : this(0, "", "", "", 0, 0, "") { }
    }

    const int Day = 86_400, ShuffleLasts = 300; // seconds
    const string Listed = "select id, nickname, level_name as name from levels where disabled = 0";
    const string Page = "limit @size offset @skip";
    const string Hardness = "(plays - wins + 1.0) / (plays + 10)"; // a few lost tries prove little

    /// <summary>The lists by their commands, and how many days each looks back.</summary>
    static readonly Dictionary<string, (string Sql, int Days)> lists = new()
    {
        ["list_latest"] = ($"{Listed} order by id desc {Page}", 0),
        ["list_my"] = ($"{Listed} and author = @me order by id desc {Page}", 0),
        ["list_random"] = (Shuffled, 0),
        ["list_hardest_weekly"] = (Ranked(Hardness), 7),
        ["list_hardest_monthly"] = (Ranked(Hardness), 30),
        ["list_mostplayed_weekly"] = (Ranked("plays"), 7),
        ["list_mostplayed_monthly"] = (Ranked("plays"), 30),
        ["list_mostliked_weekly"] = (Ranked("likes"), 7),
        ["list_mostliked_monthly"] = (Ranked("likes"), 30),
    };

    /// <summary>The inner part reads nothing but the index.</summary>
    static string Ranked(string by) => $"""
        {Listed} and id in (select id from levels where disabled = 0 and created >= @since order by {by} desc, id desc {Page})
        order by {by} desc, id desc
        """;

    /// <summary>Each level drew a number when it came. The list starts somewhere among those and goes once round.</summary>
    const string Shuffled = $"""
        select id, nickname, level_name as name from (
            select * from (select *, 0 as lap from levels where disabled = 0 and shuffle >= @start order by shuffle limit @end) as later
            union all
            select * from (select *, 1 as lap from levels where disabled = 0 and shuffle < @start order by shuffle limit @end) as earlier
        ) as laps order by lap, shuffle, id {Page}
        """;

    public static IReadOnlyCollection<string> Lists => lists.Keys;

    long Now => time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The data is kept as it comes, and never unpacked here.</summary>
    public Task<int> Add(Caller author, string nickname, string name, string data) =>
        database.Write((db, whole) => Insert(db, whole, author, nickname, name, data));

    /// <summary>The number that the very same level got when this author shared it under this name before. It now shows his present nickname.</summary>
    public Task<int?> AddAgain(Caller author, string nickname, string name, string data) => database.Write((db, whole) => db.ExecuteScalarAsync<int?>(
        """
        update levels set nickname = @nickname where author = @Hash and disabled = 0 and level_name = @name
        and exists(select 1 from level_data where level_data.id = levels.id and data = @data) returning id
        """,
        new { author.Hash, nickname, name, data }, whole));

    /// <summary>Only into a database that has never held a level, and only once, however many servers start on it together.</summary>
    public Task<bool> AddStarters() => database.Write(async (db, whole) =>
    {
        foreach (var level in StarterLevels.All()) // a later version may have mended them
            await db.ExecuteAsync(
                "update level_data set data = @Data where data <> @Data and id in (select id from levels where author = @Hash and level_name = @Name)",
                new { level.Data, level.Name, new Caller(StarterLevels.Author).Hash }, whole);
        if (await db.ExecuteAsync("insert into done values('starters') on conflict do nothing", null, whole) == 0) return false;
        if (await db.ExecuteScalarAsync<int?>("select max(id) from levels", null, whole) != null) return false;
        foreach (var level in StarterLevels.All().Reverse()) // the newest is listed first
            await Insert(db, whole, new(StarterLevels.Author), StarterLevels.Author, level.Name, level.Data);
        return true;
    });

    async Task<int> Insert(DbConnection db, DbTransaction whole, Caller author, string nickname, string name, string data)
    {
        int id = await db.ExecuteScalarAsync<int>(
            "insert into levels(author, nickname, level_name, created, shuffle) values(@Hash, @nickname, @name, @Now, @shuffle) returning id",
            new { author.Hash, nickname, name, Now, shuffle = Random.Shared.Next() }, whole);
        await db.ExecuteAsync("insert into level_data values(@id, @data)", new { id, data }, whole);
        return id;
    }

    public Task<Level?> Load(int id) => database.Read(db => db.QuerySingleOrDefaultAsync<Level>(
        "select id, data, nickname, level_name as name, plays, wins, author from levels join level_data using(id) where id = @id and disabled = 0",
        new { id }));

    public async Task<Level?> LoadAny() =>
        (await List("list_random", Caller.Unknown, size: 1, page: 0, Random.Shared.Next())).FirstOrDefault() is { } any ? await Load(any.Id) : null;

    /// <summary>The random list keeps its order for some minutes, so that its pages repeat nothing.</summary>
    public Task<IEnumerable<Entry>> List(string list, Caller caller, int size, int page)
    {
        byte[] chance = SHA256.HashData(Encoding.UTF8.GetBytes($"{caller.Hash} {Now / ShuffleLasts}"));
        return List(list, caller, size, page, start: BitConverter.ToInt32(chance) & int.MaxValue);
    }

    Task<IEnumerable<Entry>> List(string list, Caller caller, int size, int page, int start) => database.Read(db => db.QueryAsync<Entry>(
        lists[list].Sql, new { me = caller.Hash, size, skip = size * page, end = size * (page + 1), start, since = Now - lists[list].Days * Day }));

    public Task<int> Likes(int id) => database.Read(db => db.ExecuteScalarAsync<int>("select likes from levels where id = @id", new { id }));

    public Task<bool> CountPlay(int id, Caller player) =>
        database.Change("update levels set plays = plays + 1 where id = @id and author <> @Hash", new { id, player.Hash });

    public Task<bool> CountWin(int id, Caller player) =>
        database.Change("update levels set wins = wins + 1 where id = @id and author <> @Hash and wins < plays", new { id, player.Hash });

    /// <summary>Once for each player. Ids cost nothing, so no number of reports disables a level by itself.</summary>
    public Task<Marking> Add(Mark mark, int id, Caller player) => database.Write(async (db, whole) =>
    {
        var values = new { id, kind = mark.ToString(), player.Hash };
        if (await db.ExecuteScalarAsync<int>("select count(*) from levels where id = @id and disabled = 0", values, whole) == 0) return Marking.NoSuchLevel;
        if (await db.ExecuteAsync("insert into marks values(@id, @kind, @Hash) on conflict do nothing", values, whole) == 0) return Marking.AlreadyCounted;
        if (mark == Mark.Like) await db.ExecuteAsync("update levels set likes = likes + 1 where id = @id", values, whole);
        return Marking.Counted;
    });

    /// <summary>False unless its author or an admin asks. Its author deletes the level for good; an admin may have erred, so he only hides it.</summary>
    public Task<bool> Disable(int id, Caller caller) => database.Write(async (db, whole) =>
    {
        var values = new { id, caller.Hash, caller.IsAdmin };
        string? author = await db.ExecuteScalarAsync<string>(
            "update levels set disabled = 1 where id = @id and (author = @Hash or @IsAdmin) returning author", values, whole);
        if (author == caller.Hash)
            await db.ExecuteAsync("""
                delete from level_data where id = @id;
                delete from marks where level_id = @id;
                delete from votes where comment_id in (select id from comments where level_id = @id);
                delete from comments where level_id = @id
                """, values, whole);
        return author != null;
    });
}
