namespace Bravura.Game;

/// <summary>Whether tanks can push and turn a thing.</summary>
public class EditorItemMovableRotatableSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var settings = item.movableRotatable ??= new();
        Checkbox("MovableButton", () => settings.movable, on => settings.movable = on);
        Checkbox("RotatebleButton", () => settings.rotatable, on => settings.rotatable = on);
    }

    [Template(Folder + "EditorItemMovableRotatableSection")]
    static SceneObject Rows() => Section("EditorItemMovableRotatableSection", new EditorItemMovableRotatableSectionController(), -145, 0,
        CheckRow("MovableButton", "SetupMovable", "icon-move"),
        CheckRow("RotatebleButton", "SetupRotatable", "icon-reset"));
}
