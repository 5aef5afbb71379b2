using static Bravura.Game.GameplayButtonController;

namespace Bravura.Game;

/// <summary>How a floor button answers.</summary>
public class EditorItemButtonTypeSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        Choices(() => item.buttonType, type => item.buttonType = type,
            ("SimpleToggleButton", ButtonType.SimpleToggle), ("HoldButton", ButtonType.Hold), ("StaysPressedButton", ButtonType.StaysPressed));
    }

    [Template(Folder + "EditorItemButtonTypeSection")]
    static SceneObject Rows() => Section("EditorItemButtonTypeSection", new EditorItemButtonTypeSectionController(), -140, RowStep,
        ChoiceRow("SimpleToggleButton", "SetupToggle", "icon-toggle"),
        ChoiceRow("HoldButton", "SetupHoldButton", "icon-hold"),
        ChoiceRow("StaysPressedButton", "SetupStaysPressed", "icon-lock"));
}
