using System.Runtime.InteropServices;

namespace Bravura.Engine;

/// <summary>The corner of a triangle, as the graphics card takes it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Corner
{
    public Vector3 At;
    public Vector2 UV;
    public uint Tint;
    public byte Flash, Additive;
    public ushort Unused;
}
