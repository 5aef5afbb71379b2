using System.Text.Json;

namespace Bravura.Game;

/// <summary>
/// Keeps the game's small data files, each twice: as a file and among the preferences. The game never notices a failure:
/// the other copy serves.
/// </summary>
public static class FileSystemHelper
{
    public const string identificator_editorlevels = "lvls.dat", identificator_userlevels = "uvls.dat", identificator_userratings = "rts.dat";

    public static void SaveData<T>(T data, string identificator)
    {
        string text = PrepareSaveData(data);
        if (DataFolder.Write(identificator, text)) Preferences.Remove(FileIsOld(identificator));
        else Preferences.Set(FileIsOld(identificator), 1);
        Preferences.Set(identificator, text);
        Preferences.Save();
    }

    /// <summary>None if there is no copy that can be read.</summary>
    public static T? LoadData<T>(string identificator) where T : class =>
        Preferences.Has(FileIsOld(identificator))
            ? LoadPreference<T>(identificator) ?? LoadFile<T>(identificator)
            : LoadFile<T>(identificator) ?? LoadPreference<T>(identificator);

    static string FileIsOld(string identificator) => identificator + ".old";

    static T? LoadPreference<T>(string identificator) where T : class => ProcessLoadedData<T>(Preferences.GetText(identificator));

    static T? LoadFile<T>(string identificator) where T : class
    {
        if (!DataFolder.Exists(identificator)) return null;
        var data = ProcessLoadedData<T>(DataFolder.ReadText(identificator) ?? "");
        if (data == null) DataFolder.SetAside(identificator); // else the next save would overwrite it
        return data;
    }

    internal static string PrepareSaveData<T>(T data) => Extensions.ScrambleZip(Json.Write(data));

    internal static T? ProcessLoadedData<T>(string text) where T : class
    {
        try
        {
            return Json.Read<T>(Extensions.ScrambleUnzip(text, largest: int.MaxValue));
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
