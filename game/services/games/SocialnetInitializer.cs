namespace Bravura.Game;

/// <summary>Tells the social network that the game was opened. None is connected yet.</summary>
public static class SocialnetInitializer
{
    public static void Initialize() { }
}
