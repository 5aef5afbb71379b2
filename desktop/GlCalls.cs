using System.Runtime.InteropServices;

namespace Bravura.Desktop;

/// <summary>The few OpenGL calls that Raylib does not offer. Its library exports the pointers that it found for itself.</summary>
static unsafe class GlCalls
{
    const int Texture2D = 0x0DE1, UnpackRowLength = 0x0CF2, Rgba = 0x1908, UnsignedByte = 0x1401;
    const int MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803;
    const int Linear = 0x2601, RepeatWrap = 0x2901, ClampToEdge = 0x812F;
    const int VertexBuffer = 0x8892, IndexBuffer = 0x8893, StreamDraw = 0x88E0, Triangles = 4, UnsignedInt = 0x1405;

    static readonly nint library = NativeLibrary.Load("raylib", typeof(Raylib_cs.Raylib).Assembly, null);
    static readonly delegate* unmanaged<int, int, int, void> texParameter = (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");
    static readonly delegate* unmanaged<int, int, void> pixelStore = (delegate* unmanaged<int, int, void>)Find("glPixelStorei");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> texImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> texSubImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexSubImage2D");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void> copySubImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void>)Find("glCopyTexSubImage2D");
    static readonly delegate* unmanaged<int, uint*, void> genTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
    static readonly delegate* unmanaged<int, uint, void> bindTexture = (delegate* unmanaged<int, uint, void>)Find("glBindTexture");
    static readonly delegate* unmanaged<int, nint, void*, int, void> bufferData = (delegate* unmanaged<int, nint, void*, int, void>)Find("glBufferData");
    static readonly delegate* unmanaged<int, int, int, void*, void> drawElements = (delegate* unmanaged<int, int, int, void*, void>)Find("glDrawElements");

    static nint Find(string name) => *(nint*)NativeLibrary.GetExport(library, "glad_" + name);

    public static uint CreateTexture(int width, int height, bool repeat)
    {
        uint id;
        genTextures(1, &id);
        bindTexture(Texture2D, id);
        texImage(Texture2D, 0, Rgba, width, height, 0, Rgba, UnsignedByte, null);
        texParameter(Texture2D, MinFilter, Linear);
        texParameter(Texture2D, MagFilter, Linear);
        texParameter(Texture2D, WrapS, repeat ? RepeatWrap : ClampToEdge);
        texParameter(Texture2D, WrapT, repeat ? RepeatWrap : ClampToEdge);
        return id;
    }

    /// <summary>Fills a part of a texture from rows of so many pixels.</summary>
    public static void Upload(uint texture, int left, int top, int width, int height, uint* pixels, int rowLength)
    {
        bindTexture(Texture2D, texture);
        pixelStore(UnpackRowLength, rowLength);
        texSubImage(Texture2D, 0, left, top, width, height, Rgba, UnsignedByte, pixels);
        pixelStore(UnpackRowLength, 0);
    }

    /// <summary>Through the buffers that are bound. Raylib's own call has indices of 16 bits only.</summary>
    public static void DrawTriangles(ReadOnlySpan<Corner> corners, ReadOnlySpan<int> indices)
    {
        fixed (Corner* first = corners) bufferData(VertexBuffer, corners.Length * sizeof(Corner), first, StreamDraw);
        fixed (int* first = indices) bufferData(IndexBuffer, indices.Length * sizeof(int), first, StreamDraw);
        drawElements(Triangles, indices.Length, UnsignedInt, null);
    }

    /// <summary>Copies what has been drawn into a texture.</summary>
    public static void CopyScreen(uint texture, int width, int height)
    {
        bindTexture(Texture2D, texture);
        copySubImage(Texture2D, 0, 0, 0, 0, 0, width, height);
    }
}
