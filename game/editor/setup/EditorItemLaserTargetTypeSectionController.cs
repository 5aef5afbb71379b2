using static Bravura.Game.LaserShooterTargetController;

namespace Bravura.Game;

/// <summary>How a laser target answers.</summary>
public class EditorItemLaserTargetTypeSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var settings = item.laserShooterTargetLevelItemMetadata ??= new();
        Choices(() => settings.laserShooterTargetType, type => settings.laserShooterTargetType = type,
            ("SimpleToggleButton", LaserShooterTargetType.Toggle), ("HoldButton", LaserShooterTargetType.Hold));
    }

    [Template(Folder + "EditorItemLaserTargetTypeSection")]
    static SceneObject Rows() => Section("EditorItemLaserTargetTypeSection", new EditorItemLaserTargetTypeSectionController(), -197, -12,
        ChoiceRow("SimpleToggleButton", "SetupToggle", "icon-toggle"),
        ChoiceRow("HoldButton", "SetupHoldTarget", "icon-hold"));
}
