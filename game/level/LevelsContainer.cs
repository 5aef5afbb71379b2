namespace Bravura.Game;

/// <summary>Holds the levels that come with the game. It gives out its own lists: whoever changes rows clones them first.</summary>
public class LevelsContainer
{
    public const int LevelsCount = 105;

    /// <summary>Plays <see cref="oldAllLevels"/>, the campaign. Each start turns it on; only "./play --switches" turns it off again.</summary>
    public static bool useOldLevels;

    public readonly AllLevels allLevels = new();
    public readonly OldAllLevels oldAllLevels = new();

    public List<string> GetTutorialLevel => allLevels.tutorialLevel;
    public List<string> GetSurvivalLevel => allLevels.survivalLevel;

    /// <summary>Level 1 has index 0.</summary>
    public List<string> GetLevelByIndex(int index) => (useOldLevels ? oldAllLevels : (LevelSet)allLevels).allLevels[index];

    public List<EditorItemMetadata>? GetLevelMetadataByIndex(int index) => useOldLevels ? null : CampaignLevelsMetadata.GetMetadataForLevel(index);

    public static List<string> CloneLevel(List<string> rows) => [.. rows];

    /// <summary>The highest kind of spawner in a level, at least 1.</summary>
    public int GetItemsLevel(int index) => Math.Max(1, EditorItemsLevelResolver.GetItemsLevelForLevel(this, index));

    /// <summary>Nothing but walls, for trials.</summary>
    public List<string> GetSpecLevel()
    {
        const char steel = EditorCharsHolder.IndestructableWallChar;
        string border = new(steel, 35), inside = steel + new string(EditorCharsHolder.WallChar, 33) + steel;
        return [border, .. Enumerable.Repeat(inside, 33), border];
    }
}
