using static Bravura.Game.PressLevelItemMetadata;

namespace Bravura.Game;

/// <summary>The rhythm of a press.</summary>
public class EditorItemPressSettingsSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var settings = item.pressLevelItemMetadata ??= new();
        Slider("InitialDelaySelector", InitialDelayMin, InitialDelayMax, InitialDelayPrecision, settings.InitialDelay,
            value => settings.InitialDelay = value);
        Slider("IntervalSelector", IntervalMin, IntervalMax, IntervalPrecision, settings.Interval,
            value => settings.Interval = value);
        Slider("SpeedSelector", SpeedMin, SpeedMax, SpeedPrecision, settings.Speed,
            value => settings.Speed = value, shown: () => settings.ModifiedSpeed);
    }

    [Template(Folder + "EditorItemPressSettingsSection")]
    static SceneObject Rows() => Section("EditorItemPressSettingsSection", new EditorItemPressSettingsSectionController(), -230, 27.5f,
        SecondsRow("InitialDelaySelector", "SetupDelay"),
        SecondsRow("IntervalSelector", "SetupInterval"),
        SecondsRow("SpeedSelector", "SetupSpeed"));
}
