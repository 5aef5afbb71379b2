namespace Bravura.Game;

/// <summary>On the board of an arena: north is along y, east along x.</summary>
public enum Direction { North, East, South, West }
