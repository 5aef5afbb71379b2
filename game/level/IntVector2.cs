namespace Bravura.Game;

public readonly record struct IntVector2(int x, int y);
