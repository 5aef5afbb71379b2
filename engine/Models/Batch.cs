namespace Bravura.Engine;

/// <summary>Triangles on the screen (-1 to 1) with a depth, for one draw. All are tested against the depth; those that hide write it.</summary>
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
