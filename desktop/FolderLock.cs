using Bravura.Protocol;

namespace Bravura.Desktop;

/// <summary>Files are written whole, so two games on one data folder would overwrite each other's work.</summary>
static class FolderLock
{
    static FileStream? held; // the system lets go of it, however the game ends

    /// <summary>False if another game has the folder. True if no lock is possible: there hardly anything can be saved, or lost.</summary>
    public static bool Take()
    {
        foreach (var access in (FileAccess[])[FileAccess.ReadWrite, FileAccess.Read]) // another user's lock can only be read
        {
            try
            {
                held = FileLock.TryTake(DataFolder.In("game.lock"), access);
                return held != null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        }
        return true;
    }
}
