namespace Bravura.Game;

// Saving and loading the game. Nothing saves by itself: whoever changes something that must survive calls SaveGame.
public partial class GlobalCommons
{
    const string SaveFile = "kvsd.dat";
    const string PREFSTORE_SAVE_STRING = "sdat"; // the second copy, among the preferences
    const int AUTOSAVE_INTERVAL_MINUTES = 5;

    /// <summary>There was no saved game: the first remote settings choose how this player begins.</summary>
    public static bool ReportPlayersProfileOnInit;

    public bool FirstGameLaunch;
    /// <summary>How long the player was away, at the start.</summary>
    public TimeSpan? timespanSinceLastSave;
    public CloudSaveManager? CloudSavegameManager;
    TimeSpan lastTimeAutosaved = Clock.Elapsed;
    int trackedTimePlayed; // seconds
    bool shownFailedSavegameMessage;
    byte[]? knownFile; // the saved game's file as this run last wrote it, or as it was before a restore

    public static string SaveDataPath => Path.Combine(DataFolder.Path, SaveFile);
    public static int TotalSecondsPlaying => instance.globalGameStats.RealTimeSpentSec + (int)Clock.UnscaledTime;

    /// <summary>The profile as it is saved: with the look that the player has chosen, also in a scene that is always flat.</summary>
    public SavegameData GetSavegameData()
    {
        bool shown = globalGameStats.PerspectiveModeEnabled;
        if (StateFaderController is { ForcesFlatLook: true }) globalGameStats.PerspectiveModeEnabled = PrizeSceneController.PrePrizeSceneRenderMode;
        var savegame = SavedValues.Save(globalGameStats);
        globalGameStats.PerspectiveModeEnabled = shown;
        return savegame;
    }

    /// <summary>The saved game as text, as the cloud keeps it.</summary>
    public string GetSavegameDataString() => Convert.ToBase64String(SavegameFormat.Write(GetSavegameData()));

    public void SaveGame()
    {
        DebugHelper.Log("trying to save game");
        TakeOverForeignProgress();
        TrackTimePlayed();
        globalGameStats.SaveFileCounter++;
        byte[] savegame = SavegameFormat.Write(GetSavegameData());
        bool written = DataFolder.Write(SaveFile, savegame);
        if (written) knownFile = savegame;
        DebugHelper.Log(written ? "successful save through fs" : "fs save failed");
        Preferences.Set(PREFSTORE_SAVE_STRING, Convert.ToBase64String(savegame));
        padCentersKeeper?.NoteWindow();
        DebugHelper.Log(Preferences.Save() ? "save through pp succeeded" : "save through pp failed");

        if (written || shownFailedSavegameMessage) return;
        shownFailedSavegameMessage = true;
        MessagesController.ShowNews(Localized("SavegameFailed")); // not over a fight
    }

    /// <summary>
    /// While the game runs, another file may take the place of its own: with a memory stick or network folder that was not there at the
    /// start, or from another computer on which the game is open too. If it holds more progress, the game goes on from there.
    /// Of equal ones its own stays, whatever else has changed.
    /// </summary>
    void TakeOverForeignProgress()
    {
        if (DataFolder.LeaveUntouched || DataFolder.Read(SaveFile) is not { } file || file.AsSpan().SequenceEqual(knownFile)) return;
        if (Open("fs", () => file, () => { }).Savegame is { } other && other.Progress.CompareTo(GetSavegameData().Progress) > 0)
            ProceedWithGameLoad(other, cloudLoading: !FirstGameLaunch);
    }

    record StoredCopy(Action SetAside, SavegameData? Savegame = null, (int Levels, long Worth) Progress = default,
        int Number = 0, DateTime SaveTime = default, int Odd = 0);

    /// <summary>Takes the copy with more progress, of equal ones the later. A damaged one is set aside, else the next save would overwrite it.</summary>
    public void LoadGame()
    {
        DebugHelper.Log($"trying to load game: {SaveDataPath}");
        List<StoredCopy> copies = [];
        if (DataFolder.Exists(SaveFile))
            copies.Add(Open("fs", () => DataFolder.Read(SaveFile)!, () => DataFolder.SetAside(SaveFile)));
        else DebugHelper.Log("load through fs failed - save file does not exist");
        if (Preferences.Has(PREFSTORE_SAVE_STRING))
            copies.Add(Open("pp", () => Convert.FromBase64String(Preferences.GetText(PREFSTORE_SAVE_STRING)),
                () => Preferences.SetAside(PREFSTORE_SAVE_STRING)));
        else DebugHelper.Log("load through pp failed - data does not exist");
        FirstGameLaunch = copies.Count == 0;

        bool loaded = false;
        if (copies.Exists(copy => copy.Savegame != null)) DebugHelper.Log("loading game data");
        var bestFirst = copies
            .OrderByDescending(copy => copy.Progress) // a run that could not reach the folder may have left a new player's game
            .ThenByDescending(copy => copy.Number) // before the time: the clock may have been set back
            .ThenByDescending(copy => copy.SaveTime).ThenBy(copy => copy.Odd);
        foreach (var copy in bestFirst)
        {
            if (copy.Savegame != null && (loaded || ProceedWithGameLoad(copy.Savegame, cloudLoading: false))) loaded = true;
            else copy.SetAside();
        }
        if (loaded) return;
        ReportPlayersProfileOnInit = true;
        AnalyticsHelper.ReportNewPlayerInit();
    }

    static StoredCopy Open(string store, Func<byte[]> read, Action setAside)
    {
        try
        {
            var savegame = SavegameFormat.Read(read());
            var copy = new StoredCopy(setAside, savegame, savegame.Progress, savegame.SaveFileCounter, savegame.SaveTime, savegame.CountOddCharacters());
            DebugHelper.Log($"load through {store} succeeded");
            return copy;
        }
        catch (Exception e) // a damaged file may fail in any way
        {
            DebugHelper.Log(store == "fs" ? $"load through fs failed - exception: {e.Message}" : "load through pp failed - parse error");
            return new(setAside);
        }
    }

    /// <summary>Puts a saved game into the profile; false if it is damaged or too new, and then nothing has changed.</summary>
    public bool ProceedWithGameLoad(SavegameData savegameData, bool cloudLoading)
    {
        try
        {
            if (cloudLoading && savegameData.GameVersion > globalGameStats.GameVersion) return false;
            SavedValues.Load(savegameData, globalGameStats, cloudLoading);
            if (!cloudLoading) timespanSinceLastSave = Clock.Now - savegameData.SaveTime;
            else knownFile = DataFolder.Read(SaveFile); // replaced by what the player restores, even if that holds less progress
            trackedTimePlayed = globalGameStats.RealTimeSpentSec;
            return true;
        }
        catch (Exception e)
        {
            if (IsDevMode) Log.Error("UWAGA! SAVE FILE FAILED TO DESERIALIZE!!!", e);
            else DebugHelper.Log($"Failed to load game data: {e.Message}");
            return false;
        }
    }

    /// <summary>How a new player begins, by the remote settings.</summary>
    public void InitStartupProfileValues()
    {
        var settings = RemoteConfigReader.SettingsProfile;
        globalGameStats.SimpleControlsChosen = settings.sup_smplctrls;
        globalGameStats.FancySmileys = settings.sup_fcsmileys;
        globalGameStats.EnableEnemiesVisionIndication = settings.sup_enmvsn;
    }

    /// <summary>Reports each ten minutes of play in the first hour.</summary>
    void TrackTimePlayed()
    {
        const int TenMinutes = 600;
        int reached = Math.Min(TotalSecondsPlaying / TenMinutes, 6);
        for (int reported = trackedTimePlayed / TenMinutes; reported < reached; reported++)
            MetricsInitializer.Instance.LogEvent(MetricsInitializer.MetricsEvent.playedMinutes_10 + reported);
        trackedTimePlayed = TotalSecondsPlaying;
    }

    /// <summary>Brings the cloud up to date, unless it holds more progress than this device.</summary>
    public void ProcessCloudAutosave()
    {
        if (!globalGameStats.AutosaveEnabled || !SocialWorker.SocialAuthenticated) return;
        if (Clock.Elapsed - lastTimeAutosaved <= TimeSpan.FromMinutes(AUTOSAVE_INTERVAL_MINUTES)) return;
        lastTimeAutosaved = Clock.Elapsed;
        CloudSavegameManager?.LoadCloudSaveWithCustomCallback(ProcessCloudSaveGetCallback);
    }

    void ProcessCloudSaveGetCallback(SavegameData? savegameData)
    {
        if (savegameData == null || savegameData.GameVersion > globalGameStats.GameVersion) return;
        // Whoever has won all levels still earns coins. The time decides last: it also passes in a menu that stays open over night.
        if ((savegameData.Progress, savegameData.SecondsPlayed).CompareTo((GetSavegameData().Progress, TotalSecondsPlaying)) > 0) return;
        CloudSavegameManager!.SaveGame(written: SuccessfulCloudAutosaveAnimation.Show);
    }
}
