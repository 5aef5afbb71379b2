using static Bravura.Game.EditorLevelSelectionSceneController;

namespace Bravura.Game;

/// <summary>One of the own levels in their list: to be renamed, built on or deleted.</summary>
public class EditorLevelsListItemController : ScrollViewItem
{
    const float Height = 68.34206f;

    public override float GetHeight() => Height;

    public void Init(EditorLevelContainer level)
    {
        var name = Owner.Need<TextInput>("LevelNameInputField");
        name.Text = level.Name ?? "";
        name.Ended += text =>
        {
            level.Name = text;
            SaveCurrentLevelsList();
        };
        Owner.Arm("EditButton", () => Edit(level), Feel.Still);
        Owner.Arm("DeleteButton", () => App.MessagesController.ShowConfirmationDialog(
            $"{Localized("LevelDeleteConfirmation")}\n\"{level.Name?.CutTo(60)}\"", () => Delete(level)), Feel.Still);
    }

    [Template("Templates/UI/EditorLevelsScene/EditorLevelsListItem")]
    static SceneObject Row() => new("EditorLevelsListItem")
    {
        new Rect("T", 0, 0, 576, Height), new EditorLevelsListItemController(),
        Looks.Button("DeleteButton", new("L", 30, 0, 58, 58), "red", "trash", scale: 0.5f),
        Looks.Field("LevelNameInputField", new("L/L", 68, 0, 326, 64), 0, "UploadLevelName"),
        Looks.Wide("EditButton", new("R/R", 0, 0, 174, 68), "orange", "editor", "EditButton", 26),
    };
}
