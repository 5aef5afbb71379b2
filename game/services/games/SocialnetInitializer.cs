namespace Bravura.Game;

// TODO: telling the network that the game runs
/// <summary>Tells the social network that the game was opened. None is connected yet.</summary>
public static class SocialnetInitializer
{
    public static void Initialize() { }
}
