using static Bravura.Game.LevelEditorController;

namespace Bravura.Game;

/// <summary>The details of a community level, with its comments. It fetches the level and leaves it ready to be played.</summary>
public partial class LoadLevelMenu : Component
{
    const float FadeTime = 0.25f, ButtonFadeTime = 0.33f;

    static readonly string[] facts =
        ["NicknameText", "GameplayCountText", "LikeCountText", "SuccessfulPercentageText", "PlayerUpgradesAllowedText"];

    UserLevelsMenuController browser = null!;
    /// <summary>This level as an entry of the favourites. Until it has loaded, there is one only if it is a favourite already.</summary>
    UserLevelInfo? listEntry;
    bool cancelled;

    /// <summary>None until it has arrived.</summary>
    public LoadedLevelInfo? LoadedLevelInfo { get; private set; }
    public bool CurrentLevelInFavorites => Favorites.Exists(favorite => favorite.id == listEntry?.id);

    static List<UserLevelInfo> Favorites => UserLevelsMenuController.userLevelsSaveData.FavoriteLevels;

    /// <summary>Answers that come after closing are dropped: another level may be on show by then.</summary>
    bool Closed => cancelled || !this.IsAlive();

    public static LoadLevelMenu ShowMenu(int levelId, bool allowEditing, UserLevelsMenuController browser)
    {
        UserLevelsMenuController.LastPlayedCustomLevelData = (levelId, allowEditing);
        var menu = Templates.LoadLevelMenu.Open<LoadLevelMenu>();
        menu.Init(levelId, allowEditing, browser);
        return menu;
    }

    void Init(int levelId, bool allowEditing, UserLevelsMenuController from)
    {
        (browser, listEntry) = (from, Favorites.Find(favorite => favorite.id == levelId));
        App.RetryHandshake();
        PrepareComments();
        Owner.Need("LevelIdText").Saying($"id: {levelId}");
        Owner.Write("ByText", Localized("LoadingLevelInfo"));
        foreach (string name in (string[])[.. facts, "Ribbon"]) Owner.Need(name).Active = false;

        Owner.Arm("PlayButton", PlayButtonClick).OnKey(Key.Enter).Active = false;
        Owner.Arm("CommentButton", () => OpenTouchScreenKeyboard("")).Active = false;
        Owner.Arm("UpButton", ProcessUpButtonClick, Feel.Still).Active = false;
        Owner.Arm("AddRemoveFavoritesButton", AddRemoveFavoritesButtonClick).Active = false;
        if (allowEditing) Owner.Bind("EditButton", ProcessEditButtonClick).Active = false;
        else Owner.Need("EditButton").Destroy();

        AsyncRestCaller.GetLevel(levelId, ProcessLevelReply);

        ControlsAnimator.FadeInControl(Owner.Need("CancelButton"), default, 1, FadeTime);
        Owner.Need("ScaledBG").Appear(FadeTime).Then(() =>
        {
            if (Closed) return;
            Owner.Bind("CancelButton", CancelButtonClick);
            browser.SetItemsEnabled(false);
        });
    }

    // --- the level, its likes, and then its comments ---

    void ProcessLevelReply(WebAnswer answer)
    {
        if (Closed) return;
        LoadedLevelInfo = answer.Success ? Json.TryReadWhole<LoadedLevelInfo>(answer.Text) : null;
        LoadedLevelInfo?.CutNames();
        if (LoadedLevelInfo is { } level) AsyncRestCaller.GetLikesCount(level.id, likes => ProcessLikesReply(level, likes));
        else if (answer.Status is 404 or 400) ShowLoss("LoadingCustomNoLevelForID"); // 400 for a number that no level can have
        else ShowFailure();
    }

    void ProcessLikesReply(LoadedLevelInfo level, WebAnswer answer)
    {
        if (Closed) return;
        if (!answer.Success) ShowFailure();
        else if (!LoadCustomLevel(level.data)) ShowLoss("LoadingCustomFailed");
        else
        {
            (LoadedCustomLevelID, LoadedCustomLevelCreatorID) = ($"{level.id}", level.user_id);
            listEntry = new() { id = level.id, nickname = level.nickname, level_name = level.level_name };
            ShowDetails(level, answer.Read<LikesCountResponse>()?.likescount ?? 0);
            RequestComments();
        }
    }

    void ShowFailure() => Owner.Write("ByText", Localized("MessageCloudSaveTimeout"));

    /// <summary>The level is gone or broken, and asking again would not help. If it is a favourite, it can be taken off the list here.</summary>
    void ShowLoss(string reason)
    {
        Owner.Write("ByText", Localized(reason));
        if (listEntry == null) return;
        Owner.Need<Rect>("AddRemoveFavoritesButton").Position = Owner.Need<Rect>("ByText").Position - new Vector2(0, 90);
        PaintFavoritesButton();
        ShowButton("AddRemoveFavoritesButton");
    }

    void ShowDetails(LoadedLevelInfo level, int likes)
    {
        Owner.Write("ByText", "");
        Owner.Need("Ribbon").Saying($"\"{Transliteration.Front(level.level_name)}\"", "LevelNameText").Active = true;
        Owner.Need("NicknameText").Saying(Transliteration.Front(level.nickname)).Active = true;

        var texts = LocalizationManager.Instance;
        if (level.play_count > 0)
        {
            ShowFact("LikeCountText", likes, " ", texts.GetLikesNumberEnding(likes));
            ShowFact("GameplayCountText", level.play_count, " ", texts.GetGameplaysNumberEnding(level.play_count));
            ShowFact("SuccessfulPercentageText", $"{SuccessRate(level.win_count, level.play_count)}%", " ", Localized("SuccessfulAttampts"));
        }
        else
        {
            bool own = level.user_id == Profile.PlayerID;
            ShowFact("SuccessfulPercentageText", Localized(own ? "OwnCustomLevelWasNeverPlayed" : "CustomLevelWasNeverPlayed"));
        }
        bool noUpgrades = LoadedCustomLevel!.Exists(row => row.AsSpan().ContainsAny(EditorChars.ItemsDisablingUpgrades));
        ShowFact("PlayerUpgradesAllowedText", noUpgrades ? "✗" : "✓", " ", Localized(noUpgrades ? "PlayerUpgradesDisabled" : "PlayerUpgradesEnabled"));

        PaintFavoritesButton();
        ShowButton("PlayButton");
        ShowButton("CommentButton", delay: 0.1f);
        ShowButton("AddRemoveFavoritesButton", delay: 0.2f);
        ShowButton("EditButton");
    }

    /// <summary>In whole percent, rounded down.</summary>
    public static int SuccessRate(int wins, int plays) => (int)MathF.Floor((float)wins / plays * 100);

    void ShowFact(string name, params object[] parts)
    {
        Owner.Need(name).Active = true;
        Owner.Write(name, LocalizedText.Join(parts));
    }

    void ShowButton(string name, float delay = 0)
    {
        if (Owner.Find(name) is not { } button) return;
        button.Active = true;
        ControlsAnimator.FadeInControl(button, default, 1, ButtonFadeTime, delay);
    }

    // --- buttons; all but the last are only there once the server has answered ---

    static void PlayButtonClick()
    {
        App.gameplayMode = GameplayMode.CustomLevel;
        Sound.FadeOutMusic();
        PlayAdSceneController.ChangeSceneTo(Scenes.SCENECODE_LOADING, AdsProcessor.InterstitialAdsAllowedBeforeLevelStart);
    }

    void AddRemoveFavoritesButtonClick()
    {
        var level = listEntry!;
        if (Favorites.RemoveAll(favorite => favorite.id == level.id) == 0) Favorites.Add(level);
        PaintFavoritesButton();
        UserLevelsMenuController.SaveCurrentUserLevelsData();
        browser.RefreshFavorites();
    }

    void PaintFavoritesButton() => Owner.Need<Picture>("AddRemoveFavoritesButton").Sprite =
        (CurrentLevelInFavorites ? App.Sprites.UnfavoriteButton : App.Sprites.FavoriteButton)._Sprite;

    void ProcessEditButtonClick()
    {
        string name = LoadedLevelInfo!.level_name;
        CancelButtonClick();
        Screens.Tell("LevelCopyCreated", then: () =>
        {
            (LoadPlayersCustomLevel, PlayersCustomLevelName) = (true, name);
            MenuWays.GoTo(Scenes.SCENECODE_EDITOR);
        });
    }

    void CancelButtonClick()
    {
        cancelled = true;
        UserLevelsMenuController.LastPlayedCustomLevelData = null;
        if (keyboard.IsAlive()) keyboard!.Close();
        Owner.Need("CancelButton").Answer();
        browser.SetItemsEnabled(true);
        Owner.Vanish(FadeTime);
    }
}
