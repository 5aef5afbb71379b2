namespace Bravura.Game;

// TODO: the browser itself
/// <summary>The browser of community levels.</summary>
public partial class UserLevelsMenuController : Component
{
    public enum LevelListType { Latest, Hardest, MostPlayed, MostLiked, Random, My, Favorites }
    public enum LevelListPeriodType { Weekly, Monthly }
}
