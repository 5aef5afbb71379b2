using System.Globalization;

namespace Bravura.Game;

/// <summary>The player's own levels: their file, and the screen that lists them, the newest first.</summary>
public partial class EditorLevelSelectionSceneController : Component
{
    const string NewLevelNamePrefix = "Level ";
    const float FirstRow = -50, RowSpacing = 15;

    /// <summary>Of the entry that is open in the editor; -1 for none.</summary>
    public static int levelToEditIndex = -1;
    static bool failedSaveTold;

    /// <summary>Read from its file when it is first needed.</summary>
    public static EditorLevelsSaveData editorLevelsSaveData =>
        field ??= FileSystemHelper.LoadData<EditorLevelsSaveData>(FileSystemHelper.identificator_editorlevels) ?? new();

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

    /// <summary>If saving fails, the player is told, but only once until the game is restarted.</summary>
    public static void SaveCurrentLevelsList()
    {
        if (FileSystemHelper.SaveData(editorLevelsSaveData, FileSystemHelper.identificator_editorlevels) || failedSaveTold) return;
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
