namespace Bravura.Game;

/// <param name="Level">The rows.</param>
/// <param name="RoomsWithSpareItems">For each room the cells that are still free, as places on the whole board.</param>
public record GeneratedLevelData(List<string> Level, List<List<IntVector2>> RoomsWithSpareItems, int RoomCount);
