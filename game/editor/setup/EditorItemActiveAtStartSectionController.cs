namespace Bravura.Game;

/// <summary>Whether a thing is switched on when the level begins.</summary>
public class EditorItemActiveAtStartSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        Checkbox("ActiveButton", () => item.activeOnStart, on => item.activeOnStart = on);
    }

    [Template(Folder + "EditorItemActiveAtStartSection")]
    static SceneObject Rows() => Section("EditorItemActiveAtStartSection", new EditorItemActiveAtStartSectionController(), -145, 0,
        CheckRow("ActiveButton", "SetupActive", "icon-power"));
}
