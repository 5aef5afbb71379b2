using System.Globalization;
using System.Text.Json;

namespace Bravura.Game;

/// <summary>Settings from a file that comes with the game, overridden key by key by one in the data folder. They are there at once.</summary>
public abstract class SettingsFileProvider(GlobalCommons app) : IRemoteConfigProvider
{
    const string FileName = "settings.json";

    readonly Dictionary<string, JsonElement> values = [];
    readonly HashSet<string> asked = [];
    bool waiting = true;

    public bool RemoteSettingsFetched { get; protected init; }

    /// <summary>False if a file is unreadable. The other one still counts.</summary>
    protected bool Fetch() => Add(Assets.ReadText(FileName)) & Add(DataFolder.ReadText(FileName));

    bool Add(string? text)
    {
        if (text == null) return true;
        try
        {
            foreach (var (key, value) in Json.Read<Dictionary<string, JsonElement>>(text) ?? []) values[key] = value;
            return true;
        }
        catch (JsonException e)
        {
            Log.Info($"{FileName} is unreadable: {e.Message}");
            return false;
        }
    }

    // --- one value ---

    public string GetString(string key, string ifMissing) => Find(key) ?? ifMissing;
    public bool GetBool(string key, bool ifMissing) => Get(key, ifMissing);
    public int GetInt(string key, int ifMissing) => Get(key, ifMissing);
    public float GetFloat(string key, float ifMissing) => Get(key, ifMissing);

    // A number may be spelled as text, and a text may be a whole record.
    string? Find(string key)
    {
        asked.Add(key);
        return !values.TryGetValue(key, out var value) ? null : value.ValueKind == JsonValueKind.String ? value.GetString() : value.GetRawText();
    }

    T Get<T>(string key, T ifMissing) where T : struct, IParsable<T>
    {
        if (Find(key) is not { } text) return ifMissing;
        if (T.TryParse(text, CultureInfo.InvariantCulture, out var value)) return value;
        Complain($"{FileName}: {key} is no {typeof(T).Name}");
        return ifMissing;
    }

    /// <summary>A <see cref="FormatException"/> from here ends the reading.</summary>
    protected virtual void Complain(string problem) => Log.Info(problem);

    // --- all of them ---

    public void ProcessLoadedData()
    {
        if (!waiting) return;
        waiting = false;
        Apply();
        if (!RemoteSettingsFetched || !GlobalCommons.ReportPlayersProfileOnInit) return;
        GlobalCommons.ReportPlayersProfileOnInit = false;
        WelcomeNewPlayer();
    }

    public void ProcessFailsafeLoad() => Apply();

    void Apply()
    {
        try
        {
            app.RemoteConfigReader.ReadConfig(this);
            foreach (var key in values.Keys.Except(asked))
                if (!key.StartsWith("PROFILE")) Log.Info($"{FileName}: {key} is not used"); // those may be for other groups of players
        }
        catch (FormatException e) // the change of scene that asks for the settings must go on
        {
            Log.Error(e.Message);
        }
    }

    /// <summary>Called when a new player has been put into his groups.</summary>
    protected virtual void WelcomeNewPlayer()
    {
        AnalyticsHelper.ReportPlayerInitWithProfile();
        app.InitStartupProfileValues();
    }
}
