namespace Bravura.Engine;

/// <summary>A player in the room, this game's own or another. He keeps his name and properties when he has gone.</summary>
public sealed class RoomPlayer
{
    internal readonly Dictionary<string, object?> Properties = [];

    /// <summary>Counted from 1 in the order of coming, and never used twice in a room.</summary>
    public int Number { get; internal set; }
    /// <summary>A random id that the server gives to this connection. It is not the profile's id, which is a secret.</summary>
    public string UserId { get; internal set; } = "";
    /// <summary>Another player's may be any text at all: his game has sent it.</summary>
    public string Nickname { get; internal set; } = "";

    public bool IsLocal => this == Netplay.Me;
    public bool IsMaster => this == Netplay.Master;

    /// <summary>A property, or none. Another player may have put anything there.</summary>
    public object? this[string key] => Properties.GetValueOrDefault(key);
}
