namespace Bravura.Protocol;

/// <summary>How games and servers on one machine keep out of each other's way. A lock ends with its process; its empty file may stay.</summary>
public static class FileLock
{
    const int HeldOnLinux = 11, HeldOnMac = 35, HeldOnWindows = unchecked((int)0x80070020);

    /// <summary>None if somebody else holds it. Throws if the file cannot be made.</summary>
    public static FileStream? TryTake(string file, FileAccess access = FileAccess.ReadWrite)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        try
        {
            return new(file, FileMode.OpenOrCreate, access, FileShare.None);
        }
        catch (IOException e) when (e.HResult is HeldOnLinux or HeldOnMac or HeldOnWindows)
        {
            return null;
        }
    }

    /// <summary>None if somebody else still holds it after so long.</summary>
    public static async Task<FileStream?> Take(string file, TimeSpan patience)
    {
        for (var waited = System.Diagnostics.Stopwatch.StartNew(); ; await Task.Delay(25))
        {
            var held = TryTake(file);
            if (held != null || waited.Elapsed > patience) return held;
        }
    }

    /// <summary>Looking opens the file for a moment, in which <see cref="TryTake"/> fails.</summary>
    public static bool IsHeld(string file)
    {
        try
        {
            if (File.Exists(file)) File.OpenRead(file).Dispose();
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e.HResult is HeldOnLinux or HeldOnMac or HeldOnWindows;
        }
    }
}
