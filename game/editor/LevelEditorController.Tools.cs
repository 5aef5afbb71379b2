using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// What a tap does to a cell
public partial class LevelEditorController
{
    public enum EditorCursorMode { Neutral, FirstPortalPlacement, SecondPortalPlacement }

    static readonly char[] singleInstanceChars = [PlayerSpawnChar, LevelGoal];

    char selectedChar = PlayerSpawnChar;
    EditorCursorMode editorCursorMode;
    EditorItem? firstPortal;

    public void SelectItem(char itemChar, Sprite? sprite)
    {
        selectedChar = itemChar;
        BasePanel.Need("ItemSelectorButton").Need<Picture>("Icon").Sprite = sprite;
        BasePanel.Write("SelectedItemDescriptionText", GetDescriptionForChar(itemChar));
        if (itemChar == SPECCHAR_TELEPORT && drawMode) DrawSwitchClick(playSound: false);
        if (itemChar == SPECCHAR_TELEPORT || editorCursorMode != EditorCursorMode.Neutral) ValidateAndFixAllPortals();
    }

    public static string GetDescriptionForChar(char c) => c switch
    {
        SPECCHAR_FILL => "voidfill",
        VoidChar => "Wololo",
        _ when EditorChars.MultiplayerItems.ContainsValue(c) => "meh",
        _ => Localized(LevelItems.NameKeyOf(c) ?? throw new ArgumentException($"no description specified for level item char: {c} {(int)c}")),
    };

    public void LevelItemClick(EditorItem item)
    {
        var record = GetItemMetadataForCoords(item.GridPosition);
        if (editorItemCursorMode == EditorItemCursorMode.Movement) ProcessItemMovementButtonClick(item);
        else if (editorItemCursorMode == EditorItemCursorMode.TargetSelection) ProcessItemTargetSelectionButtonClick(item);
        else if (record != null && selectedChar == Bulldoze) RemoveItemAndMetadata(item);
        else if (record != null) PlaceSpecChar(item, record, record.itemChar);
        else if (EditorItemSetupDialogController.PresetOf(selectedChar) != null) PlaceSpecChar(item, null, selectedChar);
        else if (selectedChar == SPECCHAR_FILL) FillWithClear(item.GridPosition);
        else if (selectedChar == SPECCHAR_TELEPORT) PlacePortal(item);
        else ProcessLevelItemCHange(item, selectedChar == Bulldoze ? ClearChar : selectedChar);
    }

    void ProcessLevelItemCHange(EditorItem item, char itemChar, bool noSound = false)
    {
        if (item.ItemChar == itemChar) return;
        if (singleInstanceChars.Contains(itemChar))
            foreach (var other in ActiveLevelItems)
                if (other.ItemChar == itemChar) other.UpdateItem(ClearChar);
        ResetCanShareLevel();
        item.UpdateItem(itemChar);
        Flash(item);
        if (!noSound) Sound.PlayEnemyEmojiSound();
    }

    void Flash(EditorItem item) => effectsSpawner?.CreateSpawnerSpawnEffect(item.Owner.Position, ignoreChecks: true, forceLegacy: true);

    /// <summary>Turns this cell and all void connected to it into floor.</summary>
    void FillWithClear(Point2 start)
    {
        ResetCanShareLevel();
        var waiting = new Stack<Point2>([start]);
        while (waiting.TryPop(out var at))
        {
            ItemAt(at).UpdateItem(ClearChar);
            foreach (var next in (Point2[])[new(at.x + 1, at.y), new(at.x - 1, at.y), new(at.x, at.y + 1), new(at.x, at.y - 1)])
                if (IsEditable(next) && ItemAt(next).ItemChar == VoidChar) waiting.Push(next);
        }
    }

    // --- portals: both ends of a pair carry one character ---

    /// <summary>The number of a pair, from 1.</summary>
    public static int GetPortalIndexForChar(char portal) => portal - EditorCharRanges.Portals.RangeStart + 1;

    /// <summary>One entry for each end, so that a pair gives its character twice.</summary>
    public List<char> GetAllCurrentlyUsedPortalChars() => [.. AllItems().Select(item => item.ItemChar).Where(EditorChars.IsPortalItemChar)];

    void PlacePortal(EditorItem item)
    {
        // A thing may have been moved onto the first end since.
        var first = firstPortal?.ItemChar == SPECCHAR_TELEPORT ? firstPortal : null;
        ProcessLevelItemCHange(item, SPECCHAR_TELEPORT);
        if (first == null) (firstPortal, editorCursorMode) = (item, EditorCursorMode.SecondPortalPlacement);
        else if (first != item) FinalizePortalsPlacement(first, item);
    }

    void FinalizePortalsPlacement(EditorItem first, EditorItem second)
    {
        var used = GetAllCurrentlyUsedPortalChars();
        char free = (char)EditorCharRanges.Portals.RangeStart;
        while (used.Contains(free)) free++;
        foreach (var end in (EditorItem[])[first, second]) end.UpdateItem(EditorChars.IsPortalItemChar(free) ? free : ClearChar);
        SelectItem(ClearChar, EditorItem.GetItemSpriteFromChar(ClearChar));
    }

    /// <summary>This end of a pair is about to be replaced, so the other one goes too.</summary>
    public void RemoveSiblingPortals(EditorItem portal)
    {
        foreach (var other in ActiveLevelItems)
        {
            if (other == portal || other.ItemChar != portal.ItemChar) continue;
            other.UpdateItem(ClearChar, ignorePortalSiblingCheck: true);
            Flash(other);
        }
    }

    /// <summary>Removes portals without a partner. If the portal tool is selected, the next tap places a first end again.</summary>
    void ValidateAndFixAllPortals()
    {
        var broken = GetAllCurrentlyUsedPortalChars().CountBy(portal => portal).Where(ends => ends.Value != 2).Select(ends => ends.Key);
        foreach (var item in broken.Append(SPECCHAR_TELEPORT).SelectMany(FindLevelImtesWithChar))
            item.UpdateItem(ClearChar, ignorePortalSiblingCheck: true);
        firstPortal = null;
        editorCursorMode = selectedChar == SPECCHAR_TELEPORT ? EditorCursorMode.FirstPortalPlacement : EditorCursorMode.Neutral;
    }
}
