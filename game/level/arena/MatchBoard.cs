namespace Bravura.Game;

/// <summary>What a board for an online match is to be like. No match asks for one: all use the maps in assets/levels/online.</summary>
public record MatchBoard(int RoomCount, bool Gates)
{
    public IntRange RoomSide { get; init; } = BoardCreator.RoomSide;
    public IntRange CorridorLength { get; init; } = BoardCreator.CorridorLength;
    /// <summary>Rooms for each pair of portals; at 0 there are no portals.</summary>
    public int RoomsPerPortal { get; init; } = 3;
}
