namespace Bravura.Game;

/// <summary>
/// For whoever runs a server: fetches a range of its levels one by one, disables those that the game cannot play, and writes a report.
/// </summary>
public class DBTraverseHelper(string folder) : Component
{
    static readonly TimeSpan LevelProcessInterval = TimeSpan.FromSeconds(0.2);

    public int CurrentLevelId = 81791, LastLevelId = 82407;
    public readonly string FilePath = Path.Combine(folder, $"dbparseresults{Clock.Now.ToFileTimeUtc()}.txt");

    TimeSpan lastTimeProcessedLevel = Clock.Elapsed;
    bool processingInProgress;

    /// <summary>It keeps running when the scene changes.</summary>
    public static DBTraverseHelper Start(int firstId, int lastId, string folder)
    {
        var audit = new DBTraverseHelper(folder) { CurrentLevelId = firstId, LastLevelId = lastId };
        Stage.Spawn(new SceneObject("LevelAudit") { audit }).KeepAlive();
        return audit;
    }

    protected override void Started()
    {
        Enabled = false; // stays off if the report cannot be written: no level is disabled without one
        Directory.CreateDirectory(folder);
        File.WriteAllLines(FilePath, [$"Parsing levels {CurrentLevelId} to {LastLevelId}", ""]);
        Log.Info("DB PARSE START...");
        Enabled = true;
    }

    protected override void Update()
    {
        if (processingInProgress || Clock.Elapsed - lastTimeProcessedLevel <= LevelProcessInterval) return;
        lastTimeProcessedLevel = Clock.Elapsed;
        if (CurrentLevelId > LastLevelId)
        {
            Report("Completed processing levels");
            Log.Info("DB PARSE COMPLETE...");
            Remove();
            return;
        }
        processingInProgress = true;
        Log.Info($"PROCESSING LEVEL #{CurrentLevelId}");
        AsyncRestCaller.GetLevel(CurrentLevelId, answer =>
        {
            Judge(CurrentLevelId++, answer);
            processingInProgress = false;
        });
    }

    /// <summary>Disables only a level that has arrived and is unplayable. An answer that cannot be read says nothing about the level.</summary>
    void Judge(int id, WebAnswer answer)
    {
        if (!answer.Success) Report($"Error requesting level {id}");
        else if (answer.Read<LoadedLevelInfo>()?.data is not { Length: > 0 } data) Report($"LEVEL FAIL: PARSE ERROR OR MISSING LEVEL, id={id}");
        else if (LevelEditorController.LoadCustomLevel(data)) Report($"Level {id} seems alright...");
        else
        {
            Report($"LEVEL FAIL: VALIDATION ERROR, id={id}, marking as inappropriate");
            AsyncRestCaller.MarkLevelInappropriate($"{id}", marking =>
                Report(marking.Success ? "Level marked inappropriate" : $"Failed to mark level {id} inappropriate: {marking.Error}"));
        }
    }

    void Report(string line) => File.AppendAllLines(FilePath, [line]);
}
