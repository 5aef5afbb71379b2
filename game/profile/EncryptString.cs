using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Bravura.Game;

/// <summary>
/// The cipher of saved games. Equal texts become equal cipher texts: that is how a value is found by its key.
/// </summary>
public static class EncryptString
{
    const int BlockLength = 8;

    static readonly ulong InitialVector = Convert.ToUInt64(CodecSettings.Shipped.SaveVector, 16);
    static readonly Des des = new(Convert.ToUInt64(CodecSettings.Shipped.SaveKey, 16));

    public static string Encrypt(string plainText)
    {
        byte[] text = Encoding.Unicode.GetBytes(plainText);
        int padding = BlockLength - text.Length % BlockLength; // each padding byte tells how many there are
        byte[] bytes = [.. text, .. Enumerable.Repeat((byte)padding, padding)];

        ulong previous = InitialVector;
        for (int i = 0; i < bytes.Length; i += BlockLength)
        {
            var block = bytes.AsSpan(i, BlockLength);
            previous = des.Encrypt(BinaryPrimitives.ReadUInt64BigEndian(block) ^ previous);
            BinaryPrimitives.WriteUInt64BigEndian(block, previous);
        }
        return Convert.ToBase64String(bytes);
    }

    /// <summary>Throws on what <see cref="Encrypt"/> has not made.</summary>
    public static string Decrypt(string cipherText)
    {
        byte[] bytes = Convert.FromBase64String(cipherText);
        if (bytes.Length == 0 || bytes.Length % BlockLength != 0) throw new CryptographicException("A part of the cipher text is missing");

        ulong previous = InitialVector;
        for (int i = 0; i < bytes.Length; i += BlockLength)
        {
            var block = bytes.AsSpan(i, BlockLength);
            ulong cipher = BinaryPrimitives.ReadUInt64BigEndian(block);
            BinaryPrimitives.WriteUInt64BigEndian(block, des.Decrypt(cipher) ^ previous);
            previous = cipher;
        }
        int padding = bytes[^1];
        if (padding is 0 or > BlockLength || bytes[^padding..].Any(value => value != padding)) throw new CryptographicException("The cipher text is damaged");
        return Encoding.Unicode.GetString(bytes[..^padding]);
    }
}
