namespace Bravura.Game;

/// <summary>The browser of community levels: tabs over a list that grows as it is scrolled, and a search by number.</summary>
public partial class UserLevelsMenuController : Component
{
    public enum LevelListType { Latest, Hardest, MostPlayed, MostLiked, Random, My, Favorites }
    public enum LevelListPeriodType { Weekly, Monthly }
    public enum LoadLevelsListCallbackType { Initial, Additional }

    const float TabRise = 7, TabTime = 0.2f, ListFadeTime = 0.33f;

    public static UserLevelsSaveData userLevelsSaveData = new();
    public static UserRatingsSaveData userRatingsSaveData = new();

    /// <summary>The level whose details are open. If it is played, they open again when the player comes back.</summary>
    public static (int levelId, bool allowEditing)? LastPlayedCustomLevelData;
    public static LevelListType LastListType;
    public static LevelListPeriodType LastLevelListPeriodType;

    public LevelListType CurrentLevelListType { get; private set; }
    public LevelListPeriodType CurrentLevelListPeriodType { get; private set; }

    SceneObject TabBar => field ??= Owner.Need("TabButtons");
    SceneObject Battlefield => field ??= Stage.First<MainMenuTanksController>()!.Owner;
    LoadingSpinnerController Spinner => field ??= LoadingSpinnerController.InstantiateNewSpinner(Owner.Need("SpinnerPlace"));

    protected override void Started()
    {
        App.RetryHandshake(); // the region of comments and the spelling of names depend on it
        if (LastListType == LevelListType.Favorites) LastListType = LevelListType.Latest;
        (CurrentLevelListType, CurrentLevelListPeriodType) = (LastListType, LastLevelListPeriodType);

        Owner.Arm("MenuButton", MenuButtonClick, Feel.Press);
        Owner.Bind("PlayByIdButton", PlayByIdButtonClick);
        Owner.Need<TextInput>("LevelIdInputField").Done += _ => PlayByIdButtonClick();
        Owner.Bind("SelectorButton", TogglePeriod);
        Owner.Need("CheckConnectionBG").Active = false;
        UpdatePeriodSelectorPosition();
        List.Owner.Need<Group>().Alpha = 0;
        ProcessTabButtonClick(TabBar.Need(LevelLists.Of(CurrentLevelListType).Tab), playSound: false);
        Sound.ToggleMusic(SoundManager.MusicType.MenusMusic);

        LoadFavoritesAndRatings();
        if (LastPlayedCustomLevelData is not var (levelId, allowEditing)) return;
        LoadLevelMenu.ShowMenu(levelId, allowEditing, this);
        Spinner.Hide();
    }

    // --- what the device remembers ---

    static void LoadFavoritesAndRatings()
    {
        userLevelsSaveData = FileSystemHelper.LoadData<UserLevelsSaveData>(FileSystemHelper.identificator_userlevels) ?? new();
        userRatingsSaveData = FileSystemHelper.LoadData<UserRatingsSaveData>(FileSystemHelper.identificator_userratings) ?? new();
    }

    public static void SaveCurrentUserLevelsData() => FileSystemHelper.SaveData(userLevelsSaveData, FileSystemHelper.identificator_userlevels);
    public static void SaveCurrentUserRatingData() => FileSystemHelper.SaveData(userRatingsSaveData, FileSystemHelper.identificator_userratings);

    // --- tabs and period ---

    public void ProcessTabButtonClick(SceneObject button, bool playSound)
    {
        if (playSound) Sound.PlayButtonClickSound();
        var list = Array.Find(LevelLists.All, list => list.Tab == button.Name);
        TestAndReload(list?.Type ?? LevelListType.Latest, button, playSound ? TabTime : 0, forceReload: false);
    }

    public void TestAndReload(LevelListType listType, SceneObject? button, float tweenTime, bool forceReload)
    {
        if (!LoadLevelsList(listType, fromTabClick: true, forceReload)) return;
        var period = Owner.Need<Group>("PeriodSelector");
        period.BlocksTaps = LevelLists.Of(listType).HasPeriods;
        period.Alpha = period.BlocksTaps ? 1 : 0;
        if (button == null) return;

        foreach (var tab in TabBar.Children)
        {
            bool open = tab == button;
            EditorLooks.PaintTab(tab, open);
            tab.Need<Rect>().MoveYTo(open ? TabRise : 0, tweenTime);
            tab.Need<Picture>("ItemIcon").FadeTo(open ? 1 : 0.5f, tweenTime);
        }
    }

    public void RefreshFavorites()
    {
        if (CurrentLevelListType == LevelListType.Favorites) TestAndReload(LevelListType.Favorites, null, 0, forceReload: true);
    }

    void TogglePeriod()
    {
        if (loadingInProgress) return;
        Sound.PlayButtonClickSound();
        bool weekly = CurrentLevelListPeriodType == LevelListPeriodType.Weekly;
        CurrentLevelListPeriodType = weekly ? LevelListPeriodType.Monthly : LevelListPeriodType.Weekly;
        UpdatePeriodSelectorPosition();
        TestAndReload(CurrentLevelListType, null, 0, forceReload: true);
    }

    public void UpdatePeriodSelectorPosition() =>
        Owner.Need("SelectionIndicator").LocalRotation = CurrentLevelListPeriodType == LevelListPeriodType.Weekly ? 270 : 90;

    public void SetLevelListAndTabButtonsEnabled(bool enabled)
    {
        var list = List.Owner.Need<Group>();
        Tween.KillAll(list);
        list.FadeTo(enabled ? 1 : 0, ListFadeTime);
        list.Interactable = enabled;
        foreach (var tab in TabBar.Children)
        {
            tab.Need<Button>().ClearClicks();
            if (enabled) tab.Bind(() => ProcessTabButtonClick(tab, playSound: true));
        }
    }

    /// <summary>What lies under the details of a level need not be drawn.</summary>
    public void SetItemsEnabled(bool enabled) => List.Owner.Active = TabBar.Active = Battlefield.Active = enabled;

    // --- choosing and leaving ---

    public void ProcessLevelItemClick(UserLevelInfo level)
    {
        Sound.PlayButtonClickSound();
        LoadLevelMenu.ShowMenu(level.id, allowEditing: CurrentLevelListType == LevelListType.My, this);
    }

    public void PlayByIdButtonClick()
    {
        Sound.PlayButtonClickSound();
        if (int.TryParse(Owner.Need<TextInput>("LevelIdInputField").Text, out int id)) LoadLevelMenu.ShowMenu(id, allowEditing: false, this);
        else Screens.Tell("NonIntLevelIdTextError");
    }

    public void MenuButtonClick()
    {
        FadeOutLockerController.AddLocker(Screens.Root);
        App.StateFaderController.ChangeSceneToSceneBeforeUserLevels();
    }

    /// <summary>However it is left, the next visit begins with this tab.</summary>
    protected override void Destroyed() => (LastListType, LastLevelListPeriodType) = (CurrentLevelListType, CurrentLevelListPeriodType);
}
