using System.Text.Json;

namespace Bravura.Game;

/// <summary>
/// Keeps the game's small data files, each twice: as a file and among the preferences. If one of them fails,
/// the other serves.
/// </summary>
public static class FileSystemHelper
{
    public const string identificator_editorlevels = "lvls.dat", identificator_userlevels = "uvls.dat", identificator_userratings = "rts.dat";

    static readonly HashSet<string> missing = []; // files that were not there when they were loaded, and not saved since

    /// <summary>False if the file could not be written.</summary>
    public static bool SaveData<T>(T data, string identificator)
    {
        DebugHelper.Log("trying to save data");
        string text = PrepareSaveData(data);
        bool written = DataFolder.Write(identificator, text);
        DebugHelper.Log(written ? "successful saved data through fs" : "fs save failed");
        NoteWhetherOld(identificator, written);
        Preferences.Set(identificator, text);
        DebugHelper.Log(Preferences.Save() ? "save through pp succeeded" : "save through pp failed");
        return written;
    }

    /// <summary>None if there is no copy that can be read.</summary>
    public static T? LoadData<T>(string identificator) where T : class
    {
        DebugHelper.Log($"trying to load data for identificator: {identificator}");
        return IsOld(identificator)
            ? LoadPreference<T>(identificator) ?? LoadFile<T>(identificator)
            : LoadFile<T>(identificator) ?? LoadPreference<T>(identificator);
    }

    /// <summary>
    /// Remembers a file that could not be written: it is older than its copy among the preferences. But one that was missing from the start
    /// may lie in a folder out of reach, with content that the copy lacks.
    /// </summary>
    static void NoteWhetherOld(string identificator, bool written)
    {
        if (written)
        {
            missing.Remove(identificator);
            Preferences.Remove(OldKey(identificator));
        }
        else if (!missing.Contains(identificator)) Preferences.Set(OldKey(identificator), 1);
    }

    static bool IsOld(string identificator) => Preferences.Has(OldKey(identificator));

    static string OldKey(string identificator) => identificator + ".old";

    static T? LoadPreference<T>(string identificator) where T : class
    {
        if (Preferences.Has(identificator))
            return Load<T>(Preferences.GetText(identificator), "loading data through pp succeeded", "load through pp failed - exception ");
        DebugHelper.Log("load through pp failed - data does not exist");
        return null;
    }

    static T? LoadFile<T>(string identificator) where T : class
    {
        if (!DataFolder.Exists(identificator))
        {
            missing.Add(identificator);
            DebugHelper.Log("load through fs failed - file does not exist");
            return null;
        }
        var data = Load<T>(DataFolder.ReadText(identificator) ?? "", "loading data through fs succeeded", "load through fs failed - exception: ");
        if (data == null) DataFolder.SetAside(identificator); // else the next save would overwrite it
        return data;
    }

    static T? Load<T>(string text, string success, string failure) where T : class
    {
        var data = ProcessLoadedData<T>(text);
        DebugHelper.Log(data != null ? success : failure + "it holds no record");
        return data;
    }

    internal static string PrepareSaveData<T>(T data) => Extensions.ScrambleZip(Json.Write(data));

    internal static T? ProcessLoadedData<T>(string text) where T : class
    {
        try
        {
            return Json.Read<T>(Extensions.ScrambleUnzipAtMost(text, int.MaxValue) ?? "");
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
