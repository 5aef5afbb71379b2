using System.Runtime.InteropServices;
using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>Draws batches of solids. The shader of the quads must be on, with a view that changes nothing.</summary>
sealed unsafe class GpuSolids
{
    readonly uint array = Rlgl.LoadVertexArray(), vertices;

    public GpuSolids()
    {
        Rlgl.EnableVertexArray(array);
        vertices = Rlgl.LoadVertexBuffer(null, 4, true);
        Rlgl.LoadVertexBufferElement(null, 4, true);
        Gpu.DescribeCorners();
        Rlgl.DisableVertexArray();
    }

    /// <summary>Leaves writing to the depth buffer switched off, as all quads need it.</summary>
    public void Draw(Batch batch, GpuTextures textures)
    {
        if (batch.Indices.Count > 0)
        {
            Rlgl.DisableScissorTest();
            Rlgl.EnableVertexArray(array);
            Rlgl.EnableVertexBuffer(vertices);
            Rlgl.EnableTexture(textures[batch.Texture]);
            if (batch.Hides) Rlgl.EnableDepthMask();
            GlCalls.DrawTriangles(CollectionsMarshal.AsSpan(batch.Corners), CollectionsMarshal.AsSpan(batch.Indices));
        }
        Rlgl.DisableDepthMask();
    }
}
