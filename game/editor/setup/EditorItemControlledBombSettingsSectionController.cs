using static Bravura.Game.ControlledBombLevelItemMetadata;

namespace Bravura.Game;

/// <summary>How long a bomb waits once it is switched on.</summary>
public class EditorItemControlledBombSettingsSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var settings = item.controlledBombLevelItemMetadata ??= new();
        Slider("InitialDelaySelector", DelayMin, DelayMax, DelayPrecision, settings.Delay,
            value => settings.Delay = value);
    }

    [Template(Folder + "EditorItemControlledBombSettingsSection")]
    static SceneObject Rows() => Section("EditorItemControlledBombSettingsSection", new EditorItemControlledBombSettingsSectionController(), -200, 0,
        SecondsRow("InitialDelaySelector", "SetupDelay"));
}
