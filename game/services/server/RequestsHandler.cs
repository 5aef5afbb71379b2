namespace Bravura.Game;

// TODO: sending requests again
/// <summary>Sends what the game server must be told even if it is out of reach now.</summary>
public class RequestsHandler : Component;
