using System.Buffers.Binary;

namespace Bravura.Protocol;

/// <summary>The numbers and limits on which game and server agree.</summary>
public static class Wire
{
    /// <summary>TCP for web requests, UDP for rooms.</summary>
    public const int Port = 7373;
    /// <summary>Count it up when a packet changes: older games are then turned away instead of misunderstood.</summary>
    public const byte Edition = 2;

    public const int Header = 3, LargestPacket = 16_384; // bytes
    public const int MostPlayers = 16, MostKeys = 32;
    public const int MostObjects = 8192, MostObjectsOfGuest = 1024; // the first for the room and again for the master, the second for each guest
    public const int LongestKey = 16, LongestNickname = 64, LongestRoomName = 32; // characters
    /// <summary>Of shared levels and of their authors. Anybody may run a server, so the game cuts what arrives to these too.</summary>
    public const int LongestLevelName = 20, LongestComment = 2000; // characters
    public const int LargestPlayerValue = 256; // bytes; all of a player's properties fit one packet
    public const int LargestRoomValues = 3 * LargestPacket; // bytes, all together: a map, a chat and the rest
    public const int LongestSilence = 10_000; // ms, after which server and game give each other up

    /// <summary>In place of a player's number.</summary>
    public const int TheRoom = 0;
    /// <summary>An object's id is its maker's number shifted by this, plus his own count: he need not ask for it, and the server can check it.</summary>
    public const int MakerShift = 20;

    public static Op OpOf(byte[] packet) => (Op)packet[0];
    public static int SenderOf(byte[] packet) => BinaryPrimitives.ReadInt16LittleEndian(packet.AsSpan(1));
    public static void Sign(byte[] packet, int sender) => BinaryPrimitives.WriteInt16LittleEndian(packet.AsSpan(1), (short)sender);
    public static PacketReader BodyOf(byte[] packet) => new(packet, Header, packet.Length);

    public static bool FitsPlayer(string key, byte[] value) => key.Length <= LongestKey && value.Length <= LargestPlayerValue;
}
