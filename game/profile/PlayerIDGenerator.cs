namespace Bravura.Game;

public static class PlayerIDGenerator
{
    public static string GenerateID() => "D";
}
