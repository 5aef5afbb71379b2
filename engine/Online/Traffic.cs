namespace Bravura.Engine;

/// <summary>What has gone one way since the connection was made, without the transport's own share.</summary>
public readonly record struct Traffic(long Packets, long Bytes)
{
    internal Traffic With(int packetSize) => new(Packets + 1, Bytes + packetSize);
}
