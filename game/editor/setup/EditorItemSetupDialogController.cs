using static Bravura.Game.EditorCharsHolder;
using static Bravura.Game.LevelEditorController;
using Preset = Bravura.Game.EditorItemSetupDialogController.EditorItemSetupDialogPreset;

namespace Bravura.Game;

/// <summary>Sets up one thing of the level, in the sections that its kind has. From here it is also moved, linked and deleted.</summary>
public partial class EditorItemSetupDialogController : Component
{
    public enum EditorItemSetupDialogPreset
    {
        LaserShooter, LaserTarget, LaserMirror, GameplayButton, ControlledGates, LaserMirrorRound, Press, NonDirectionalLaserTarget,
        LaserHazard, ControlledBomb,
    }

    Action<EditorItemCursorMode>? handOver;

    /// <summary>None for a thing without settings.</summary>
    public static Preset? PresetOf(char itemChar) => itemChar switch
    {
        SPECCHAR_LASERSHOOTER => Preset.LaserShooter,
        LaserMirrorChar => Preset.LaserMirror,
        DirectionalLaserTargetChar => Preset.LaserTarget,
        GameplayButtonChar => Preset.GameplayButton,
        ControlledGatesChar => Preset.ControlledGates,
        RoundMirrorChar or SquareMirrorChar => Preset.LaserMirrorRound,
        PressChar => Preset.Press,
        RoundLaserTargetChar or FullSquareLaserTarget => Preset.NonDirectionalLaserTarget,
        LaserHazard => Preset.LaserHazard,
        ControlledBomb => Preset.ControlledBomb,
        _ => null,
    };

    static (TemplateInfo Section, float X, float Y)[] SectionsOf(Preset? preset)
    {
        TemplateInfo facing = Templates.EditorItemFacingDirectionSection, movable = Templates.EditorItemMovableRotatableSection,
            damage = Templates.EditorItemDamageSettingsSection, active = Templates.EditorItemActiveAtStartSection,
            targetType = Templates.EditorItemLaserTargetTypeSection, targets = Templates.EditorItemHorizontalTargetSelectionSection;
        return preset switch
        {
            Preset.LaserShooter => [(facing, -248, 29), (movable, 35, 87), (damage, 35, -47.2f), (active, 35, 155), (targets, 0, -215)],
            Preset.LaserTarget => [(targetType, 172, 124), (facing, -184, 29), (movable, 119, -42), (targets, 0, -202)],
            Preset.LaserMirror => [(facing, -184, 29), (movable, 151, 46)],
            Preset.GameplayButton =>
                [(Templates.EditorItemButtonTypeSection, -60, 94), (Templates.EditorItemTargetSelectionSection, 0, -111)],
            Preset.ControlledGates => [(active, -105, -4)],
            Preset.LaserMirrorRound => [(movable, 0, 21)],
            Preset.Press =>
                [(facing, -249, 29), (Templates.EditorItemPressSettingsSection, 107, 137), (active, -111, -225), (damage, 22, -38)],
            Preset.NonDirectionalLaserTarget => [(targetType, -54, 124), (movable, -105, -42), (targets, 0, -202)],
            Preset.LaserHazard =>
                [(facing, -249, 29), (active, -111, -225), (Templates.EditorItemLaserHazardSettingsSection, 107, 130), (damage, 22, -61)],
            Preset.ControlledBomb => [(Templates.EditorItemControlledBombSettingsSection, 47, -23)],
            _ => throw new ArgumentException("unknown level item dialog preset"),
        };
    }

    public static void ShowDialog(LevelEditorController editor, EditorItem cell, EditorItemMetadata item)
    {
        Templates.EditorItemSetupDialog.Open<EditorItemSetupDialogController>().Initialize(editor, cell, item);
        editor.ResetCanShareLevel();
    }

    void Initialize(LevelEditorController editor, EditorItem cell, EditorItemMetadata item)
    {
        var group = Owner.Need<Group>();
        group.Alpha = 0;
        group.FadeTo(1, 0.2f);
        Owner.Write("HeaderText", GetDescriptionForChar(item.itemChar));

        handOver = mode => CloseAfter(() => editor.SwitchItemCursorMode(item, mode));
        Owner.Arm("BackButton", () => CloseAfter(editor.UpdateMetadataLevelItems));
        Owner.Arm("MoveButton", () => handOver(EditorItemCursorMode.Movement));
        Owner.Arm("DeleteButton", () => Screens.Ask("EditorItemDeleteConfirmation", () => CloseAfter(() => editor.RemoveItemAndMetadata(cell))));

        foreach (var (template, x, y) in SectionsOf(PresetOf(item.itemChar)))
        {
            var section = template.Spawn(Owner.Need("Sections"));
            section.Need<Rect>().Position = new(x, y);
            section.Need<EditorItemSection>().Initialize(this, item);
        }
        WrapSections();
    }

    public void TransitToTargetsSelecionMode() => handOver?.Invoke(EditorItemCursorMode.TargetSelection);

    void CloseAfter(Action lastAct)
    {
        if (Get<Group>() is not { Interactable: true } group) return; // it is closing already
        lastAct();
        group.Interactable = false;
        Tween.KillAll(group);
        group.FadeTo(0, 0.25f).Then(Owner.Destroy);
    }
}
