namespace Bravura.Engine;

/// <summary>Small values that survive, by key. One file in the data folder, written whole or not at all.</summary>
public static class Preferences
{
    public static bool Has(string key) => false;
    public static string GetText(string key, string ifMissing = "") => ifMissing;
    public static int GetInt(string key, int ifMissing = 0) => ifMissing;
    public static float GetFloat(string key, float ifMissing = 0) => ifMissing;
    public static void Set(string key, string value) { }
    public static void Set(string key, int value) { }
    public static void Set(string key, float value) { }
    public static void Remove(string key) { }
    /// <summary>Writes them to disk now.</summary>
    public static void Save() { }
}
