using System.Globalization;
using System.Net;
using static Bravura.Game.UserLevelsMenuController;

namespace Bravura.Game;

/// <summary>
/// All requests to the game server and its comments. Each starts at once; its callback always comes, between frames, and must look
/// itself whether all went well. Only if a token is required and there is none, nothing is sent: the result is null, and no callback comes.
/// </summary>
public static class AsyncRestCaller
{
    /// <summary>Where commands are posted, such as "http://localhost:7373/api". Other requests replace the last segment.</summary>
    public static string API_URL = "";
    public static int CommentsPageSize, CommentsFeaturedCount, CommentsFeaturedRatingThreshold;

    /// <summary>On the same server as the levels, so it changes with <see cref="API_URL"/>.</summary>
    public static string CommentsApiUrl => ModifyApiUrlEnding("comments/");

    public static void Defaults()
    {
        API_URL = HomeServer.Address is { } home ? $"{home}api" : "";
        CommentsPageSize = 10;
        CommentsFeaturedCount = 3;
        CommentsFeaturedRatingThreshold = 4;
    }

    /// <summary>For a server that the remote settings name. One that the player has chosen takes precedence.</summary>
    public static void MoveTo(string address)
    {
        if (!HomeServer.IsChosen && Web.IsAddress(address)) API_URL = new Uri(address).AbsoluteUri;
    }

    // --- the run and the player ---

    /// <summary>Answers a <see cref="HandshakeResponse"/>.</summary>
    public static WebCall? GetHandshakeResults(Action<WebAnswer>? callback) =>
        EngineWebRequestPOST(ModifyApiUrlEnding("handshake"), [("comm", "handshake"), Me], callback, exempt: true);

    /// <summary>Answers an <see cref="AuthorizationResponse"/>.</summary>
    public static WebCall? AuthorizeWithApi(string serverAuthCode, Action<WebAnswer>? callback) =>
        EngineWebRequestPOST(ModifyApiUrlEnding("auth"), [("auth_code", serverAuthCode)], callback, exempt: true);

    /// <summary>Answers a list of texts.</summary>
    public static WebCall? GetServerMessages(Action<WebAnswer>? callback) => Command("get_server_messages", callback, Me);

    /// <summary>Answers a list of <see cref="CompensationItem"/>, each only once.</summary>
    public static WebCall? GetCompensationInfo(Action<WebAnswer>? callback)
    {
        var call = Command("get_compensation", callback, Me);
        call?.ComesOnce = true;
        return call;
    }

    public static WebCall? AddCompensation(string playerId, string itemId, string itemCount, Action<WebAnswer>? callback) =>
        Command("add_compensation", callback, ("player_id", playerId), ("item_id", itemId), ("item_count", itemCount));

    public static WebCall? TrackItemPurchase(string itemId, Action<WebAnswer>? callback = null) =>
        Command("track_purchase", callback, Me, ("item_id", itemId));

    // --- community levels ---

    /// <summary>Answers an <see cref="UploadResponse"/>, to be read from the call once it is done.</summary>
    public static WebCall? ShareLevel(string levelData, string nickname, string levelName) =>
        Command("add_with_id", null, ("data", levelData), ("user", nickname), ("level_name", levelName), ("player_id", Profile.PlayerID));

    /// <summary>Answers a <see cref="LoadedLevelInfo"/>.</summary>
    public static WebCall? GetLevel(int levelId, Action<WebAnswer>? callback) => Command("load_level", callback, ("level_id", levelId));

    /// <summary>Answers a <see cref="LikesCountResponse"/>.</summary>
    public static WebCall? GetLikesCount(int levelId, Action<WebAnswer>? callback) => Command("get_like_count", callback, ("level_id", levelId));

    /// <summary>Answers a list of <see cref="UserLevelInfo"/>.</summary>
    public static WebCall? GetUserLevelsList(LevelListType list, LevelListPeriodType period, int pageSize, int pageIndex, Action<WebAnswer>? callback)
    {
        string command = LevelLists.Of(list).Command;
        if (LevelLists.Of(list).HasPeriods) command += period == LevelListPeriodType.Monthly ? "_monthly" : "_weekly";
        return Command(command, callback, ("list_page_size", pageSize), ("list_page_index", pageIndex), Me);
    }

    public static WebCall? TrackLevelPlay() => Command("track_level_play", null, ("id", LevelEditorController.LoadedCustomLevelID));
    public static WebCall? TrackLevelWin() => Command("track_level_win", null, ("id", LevelEditorController.LoadedCustomLevelID));

    /// <summary>Status 200 the first time, 208 after that.</summary>
    public static WebCall? LikeLevel(int levelId, Action<WebAnswer>? callback) => Command("like", callback, ("level_id", levelId), Me);
    public static WebCall? ReportLevel(int levelId, Action<WebAnswer>? callback) => Command("report", callback, ("level_id", levelId), Me);

    /// <summary>Refused unless the player is its author or an admin.</summary>
    public static WebCall? MarkLevelInappropriate(string levelId, Action<WebAnswer>? callback) =>
        Command("mark_level_disabled", callback, ("id", levelId));

    // --- comments ---

    /// <summary>Answers a list of <see cref="CommentInfo"/>. The page begins earlier by as many as were deleted from the pages before it.</summary>
    public static WebCall GetLevelComments(int levelId, int page, Action<WebAnswer>? callback, int deleted = 0) => EngineWebRequestGET(
        BuildURL(CommentsApiUrl + "getComments", ("level_id", levelId), ("offset", page * CommentsPageSize - deleted), ("limit", CommentsPageSize),
            ("featured_count", CommentsFeaturedCount), ("rating_threshold", CommentsFeaturedRatingThreshold), Region),
        callback);

    /// <summary>Answers the new comment's id as bare digits.</summary>
    public static WebCall? PostLevelComment(CommentInfo comment, Action<WebAnswer>? callback) => EngineWebRequestPOST(
        CommentsApiUrl + "addComment",
        [("user_id", comment.user_id), ("text", comment.text), ("level_id", comment.level_id), ("nickname", comment.nickname), Region],
        callback);

    /// <summary>-1, 0 or 1; it replaces the player's earlier vote.</summary>
    public static WebCall? RateComment(int commentId, int rating, Action<WebAnswer>? callback) =>
        EngineWebRequestPOST(CommentsApiUrl + "rateComment", [Me, ("comment_id", commentId), ("rating", rating)], callback);

    public static WebCall? DeleteComment(int commentId, Action<WebAnswer>? callback) =>
        EngineWebRequestPOST(CommentsApiUrl + "deleteComment", [("comment_id", commentId)], callback);

    // --- any request ---

    static (string, object?) Me => ("user_id", Profile.PlayerID);
    static (string, object?) Region => ("region", LoadLevelMenu.CommentsRegion);

    static WebCall? Command(string command, Action<WebAnswer>? callback, params (string, object?)[] fields) =>
        EngineWebRequestPOST(API_URL, [("comm", command), .. fields], callback);

    /// <summary>The token follows the fields, unless the request is exempt.</summary>
    public static WebCall? EngineWebRequestPOST(string url, (string Key, object? Value)[] fields, Action<WebAnswer>? callback, bool exempt = false)
    {
        string token = SocialWorker.instance?.GetViableToken() ?? "";
        if (!exempt && SocialWorker.REQUIRE_AUTHENTICATION && token == "") return null;
        if (!exempt) fields = [.. fields, ("token", token)];
        return Web.PostForm(url, fields.Select(field => KeyValuePair.Create(field.Key, TextOf(field.Value))), callback);
    }

    public static WebCall EngineWebRequestGET(string url, Action<WebAnswer>? callback) => Web.Get(url, callback);

    /// <summary>The address with these parameters in place of any query that it had.</summary>
    public static string BuildURL(string url, params (string Key, object? Value)[] parameters) =>
        $"{url.Split('?')[0]}?{string.Join('&', parameters.Select(it => $"{it.Key}={WebUtility.UrlEncode(TextOf(it.Value))}"))}";

    public static string ModifyApiUrlEnding(string ending) => API_URL[..(API_URL.LastIndexOf('/') + 1)] + ending;

    static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
