namespace Bravura.Game;

/// <summary>What the game server gives for a code of the games service.</summary>
public class AuthorizationResponse
{
    public string token = "";
}
