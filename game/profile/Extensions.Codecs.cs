using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Bravura.Game;

// Packed and scrambled texts: data files, shared levels, chat and remote values.
public static partial class Extensions
{
    // What comes from outside may not fill the memory, however small it looks packed.
    const int LargestForeignText = 8 << 20; // bytes
    const string End = "<end of the stream>";

    static readonly byte[] endMember = Zip(End);

    [return: NotNullIfNotNull(nameof(text))]
    public static byte[]? Zip(string? text)
    {
        if (text == null) return null;
        var zipped = new MemoryStream();
        using (var gzip = new GZipStream(zipped, CompressionMode.Compress)) gzip.Write(Encoding.UTF8.GetBytes(text));
        return zipped.ToArray();
    }

    /// <summary>Empty if it cannot be read or is larger than anything the game sends.</summary>
    public static string Unzip(byte[]? zipped) => zipped == null ? "" : Unzip(zipped, LargestForeignText);

    public static string Unzip(byte[] zipped, int largest) => UnzipAtMost(zipped, largest) ?? "";

    /// <summary>None if it is larger, empty if it cannot be read.</summary>
    static string? UnzipAtMost(byte[] zipped, int largest)
    {
        try
        {
            // The decompressor does not notice if the end is missing. So a known text is appended: it is reached only if all before it is there.
            using var gzip = new GZipStream(new MemoryStream([.. zipped, .. endMember]), CompressionMode.Decompress);
            var text = new MemoryStream();
            var buffer = new byte[4096];
            while (gzip.Read(buffer) is > 0 and int count)
            {
                if (text.Length + count - End.Length > largest) return null;
                text.Write(buffer, 0, count);
            }
            var bytes = text.GetBuffer().AsSpan(0, (int)text.Length);
            return bytes.EndsWith(Encoding.UTF8.GetBytes(End)) ? Encoding.UTF8.GetString(bytes[..^End.Length]) : "";
        }
        catch (InvalidDataException)
        {
            return "";
        }
    }

    /// <summary>Packs a text into plain characters that only the game can read.</summary>
    public static string ScrambleZip(string? text) => text == null ? "" : ShuffleExtensions.Shuffle(Reversed(Convert.ToBase64String(Zip(text))));

    /// <summary>Empty if it cannot be read or is larger than anything the game sends.</summary>
    public static string ScrambleUnzip(string? scrambled) => ScrambleUnzipAtMost(scrambled ?? "", LargestForeignText) ?? "";

    /// <summary>None if it is larger, empty if it cannot be read.</summary>
    internal static string? ScrambleUnzipAtMost(string scrambled, int largest)
    {
        try
        {
            return UnzipAtMost(Convert.FromBase64String(Reversed(ShuffleExtensions.DeShuffle(scrambled))), largest);
        }
        catch (FormatException)
        {
            return "";
        }
    }

    public static string PackLevelMetadata(List<EditorItemMetadata>? items) => ScrambleZip(Json.Write(new LevelMetadataWrapper(items)));

    /// <summary>None if it cannot be read, or holds more than any level can.</summary>
    public static List<EditorItemMetadata>? UnpackLevelMetadata(string? data) => UnpackLevelMetadata(data, out _);

    public static List<EditorItemMetadata>? UnpackLevelMetadata(string? data, out bool oversized)
    {
        oversized = false;
        try
        {
            if (ScrambleUnzipAtMost(data ?? "", LargestForeignText) is { } json && !LevelMetadataWrapper.IsOversized(json))
                return Json.Read<LevelMetadataWrapper>(json)?.EditorItemMetadataItems;
            oversized = true;
            return null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static string Reversed(string text) => string.Concat(text.Reverse());
}
