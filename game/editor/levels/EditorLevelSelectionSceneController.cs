using System.Globalization;

namespace Bravura.Game;

/// <summary>The player's own levels: their file, and the screen that lists them, the newest first.</summary>
public partial class EditorLevelSelectionSceneController : Component
{
    const string NewLevelNamePrefix = "Level ", LevelsFile = FileSystemHelper.identificator_editorlevels;
    const float FirstRow = -50, RowSpacing = 15;

    /// <summary>Of the entry that is open in the editor; -1 for none.</summary>
    public static int levelToEditIndex = -1;
    static bool failedSaveTold;
    static HashSet<string> known = []; // the content of each level that this run has loaded or saved
    static List<EditorLevelContainer> foreign = []; // what else the file holds
    static string? seenFile; // as it was last loaded or saved

    /// <summary>Read from its file when it is first needed.</summary>
    public static EditorLevelsSaveData editorLevelsSaveData => field ??= Load();

    static List<EditorLevelContainer> Levels => editorLevelsSaveData.EditorLevels;

    protected override void Started()
    {
        Owner.Arm("BackButton", ProcessBackClick, Feel.Still);
        var addButton = Owner.Arm("AddLevelButton", () => AddNewLevelAndProceedToEditor(null, proceedToEditor: true), Feel.Still);

        if (Levels.Count == 0 && LevelEditorController.LevelToWorkWith != null) // a level that only the saved game remembers
            AddLevel(EditorLevelContainer.CreateFromCurrentEditorLevel(GetNewLevelName()));
        var lastOpen = Levels.ElementAtOrDefault(levelToEditIndex);
        Levels.Sort((one, other) => other.Date.CompareTo(one.Date));
        levelToEditIndex = lastOpen == null ? -1 : Levels.IndexOf(lastOpen);

        var content = Owner.Need("Content");
        var list = content.Add(new ScrollViewItemsContainer());
        list.Initialize(content.Need<Rect>(), FirstRow, RowSpacing);
        foreach (var level in Levels)
        {
            var row = Templates.EditorLevelsListItem.Spawn(content);
            row.Need<EditorLevelsListItemController>().Init(level);
            list.AddItem(row);
        }
        addButton.Need<Rect>().Position = new(0, list.CurrentPosition);
    }

    /// <summary>Saves a name that is just being typed: a field reports its text when it loses the focus.</summary>
    protected override void AppPaused(bool paused)
    {
        if (paused) TextInput.Current?.Focused = false;
    }

    static void ProcessBackClick()
    {
        FadeOutLockerController.AddLocker(Screens.Root);
        App.StateFaderController.ChangeSceneToSceneBeforeEditor();
    }

    static EditorLevelsSaveData Load()
    {
        seenFile = DataFolder.ReadText(LevelsFile);
        var levels = FileSystemHelper.LoadData<EditorLevelsSaveData>(LevelsFile) ?? new();
        known = [.. levels.EditorLevels.Select(ContentOf)];
        return levels;
    }

    /// <summary>Without the date: a level that is merely open in the editor gets a new one with each save.</summary>
    static string ContentOf(EditorLevelContainer level) => Json.Write((level.Name, level.LevelItems, level.MetadataItems, level.TilesType));

    /// <summary>
    /// Levels that came into the file while the game runs are kept in it, and listed after the next start: they were built on another
    /// computer, or the folder was out of reach. If saving fails, the player is told, but only once until the game is restarted.
    /// </summary>
    public static void SaveCurrentLevelsList()
    {
        foreach (var level in Levels) known.Add(ContentOf(level));
        string text = DataFolder.ReadText(LevelsFile) ?? "";
        if (text != seenFile && FileSystemHelper.ProcessLoadedData<EditorLevelsSaveData>(text) is { } file)
            foreign = file.EditorLevels.FindAll(level => !known.Contains(ContentOf(level)));
        bool saved = FileSystemHelper.SaveData(new EditorLevelsSaveData { EditorLevels = [.. Levels, .. foreign] }, LevelsFile);
        seenFile = DataFolder.ReadText(LevelsFile);
        if (saved || failedSaveTold) return;
        failedSaveTold = true;
        App.MessagesController.ShowNews(Localized("OwnLevelsSaveFailed")); // not over the test that follows
    }

    /// <summary>One more than the highest "Level N".</summary>
    public static string GetNewLevelName()
    {
        long highest = 0;
        foreach (var level in Levels)
            if (level.Name is { } name && name.Contains(NewLevelNamePrefix)
                && int.TryParse(name[NewLevelNamePrefix.Length..], CultureInfo.InvariantCulture, out int number))
                highest = Math.Max(highest, number);
        return NewLevelNamePrefix + (highest + 1);
    }

    /// <summary>Saves the list too, and returns the index of the new level.</summary>
    public static int AddLevel(EditorLevelContainer level)
    {
        Levels.Add(level);
        SaveCurrentLevelsList();
        return Levels.Count - 1;
    }

    /// <summary>Without a level it adds an empty one.</summary>
    public static void AddNewLevelAndProceedToEditor(EditorLevelContainer? level, bool proceedToEditor)
    {
        ForgetWorkingLevel();
        AddLevel(level ??= new() { Name = GetNewLevelName() });
        if (proceedToEditor) Edit(level);
    }

    public static void Edit(EditorLevelContainer level)
    {
        var season = Enum.IsDefined(level.TilesType) ? level.TilesType : default;
        LevelEditorController.WorkWith(level.LevelItems, level.MetadataItems, season, level.Pan.Vector2Value);
        levelToEditIndex = Levels.IndexOf(level);
        MenuWays.GoTo(Scenes.SCENECODE_EDITOR);
    }

    public static void Delete(EditorLevelContainer level)
    {
        Levels.Remove(level);
        SaveCurrentLevelsList();
        ForgetWorkingLevel(); // else an empty list would bring it back
        App.SaveGame();
        MenuWays.GoTo(Scenes.SCENECODE_EDITORLEVELSELECTION);
    }

    static void ForgetWorkingLevel()
    {
        LevelEditorController.WorkWith(null, []);
        levelToEditIndex = -1;
    }
}
