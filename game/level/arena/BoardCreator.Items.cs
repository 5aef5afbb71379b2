using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// What stands in the rooms
public partial class BoardCreator
{
    // In cells
    const int PlayersPeace = 6; // no enemy starts so near along both axes
    const float ShortestPortal = 15, PortalToStart = 3, PortalToPortal = 5;

    const int TriesForPack = 3000, DrawsForItem = 9;
    const float GoldenTankChance = 0.2f;

    static readonly char[] corners = [CornerTopRightChar, CornerTopLeftChar, CornerBottomRightChar, CornerBottomLeftChar];

    readonly List<(char Item, IntVector2 Cell)> SetItems = [];

    /// <summary>False if something finds no place.</summary>
    bool SetLevelItems(bool bonusCrates)
    {
        SetItems.Clear();
        var player = NetworkLevelMode ? null : SetLevelItem(PlayerSpawnChar, room: 0);
        int half = roomCount / 2;
        int walls = half + Dice.Range(0, roomCount), harderWalls = half + Dice.Range(0, roomCount), cornerWalls = half + Dice.Range(0, roomCount);

        return enemies.All(enemy => SetLevelItemPack(enemy, 1, evadePoint: player))
            && (!NetworkLevelMode || SetLevelItemPack(PlayerSpawnChar, roomCount, randomOrder: false))
            && (match != null ? SetPortals(match.RoomsPerPortal) : SetLevelItemPack(BonusCrateChar, bonusCrates ? roomCount : 0))
            && SetLevelItemPack(WallChar, walls)
            && SetLevelItemPack(WallHarderChar, harderWalls)
            && Enumerable.Range(0, cornerWalls).All(_ => SetLevelItemPack(Dice.Pick(corners), 1))
            && SetLevelItemPack(ExplosiveBarrelChar, half)
            && (Mode != GameplayMode.ArenaLevel || !Dice.Chance(GoldenTankChance) || SetLevelItemPack(GoldenTankChar, 1, evadePoint: player));
    }

    bool SetPortals(int roomsPerPortal)
    {
        var starts = CellsOf(PlayerSpawnChar);
        var ends = new List<Vector2>();
        for (int i = 0; roomsPerPortal > 0 && i < BalanceRoomcountValue / roomsPerPortal; i++)
        {
            char portal = (char)(EditorCharRanges.Portals.RangeStart + i);
            if (!SetLevelItemPack(portal, 2)) return false;
            var pair = CellsOf(portal);
            if (Vector2.Distance(pair[0], pair[1]) < ShortestPortal) return false;
            if (pair.Exists(end => IsNear(end, starts, PortalToStart) || IsNear(end, ends, PortalToPortal))) return false;
            ends.AddRange(pair);
        }
        return true;

        List<Vector2> CellsOf(char item) => [.. SetItems.Where(it => it.Item == item).Select(it => new Vector2(it.Cell.x, it.Cell.y))];
        static bool IsNear(Vector2 cell, List<Vector2> others, float reach) => others.Exists(other => Vector2.Distance(cell, other) < reach);
    }

    /// <summary>Spreads things over the rooms: none is tried again before all have been. With an evadePoint, the first room is left out.</summary>
    bool SetLevelItemPack(char itemType, int itemCount, bool randomOrder = true, IntVector2? evadePoint = null)
    {
        int firstRoom = evadePoint == null ? 0 : 1;
        var untried = new List<int>();
        for (int tries = 0; itemCount > 0 && tries < TriesForPack; tries++)
        {
            if (untried.Count == 0) untried.AddRange(Enumerable.Range(firstRoom, roomCount - firstRoom));
            int room = randomOrder ? Dice.Pick(untried) : untried[0];
            untried.Remove(room);
            if (SetLevelItem(itemType, room, evadePoint) != null) itemCount--;
        }
        return itemCount == 0;
    }

    IntVector2? SetLevelItem(char itemType, int room, IntVector2? evadePoint = null)
    {
        var spare = spareRoomTilesCoords[room];
        for (int draws = 0; spare.Count > 0 && draws < DrawsForItem; draws++)
        {
            var cell = Dice.Pick(spare);
            if (evadePoint is var (x, y) && Math.Abs(cell.x - x) <= PlayersPeace && Math.Abs(cell.y - y) <= PlayersPeace) continue;
            spare.Remove(cell);
            text[cell.x][cell.y] = itemType;
            SetItems.Add((itemType, cell));
            return cell;
        }
        return null;
    }
}
