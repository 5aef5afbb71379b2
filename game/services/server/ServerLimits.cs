namespace Bravura.Game;

/// <summary>The longest texts that our server takes. Anybody may run another one, so what arrives is cut to them too.</summary>
public static class ServerLimits
{
    public const int LongestName = 20; // characters, of a level and of its author
    public const int LongestComment = 2000, LongestNickname = 64;
}
