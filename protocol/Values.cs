namespace Bravura.Protocol;

/// <summary>
/// What properties, events and calls may hold: null, bool, byte, short, int, float, string, byte[], Vector2, Vector2[], and arrays of
/// these. Each arrives as the type it had. Only games look inside; to the server they are bytes.
/// </summary>
public static class Values
{
    const int DeepestNesting = 4; // without a limit, a packet could overflow the stack

    enum Kind : byte { Null, Bool, Byte, Short, Int, Float, Text, Bytes, Point, Points, List }

    /// <summary>A property's value. Null is no bytes at all, which is how the server knows that the key goes.</summary>
    public static byte[] Encode(object? value) => value == null ? [] : new PacketWriter().Value(value).ToArray();

    /// <summary>Null also for nonsense.</summary>
    public static object? Decode(byte[] bytes)
    {
        try
        {
            return bytes.Length == 0 ? null : Value(new(bytes), depth: 0);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    public static PacketWriter List(this PacketWriter to, object?[] values)
    {
        to.Count(values.Length);
        foreach (object? value in values) to.Value(value);
        return to;
    }

    public static object?[] List(this PacketReader from) => List(from, depth: 0);

    static PacketWriter Value(this PacketWriter to, object? value)
    {
        PacketWriter As(Kind kind) => to.Byte((byte)kind);
        return value switch
        {
            null => As(Kind.Null),
            bool it => As(Kind.Bool).Bool(it),
            byte it => As(Kind.Byte).Byte(it),
            short it => As(Kind.Short).Short(it),
            int it => As(Kind.Int).Int(it),
            float it => As(Kind.Float).Float(it),
            string it => As(Kind.Text).Text(it),
            byte[] it => As(Kind.Bytes).Block(it),
            Vector2 it => As(Kind.Point).Point(it),
            Vector2[] it => As(Kind.Points).Points(it),
            object?[] it => As(Kind.List).List(it),
            _ => throw new ArgumentException($"A {value.GetType().Name} cannot be sent"),
        };
    }

    static object? Value(PacketReader from, int depth) => (Kind)from.Byte() switch
    {
        Kind.Null => null,
        Kind.Bool => from.Bool(),
        Kind.Byte => from.Byte(),
        Kind.Short => from.Short(),
        Kind.Int => from.Int(),
        Kind.Float => from.Float(),
        Kind.Text => from.Text(),
        Kind.Bytes => from.Block(),
        Kind.Point => from.Point(),
        Kind.Points => from.Points(),
        Kind.List when depth < DeepestNesting => List(from, depth + 1),
        _ => throw PacketReader.Nonsense(),
    };

    static object?[] List(PacketReader from, int depth)
    {
        var values = new object?[from.Count()];
        for (int i = 0; i < values.Length; i++) values[i] = Value(from, depth);
        return values;
    }
}
