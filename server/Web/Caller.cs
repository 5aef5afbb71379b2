using System.Security.Cryptography;
using System.Text;

namespace Bravura.Server;

/// <summary>
/// The player who asks. His id is his only credential, so it is told to nobody else, never logged, and stored only as a hash.
/// </summary>
public sealed class Caller(string id, bool isAdmin = false)
{
    /// <summary>Who does not say who he is. Nothing is his.</summary>
    public static readonly Caller Unknown = new("");

    public string Hash { get; } = HashOf(id);
    public bool IsAdmin => isAdmin;

    public static bool IsId(string text) => text.Length == 10 && text.All(letter => char.IsAsciiLetterUpper(letter) || char.IsAsciiDigit(letter));
    public static string HashOf(string id) => Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(id)));

    /// <summary>What he learns about an author. The game only ever compares it with its own id.</summary>
    public string Sees(string authorsHash) => authorsHash == Hash ? id : "-";
}
