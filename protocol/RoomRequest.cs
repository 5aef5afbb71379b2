namespace Bravura.Protocol;

/// <summary>A player asks to make or to join a room. His properties come along, so that the others know his colours from the first moment.</summary>
public sealed record RoomRequest(Op Op, string Name, byte Capacity, bool Listed, string Nickname, Dictionary<string, byte[]> Properties)
{
    public bool KeepsLimits =>
        Name.Length <= Wire.LongestRoomName && Nickname.Length <= Wire.LongestNickname &&
        Properties.Count <= Wire.MostKeys && Properties.All(property => Wire.FitsPlayer(property.Key, property.Value)) &&
        (Op != Op.Create || Capacity is >= 1 and <= Wire.MostPlayers);

    public PacketWriter Pack() => PacketWriter.For(Op).Text(Name).Byte(Capacity).Bool(Listed).Text(Nickname).Table(Properties);

    public static RoomRequest Unpack(byte[] packet)
    {
        var body = Wire.BodyOf(packet);
        return new(Wire.OpOf(packet), body.Text(), body.Byte(), body.Bool(), body.Text(), body.Table());
    }
}
