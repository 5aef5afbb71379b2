using static Bravura.Game.LaserHazardLevelItemMetadata;

namespace Bravura.Game;

/// <summary>The rhythm of a deadly beam.</summary>
public class EditorItemLaserHazardSettingsSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var settings = item.laserHazardLevelItemMetadata ??= new();
        Slider("InitialDelaySelector", InitialDelayMin, InitialDelayMax, InitialDelayPrecision, settings.InitialDelay,
            value => settings.InitialDelay = value);
        Slider("IntervalSelector", IntervalMin, IntervalMax, IntervalPrecision, settings.Interval,
            value => settings.Interval = value);
        Slider("DurationSelector", DurationMin, DurationMax, DurationPrecision, settings.Duration,
            value => settings.Duration = value);
    }

    [Template(Folder + "EditorItemLaserHazardSettingsSection")]
    static SceneObject Rows() => Section("EditorItemLaserHazardSettingsSection", new EditorItemLaserHazardSettingsSectionController(), -230, 11.5f,
        SecondsRow("InitialDelaySelector", "SetupDelay"),
        SecondsRow("IntervalSelector", "SetupInterval"),
        SecondsRow("DurationSelector", "SetupDuration"));
}
