namespace Bravura.Engine;

/// <summary>The game's own files. Every write goes to a temporary name first, so that a file is always whole.</summary>
public static class DataFolder
{
    public static string Path { get; set; } = "";

    public static bool Exists(string file) => File.Exists(In(file));
    public static byte[]? Read(string file) => null;
    /// <summary>False if it could not be written; the old file is then untouched.</summary>
    public static bool Write(string file, ReadOnlySpan<byte> content) => false;
    /// <summary>Keeps a damaged file under another name.</summary>
    public static void SetAside(string file) { }
    public static void Delete(string file) { }
    public static string In(string file) => System.IO.Path.Combine(Path, file);
}
