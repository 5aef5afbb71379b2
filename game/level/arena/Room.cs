using static Bravura.Game.Direction;

namespace Bravura.Game;

/// <summary>A rectangle of floor on the board of an arena, from its lower left cell.</summary>
public record Room(int xPos, int yPos, int roomWidth, int roomHeight, Direction enteringCorridor)
{
    const int Size = BoardCreator.Size;

    public IEnumerable<IntVector2> Cells =>
        from x in Enumerable.Range(xPos, roomWidth) from y in Enumerable.Range(yPos, roomHeight) select new IntVector2(x, y);

    /// <summary>The first one, in the middle of the board.</summary>
    public static Room SetupRoom(IntRange side)
    {
        int width = side.Random, height = side.Random;
        return new((int)MathF.Round((Size - width) / 2f), (int)MathF.Round((Size - height) / 2f), width, height, North);
    }

    /// <summary>It begins on the corridor's last cell, and is cut short where the board ends.</summary>
    public static Room SetupRoom(IntRange side, Corridor corridor)
    {
        int width = side.Random, height = side.Random;
        var (start, end, way) = (corridor.Start, corridor.End, corridor.direction);
        var (x, cutWidth) = corridor.RunsAlongY ? Across(start.x, width) : Along(end.x, width, way == East);
        var (y, cutHeight) = corridor.RunsAlongY ? Along(end.y, height, way == North) : Across(start.y, height);
        return new(x, y, cutWidth, cutHeight, way);
    }

    static (int From, int Length) Along(int end, int length, bool upwards)
    {
        length = Math.Max(1, Math.Min(length, upwards ? Size - end : end));
        return (upwards ? end : end - length + 1, length);
    }

    static (int From, int Length) Across(int corridor, int length) =>
        (Math.Clamp(Dice.Range(corridor - length + 1, corridor), 0, Size - length), length);
}
