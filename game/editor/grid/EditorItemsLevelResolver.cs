namespace Bravura.Game;

/// <summary>Which parts the level editor offers: those up to the strongest spawner of the level that the player has to win next.</summary>
public static class EditorItemsLevelResolver
{
    static int? cachedItemsLevel;

    public static int ItemsLevel => cachedItemsLevel ??= ResolveCurrentItemsLevel();

    public static int ResolveCurrentItemsLevel() => GetItemsLevelForLevel(App.levelsContainer, Profile.LevelsCompleted);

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
