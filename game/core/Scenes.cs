namespace Bravura.Game;

/// <summary>The names of all scenes.</summary>
public static class Scenes;
