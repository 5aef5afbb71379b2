using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Bravura.Server;

/// <summary>
/// How a server that a game has started gives way to ./serve. They speak through files in the user's own folder, so neither
/// another user nor anything from the network can end a server.
/// </summary>
public sealed class Handover(string folder)
{
    static readonly TimeSpan betweenLooks = TimeSpan.FromMilliseconds(100), patience = TimeSpan.FromSeconds(2);
    static readonly TimeSpan longestEnding = TimeSpan.FromSeconds(40); // requests under way are still answered

    readonly string presence = Path.Combine(folder, "own-server.lock"); // held by the server of a game
    readonly string claim = Path.Combine(folder, "serve.lock"); // held by ./serve
    readonly string refusal = Path.Combine(folder, "own-server.busy"); // the answer of a server that has a room

    public bool IsClaimed => FileLock.IsHeld(claim);

    /// <summary>For ./serve. Returns when no server of a game runs; none starts until the claim is disposed.</summary>
    /// <returns>The claim; none if another ./serve has it, or the folder cannot be written.</returns>
    /// <exception cref="IOException">A server of a game has the port and a room.</exception>
    public async Task<IDisposable?> Claim()
    {
        FileStream? held;
        try
        {
            if (File.Exists(refusal)) File.Delete(refusal);
            held = await FileLock.Take(claim, patience);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
        for (var waited = Stopwatch.StartNew(); held != null && FileLock.IsHeld(presence); await Task.Delay(betweenLooks))
        {
            if (waited.Elapsed > longestEnding) break;
            if (!File.Exists(refusal)) continue;
            held.Dispose();
            throw new IOException($"the game's own server has port {Wire.Port}, and somebody is in a room there. "
                + "Leave the lobby or the match in every open game, then run ./serve again");
        }
        return held;
    }

    /// <summary>For the server of a game, to be kept while it runs. None if ./serve or another window's server was first.</summary>
    public async Task<IDisposable?> Enter()
    {
        var held = await FileLock.Take(presence, patience);
        if (!IsClaimed) return held;
        held?.Dispose();
        return null;
    }

    /// <summary>For the server of a game. Returns when it shall end, or has ended for another reason.</summary>
    public async Task ServeUntilClaimed(GameServer server)
    {
        for (var serving = server.Serve(); !serving.IsCompleted; await Task.Delay(betweenLooks))
        {
            if (!IsClaimed) continue;
            if (!server.HasRooms) return;
            try
            {
                File.WriteAllText(refusal, "");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) // the match goes on all the same
            {
            }
        }
    }

    /// <summary>Other programs do not give way. Throws an <see cref="IOException"/> that tells what to do then.</summary>
    public static void NeedFree(IPEndPoint at)
    {
        try
        {
            using var rooms = new UdpClient(at);
            using var web = new Socket(at.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
            web.Bind(at);
        }
        catch (SocketException e)
        {
            throw new IOException(e.SocketErrorCode != SocketError.AddressAlreadyInUse ? $"it cannot listen at {at} ({e.Message})"
                : $"another program has port {at.Port}, perhaps a ./serve that still runs, or the game of another user. "
                + "End it, or take another port: ./serve --port PORT, and ./play --server HOST:PORT");
        }
    }
}
