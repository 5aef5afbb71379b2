namespace Bravura.Game;

/// <summary>Where remote settings come from. An absent or unreadable key gives the default.</summary>
public interface IRemoteConfigProvider
{
    bool GetBool(string key, bool ifMissing);
    string GetString(string key, string ifMissing);
    int GetInt(string key, int ifMissing);
    float GetFloat(string key, float ifMissing);

    /// <summary>Applies what has arrived since the last time.</summary>
    void ProcessLoadedData();
    /// <summary>Applies what is there now, without waiting any longer.</summary>
    void ProcessFailsafeLoad();
    bool RemoteSettingsFetched { get; }
}
