using System.Globalization;
using System.Text.Json;

namespace Bravura.Engine;

/// <summary>Small values by key, kept from one run to the next. One file in the data folder, written whole or not at all,
/// at the end of the frame in which something changed.</summary>
public static class Preferences
{
    const string FileName = "preferences.json";

    static Dictionary<string, string>? values; // read on first use
    static bool changed, saveWaits;

    static Dictionary<string, string> Values => values ??= Load();

    static Dictionary<string, string> Load()
    {
        if (!DataFolder.Exists(FileName)) return [];
        try
        {
            if (DataFolder.ReadText(FileName) is { } text && Json.Read<Dictionary<string, string>>(text) is { } found) return found;
        }
        catch (JsonException)
        {
        }
        DataFolder.SetAside(FileName);
        return [];
    }

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetText(string key, string ifMissing = "") => Values.GetValueOrDefault(key) ?? ifMissing;
    public static int GetInt(string key, int ifMissing = 0) =>
        int.TryParse(Values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out int value) ? value : ifMissing;
    public static float GetFloat(string key, float ifMissing = 0) =>
        float.TryParse(Values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out float value) ? value : ifMissing;

    public static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        Changed();
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));
    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Remove(string key)
    {
        if (Values.Remove(key)) Changed();
    }

    /// <summary>Keeps a damaged value under another key, beside those set aside before.</summary>
    public static void SetAside(string key)
    {
        if (!Values.TryGetValue(key, out var value)) return;
        string damaged = key + ".damaged";
        for (int number = 2; Has(damaged); number++) damaged = $"{key}.damaged{number}";
        Set(damaged, value);
        Remove(key);
    }

    static void Changed()
    {
        changed = true;
        if (saveWaits) return;
        saveWaits = true;
        GameLoop.AtEndOfFrame(() => Save());
    }

    /// <summary>Writes them to disk now, if anything changed.</summary>
    /// <returns>False if they could not be written.</returns>
    public static bool Save()
    {
        saveWaits = false;
        if (changed && values != null) changed = !DataFolder.Write(FileName, Json.Write(values));
        return !changed;
    }

    /// <summary>Forgets what was not saved and reads the file again on next use.</summary>
    internal static void Reset()
    {
        values = null;
        changed = false;
        saveWaits = false;
    }
}
