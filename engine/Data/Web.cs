using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;

namespace Bravura.Engine;

/// <summary>Web requests. The answer always comes, on the main thread, between frames.</summary>
public static class Web
{
    const int LargestAnswer = 4_000_000; // bytes; anybody may run a server
    static readonly TimeSpan headStart = TimeSpan.FromSeconds(0.25); // of each address before the next

    static readonly List<(WebCall Call, Task<WebAnswer> Answer)> underWay = [];
    static Lazy<HttpClient> client = new(NewClient);

    /// <summary>For tests: each request as it starts, with what will become its answer.</summary>
    internal static event Action<WebCall, Task>? Started;
    /// <summary>For tests: answers that are not to be told yet.</summary>
    internal static Predicate<WebCall>? HoldBack;

    /// <summary>It keeps cookies: the game server recognises the player by one.</summary>
    static HttpClient NewClient() => new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All, ConnectCallback = Connect, Proxy = new ProxyForFarServers(),
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(2), // after a change of network, old connections just swallow requests
    })
    {
        Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LargestAnswer,
    };

    /// <summary>The system's proxy, but not for this machine and its network: that of a school or firm seldom leads back there.</summary>
    sealed class ProxyForFarServers : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set { } }
        public Uri? GetProxy(Uri server) => HttpClient.DefaultProxy.GetProxy(server);
        public bool IsBypassed(Uri server) => HttpClient.DefaultProxy.IsBypassed(server) || IsNear(server.Host);

        static bool IsNear(string host) => !host.Contains('.') // a name in this network, or IPv6
            || IPAddress.TryParse(host, out var it) && it.GetAddressBytes() is [127 or 10, ..] or [172, >= 16 and < 32, ..] or [192, 168, ..];
    }

    /// <summary>
    /// IPv4 first: there a friend's server listens. But some networks silently drop whatever goes to one kind of address, so the next
    /// address has its turn soon, and the first that answers is taken.
    /// </summary>
    static async ValueTask<Stream> Connect(SocketsHttpConnectionContext to, CancellationToken stop)
    {
        var addresses = await Dns.GetHostAddressesAsync(to.DnsEndPoint.Host, stop);
        using var found = CancellationTokenSource.CreateLinkedTokenSource(stop);
        var tries = addresses.OrderBy(it => it.AddressFamily != AddressFamily.InterNetwork)
            .Select((it, place) => Reach(new(it, to.DnsEndPoint.Port), headStart * place, found.Token)).ToList();
        Task<Stream> first;
        do tries.Remove(first = await Task.WhenAny(tries));
        while (!first.IsCompletedSuccessfully && tries.Count > 0);
        found.Cancel();
        return await first;
    }

    static async Task<Stream> Reach(IPEndPoint server, TimeSpan delay, CancellationToken stop)
    {
        await Task.Delay(delay, stop);
        var line = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await line.ConnectAsync(server, stop);
            return new NetworkStream(line, ownsSocket: true);
        }
        catch
        {
            line.Dispose();
            throw;
        }
    }

    /// <summary>Is it a whole http or https address?</summary>
    public static bool IsAddress(string text) => Uri.TryCreate(text, UriKind.Absolute, out var it) && it.Scheme is "http" or "https";

    public static WebCall Get(string address, Action<WebAnswer>? answer = null, float timeout = 10) => Send(new(address, null, answer), timeout);

    public static WebCall PostForm(string address, IEnumerable<KeyValuePair<string, string>> form, Action<WebAnswer>? answer = null, float timeout = 10) =>
        Send(new(address, [.. form], answer), timeout);

    static WebCall Send(WebCall call, float timeout)
    {
        var own = client;
        var answer = IsAddress(call.Address)
            ? Task.Run(() => Ask(own, call, timeout))
            : Task.FromResult(new WebAnswer(false, 0, "", "There is no server to ask"));
        underWay.Add((call, answer));
        Started?.Invoke(call, answer);
        return call;
    }

    static async Task<WebAnswer> Ask(Lazy<HttpClient> client, WebCall call, float timeout)
    {
        string server = new Uri(call.Address).Authority;
        try
        {
            await HomeServer.Ready(server);
            using var request = new HttpRequestMessage(call.Form == null ? HttpMethod.Get : HttpMethod.Post, call.Address);
            if (call.Form != null) request.Content = new FormUrlEncodedContent(call.Form);
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
            using var response = await client.Value.SendAsync(request, patience.Token);
            string text = await response.Content.ReadAsStringAsync(patience.Token);
            int status = (int)response.StatusCode;
            return new(response.IsSuccessStatusCode, status, text, response.IsSuccessStatusCode ? "" : $"{status} {response.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            HomeServer.TellSilence(server, "TCP");
            return new(false, 0, "", "No answer in time");
        }
        catch (Exception e) // a wrong address, no network, a broken answer: the game hears of all of them alike
        {
            if (e.InnerException is SocketException or AuthenticationException) HomeServer.TellSilence(server, $"TCP: {e.InnerException.Message}");
            return new(false, 0, "", e.Message);
        }
    }

    internal static void TellAnswers()
    {
        for (int i = 0, count = underWay.Count; i < count; i++) // requests that the callbacks send wait for the next frame
        {
            var (call, answer) = underWay[i];
            if (!answer.IsCompleted || HoldBack?.Invoke(call) == true) continue;
            underWay.RemoveAt(i--);
            count--;
            try
            {
                call.Complete(answer.Result);
            }
            catch (Exception e)
            {
                Log.Error("At a web answer", e);
            }
        }
    }

    /// <summary>The program ends. It waits a moment for answers that the server gives only once.</summary>
    internal static void TellClosing()
    {
        Task.WaitAll([.. underWay.Where(it => it.Call.ComesOnce).Select(it => it.Answer)], TimeSpan.FromSeconds(2));
        TellAnswers();
    }

    /// <summary>Answers still under way reach nobody, and cookies are forgotten.</summary>
    internal static void Reset()
    {
        underWay.Clear();
        if (client.IsValueCreated) client.Value.Dispose();
        (client, HoldBack) = (new(NewClient), null);
    }
}
