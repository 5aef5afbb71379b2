namespace Bravura.Engine;

/// <summary>Triangles on the screen (-1 to 1) for one draw call. All are tested against the depth buffer, but only a batch that hides writes to it.</summary>
sealed class Batch(ushort texture, bool hides = false)
{
    public readonly ushort Texture = texture;
    public readonly bool Hides = hides;
    public readonly List<Corner> Corners = [];
    public readonly List<int> Indices = [];

    public void Clear()
    {
        Corners.Clear();
        Indices.Clear();
    }
}
