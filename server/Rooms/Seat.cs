namespace Bravura.Server;

/// <summary>A player in a room.</summary>
sealed class Seat(Room room, Connection connection, int number, RoomRequest request)
{
    public Room Room => room;
    public Connection Connection => connection;
    public int Number => number;
    public Dictionary<string, byte[]> Properties { get; } = request.Properties;

    readonly string nickname = request.Nickname;

    public PacketWriter Introduction() => PacketWriter.For(Op.Entered, number).Text(connection.UserId).Text(nickname).Table(Properties);
}
