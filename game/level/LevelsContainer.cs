namespace Bravura.Game;

/// <summary>Holds the levels that come with the game.</summary>
public partial class LevelsContainer
{
    /// <summary>Serves the older set of campaign levels.</summary>
    public static bool useOldLevels;

    public static int LevelsCount => int.MaxValue;
}
