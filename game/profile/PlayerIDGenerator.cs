using System.Security.Cryptography;

namespace Bravura.Game;

/// <summary>The id by which the game server knows a player: the kind of device, then nine letters and digits.</summary>
public static class PlayerIDGenerator
{
    const string Alphabet = "ABCDEFGHJKLMNPQRSTUVWXYZ123456789"; // I, O and 0 are too easily mistaken
    const char Desktop = 'D';

    public static string GenerateID()
    {
        string id = "";
        // Not for ever: a filter entry from the remote settings may match every id
        for (int attempt = 0; attempt < 100; attempt++)
        {
            id = Desktop + RandomNumberGenerator.GetString(Alphabet, 9); // not Dice, which can be predicted: the id is the player's only credential
            if (!WordFilter.ContainsProfanity(id)) break;
        }
        return id;
    }
}
