namespace Bravura.Game;

/// <summary>
/// What saved games are enciphered and texts are scrambled with: assets/codecs.json. With other values the game can no longer read
/// what it wrote before.
/// </summary>
sealed class CodecSettings
{
    public static readonly CodecSettings Shipped = Json.Read<CodecSettings>(Assets.ReadText("codecs.json")!)!;

    public string SaveKey = "", SaveVector = ""; // 16 hexadecimal digits each
    public int[] ScrambleNumbers = [];
    public string DummyServerToken = ""; // no file depends on this one
}
