namespace Bravura.Protocol;

/// <summary>Why a player got into no room.</summary>
public enum Refusal : short { NameTaken = 1, NoSuchRoom, Full, Closed, NoOpenRoom, OpenRoomExists, AlreadyInRoom, BadRequest, TooManyTries }
