using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// Everything that appears after the flash: enemies, crates, barrels, switches, portals
public partial class LevelBuilder
{
    const int ItemsInOneFrame = 3;

    readonly List<ComponentWithMetadata> ComponentWithMetadataItems = [];
    List<LevelSpawnItem>? LevelSpawnItems;
    bool LevelSpawnItemsSorted;

    /// <summary>The first time it only lists them. Then a few in each frame, the nearest first.</summary>
    void SpawnItems()
    {
        if (!fightSignShown && !pendingPerkSelectionDialog)
        {
            fightSignShown = true;
            ShowFightSign();
        }
        if (LevelSpawnItems == null)
        {
            LevelSpawnItems = [];
            for (int row = 0; row < currentLevel.Count; row++)
                for (int column = 0; column < currentLevel[row].Length; column++)
                    if (LevelItems.Of(currentLevel[row][column]) is { AppearsAfterFlash: true })
                        LevelSpawnItems.Add(new(currentLevel[row][column], new(column, row)));
            return;
        }
        if (CheckInitFail()) return;
        if (LevelSpawnItems.Count == 0)
        {
            phaseThreeInitialized = true;
            return;
        }
        if (!LevelSpawnItemsSorted)
        {
            LevelSpawnItemsSorted = true;
            LevelSpawnItems = [.. LevelSpawnItems.OrderBy(item => Vector3.DistanceSquared(item.coords.Position, playerSpawnPt.Position))];
            foreach (var item in LevelSpawnItems)
                if (item.itemChar == PressChar) SpawnItem(item); // all at once, before the rest
            LevelSpawnItems.RemoveAll(item => item.itemChar == PressChar);
        }
        int count = Math.Min(ItemsInOneFrame, LevelSpawnItems.Count);
        for (int i = 0; i < count; i++) SpawnItem(LevelSpawnItems[i]);
        LevelSpawnItems.RemoveRange(0, count);
    }

    void SpawnItem(LevelSpawnItem item)
    {
        var kind = LevelItems.Of(item.itemChar)!;
        if (kind.Kind == LevelItem.Kinds.Switchable) SpawnSwitchable(item, kind);
        else Make(kind, item.coords.Position);
    }

    /// <summary>Without its record a switchable thing is left out.</summary>
    void SpawnSwitchable(LevelSpawnItem item, LevelItem kind)
    {
        var cell = new Point2(item.coords.x, currentLevel.Count - 1 - item.coords.y);
        if (currentLevelMetadata?.Find(record => record.coords == cell) is not { } record)
        {
            DebugHelper.Log("could not find corresponding level item metadata");
            unknownCharsPresent = true;
            return;
        }
        var component = kind.Spawn(item.coords.Position).Need<ComponentWithMetadata>();
        component.Init(record);
        ComponentWithMetadataItems.Add(component);
    }
}
