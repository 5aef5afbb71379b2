namespace Bravura.Game;

/// <summary>Keeps a copy of the saved game with the games service. One operation at a time: while one runs, others are ignored.
/// All answers come later, so what is returned tells nothing.</summary>
public interface CloudSaveManager
{
    void Initialize();
    SavegameData? GetCloudSaveData();
    bool LoadGame();
    /// <summary>The action is called only if the copy was written.</summary>
    bool SaveGame(Action? written = null);
    /// <summary>Tells the copy, or none if there is none or it cannot be read. During an upload it waits for a later load.</summary>
    void LoadCloudSaveWithCustomCallback(Action<SavegameData?> callback);
}
