namespace Bravura.Game;

// TODO: reading and writing the cloud
/// <summary>Keeps a copy of the saved game with the games service. One operation at a time.</summary>
public interface CloudSaveManager
{
    /// <summary>Tells the copy, or none if there is none or it cannot be read.</summary>
    void LoadCloudSaveWithCustomCallback(Action<SavegameData?> callback);
    bool SaveGame();
}
