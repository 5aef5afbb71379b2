namespace Bravura.Tests;

/// <summary>Somebody who talks to the server without a game. Like the game, he keeps cookies.</summary>
sealed class Browser(string server)
{
    readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = new($"http://{server}/") };

    /// <summary>"PATH?QUERY" is fetched, "PATH FORM" is posted, and a form alone goes to the API.</summary>
    public (int Status, string Text) Ask(string request)
    {
        string[] parts = request.StartsWith("comm=") ? ["api", request] : request.Split(' ', 2);
        using var message = new HttpRequestMessage(parts.Length == 1 ? HttpMethod.Get : HttpMethod.Post, parts[0]);
        if (parts.Length == 2) message.Content = new StringContent(parts[1], null, "application/x-www-form-urlencoded");
        using var answer = client.Send(message);
        return ((int)answer.StatusCode, new StreamReader(answer.Content.ReadAsStream()).ReadToEnd());
    }

    /// <summary>Of the levels or comments in the answer.</summary>
    public int[] Ids(string request) => [.. Json.Read<List<UserLevelInfo>>(Ask(request).Text)!.Select(entry => entry.id)];
}
