namespace Bravura.Game;

/// <summary>Whom a thing hurts.</summary>
public class EditorItemDamageSettingsSectionController : EditorItemSection
{
    public override void Initialize(EditorItemSetupDialogController dialog, EditorItemMetadata item)
    {
        var settings = item.damageSettings ??= new();
        Checkbox("CanDamagePlayerButton", () => settings.damagesPlayer, on => settings.damagesPlayer = on);
        Checkbox("CanDamageEnemiesButton", () => settings.damagesEnemies, on => settings.damagesEnemies = on);
    }

    [Template(Folder + "EditorItemDamageSettingsSection")]
    static SceneObject Rows() => Section("EditorItemDamageSettingsSection", new EditorItemDamageSettingsSectionController(), -145, 0,
        CheckRow("CanDamagePlayerButton", "SetupHurtsPlayer", "editor-player-spawn"),
        CheckRow("CanDamageEnemiesButton", "SetupHurtsFoes", "editor-enemy-cannon"));
}
