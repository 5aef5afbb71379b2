using static Bravura.Game.UserLevelsMenuController;

namespace Bravura.Game;

/// <summary>A list of community levels: its tab, and the command that asks the server for it, which the server must know.</summary>
sealed record LevelList(LevelListType Type, string Tab, string Icon, string Words, string Command, bool HasPeriods = false)
{
    public string LoadingWords => $"LoadingUserLevels_{Type}";
}

/// <summary>One row for each list, in the order of the tabs.</summary>
static class LevelLists
{
    public static readonly LevelList[] All =
    [
        new(LevelListType.Latest, "LatestButton", "sparkle", "TabLatest", "list_latest"),
        new(LevelListType.Hardest, "HardestButton", "survival", "TabHardest", "list_hardest", HasPeriods: true),
        new(LevelListType.MostPlayed, "MostPlayedButton", "players", "TabMostPlayed", "list_mostplayed", HasPeriods: true),
        new(LevelListType.MostLiked, "MostLikedButton", "like", "TabMostLiked", "list_mostliked", HasPeriods: true),
        new(LevelListType.Random, "RandomButton", "dice", "TabRandom", "list_random"),
        new(LevelListType.My, "MyLevelsButton", "editor", "TabMine", "list_my"),
        new(LevelListType.Favorites, "FavoriteLevelsButton", "heart", "TabFavorites", "list_latest"), // kept on the device, so never asked for
    ];

    public static LevelList Of(LevelListType type) => Array.Find(All, list => list.Type == type) ?? throw new ArgumentException("unknown level list type...");
}
