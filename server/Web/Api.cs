using System.Data.Common;
using System.Text;
using Microsoft.AspNetCore.Connections;

namespace Bravura.Server;

/// <summary>The web requests: which fields each takes, and what it answers.</summary>
sealed class Api(Database database, TimeProvider time, IReadOnlyCollection<string> admins, Action<string> log, LimitLog limitLog)
{
    public const int LargestBody = 256_000; // bytes

    const int LongestLevel = 200_000, LongestRegion = 8; // characters
    const int LargestPage = 50, LastPage = 100;
    const int TokenLifetime = 604_800; // seconds
    const int KeptADay = 20_000_000, CostOfARow = 200; // bytes from one address; a level seldom has more than 2,000
    const string Cookie = "player";

    readonly Levels levels = new(database, time);
    readonly Comments comments = new(database);
    readonly Compensations compensations = new(database);
    readonly Ration disk = new(time, KeptADay, TimeSpan.FromDays(1));
    long lastComplaint; // the minute in which a failure was last logged

    public void MapTo(IEndpointRouteBuilder app)
    {
        app.MapPost("/api", Answering(Command));
        app.MapPost("/handshake", Answering(Command));
        app.MapGet("/comments/getComments", Answering(GetComments));
        app.MapPost("/comments/addComment", Answering(AddComment));
        app.MapPost("/comments/rateComment", Answering(RateComment));
        app.MapPost("/comments/deleteComment", Answering(DeleteComment));
    }

    RequestDelegate Answering(Func<HttpContext, Fields, Task<IResult>> answer) => async call =>
    {
        IResult result;
        try
        {
            result = await answer(call, await FieldsOf(call.Request));
        }
        catch (BadHttpRequestException refusal)
        {
            result = Results.Text(refusal.Message, statusCode: refusal.StatusCode);
        }
        catch (DbException failure)
        {
            long minute = time.GetUtcNow().ToUnixTimeSeconds() / 60;
            if (Interlocked.Exchange(ref lastComplaint, minute) != minute) log($"Requests fail: {Database.Explain(failure)}");
            result = Results.StatusCode(StatusCodes.Status503ServiceUnavailable);
        }
        await result.ExecuteAsync(call);
    };

    static async Task<Fields> FieldsOf(HttpRequest request)
    {
        if (HttpMethods.IsGet(request.Method)) return new(request.Query);
        bool isForm = request.HasFormContentType && !request.ContentType!.Contains("multipart", StringComparison.OrdinalIgnoreCase);
        if (!isForm) throw new BadHttpRequestException("That is no form");
        try
        {
            return new(await request.ReadFormAsync());
        }
        catch (Exception e) when (e is IOException or InvalidDataException or NotSupportedException or OperationCanceledException)
        {
            if (e is ConnectionResetException) request.HttpContext.Abort(); // or the web server would try to read the rest
            throw new BadHttpRequestException("The form is broken, too long or in a strange character set");
        }
    }

    /// <summary>Before anything is kept for a player. Ids cost nothing, so it is his address that has a daily amount.</summary>
    void Allot(HttpContext call, string text = "")
    {
        var from = call.Connection.RemoteIpAddress!;
        if (disk.Take(from, CostOfARow + Encoding.UTF8.GetByteCount(text))) return;
        limitLog.Name(from, "has used up its daily amount of levels and comments");
        throw new BadHttpRequestException("That is enough for today", StatusCodes.Status429TooManyRequests);
    }

    // --- who asks ---

    /// <summary>Some requests name no caller. So those that do are answered with a cookie, which the others bring along.</summary>
    Caller Named(HttpContext call, Fields form, string key = "user_id")
    {
        string id = form.PlayerId(key);
        call.Response.Cookies.Append(Cookie, id, new() { HttpOnly = true, SameSite = SameSiteMode.Strict });
        return new(id, admins.Contains(id));
    }

    Caller Remembered(HttpContext call) => call.Request.Cookies[Cookie] is { } id && Caller.IsId(id) ? new(id, admins.Contains(id)) : Caller.Unknown;

    // --- levels and the rest of the game ---

    async Task<IResult> Command(HttpContext call, Fields form)
    {
        string command = form.Text("comm", longest: 40);
        switch (command)
        {
            case "handshake":
                Named(call, form);
                return Handshake();
            case "get_server_messages":
                Named(call, form);
                return Results.Json(Array.Empty<string>());
            case "track_purchase":
                Named(call, form);
                return Results.Ok();

            case "add_with_id":
                return await Upload(call, form);
            case "load_level":
                return Loaded(await levels.Load(form.Number("level_id")), Remembered(call));
            case "readext":
                return AsPlainText(await levels.Load(form.Number("id", least: int.MinValue)));
            case "getrandomlevel":
                return AsPlainText(await levels.LoadAny());
            case var list when Levels.Lists.Contains(list):
                return await List(list, Named(call, form), form);

            case "track_level_play":
                await levels.CountPlay(form.Number("id"), Remembered(call));
                return Results.Ok();
            case "track_level_win":
                await levels.CountWin(form.Number("id"), Remembered(call));
                return Results.Ok();
            case "get_like_count":
                return Results.Json(new { likescount = await levels.Likes(form.Number("level_id")) });
            case "like":
                return await Mark(Levels.Mark.Like, call, form);
            case "report":
                return await Mark(Levels.Mark.Report, call, form);
            case "mark_level_disabled":
                var (id, caller) = (form.Number("id"), Remembered(call)); // only an admin is logged: an author could fill the log by asking again and again
                return IfAllowed(await levels.Disable(id, caller), caller.IsAdmin ? $"An admin disables level {id}" : null);

            case "add_compensation":
                var (player, item, count) = (form.PlayerId("player_id"), form.Text("item_id", longest: 20), form.Text("item_count", longest: 24));
                return IfAllowed(await compensations.Grant(Remembered(call), player, item, count), "An admin grants a compensation");
            case "get_compensation":
                var gifts = await compensations.HandOut(Named(call, form));
                return Results.Json(gifts.Select(gift => new { item_id = gift.Item, item_count = gift.Count }));

            default:
                throw new BadHttpRequestException("There is no such command");
        }
    }

    IResult Handshake() => Results.Json(new
    {
        current_ts = time.GetUtcNow().ToUnixTimeSeconds().ToString(),
        is_eu_ip = false,
        is_ca_ip = false,
        new_user_id = "",
        rewarded_level_plays = 0,
        token_ttl = TokenLifetime,
        country_code = "",
        region_code = "",
    });

    async Task<IResult> Upload(HttpContext call, Fields form)
    {
        var author = Named(call, form, "player_id");
        string nickname = form.Text("user", Wire.LongestLevelName);
        string name = form.Text("level_name", Wire.LongestLevelName);
        string data = form.Text("data", LongestLevel);
        Allot(call, data);
        // The very same level again, perhaps because the first answer was lost: it keeps its number.
        if (await levels.AddAgain(author, nickname, name, data) is { } known) return Results.Json(new { levelid = known });
        int id = await levels.Add(author, nickname, name, data);
        log($"Level {id} is shared");
        return Results.Json(new { levelid = id });
    }

    static IResult Loaded(Levels.Level? level, Caller caller) => level == null ? Results.NotFound() : Results.Json(new
    {
        id = level.Id,
        data = level.Data,
        nickname = level.Nickname,
        level_name = level.Name,
        play_count = level.Plays,
        win_count = level.Wins,
        user_id = caller.Sees(level.Author),
    });

    /// <summary>The older way to fetch a level. Its items are told apart by colons, so names lose theirs.</summary>
    static IResult AsPlainText(Levels.Level? level) => Results.Text(level == null ? "none:" : string.Join("::",
        $"id:{level.Id}", $"data:{level.Data}", $"levelname:{level.Name.Replace(':', ' ')}", $"nickname:{level.Nickname.Replace(':', ' ')}",
        $"playcount:{level.Plays}", $"wincount:{level.Wins}"));

    async Task<IResult> List(string list, Caller caller, Fields form)
    {
        var page = await levels.List(list, caller, form.Number("list_page_size", 1, LargestPage), form.Number("list_page_index", 0, LastPage));
        return Results.Json(page.Select(level => new { id = level.Id, nickname = level.Nickname, level_name = level.Name, app_version = 0 }));
    }

    async Task<IResult> Mark(Levels.Mark mark, HttpContext call, Fields form)
    {
        var (level, player) = (form.Number("level_id"), Named(call, form));
        Allot(call);
        var marking = await levels.Add(mark, level, player);
        if (marking == Levels.Marking.Counted && mark == Levels.Mark.Report) log($"Level {level} is reported");
        return marking switch
        {
            Levels.Marking.Counted => Results.Ok(),
            Levels.Marking.AlreadyCounted => Results.StatusCode(StatusCodes.Status208AlreadyReported), // the game says "already voted"
            _ => Results.NotFound(),
        };
    }

    // --- comments ---

    async Task<IResult> GetComments(HttpContext call, Fields query)
    {
        var caller = Remembered(call);
        int level = query.Number("level_id");
        var page = await comments.Page(level, RegionOf(query), query.Number("featured_count", 0, LargestPage),
            query.Number("rating_threshold", least: int.MinValue), query.Number("offset", least: 0), query.Number("limit", 1, LargestPage));
        return Results.Json(page.Select(it => new
        {
            id = it.Id,
            user_id = caller.Sees(it.Author),
            text = it.Text,
            rating = it.Rating,
            level_id = level,
            nickname = it.Nickname,
        }));
    }

    async Task<IResult> AddComment(HttpContext call, Fields form)
    {
        var (nickname, text) = (form.Text("nickname", Wire.LongestNickname), form.Text("text", Wire.LongestComment));
        Allot(call, text);
        int? id = await comments.Add(form.Number("level_id"), RegionOf(form), Named(call, form), nickname, text);
        return id == null ? Results.NotFound() : Results.Text($"{id}");
    }

    async Task<IResult> RateComment(HttpContext call, Fields form)
    {
        Allot(call);
        return IfAllowed(await comments.Rate(form.Number("comment_id"), Named(call, form), form.Number("rating", -1, 1)));
    }

    async Task<IResult> DeleteComment(HttpContext call, Fields form)
    {
        int id = form.Number("comment_id");
        return IfAllowed(await comments.Delete(id, Remembered(call)), $"Comment {id} is deleted");
    }

    static string RegionOf(Fields form) => form.Text("region", LongestRegion, shortest: 0);

    IResult IfAllowed(bool done, string? news = null)
    {
        if (!done) return Results.Text("You have no right to do that", statusCode: StatusCodes.Status403Forbidden);
        if (news != null) log(news);
        return Results.Ok();
    }
}
