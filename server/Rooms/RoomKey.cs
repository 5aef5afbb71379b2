namespace Bravura.Server;

/// <summary>Each version has rooms of its own.</summary>
public readonly record struct RoomKey(int Version, string Name);
