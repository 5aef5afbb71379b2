namespace Bravura.Game;

// The list: its pages, from the server or the cache, and its rows
public partial class UserLevelsMenuController
{
    public const int PAGE_SIZE = 10, PAGES_MAX = 10;

    const float FirstRow = -22.3f, ItemStep = 50;
    const float SeenOfList = 250, PagingMargin = 45; // the next page is fetched when so little is left below what is seen
    const float RetryDelay = 3;                      // seconds

    readonly List<LevelsListItemController> rows = [];
    ListLevelsRequest lastListLevelsRequest = new();
    int pageIndex;
    bool theEnd, loadingInProgress, initialFetch = true;

    /// <summary>The index of the last page that is fetched.</summary>
    public int MaxPages => CurrentLevelListType == LevelListType.My ? 100 : PAGES_MAX;

    ScrollView List => field ??= Owner.Need<ScrollView>("LevelsListScrollView");
    Rect Viewport => field ??= List.Owner.Need<Rect>("Viewport");
    SceneObject LoadingSign => field ??= Templates.LevelsListLoadingSign.Spawn(List.Content.Owner);

    bool HasMorePages => !theEnd && pageIndex < MaxPages && CurrentLevelListType != LevelListType.Favorites;
    float NextRowY => FirstRow - ItemStep * rows.Count;

    protected override void Update()
    {
        bool nearEnd = List.NormalizedPosition.Y * (List.Content.Size.Y - SeenOfList) < PagingMargin;
        if (nearEnd && HasMorePages && LoadLevelsList(CurrentLevelListType, fromTabClick: false, forceReload: false))
            DebugHelper.Log("Loading additional items...");
    }

    /// <summary>Only the rows in sight are active. This runs after the list has moved, else fast scrolling would show gaps.</summary>
    protected override void LateUpdate()
    {
        float scrolled = List.Content.Position.Y / ListScale, viewHeight = Viewport.Size.Y / ListScale;
        foreach (var row in rows)
        {
            float y = row.Rect.Position.Y + scrolled, height = row.Rect.Size.Y;
            row.Owner.Active = y <= height && y >= -viewHeight - height;
        }
    }

    // --- asking ---

    /// <summary>Begins a list, or fetches its next page. False if nothing was started.</summary>
    public bool LoadLevelsList(LevelListType listType, bool fromTabClick, bool forceReload)
    {
        if (loadingInProgress) return false;
        bool openAlready = !initialFetch && listType == CurrentLevelListType && listType != LevelListType.Random;
        if (fromTabClick && openAlready && !forceReload) return false;
        initialFetch = false;

        if (fromTabClick)
        {
            ClearList(listType);
            if (listType == LevelListType.Favorites)
            {
                AddRows(userLevelsSaveData.FavoriteLevels);
                if (rows is []) TellHowToFill("NoFavoritesText");
                ScrollToTop();
                return true;
            }
            SetLevelListAndTabButtonsEnabled(false);
            Spinner.Show(Localized(LevelLists.Of(listType).LoadingWords));
        }
        else pageIndex++;

        loadingInProgress = true;
        FireLevelListRequest(new()
        {
            LevelListType = CurrentLevelListType,
            LevelListPeriodType = CurrentLevelListPeriodType,
            PageIndex = pageIndex,
            LoadLevelsListCallbackType = fromTabClick ? LoadLevelsListCallbackType.Initial : LoadLevelsListCallbackType.Additional,
        });
        return true;
    }

    public void FireLevelListRequest(ListLevelsRequest request)
    {
        if (!this.IsAlive()) return;
        if (App.CachedWebRequests.CachedListLevelsRequests.Find(request.AsksTheSameAs) is { } cached)
        {
            DebugHelper.Log("Cached result found, reusing...");
            StartRoutine(ShowPage(cached));
            return;
        }
        DebugHelper.Log("No cached result found, calling API...");
        lastListLevelsRequest = request;
        AsyncRestCaller.GetUserLevelsList(request.LevelListType, request.LevelListPeriodType, request.PageSize, request.PageIndex,
            ProcessActualWebRequestResult);
    }

    public void ProcessActualWebRequestResult(WebAnswer answer)
    {
        if (!this.IsAlive()) return;
        var request = lastListLevelsRequest;
        Owner.Need("CheckConnectionBG").Active = !answer.Success;
        if (!answer.Success)
        {
            After(RetryDelay, () => FireLevelListRequest(request), unscaled: true);
            return;
        }
        (request.ResponseText, request.ResultTimestamp) = (answer.Text, Clock.Elapsed);
        App.CachedWebRequests.CachedListLevelsRequests.Add(request);
        StartRoutine(ShowPage(request));
    }

    // --- showing ---

    /// <summary>The wait keeps restless fingers from flooding the server.</summary>
    IEnumerator<Wait> ShowPage(ListLevelsRequest request)
    {
        bool first = request.LoadLevelsListCallbackType == LoadLevelsListCallbackType.Initial;
        yield return Wait.RealSeconds(first ? Dice.Range(1, 1.25f) : Dice.Range(1.25f, 1.5f));
        loadingInProgress = false;
        ProcessLoadedLevelsData(request);
        if (!first) yield break;
        Spinner.Hide();
        SetLevelListAndTabButtonsEnabled(true);
        ScrollToTop();
    }

    public void ProcessLoadedLevelsData(ListLevelsRequest request)
    {
        var levels = Json.TryReadWhole<List<UserLevelInfo>>(request.ResponseText);
        theEnd |= levels is not { Count: >= PAGE_SIZE };
        if (levels is [] && rows is []) TellHowToFill("NoOwnLevelsText");
        List<UserLevelInfo> page = [.. (levels ?? []).Take(request.PageSize)];
        foreach (var level in page) level.CutNames();
        AddRows(page);
    }

    void TellHowToFill(string key)
    {
        Owner.Need("NoOwnLevelsText").Active = true;
        Owner.Write("NoOwnLevelsText", Localized(key));
    }

    void ClearList(LevelListType listType)
    {
        foreach (var row in rows) row.Owner.Destroy();
        rows.Clear();
        CurrentLevelListType = listType;
        pageIndex = 0;
        theEnd = false;
        LoadingSign.Active = Owner.Need("NoOwnLevelsText").Active = false;
    }

    void AddRows(List<UserLevelInfo> levels)
    {
        foreach (var level in levels)
        {
            var row = Templates.LevelsListItem.Spawn(List.Content.Owner).Need<LevelsListItemController>();
            row.Init(this, NextRowY, allowDeletion: CurrentLevelListType == LevelListType.My);
            row.FeedLevelInfo(level);
            rows.Add(row);
        }
        LoadingSign.Active = HasMorePages;
        LoadingSign.Need<Rect>().Position = new(0, NextRowY + 1);
        List.Content.SizeDelta = List.Content.SizeDelta with { Y = ItemStep * (rows.Count + (HasMorePages ? 1 : 0)) - 6 };
    }

    void ScrollToTop() => List.NormalizedPosition = new(0, 1);
}
