namespace Bravura.Game;

/// <summary>Keeps a copy of the saved game with the games service. One operation at a time: while one runs, others are ignored.
/// All results come later, so the return values mean nothing.</summary>
public interface CloudSaveManager
{
    void Initialize();
    SavegameData? GetCloudSaveData();
    bool LoadGame();
    /// <summary>The action is called only if the copy was written.</summary>
    bool SaveGame(Action? written = null);
    /// <summary>Passes on the copy, or null if there is none or it cannot be read. During an upload, the callback waits for the next load.</summary>
    void LoadCloudSaveWithCustomCallback(Action<SavegameData?> callback);
}
