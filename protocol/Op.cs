namespace Bravura.Protocol;

/// <summary>
/// The kinds of packets, each with what follows its header. A packet is [op][sender: 2 bytes][body]; the room writes the sender's
/// number into it and passes the rest on untouched.
/// </summary>
public enum Op : byte
{
    // To the server
    Create,     // a RoomRequest
    Join,       // a RoomRequest
    JoinRandom, // a RoomRequest
    Leave,
    SetOpen,    // bool
    Ping,       // the sender's time; it comes back with the server's
    Goodbye,

    // Passed on
    Property,   // whose (0: the room's), key, value
    Event,      // to whom, their numbers, code, content
    Spawn,      // id, whether it is the room's, template, place, turn
    Destroy,    // id
    State,      // id, server time, a block for each streamed part
    Call,       // id, name, arguments

    // From the server
    Welcome,    // user id, server time, region, the other regions with their addresses
    Elsewhere,  // address of the server that has the room, the room's name
    Refused,    // a Refusal
    Joined,     // the room's name, whether he made it; the sender is his own number
    Entered,    // user id, nickname, properties
    Gone,
    Left,
    Shut,       // nobody will come into this room any more
}
