using static Bravura.Game.Direction;

namespace Bravura.Game;

/// <summary>Leads from one room of an arena to the next. Near the board's edge its length may be 0 or less: then the rooms overlap.</summary>
public record Corridor(IntVector2 Start, int corridorLength, Direction direction)
{
    public bool RunsAlongY => direction is North or South;
    public IntVector2 End => Cell(corridorLength - 1);

    /// <summary>So many steps from its start, and so many to the side.</summary>
    public IntVector2 Cell(int steps, int aside = 0) => direction switch
    {
        North => new(Start.x + aside, Start.y + steps),
        East => new(Start.x + steps, Start.y + aside),
        South => new(Start.x + aside, Start.y - steps),
        _ => new(Start.x - steps, Start.y + aside),
    };

    /// <param name="loopFactor">The lower, the more often the chain of rooms bends back on itself.</param>
    public static Corridor SetupCorridor(Room room, IntRange length, IntRange roomSide, bool firstCorridor, float loopFactor)
    {
        var direction = (Direction)Dice.Range(0, 4);
        if (!firstCorridor && direction == Turned(room.enteringCorridor, 2)) direction = Turned(direction, 1); // never straight back
        if (Dice.Value > loopFactor) direction = Turned(room.enteringCorridor, 3);

        int drawn = length.Random;
        var (left, bottom, right, top) = (room.xPos, room.yPos, room.xPos + room.roomWidth, room.yPos + room.roomHeight);
        (IntVector2 start, int toEdge) = direction switch
        {
            North => (new IntVector2(Dice.Range(left, right - 1), top), BoardCreator.Size - top),
            East => (new(right, Dice.Range(bottom, top - 1)), BoardCreator.Size - right),
            South => (new(Dice.Range(left, right), bottom), bottom),
            _ => (new(left, Dice.Range(bottom, top)), left),
        };
        return new(start, drawn < 1 ? 1 : Math.Min(drawn, toEdge - roomSide.m_Min), direction);
    }

    static Direction Turned(Direction direction, int quarters) => (Direction)(((int)direction + quarters) % 4);
}
