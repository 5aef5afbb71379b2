using System.Text;

namespace Bravura.Engine;

/// <summary>The game's own files. Every write goes to a temporary name first, so that a file is always whole.</summary>
public static class DataFolder
{
    /// <summary>The player's own folder.</summary>
    public static readonly string Usual = System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "BravuraTanks");
    static readonly string tests = System.IO.Path.Combine(System.IO.Path.GetTempPath(), $"BravuraTanks-{Guid.NewGuid():N}");
    static string path = Usual;

    /// <summary>The player's own folder unless a start option names another one.</summary>
    public static string Path
    {
        get => path;
        set
        {
            path = value;
            Preferences.Reset();
        }
    }

    /// <summary>Files are read, but writing only pretends: the folder may be that of a running game.</summary>
    public static bool LeaveUntouched { get; set; }

    public static string In(string file) => System.IO.Path.Combine(path, file);
    public static bool Exists(string file) => File.Exists(In(file));

    /// <summary>None if there is no such file or it cannot be read.</summary>
    public static byte[]? Read(string file)
    {
        try
        {
            return Exists(file) ? File.ReadAllBytes(In(file)) : null;
        }
        catch (Exception e) when (IsTrouble(e))
        {
            Log.Info($"Cannot read {In(file)}: {e.Message}");
            return null;
        }
    }

    public static string? ReadText(string file) => Read(file) is { } content ? Encoding.UTF8.GetString(content).TrimStart((char)0xFEFF) : null;

    /// <summary>False if it could not be written; the old file is then untouched.</summary>
    public static bool Write(string file, ReadOnlySpan<byte> content)
    {
        if (LeaveUntouched) return true;
        string whole = In(file), unfinished = whole + ".new";
        try
        {
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(whole)!);
            using (var stream = new FileStream(unfinished, new FileStreamOptions
            {
                Mode = FileMode.Create,
                Access = FileAccess.Write,
                Share = FileShare.None,
                BufferSize = 0,
                PreallocationSize = content.Length, // so that a full disk keeps no part
            }))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true); // else the new name could reach the disk before the content
            }
            File.Move(unfinished, whole, overwrite: true);
            return true;
        }
        catch (Exception e) when (IsTrouble(e))
        {
            Log.Info($"Cannot write {whole}: {e.Message}");
            Discard(unfinished); // a quota or a network folder may have kept a part of it, in the room that the next file needs
            return false;
        }
    }

    public static bool Write(string file, string text) => Write(file, Encoding.UTF8.GetBytes(text));

    /// <summary>Keeps a damaged file under another name, beside those set aside before.</summary>
    public static void SetAside(string file)
    {
        if (LeaveUntouched) return;
        string damaged = In(file) + ".damaged";
        for (int number = 2; File.Exists(damaged); number++) damaged = $"{In(file)}.damaged{number}";
        try
        {
            File.Move(In(file), damaged);
            Log.Info($"{file} was damaged and is kept as {damaged}");
        }
        catch (Exception e) when (IsTrouble(e))
        {
            Log.Info($"Cannot set {In(file)} aside: {e.Message}");
        }
    }

    static void Discard(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (IsTrouble(e)) { }
    }

    static bool IsTrouble(Exception e) => e is IOException or UnauthorizedAccessException;

    /// <summary>An empty folder of its own for each test, never the player's.</summary>
    internal static void Reset()
    {
        if (Directory.Exists(tests)) Directory.Delete(tests, recursive: true);
        Path = tests;
    }
}
