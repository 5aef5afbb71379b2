using static Bravura.Game.UserLevelsMenuController;

namespace Bravura.Game;

/// <summary>One page of a list of community levels, and its answer once it has arrived.</summary>
public class ListLevelsRequest
{
    public LevelListType LevelListType;
    public LevelListPeriodType LevelListPeriodType;
    public int PageSize = PAGE_SIZE, PageIndex;
    public LoadLevelsListCallbackType LoadLevelsListCallbackType;
    public TimeSpan? ResultTimestamp;
    public string ResponseText = "";

    (LevelListType, LevelListPeriodType, int, int, LoadLevelsListCallbackType) Key =>
        (LevelListType, LevelListPeriodType, PageSize, PageIndex, LoadLevelsListCallbackType);

    public bool AsksTheSameAs(ListLevelsRequest other) => Key == other.Key;
}
