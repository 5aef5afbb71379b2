using System.Buffers.Binary;
using System.Text;

namespace Bravura.Protocol;

/// <summary>Reads what a <see cref="PacketWriter"/> wrote, and trusts none of it: on nonsense it throws <see cref="InvalidDataException"/>.</summary>
public sealed class PacketReader(byte[] bytes, int at, int end)
{
    public PacketReader(byte[] bytes) : this(bytes, 0, bytes.Length) { }

    /// <summary>What has not been read yet.</summary>
    public ReadOnlySpan<byte> Rest => bytes.AsSpan(at, end - at);

    public byte Byte() => Next(1)[0];
    public short Short() => BinaryPrimitives.ReadInt16LittleEndian(Next(2));
    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Next(4));
    public long Long() => BinaryPrimitives.ReadInt64LittleEndian(Next(8));
    public bool Bool() => Byte() != 0;
    /// <summary>Always finite.</summary>
    public float Float() => BitConverter.Int32BitsToSingle(Int()) is var value && float.IsFinite(value) ? value : throw Nonsense();
    public Vector2 Point() => new(Float(), Float());
    public byte[] Block() => Next(Count()).ToArray();
    public string Text() => Encoding.UTF8.GetString(Next(Count()));

    /// <summary>Never more items than the packet can hold, so that a few bytes cannot ask for gigabytes.</summary>
    public int Count(int itemSize = 1)
    {
        int count = 0;
        for (int shift = 0; shift <= 14; shift += 7)
        {
            byte part = Byte();
            count |= (part & 0x7F) << shift;
            if (part < 0x80) return count * itemSize <= end - at ? count : throw Nonsense();
        }
        throw Nonsense();
    }

    /// <summary>The next block, to be read by itself.</summary>
    public PacketReader Part()
    {
        int size = Next(Count()).Length;
        return new(bytes, at - size, at);
    }

    public Vector2[] Points()
    {
        var points = new Vector2[Count(itemSize: 8)];
        for (int i = 0; i < points.Length; i++) points[i] = Point();
        return points;
    }

    public Dictionary<string, byte[]> Table()
    {
        var table = new Dictionary<string, byte[]>();
        for (int left = Count(itemSize: 2); left > 0; left--) table[Text()] = Block();
        return table;
    }

    ReadOnlySpan<byte> Next(int size)
    {
        if (size > end - at) throw Nonsense();
        at += size;
        return bytes.AsSpan(at - size, size);
    }

    internal static InvalidDataException Nonsense() => new("The packet is malformed");
}
