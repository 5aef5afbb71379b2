namespace Bravura.Game;

// TODO: most requests, and a server that answers
/// <summary>All requests to the game server. There is none yet: every request fails as if nobody answered.</summary>
public static class AsyncRestCaller
{
    public static void GetHandshakeResults(Action<WebAnswer> callback) => Fail(callback);
    public static void GetServerMessages(Action<WebAnswer> callback) => Fail(callback);
    public static void TrackLevelPlay() { }
    public static void TrackLevelWin() { }
    public static void LikeLevel(int levelId, Action<WebAnswer> callback) => Fail(callback);
    public static void ReportLevel(int levelId, Action<WebAnswer> callback) => Fail(callback);

    static void Fail(Action<WebAnswer> callback) => GameLoop.AtEndOfFrame(() => callback(new(false, 0, "", "The game server is not available")));
}
