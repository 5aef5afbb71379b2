namespace Bravura.Game;

/// <summary>A token of the game server. How long it lives is asked anew each time: a late handshake may change that.</summary>
public class ServerTokenWrapper(string token)
{
    const int EXPIRESECONDSTHRESHOLD = 5, ABOUTTOEXPIRESECONDSTHRESHOLD = 120; // before the end of its life

    public readonly string Token = token;
    public readonly TimeSpan GotTimestamp = Clock.Elapsed;

    public bool IsExpired => SecondsLeft < EXPIRESECONDSTHRESHOLD;
    public bool IsAboutToExpire => SecondsLeft < ABOUTTOEXPIRESECONDSTHRESHOLD;

    double SecondsLeft => App.TokenRefreshTimeSeconds - (Clock.Elapsed - GotTimestamp).TotalSeconds;
}
