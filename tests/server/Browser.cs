using System.Net;
using System.Net.Sockets;

namespace Bravura.Tests;

/// <summary>Somebody who talks to the server without a game. Like the game, he keeps cookies. Limits by address spare only 127.0.0.1.</summary>
sealed class Browser(string server, string from = "127.0.0.1")
{
    readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false, ConnectCallback = (_, _) => new(Call(server, from)) })
    {
        BaseAddress = new($"http://{server}/"),
    };

    public static NetworkStream Call(string server, string from)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        socket.Connect(IPEndPoint.Parse(server));
        return new(socket, ownsSocket: true);
    }

    /// <summary>"PATH?QUERY" is fetched, "PATH FORM" is posted, and a form alone goes to the API.</summary>
    public (int Status, string Text) Ask(string request)
    {
        string[] parts = request.StartsWith("comm=") ? ["api", request] : request.Split(' ', 2);
        using var message = new HttpRequestMessage(parts.Length == 1 ? HttpMethod.Get : HttpMethod.Post, parts[0]);
        if (parts.Length == 2) message.Content = new StringContent(parts[1], null, "application/x-www-form-urlencoded");
        using var answer = client.Send(message);
        return ((int)answer.StatusCode, new StreamReader(answer.Content.ReadAsStream()).ReadToEnd());
    }

    /// <summary>The ids of the levels or comments in the answer.</summary>
    public int[] Ids(string request) => [.. Json.Read<List<UserLevelInfo>>(Ask(request).Text)!.Select(entry => entry.id)];
}
