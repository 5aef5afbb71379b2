using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// Things with settings: each has a record, by which it is set up, moved, and linked to others.
public partial class LevelEditorController
{
    public enum EditorItemCursorMode { Default, TargetSelection, Movement }

    const float PanelFadeTime = 0.25f;

    EditorItemCursorMode editorItemCursorMode;
    EditorItemMetadata? editorItemTargetSelectionMetadata; // what is being moved or linked
    SceneObject? cursorModeHeader;

    EditorItemTargetsDisplayController TargetsDisplay => field ??= new(this);

    public static EditorItemMetadata? GetItemMetadataForCoords(Point2 coords)
    {
        foreach (var record in Records)
            if (record.coords == coords) return record;
        return null;
    }

    public static EditorItemMetadata? GetMetadataItemWithId(int id) => Records.Find(record => record.id == id);

    public EditorItem? GetItemFromMetadata(EditorItemMetadata record) => IsInGrid(record.coords) ? ItemAt(record.coords) : null;

    /// <summary>Shows directions and link colours in the cells. To be called after each change of records or links.</summary>
    public void UpdateMetadataLevelItems()
    {
        MetadataItemsColorsAssigner.AssignColors(Records);
        foreach (var record in Records) GetItemFromMetadata(record)?.UpdateFromMetadata(record);
    }

    void PlaceSpecChar(EditorItem item, EditorItemMetadata? record, char itemChar)
    {
        ProcessLevelItemCHange(item, itemChar);
        if (record == null)
        {
            int lowestFreeId = Enumerable.Range(0, Records.Count + 1).Except(Records.Select(other => other.id)).First();
            Records.Add(record = new(lowestFreeId) { itemChar = itemChar, coords = item.GridPosition });
        }
        EditorItemSetupDialogController.ShowDialog(this, item, record);
        UpdateMetadataLevelItems();
    }

    public void RemoveItemAndMetadata(EditorItem item)
    {
        if (GetItemMetadataForCoords(item.GridPosition) is { } record) RemoveRecord(record);
        item.ForgetMetadata();
        ProcessLevelItemCHange(item, ClearChar);
        UpdateMetadataLevelItems();
    }

    static void RemoveRecord(EditorItemMetadata record)
    {
        Records.Remove(record);
        foreach (var other in Records) other.targetIds?.Remove(record.id);
    }

    /// <summary>Removes records whose thing is gone or has another record, and links that lead nowhere. Returns the number of records removed.</summary>
    int DropStrayRecords()
    {
        HashSet<int> ids = [];
        HashSet<Point2> cells = [];
        int dropped = Records.RemoveAll(record => record == null || GetItemFromMetadata(record)?.ItemChar != record.itemChar
            || EditorItemSetupDialogController.PresetOf(record.itemChar) == null || !cells.Add(record.coords) || !ids.Add(record.id));
        foreach (var record in Records) record.targetIds = record.targetIds?.Where(ids.Contains).Distinct().ToList();
        return dropped;
    }

    // --- moving and linking: the buttons are hidden, and taps choose the new place or the targets ---

    public void SwitchItemCursorMode(EditorItemMetadata? record, EditorItemCursorMode mode)
    {
        (editorItemTargetSelectionMetadata, editorItemCursorMode) = (record, mode);
        currentlyTrackedFingerId = null; // else, in draw mode, the finger that has just put a moved thing down would go on drawing
        cursorModeHeader?.Destroy();
        DestroyAllBlinkers();
        TargetsDisplay.ShowTargetsOf(mode == EditorItemCursorMode.TargetSelection ? record : null);
        UpdateMetadataLevelItems();

        bool busy = mode != EditorItemCursorMode.Default;
        var panel = BasePanel.Need<Group>();
        Tween.KillAll(panel);
        panel.Interactable = panel.BlocksTaps = !busy;
        panel.FadeTo(busy ? 0 : 1, PanelFadeTime);
        ExitTargetSelectionButton.Active = busy;
        if (!busy || record == null) return;

        cursorModeHeader = Templates.EditorSelectTargetText.Spawn(Screens.Root);
        cursorModeHeader.Write("Text", mode == EditorItemCursorMode.Movement
            ? Localized("EditorMoveItemHeader")
            : Localized("EditorTargetSelectHeader", "{val}", GetDescriptionForChar(record.itemChar)));
        ItemAt(record.coords).Owner.Add(new GUIItemBlinker());
    }

    void LeaveItemCursorMode() => SwitchItemCursorMode(null, EditorItemCursorMode.Default);

    void DestroyAllBlinkers()
    {
        foreach (var blinker in Content.Owner.GetAllBelow<GUIItemBlinker>())
        {
            blinker.DestroyBlinker();
            blinker.Get<EditorItem>()?.UpdateColor();
        }
    }

    void ProcessItemMovementButtonClick(EditorItem destination)
    {
        Sound.PlayButtonClickSound();
        var moved = editorItemTargetSelectionMetadata!;
        var source = ItemAt(moved.coords);
        if (destination != source)
        {
            if (GetItemMetadataForCoords(destination.GridPosition) is { } replaced) RemoveRecord(replaced);
            ProcessLevelItemCHange(destination, moved.itemChar, noSound: true);
            moved.coords = destination.GridPosition;
            RemoveItemAndMetadata(source);
        }
        LeaveItemCursorMode();
    }

    void ProcessItemTargetSelectionButtonClick(EditorItem item)
    {
        var from = editorItemTargetSelectionMetadata!;
        from.targetIds ??= [];
        if (GetItemMetadataForCoords(item.GridPosition) is not { } to || !EditorItemTargetAvailabilityChecker.IsTargetAvailableFor(from, to))
        {
            Sound.playGameplaySound(Sounds.pressCancel);
            return;
        }
        if (!from.targetIds.Remove(to.id))
        {
            foreach (var other in Records) other.targetIds?.Remove(to.id); // a target has one source
            to.targetIds?.Remove(from.id); // replaces a link in the opposite direction
            from.targetIds.Add(to.id);
        }
        item.Owner.MoveToFront();
        item.Owner.Answer();
        TargetsDisplay.ShowTargetsOf(from);
        UpdateMetadataLevelItems();
    }
}
