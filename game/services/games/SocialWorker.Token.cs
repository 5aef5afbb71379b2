namespace Bravura.Game;

// The token that a game server may ask for, in exchange for a code of the games service. Ours asks for none.
public partial class SocialWorker
{
    const int EarliestTokenDrop = 150; // seconds before the end of a token's life

    /// <summary>Off in every build. If it were on, the game would post nothing without a token but the handshake and the request for one.</summary>
    public static bool REQUIRE_AUTHENTICATION { get; internal set; }
    /// <summary>What a developer's start sends in place of a token. It grants nothing.</summary>
    public static string DUMMY_SERVER_TOKEN => CodecSettings.Shipped.DummyServerToken;

    public ServerTokenWrapper? ServerToken;
    /// <summary>The token before this one, still good until it expires.</summary>
    public ServerTokenWrapper? FailsafeToken;
    public string ServerAuthCode = "";
    public bool ServerAuthRequestInProgress, GetAnotherServerAuthCodeInProgress;
    public int AuthRetryDelaySec;

    TimeSpan lastTimeResettedAuthToken = Clock.Elapsed - TimeSpan.FromDays(1);

    /// <summary>Empty if there is none.</summary>
    public string GetViableToken() =>
        GlobalCommons.StartedInDevMode ? DUMMY_SERVER_TOKEN
        : ServerToken is { IsExpired: false } ? ServerToken.Token
        : FailsafeToken is { IsExpired: false } ? FailsafeToken.Token
        : "";

    public void AuthorizeWithServer()
    {
        if (ServerAuthRequestInProgress) return;
        ServerAuthRequestInProgress = true;
        After(AuthRetryDelaySec, () => AsyncRestCaller.AuthorizeWithApi(ServerAuthCode, ProcessServerAuthorizationResult), unscaled: true);
    }

    /// <summary>A refusal makes the next attempt wait longer; silence does not. Nothing tries again by itself.</summary>
    public void ProcessServerAuthorizationResult(WebAnswer answer)
    {
        (ServerAuthRequestInProgress, ServerAuthCode) = (false, "");
        if (answer.Status == 200 && answer.Read<AuthorizationResponse>() is { token: { Length: > 0 } token })
            (ServerToken, AuthRetryDelaySec) = (new(token), 2);
        else if (answer.Status != 0)
            AuthRetryDelaySec = AuthRetryDelaySec switch { 0 => 5, 1 => 2, var delay => int.CreateSaturating((long)delay * delay) };
    }

    /// <summary>At most once in a token's life. It sends nothing itself.</summary>
    public void DropCurrentAccessTokenAndRequestAnother()
    {
        if ((Clock.Elapsed - lastTimeResettedAuthToken).TotalSeconds < App.TokenRefreshTimeSeconds - EarliestTokenDrop) return;
        lastTimeResettedAuthToken = Clock.Elapsed;
        FailsafeToken = ServerToken;
        ServerToken = null;
        ServerAuthCode = "";
    }

    public void GetAnotherServerAuthCodeCallback(string? code)
    {
        GetAnotherServerAuthCodeInProgress = false;
        if (!string.IsNullOrEmpty(code)) ServerAuthCode = code;
    }
}
