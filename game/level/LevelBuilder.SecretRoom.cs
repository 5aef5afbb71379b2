using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

// The secret room: some levels hide one behind a cracked piece of their outer wall
public partial class LevelBuilder
{
    const int Frame = 5; // cells of void added on each side, so that a room finds space outside the level

    /// <summary>Share of levels that try to hide a room.</summary>
    public static float SecretRoomChance = 0.3f;

    /// <summary>Its 25 cells, without the door.</summary>
    HashSet<IntVector2>? secretRoomCoords;
    IntVector2? secretRoomEntranceCoords;

    char At(int x, int y) => currentLevel[y][x];

    void ReplaceLevelChar(IntVector2 at, char to) => currentLevel[at.y] = $"{currentLevel[at.y][..at.x]}{to}{currentLevel[at.y][(at.x + 1)..]}";

    void AddSecretRoom()
    {
        if (Effects.WeatherSystemActive || Dice.Value >= SecretRoomChance) return;
        var unframed = currentLevel;
        var start = GetPlayerPosition();
        FrameLevel();

        int height = currentLevel.Count, width = currentLevel[0].Length;
        var doors = new List<IntVector2>();
        for (int y = Frame; y < height - Frame; y++)
            for (int x = Frame; x < width - Frame; x++)
                if (At(x, y) == IndestructableWallChar && (y == Frame || y == height - Frame - 1 || x == Frame || x == width - Frame - 1)) doors.Add(new(x, y));
        Dice.Shuffle(doors);

        if (!doors.Any(TryAddingSecretRoomAtPoint))
        {
            currentLevel = unframed;
            return;
        }
        LevelUtils.CropLevel(currentLevel);
        FollowCrop(start, unframed.Count);
    }

    void FrameLevel()
    {
        string side = new(VoidChar, Frame);
        currentLevel = [.. currentLevel.Select(row => side + row + side)];
        var empty = Enumerable.Repeat(new string(VoidChar, currentLevel[0].Length), Frame).ToArray();
        currentLevel.InsertRange(0, empty);
        currentLevel.AddRange(empty);
    }

    bool TryAddingSecretRoomAtPoint(IntVector2 door)
    {
        var (x, y) = door;
        var centers = new List<IntVector2>();
        if (At(x - 1, y) == IndestructableWallChar && At(x + 1, y) == IndestructableWallChar)
        {
            if (At(x, y + 1) == ClearChar) centers.Add(new(x, y - 3));
            if (At(x, y - 1) == ClearChar) centers.Add(new(x, y + 3));
        }
        if (At(x, y - 1) == IndestructableWallChar && At(x, y + 1) == IndestructableWallChar)
        {
            if (At(x + 1, y) == ClearChar) centers.Add(new(x - 3, y));
            if (At(x - 1, y) == ClearChar) centers.Add(new(x + 3, y));
        }
        centers.RemoveAll(center => !Square(center, 2).All(cell => At(cell.x, cell.y) == VoidChar));
        if (centers.Count == 0) return false;
        SpawnSecretRoomAt(Dice.Pick(centers), door);
        return true;
    }

    static IEnumerable<IntVector2> Square(IntVector2 center, int reach)
    {
        for (int y = center.y - reach; y <= center.y + reach; y++)
            for (int x = center.x - reach; x <= center.x + reach; x++) yield return new(x, y);
    }

    void SpawnSecretRoomAt(IntVector2 center, IntVector2 door)
    {
        DebugHelper.Log($"spawned secret room at {center}");
        secretRoomCoords = [.. Square(center, 2)];
        foreach (var cell in secretRoomCoords) ReplaceLevelChar(cell, IndestructableWallChar);
        var inside = Square(center, 1).ToList();
        foreach (var cell in inside) ReplaceLevelChar(cell, ClearChar);

        ReplaceLevelChar(door, IndestructableWallCrackedChar);
        secretRoomEntranceCoords = door;
        int towardsX = Math.Sign(center.x - door.x), towardsY = Math.Sign(center.y - door.y);
        for (int i = -1; i <= 1; i++) // opens the room's own wall behind the door
            ReplaceLevelChar(new(door.x + towardsX + i * towardsY, door.y + towardsY + i * towardsX), ClearChar);

        Dice.Shuffle(inside);
        foreach (var cell in inside.Take(Dice.Range(3, 5))) ReplaceLevelChar(cell, SpecialPrizeCrateChar);
    }

    /// <summary>Framing and cropping have moved all cells: those noted by their place move by as much as the player's start.</summary>
    void FollowCrop(IntVector2 startBefore, int rowsBefore)
    {
        var start = GetPlayerPosition();
        var (x, y) = (start.x - startBefore.x, start.y - startBefore.y);
        IntVector2 Moved(IntVector2 framed) => new(framed.x - Frame + x, framed.y - Frame + y);
        secretRoomCoords = [.. secretRoomCoords!.Select(Moved)];
        secretRoomEntranceCoords = Moved(secretRoomEntranceCoords!.Value);
        int down = currentLevel.Count - rowsBefore - y; // records count from the top
        foreach (var record in currentLevelMetadata ?? []) record.coords = new(record.coords.x + x, record.coords.y + down);
    }

    IntVector2 GetPlayerPosition()
    {
        for (int y = 0; y < currentLevel.Count; y++)
            if (currentLevel[y].IndexOf(PlayerSpawnChar) is var x and >= 0) return new(x, y);
        throw new InvalidOperationException("cant find player in level builder");
    }
}
