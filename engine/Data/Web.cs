using System.Collections.Concurrent;
using System.Net;

namespace Bravura.Engine;

/// <summary>Status is 0 and Error tells why if no server answered. A refusal (404) has both its text and an error.</summary>
public sealed record WebAnswer(bool Success, int Status, string Text, string Error);

/// <summary>Web requests. The answer always comes, on the main thread, between frames.</summary>
public static class Web
{
    static readonly HttpClient client = new(new SocketsHttpHandler { AutomaticDecompression = DecompressionMethods.All })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };
    static ConcurrentQueue<(Action<WebAnswer> Callback, WebAnswer Answer)> answers = new();

    public static void Get(string address, Action<WebAnswer> answer, float timeout = 10) =>
        Send(() => new(HttpMethod.Get, address), answer, timeout);

    public static void PostForm(string address, IReadOnlyDictionary<string, string> form, Action<WebAnswer> answer, float timeout = 10)
    {
        var fields = form.ToArray(); // the caller may change its own meanwhile
        Send(() => new(HttpMethod.Post, address) { Content = new FormUrlEncodedContent(fields) }, answer, timeout);
    }

    static void Send(Func<HttpRequestMessage> build, Action<WebAnswer> callback, float timeout)
    {
        var queue = answers;
        Task.Run(async () => queue.Enqueue((callback, await Ask(build, timeout))));
    }

    static async Task<WebAnswer> Ask(Func<HttpRequestMessage> build, float timeout)
    {
        try
        {
            using var request = build();
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
            using var response = await client.SendAsync(request, patience.Token);
            string text = await response.Content.ReadAsStringAsync(patience.Token);
            int status = (int)response.StatusCode;
            return new(response.IsSuccessStatusCode, status, text, response.IsSuccessStatusCode ? "" : $"{status} {response.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            return new(false, 0, "", "No answer in time");
        }
        catch (Exception e) // a wrong address, no network, a broken answer: the game hears of all of them alike
        {
            return new(false, 0, "", e.Message);
        }
    }

    internal static void TellAnswers()
    {
        while (answers.TryDequeue(out var next))
            try
            {
                next.Callback(next.Answer);
            }
            catch (Exception e)
            {
                Log.Error("At a web answer", e);
            }
    }

    /// <summary>Answers still under way reach nobody.</summary>
    internal static void Reset() => answers = new();
}
