using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>
/// Draws an arena: a chain of rooms, some closed by gates, with the enemies of the campaign level that the player would play next.
/// An attempt that does not come out well is thrown away. One creator draws one board.
/// </summary>
/// <param name="match">For a board to play online.</param>
public partial class BoardCreator(MatchBoard? match = null)
{
    public enum TileType : byte { Wall, RoomFloor, CorridorFloor, SpecialWall }

    public const int Size = 100; // cells a side
    public static readonly IntRange RoomSide = new(6, 10), CorridorLength = new(2, 6);
    const int FailuresForAnotherRoom = 50;

    readonly TileType[,] tiles = new TileType[Size, Size];
    /// <summary>The level's text: a row for each x of the board.</summary>
    readonly char[][] text = [.. Enumerable.Range(0, Size).Select(_ => new char[Size])];
    readonly List<Room> rooms = [];
    readonly List<Corridor> corridors = [];
    readonly List<List<IntVector2>> spareRoomTilesCoords = [];
    int roomCount, BalanceRoomcountValue;
    bool NetworkLevelMode;
    string enemies = "";

    float gatesChance => match is { Gates: false } ? -1 : 0.5f;

    /// <param name="localLevel">An arena for one. Otherwise it has no enemies, and a start in each room of the match.</param>
    public GeneratedLevelData GenerateLevel(bool localLevel, bool SpawnBonusCrates)
    {
        NetworkLevelMode = !localLevel;
        if (localLevel) TakeEnemiesFromCampaign();
        else roomCount = match!.RoomCount;
        BalanceRoomcountValue = roomCount;

        for (int attempt = 1; attempt <= GlobalBalance.INF_LOOP_PREVENT_COUNTER; attempt++)
        {
            if (Attempt(SpawnBonusCrates) is { } level) return new(level, spareRoomTilesCoords, roomCount);
            if (attempt % FailuresForAnotherRoom != 0) continue;
            roomCount++;
            DebugHelper.Log(">>>>> INCREASED ROOM COUNT, COULD NOT GENERATE LEVEL");
        }
        GlobalBalance.ThrowInfLoopExceptionAndGoToMainMenu();
        return null;
    }

    /// <summary>A room for each spawner.</summary>
    void TakeEnemiesFromCampaign()
    {
        var template = App.levelsContainer.GetLevelByIndex(Math.Min(Profile.LevelsCompleted, LevelsContainer.LevelsCount - 1));
        string spawners = GetCharsFromLevel(template, EditorChars.AllSpawnerChars);
        enemies = spawners + GetCharsFromLevel(template, EditorChars.AllTurretChars) + GetCharsFromLevel(template, EditorChars.AllBossChars);
        roomCount = Math.Max(spawners.Length, 2);
    }

    public static string GetCharsFromLevel(List<string> level, char[] charset) => string.Concat(level.SelectMany(row => row).Where(charset.Contains));

    List<string>? Attempt(bool bonusCrates)
    {
        Array.Clear(tiles);
        CreateRoomsAndCorridors(loopFactor: Dice.Range(0.8f, 1f));
        SetTilesValuesForRooms();
        CheckGates(SetTilesValuesForCorridors());
        if (!CheckOuterWalls()) return null; // without a free border, there would be no place for the steel around open cells
        PrepareStringLevel();
        if (!SetLevelItems(bonusCrates)) return null;
        List<string> level = [.. text.Select(row => new string(row))];
        LevelUtils.CropLevel(level);
        return level;
    }

    void CreateRoomsAndCorridors(float loopFactor)
    {
        var (side, length) = (match?.RoomSide ?? RoomSide, match?.CorridorLength ?? CorridorLength);
        rooms.Clear();
        corridors.Clear();
        rooms.Add(Room.SetupRoom(side));
        while (rooms.Count < roomCount)
        {
            corridors.Add(Corridor.SetupCorridor(rooms[^1], length, side, firstCorridor: rooms.Count == 1, loopFactor));
            rooms.Add(Room.SetupRoom(side, corridors[^1]));
        }
    }

    /// <summary>Where rooms overlap, the cells belong to the earlier one.</summary>
    void SetTilesValuesForRooms()
    {
        spareRoomTilesCoords.Clear();
        foreach (var room in rooms)
        {
            List<IntVector2> own = [.. room.Cells.Where(cell => Tile(cell) != TileType.RoomFloor)];
            foreach (var cell in own) Tile(cell) = TileType.RoomFloor;
            spareRoomTilesCoords.Add(own);
        }
    }

    /// <summary>Two cells across a corridor, at so many steps from its start. The second lies to this side of the first: 1 or -1.</summary>
    record Gate(Corridor Corridor, int Step, int Side);

    /// <summary>Corridors are two cells wide. Returns the gates in them, of which <see cref="CheckGates"/> removes the useless ones.</summary>
    List<Gate> SetTilesValuesForCorridors()
    {
        var gates = new List<Gate>();
        foreach (var (index, corridor) in corridors.Index())
        {
            bool gated = index == 0 && match == null || Dice.Value < gatesChance;
            int side = IsOnBoard(corridor.Cell(0, aside: 1)) ? 1 : -1;
            for (int step = 0; step < corridor.corridorLength; step++)
            {
                bool isGate = gated && (step == 1 || step == corridor.corridorLength - 2);
                Lay(corridor, step, side, isGate ? TileType.SpecialWall : TileType.CorridorFloor);
                if (isGate) gates.Add(new(corridor, step, side));
            }
        }
        return gates;
    }

    /// <summary>A corridor keeps the first gate that closes it from wall to wall.</summary>
    void CheckGates(List<Gate> gates)
    {
        var closed = new HashSet<Corridor>(ReferenceEqualityComparer.Instance);
        foreach (var (corridor, step, side) in gates.OrderBy(gate => gate.Corridor.RunsAlongY))
        {
            bool bypassed = IsFloor(corridor.Cell(step, -side)) || IsFloor(corridor.Cell(step, 2 * side));
            if (bypassed || !closed.Add(corridor)) Lay(corridor, step, side, TileType.CorridorFloor);
        }
    }

    void Lay(Corridor corridor, int step, int side, TileType tile) => Tile(corridor.Cell(step)) = Tile(corridor.Cell(step, side)) = tile;

    ref TileType Tile(IntVector2 cell) => ref tiles[cell.x, cell.y];
    static bool IsOnBoard(IntVector2 cell) => cell is { x: >= 0 and < Size, y: >= 0 and < Size };
    bool IsFloor(IntVector2 cell) => IsOnBoard(cell) && Tile(cell) is TileType.RoomFloor or TileType.CorridorFloor;

    bool CheckOuterWalls() => Enumerable.Range(0, Size).All(i =>
        (tiles[i, 0], tiles[i, Size - 1], tiles[0, i], tiles[Size - 1, i]) is (TileType.Wall, TileType.Wall, TileType.Wall, TileType.Wall));

    void PrepareStringLevel()
    {
        foreach (var row in text) Array.Fill(row, VoidChar);
        for (int x = 0; x < Size; x++)
            for (int y = 0; y < Size; y++)
            {
                if (tiles[x, y] == TileType.Wall) continue;
                text[x][y] = tiles[x, y] == TileType.SpecialWall ? SpecWallChar : ClearChar;
                for (int row = x - 1; row <= x + 1; row++) text[row].AsSpan(y - 1, 3).Replace(VoidChar, IndestructableWallChar);
            }
    }
}
