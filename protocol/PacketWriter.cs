using System.Buffers.Binary;
using System.Text;

namespace Bravura.Protocol;

/// <summary>Writes a packet, or a part of one. Cleared and used again, it makes no garbage.</summary>
public sealed class PacketWriter
{
    byte[] bytes = new byte[64];
    int length;

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, length);
    public byte[] ToArray() => Written.ToArray();

    public static PacketWriter For(Op op, int sender = 0) => new PacketWriter().Begin(op, sender);
    public PacketWriter Begin(Op op, int sender = 0) => Clear().Byte((byte)op).Short((short)sender);

    public PacketWriter Clear()
    {
        length = 0;
        return this;
    }

    public PacketWriter Byte(byte value) { Next(1)[0] = value; return this; }
    public PacketWriter Short(short value) { BinaryPrimitives.WriteInt16LittleEndian(Next(2), value); return this; }
    public PacketWriter Int(int value) { BinaryPrimitives.WriteInt32LittleEndian(Next(4), value); return this; }
    public PacketWriter Long(long value) { BinaryPrimitives.WriteInt64LittleEndian(Next(8), value); return this; }
    public PacketWriter Bool(bool value) => Byte(value ? (byte)1 : (byte)0);
    public PacketWriter Float(float value) => Int(BitConverter.SingleToInt32Bits(value));
    public PacketWriter Point(Vector2 value) => Float(value.X).Float(value.Y);

    /// <summary>Seven bits a byte: most counts are small.</summary>
    public PacketWriter Count(int count)
    {
        for (; count >= 0x80; count >>= 7) Byte((byte)(count | 0x80));
        return Byte((byte)count);
    }

    public PacketWriter Raw(ReadOnlySpan<byte> more)
    {
        more.CopyTo(Next(more.Length));
        return this;
    }

    public PacketWriter Block(ReadOnlySpan<byte> block) => Count(block.Length).Raw(block);

    public PacketWriter Text(string text)
    {
        int size = Encoding.UTF8.GetByteCount(text);
        Encoding.UTF8.GetBytes(text, Count(size).Next(size));
        return this;
    }

    public PacketWriter Points(ReadOnlySpan<Vector2> points)
    {
        Count(points.Length);
        foreach (var point in points) Point(point);
        return this;
    }

    public PacketWriter Table(Dictionary<string, byte[]> table)
    {
        Count(table.Count);
        foreach (var (key, value) in table) Text(key).Block(value);
        return this;
    }

    Span<byte> Next(int size)
    {
        if (length + size > bytes.Length) Array.Resize(ref bytes, Math.Max(bytes.Length * 2, length + size));
        length += size;
        return bytes.AsSpan(length - size, size);
    }
}
