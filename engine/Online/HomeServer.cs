using Bravura.Protocol;

namespace Bravura.Engine;

/// <summary>Where this game finds its server, for web requests and for rooms. Without one, both fail at once.</summary>
public static class HomeServer
{
    /// <summary>Its web root, ending in "/".</summary>
    public static Uri? Address { get; private set; }
    /// <summary>The player has named it himself: no setting may lead elsewhere.</summary>
    public static bool IsChosen { get; private set; }
    /// <summary>The game starts it when needed, and it may give way to another at the same address.</summary>
    public static bool IsOwn => wake != null;

    static readonly HashSet<string> silent = [];
    static Func<Task>? wake;

    /// <summary>"HOST:PORT". Behind a TLS proxy, the rooms are at their usual port.</summary>
    public static string Rooms => Address == null ? "" : $"{Address.Host}:{(Address.Scheme == Uri.UriSchemeHttps ? Wire.Port : Address.Port)}";

    /// <summary>From "HOST", "HOST:PORT" or a web address; none if it is neither.</summary>
    public static Uri? Parse(string text)
    {
        bool isWeb = text.Contains("://");
        string whole = isWeb ? text : text.Contains(':') ? $"http://{text}" : $"http://{text}:{Wire.Port}";
        return Web.IsAddress(whole) && new Uri(whole) is { PathAndQuery: "/" } root ? root : null;
    }

    public static void Choose(Uri address)
    {
        Address = address;
        IsChosen = true;
        wake = null;
    }

    /// <summary>A server that may have to be started first. Each request and connection waits for that, off the main thread.</summary>
    public static void UseSleeping(Uri address, Func<Task> waking)
    {
        Address = address;
        IsChosen = false;
        wake = waking;
    }

    /// <summary>Completes when this "HOST:PORT" may be asked: at once, or, for the game's own server, when that runs or could not be started.</summary>
    internal static Task Ready(string authority) => wake != null && authority == Address?.Authority ? Task.Run(wake) : Task.CompletedTask;

    /// <summary>Logs, once for each "HOST:PORT", that no answer comes: the screens just keep trying and never name the address.</summary>
    internal static void TellSilence(string address, string transport)
    {
        lock (silent)
            if (silent.Add(address))
                Log.Info($"The server at {address} does not answer ({transport}). Is it running, of this game's version, and is that port open?");
    }

    internal static void Reset()
    {
        Address = null;
        IsChosen = false;
        wake = null;
        lock (silent) silent.Clear();
    }
}
