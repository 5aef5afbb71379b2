namespace Bravura.Game;

public readonly record struct Point2(int x, int y);
