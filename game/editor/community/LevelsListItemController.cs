namespace Bravura.Game;

/// <summary>One community level in the browser's list.</summary>
public class LevelsListItemController : Component
{
    public UserLevelInfo UserLevelInfo { get; private set; } = new();
    public Rect Rect => field ??= Owner.Need<Rect>();

    public void Init(UserLevelsMenuController browser, float yPos, bool allowDeletion)
    {
        Rect.Position = Rect.Position with { Y = yPos };
        Owner.Bind(() => browser.ProcessLevelItemClick(UserLevelInfo));
        if (allowDeletion || Profile.EnableDM) Owner.Bind("DeleteButton", () => App.MessagesController.ShowConfirmationDialog(
            $"{Localized("LevelDeleteConfirmation")}\n{Owner.Need<Label>("LevelItemText").Text}\nid: {UserLevelInfo.id}", ConfirmLevelDelete));
        else Owner.Need("DeleteButton").Destroy();
    }

    public void FeedLevelInfo(UserLevelInfo info)
    {
        UserLevelInfo = info;
        Owner.Saying($"\"{Transliteration.Front(info.level_name)}\" - {Transliteration.Front(info.nickname)}", "LevelItemText");
    }

    void ConfirmLevelDelete()
    {
        Sound.PlayButtonClickSound();
        var locker = InputLockerController.SpawnLocker(coverAlpha: 0.4f, showSpinner: true);
        AsyncRestCaller.MarkLevelInappropriate($"{UserLevelInfo.id}", answer =>
        {
            locker.DestroyLocker();
            if (!answer.Success)
            {
                Screens.Tell("APIErrorMessage");
                return;
            }
            App.CachedWebRequests.FlushCache();
            MenuWays.GoTo(Scenes.SCENECODE_USERLEVELS);
        });
    }

    [Template("Templates/UI/CustomLevelLoad/LevelsListItem")]
    static SceneObject Row() => new("LevelsListItem")
    {
        new Rect("T", 0, 0, 505, 46), Looks.ButtonFace("violet", 0.4f), new Button(), new LevelsListItemController(),
        Looks.Decor("Icon", new("L", 27, 2, 30, 30), "icon-level"),
        Looks.Text("LevelItemText", new("L/L", 50, 2, 404, 28), 20, alignX: -1),
        Looks.Decor("Arrow", new("R", -26, 2, 26, 26), "icon-play"),
        Looks.Button("DeleteButton", new("R/R", 0, 0, 50, 46), "red", "trash", scale: 0.4f), // covers the arrow
    };
}
