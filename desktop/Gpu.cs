using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Bravura.Desktop;

/// <summary>Draws recorded passes on the graphics card, in as few calls as textures and clips allow.</summary>
sealed unsafe class Gpu
{
    const int QuadsPerBuffer = 16_383; // the indices have 16 bits
    const int Buffers = 8;             // used in turn: to fill one that the card still reads would mean to wait for it

    const string VertexShader = """
        #version 330
        layout(location=0) in vec3 at;
        layout(location=1) in vec2 uv;
        layout(location=2) in vec4 tint;
        layout(location=3) in vec4 light;
        uniform mat4 view;
        out vec2 texel;
        out vec4 color;
        flat out vec2 flashAdditive;
        void main()
        {
            texel = uv;
            color = vec4(tint.rgb * tint.a, tint.a);
            flashAdditive = light.xy;
            gl_Position = view * vec4(at, 1.0);
        }
        """;

    // All colours are premultiplied; light that is only added has no alpha.
    const string QuadShader = """
        #version 330
        in vec2 texel;
        in vec4 color;
        flat in vec2 flashAdditive;
        uniform sampler2D sheet;
        out vec4 result;
        void main()
        {
            vec4 seen = texture(sheet, texel);
            seen.rgb = mix(seen.rgb, vec3(seen.a), flashAdditive.x);
            result = seen * color;
            result.a *= 1.0 - flashAdditive.y;
        }
        """;

    const string WaveShader = """
        #version 330
        in vec2 texel;
        uniform sampler2D sheet;
        uniform vec4 wave; // centre, radius, amplitude
        uniform vec2 form; // width / height, breadth
        out vec4 result;
        void main()
        {
            vec2 way = (texel - wave.xy) * vec2(form.x, 1.0);
            float away = length(way);
            float place = clamp((away - wave.z) / form.y, -1.0, 1.0);
            float push = wave.w * (1.0 - place * place) * (1.0 - place * place) * min(1.0, away / form.y);
            result = texture(sheet, texel - way / max(away, 0.0001) * push / vec2(form.x, 1.0));
        }
        """;

    readonly GpuTextures textures = new();
    readonly GpuSolids solids = new();
    readonly Shader quadShader = Raylib.LoadShaderFromMemory(VertexShader, QuadShader), waveShader = Raylib.LoadShaderFromMemory(VertexShader, WaveShader);
    readonly int quadView, waveView, waveSettings, waveForm;
    readonly (uint Array, uint Vertices)[] buffers = new (uint, uint)[Buffers];
    readonly Corner* staging = (Corner*)NativeMemory.AlignedAlloc(QuadsPerBuffer * 4 * (nuint)sizeof(Corner), 64);
    int nextBuffer;
    uint screenCopy;
    Vector2 screenCopySize;

    public Gpu()
    {
        quadView = Raylib.GetShaderLocation(quadShader, "view");
        waveView = Raylib.GetShaderLocation(waveShader, "view");
        waveSettings = Raylib.GetShaderLocation(waveShader, "wave");
        waveForm = Raylib.GetShaderLocation(waveShader, "form");

        var indices = new ushort[QuadsPerBuffer * 6];
        for (int quad = 0; quad < QuadsPerBuffer; quad++)
            for (int i = 0; i < 6; i++) indices[quad * 6 + i] = (ushort)(quad * 4 + (i < 3 ? i : i == 3 ? 0 : i - 2)); // 0 1 2, 0 2 3
        uint shared = 0;
        for (int i = 0; i < Buffers; i++)
        {
            buffers[i].Array = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(buffers[i].Array);
            buffers[i].Vertices = Rlgl.LoadVertexBuffer(null, QuadsPerBuffer * 4 * sizeof(Corner), true);
            if (i > 0) Rlgl.EnableVertexBufferElement(shared);
            else fixed (ushort* start = indices) shared = Rlgl.LoadVertexBufferElement(start, indices.Length * 2, false);
            DescribeCorners();
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>Tells the vertex array that is on what a <see cref="Corner"/> holds.</summary>
    public static void DescribeCorners()
    {
        Attribute(0, 3, Rlgl.FLOAT, false, 0);
        Attribute(1, 2, Rlgl.FLOAT, false, 12);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 20);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, true, 24);
    }

    static void Attribute(uint index, int count, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, count, type, normalised, sizeof(Corner), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    public uint TextureId(ushort texture) => textures[texture];

    public void Draw(Pass pass)
    {
        textures.Update();
        Rlgl.Viewport(0, 0, (int)Screen.Width, (int)Screen.Height); // a window that moves to a finer monitor gets more pixels unasked
        uint back = pass.Background.Packed;
        Rlgl.ClearColor((byte)back, (byte)(back >> 8), (byte)(back >> 16), 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableBackfaceCulling(); // mirrored pictures show their back
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(quadShader.Id);
        Rlgl.ActiveTextureSlot(0);

        var order = pass.Sort();
        int onFloor = pass.CountOnFloor;
        if (pass.Tilted) DrawFloorAndSolids(pass, order[..onFloor]);
        int drawn = onFloor;
        if (ScreenWave.Running)
        {
            drawn = pass.CountBelowDisplay;
            DrawFrom(onFloor, pass, order[..drawn]);
            DrawWave();
        }
        DrawFrom(drawn, pass, order);

        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
    }

    void DrawFloorAndSolids(Pass pass, ReadOnlySpan<int> floor)
    {
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.SetUniformMatrix(quadView, Matrix4x4.Identity);
        solids.Draw(pass.Solids.Bodies, textures); // first: what they hide of the floor is then not filled
        Rlgl.EnableColorBlend();
        DrawFrom(0, pass, floor);
        Rlgl.SetUniformMatrix(quadView, Matrix4x4.Identity);
        foreach (var batch in pass.Solids.Details) solids.Draw(batch, textures);
        Rlgl.EnableDepthMask(); // or the next frame cannot clear it
        Rlgl.DisableDepthTest();
    }

    void DrawFrom(int first, Pass pass, ReadOnlySpan<int> order)
    {
        while (first < order.Length)
        {
            var (view, end) = pass.ViewAt(first);
            end = Math.Min(Math.Min(end, order.Length), first + QuadsPerBuffer);
            Rlgl.SetUniformMatrix(quadView, Matrix4x4.Transpose(view));
            DrawSome(pass, order[first..end]);
            first = end;
        }
    }

    void DrawSome(Pass pass, ReadOnlySpan<int> items)
    {
        var quads = pass.Quads;
        var patches = pass.Patches;
        var corner = staging;
        foreach (int item in items)
        {
            if (item >= 0) Write(quads[item], corner);
            else Write(patches[~item], corner);
            corner += 4;
        }
        SendStaged(items.Length);

        for (int from = 0; from < items.Length;)
        {
            var (texture, clip) = StateOf(items[from]);
            int to = from + 1;
            while (to < items.Length && StateOf(items[to]) == (texture, clip)) to++;
            if (SetClip(pass.Clips[clip]))
            {
                Rlgl.EnableTexture(textures[texture]);
                Rlgl.DrawVertexArrayElements(from * 6, (to - from) * 6, null);
            }
            from = to;
        }

        (ushort Texture, ushort Clip) StateOf(int item) =>
            item >= 0 ? (pass.Quads[item].Texture, pass.Quads[item].Clip) : (pass.Patches[~item].Texture, pass.Patches[~item].Clip);
    }

    void SendStaged(int quads)
    {
        var buffer = buffers[nextBuffer];
        nextBuffer = (nextBuffer + 1) % Buffers;
        Rlgl.EnableVertexArray(buffer.Array);
        Rlgl.UpdateVertexBuffer(buffer.Vertices, staging, quads * 4 * sizeof(Corner), 0);
    }

    static void Write(in Quad quad, Corner* corner)
    {
        var light = new Corner { Tint = quad.Tint, Flash = quad.Flash, Additive = quad.Additive ? (byte)255 : (byte)0 };
        corner[0] = light with { At = quad.Corner, UV = new(quad.U0, quad.V0) };
        corner[1] = light with { At = quad.Corner + quad.EdgeU, UV = new(quad.U1, quad.V0) };
        corner[2] = light with { At = quad.Corner + quad.EdgeU + quad.EdgeV, UV = new(quad.U1, quad.V1) };
        corner[3] = light with { At = quad.Corner + quad.EdgeV, UV = new(quad.U0, quad.V1) };
    }

    static void Write(in Patch patch, Corner* corner)
    {
        var light = new Corner { Flash = patch.Flash, Additive = patch.Additive ? (byte)255 : (byte)0 };
        corner[0] = light with { At = patch.A.At, UV = patch.A.UV, Tint = patch.A.Tint };
        corner[1] = light with { At = patch.B.At, UV = patch.B.UV, Tint = patch.B.Tint };
        corner[2] = light with { At = patch.C.At, UV = patch.C.UV, Tint = patch.C.Tint };
        corner[3] = light with { At = patch.D.At, UV = patch.D.UV, Tint = patch.D.Tint };
    }

    /// <summary>False if nothing can be seen in it.</summary>
    static bool SetClip(ClipArea clip)
    {
        if (clip == ClipArea.None)
        {
            Rlgl.DisableScissorTest();
            return true;
        }
        if (clip.Empty) return false;
        int left = (int)MathF.Round(Math.Max(clip.Left, 0)), bottom = (int)MathF.Round(Math.Max(clip.Bottom, 0));
        int right = (int)MathF.Round(Math.Min(clip.Right, Screen.Width)), top = (int)MathF.Round(Math.Min(clip.Top, Screen.Height));
        if (right <= left || top <= bottom) return false;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, right - left, top - bottom);
        return true;
    }

    /// <summary>Draws all that is there so far once more, bent.</summary>
    void DrawWave()
    {
        Rlgl.DisableScissorTest();
        var (width, height) = ((int)Screen.Width, (int)Screen.Height);
        if (screenCopySize != Screen.Size)
        {
            if (screenCopy != 0) Rlgl.UnloadTexture(screenCopy);
            (screenCopy, screenCopySize) = (GlCalls.CreateTexture(width, height, repeat: false), Screen.Size);
        }
        GlCalls.CopyScreen(screenCopy, width, height);
        Rlgl.EnableShader(waveShader.Id);
        Rlgl.SetUniformMatrix(waveView, Matrix4x4.Identity);
        var settings = new Vector4(ScreenWave.Center, ScreenWave.Radius, ScreenWave.Amplitude);
        var form = new Vector2(Screen.Aspect, ScreenWave.Breadth);
        Rlgl.SetUniform(waveSettings, &settings, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.SetUniform(waveForm, &form, (int)ShaderUniformDataType.Vec2, 1);
        for (int i = 0; i < 4; i++)
        {
            var uv = new Vector2(i is 1 or 2 ? 1 : 0, i >= 2 ? 1 : 0);
            staging[i] = new() { At = (uv * 2 - Vector2.One).AtZ(0), UV = uv, Tint = uint.MaxValue };
        }
        SendStaged(quads: 1);
        Rlgl.EnableTexture(screenCopy);
        Rlgl.DrawVertexArrayElements(0, 6, null);
        Rlgl.EnableShader(quadShader.Id);
    }

    /// <summary>What has been drawn, before it is shown.</summary>
    public static SKBitmap Capture()
    {
        var (width, height) = ((int)Screen.Width, (int)Screen.Height);
        byte* pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        new ReadOnlySpan<byte>(pixels, width * height * 4).CopyTo(picture.GetPixelSpan());
        Raylib.MemFree(pixels);
        return picture;
    }
}
