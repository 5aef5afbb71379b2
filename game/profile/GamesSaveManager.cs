using System.Text;

namespace Bravura.Game;

/// <summary>The cloud of the games service. Whoever starts an operation watches <see cref="OperationInProgress"/> and then reads the result.</summary>
public class GamesSaveManager(SocialWorker social) : CloudSaveManager
{
    public const string m_saveName = "saveData";

    readonly List<Action<SavegameData?>> LoadSaveCallbacks = [];

    /// <summary>It stays set for as long as the service does not answer.</summary>
    public bool OperationInProgress { get; private set; }
    /// <summary>What the last load brought.</summary>
    public SavegameData? loadedSaveData { get; private set; }
    /// <summary>The last load found no copy at all, not even one that it could not read.</summary>
    public bool nothingSaved { get; private set; }
    /// <summary>The last upload was written.</summary>
    public bool saveSuccessful { get; private set; }

    public void Initialize() { }

    // --- down ---

    public SavegameData? GetCloudSaveData()
    {
        LoadGame();
        return null;
    }

    public void LoadCloudSaveWithCustomCallback(Action<SavegameData?> callback)
    {
        LoadSaveCallbacks.Add(callback);
        LoadGame();
    }

    public bool LoadGame()
    {
        if (OperationInProgress) return false;
        (loadedSaveData, nothingSaved, OperationInProgress) = (null, false, true);
        social.Service.OpenSavedGame(m_saveName, opened =>
        {
            DebugHelper.Log(opened == GamesStatus.Success ? "loading Games game succeeded." : "loading Games game failed.");
            if (opened == GamesStatus.Success) social.Service.ReadSavedGame(m_saveName, (read, bytes) =>
            {
                nothingSaved = read == GamesStatus.Success && bytes.Length == 0;
                FinishLoad(Decode(read, bytes));
            });
            else FinishLoad(null);
        });
        return false;
    }

    static SavegameData? Decode(GamesStatus status, byte[] bytes)
    {
        DebugHelper.Log(status == GamesStatus.Success ? $"SaveGameLoaded, success={status}" : $"Error reading game: {status}");
        if (status != GamesStatus.Success) return null;
        DebugHelper.Log(bytes.Length == 0 ? "No data saved to the cloud yet..." : "Decoding cloud data from bytes.");
        if (bytes.Length == 0) return null;
        try
        {
            var savegame = SavegameFormat.Read(Convert.FromBase64String(Encoding.UTF8.GetString(bytes)));
            // Fails here, not later, if one that the callers read is damaged.
            _ = (savegame.Progress, savegame.SaveTime, savegame.SecondsPlayed, savegame.GameVersion);
            return savegame;
        }
        catch (Exception e) // a damaged copy may fail in any way
        {
            DebugHelper.Log($"The copy in the cloud cannot be read: {e.Message}");
            return null;
        }
    }

    void FinishLoad(SavegameData? savegame)
    {
        (loadedSaveData, OperationInProgress) = (savegame, false);
        var waiting = LoadSaveCallbacks.ToArray(); // they may ask again
        LoadSaveCallbacks.Clear();
        foreach (var callback in waiting) callback(savegame);
    }

    // --- up ---

    public bool SaveGame(Action? written = null)
    {
        if (OperationInProgress) return false;
        (saveSuccessful, OperationInProgress) = (false, true);
        social.Service.OpenSavedGame(m_saveName, opened =>
        {
            if (opened != GamesStatus.Success) FinishSave(opened, written);
            else social.Service.CommitSavedGame(m_saveName, Encoding.UTF8.GetBytes(App.GetSavegameDataString()), status => FinishSave(status, written));
        });
        return false;
    }

    void FinishSave(GamesStatus status, Action? written)
    {
        (saveSuccessful, OperationInProgress) = (status == GamesStatus.Success, false);
        DebugHelper.Log(saveSuccessful ? "Game written" : $"Error saving game: {status}");
        if (!saveSuccessful) return;
        Profile.DidSaveToCloud = true;
        written?.Invoke();
    }
}
