namespace Bravura.Game;

/// <summary>Two buttons: one leads to choosing what a thing acts on, the other clears the choice.</summary>
public class EditorItemTargetSelectionSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        Owner.Arm("SelectTargetsButton", dialog.TransitToTargetsSelecionMode);
        Owner.Arm("ResetTargetsButton", () => item.targetIds?.Clear());
    }

    [Template(Folder + "EditorItemHorizontalTargetSelectionSection")]
    static SceneObject TargetsSideBySide() => new("EditorItemHorizontalTargetSelectionSection")
    {
        new Rect("C", 0, 0, RowWidth, 66) { Pivot = new(0.625f, 0.25f) }, new EditorItemTargetSelectionSectionController(),
        Looks.Wide("SelectTargetsButton", new("L/L", 0, 0, 212, 66), "orange", "link", "SetupPickTargets", 26),
        Looks.Wide("ResetTargetsButton", new("R/R", 0, 0, 180, 66), "violet", "unlink", "SetupClearTargets", 22),
    };

    [Template(Folder + "EditorItemTargetSelectionSection")]
    static SceneObject TargetsStacked() => new("EditorItemTargetSelectionSection")
    {
        new Rect("C", 0, 0, RowWidth, 140) { Pivot = new(0.5f, 0.35f) }, new EditorItemTargetSelectionSectionController(),
        Looks.Wide("SelectTargetsButton", new("T/T", 0, 0, 250, 66), "orange", "link", "SetupPickTargets", 26),
        Looks.Wide("ResetTargetsButton", new("B/B", 0, 0, 250, 66), "violet", "unlink", "SetupClearTargets", 22),
    };
}
