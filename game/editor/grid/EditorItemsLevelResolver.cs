namespace Bravura.Game;

/// <summary>Which parts the level editor offers: those up to the strongest spawner of the levels that the player has reached.</summary>
public static class EditorItemsLevelResolver
{
    static int? cachedItemsLevel;

    public static int ItemsLevel => cachedItemsLevel ??= ResolveCurrentItemsLevel();

    public static int ResolveCurrentItemsLevel() =>
        Enumerable.Range(0, Math.Clamp(Profile.LevelsCompleted, 0, LevelsContainer.LevelsCount) + 1)
            .Max(index => GetItemsLevelForLevel(App.levelsContainer, index));

    /// <summary>0 for a level without spawners.</summary>
    public static int GetItemsLevelForLevel(LevelsContainer levelsContainer, int levelIndex) =>
        levelsContainer.GetLevelByIndex(Math.Min(levelIndex, LevelsContainer.LevelsCount - 1))
            .Max(row => row.Max(c => Array.IndexOf(EditorChars.AllSpawnerChars, c) + 1));

    /// <summary>If there are new parts since the last look, the level selection will say so.</summary>
    public static void CheckLevelChanged()
    {
        int before = ItemsLevel, now = ResolveCurrentItemsLevel();
        if (now <= before) return;
        LevelSelectionMenuController.ShowNewEditorItemsAvailableMessage = true;
        cachedItemsLevel = now;
    }
}
