using System.Globalization;
using System.Text.Json;

namespace Bravura.Game;

/// <summary>Settings from a file that comes with the game, overridden key by key by one in the data folder. They are there at once.</summary>
public class MetricsRemoteConfigProcessor : IRemoteConfigProvider
{
    const string FileName = "settings.json";

    readonly GlobalCommons app;
    readonly Dictionary<string, JsonElement> values = [];
    bool waiting = true;

    public MetricsRemoteConfigProcessor(GlobalCommons app)
    {
        this.app = app;
        Add(Assets.ReadText(FileName));
        Add(DataFolder.ReadText(FileName));
    }

    public bool RemoteSettingsFetched => true;

    void Add(string? text)
    {
        if (text == null) return;
        try
        {
            foreach (var (key, value) in Json.Read<Dictionary<string, JsonElement>>(text) ?? []) values[key] = value;
        }
        catch (JsonException e)
        {
            Log.Info($"{FileName} is unreadable: {e.Message}");
        }
    }

    // A number may be spelled as text, and a text may be a whole record.
    string? Find(string key) => !values.TryGetValue(key, out var value) ? null : value.ValueKind == JsonValueKind.String
        ? value.GetString() : value.GetRawText();

    T Unreadable<T>(string key, T ifMissing)
    {
        if (values.ContainsKey(key)) Log.Info($"{FileName}: {key} is no {typeof(T).Name}");
        return ifMissing;
    }

    public bool GetBool(string key, bool ifMissing) => bool.TryParse(Find(key), out bool value) ? value : Unreadable(key, ifMissing);
    public string GetString(string key, string ifMissing) => Find(key) ?? ifMissing;
    public int GetInt(string key, int ifMissing) => int.TryParse(Find(key), CultureInfo.InvariantCulture, out int value) ? value : Unreadable(key, ifMissing);
    public float GetFloat(string key, float ifMissing) =>
        float.TryParse(Find(key), CultureInfo.InvariantCulture, out float value) ? value : Unreadable(key, ifMissing);

    public void ProcessLoadedData()
    {
        if (!waiting) return;
        waiting = false;
        app.RemoteConfigReader.ReadConfig(this);
        if (!GlobalCommons.ReportPlayersProfileOnInit) return;
        GlobalCommons.ReportPlayersProfileOnInit = false;
        MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.init_new);
        AnalyticsHelper.ReportPlayerInitWithProfile();
        app.InitStartupProfileValues();
    }

    public void ProcessFailsafeLoad() => app.RemoteConfigReader.ReadConfig(this);
}
