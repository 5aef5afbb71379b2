using System.Globalization;

namespace Bravura.Game;

/// <summary>The older level service, which answers in plain text. It stands at the game server's address; callers poll their requests.</summary>
public class RequestsHandler : Component
{
    static RequestsHandler? instance;
    public static RequestsHandler Instance => instance!;

    protected override void Created()
    {
        if (instance.IsAlive()) Remove();
        else instance = this;
    }

    public WebCall LoadLevel(int levelId) =>
        POST(AsyncRestCaller.API_URL, new() { ["comm"] = "readext", ["id"] = levelId.ToString(CultureInfo.InvariantCulture) });

    public WebCall LoadRandomLevel() => POST(AsyncRestCaller.API_URL, new() { ["comm"] = "getrandomlevel" });

    public WebCall POST(string url, Dictionary<string, string> fields) => Web.PostForm(url, fields, LogAnswer);
    public WebCall GET(string url) => Web.Get(url, LogAnswer);

    static void LogAnswer(WebAnswer answer) => DebugHelper.Log(answer.Success ? $"WWW Ok!: {answer.Text}" : $"WWW Error: {answer.Error}");
}
