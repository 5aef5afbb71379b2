namespace Bravura.Engine;

/// <summary>One piece of a texture in the world: the corner that shows (U0, V0), and the two edges that lead away from it.</summary>
public struct Quad
{
    public Vector3 Corner, EdgeU, EdgeV;
    public float U0, V0, U1, V1;
    /// <summary>Red in the lowest byte, alpha in the highest, not premultiplied; see <see cref="Color.Packed"/>.</summary>
    public uint Tint;
    /// <summary>0 leaves the picture as it is, 255 fills it with the tint.</summary>
    public byte Flash;
    public bool Additive;
    public ushort Texture, Clip;

    public TextureArea Area
    {
        set
        {
            Texture = value.Texture;
            (U0, V0) = (value.U0, value.V0);
            (U1, V1) = (value.U1, value.V1);
        }
    }

    /// <summary>Lays it upright over a rectangle of an object's space: x right, y up.</summary>
    public void Place(in Matrix4x4 world, float left, float bottom, float right, float top)
    {
        Corner = Vector3.Transform(new Vector3(left, top, 0), world);
        float width = right - left, height = bottom - top;
        EdgeU = new(width * world.M11, width * world.M12, width * world.M13);
        EdgeV = new(height * world.M21, height * world.M22, height * world.M23);
    }
}

/// <summary>Four free corners, for bands and triangles, each with its own colour.</summary>
public struct Patch
{
    public Vertex A, B, C, D;
    public byte Flash;
    public bool Additive;
    public ushort Texture, Clip;

    public struct Vertex(Vector3 at, Vector2 uv, uint tint)
    {
        public Vector3 At = at;
        public Vector2 UV = uv;
        public uint Tint = tint;
    }
}
