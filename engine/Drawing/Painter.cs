using SkiaSharp;

namespace Bravura.Engine;

/// <summary>Paints a recorded pass without any window, as the graphics card would.</summary>
public static class Painter
{
    /// <summary>The picture of this moment, as large as the screen.</summary>
    public static SKBitmap Shot() => Paint(Drawing.Record());

    public static SKBitmap Paint(Pass pass)
    {
        var (width, height) = ((int)Screen.Width, (int)Screen.Height);
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        picture.Erase(ToSkia(pass.Background.WithAlpha(1).Packed));
        var order = pass.Sort();
        int onFloor = pass.CountOnFloor;
        PaintFrom(0, pass, order[..onFloor], picture);
        if (pass.Tilted) SolidsPainter.Paint(pass.Solids, picture);
        int painted = onFloor;
        if (ScreenWave.Running)
        {
            painted = pass.CountBelowDisplay;
            PaintFrom(onFloor, pass, order[..painted], picture);
            Bend(picture);
        }
        PaintFrom(painted, pass, order, picture);
        return picture;
    }

    public static void Save(SKBitmap picture, string file)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) Directory.CreateDirectory(folder);
        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    static void PaintFrom(int first, Pass pass, ReadOnlySpan<int> order, SKBitmap picture)
    {
        using var canvas = new SKCanvas(picture);
        while (first < order.Length)
        {
            var (view, end) = pass.ViewAt(first);
            end = Math.Min(end, order.Length);
            Paint(pass, order[first..end], view, canvas);
            first = end;
        }
    }

    static void Paint(Pass pass, ReadOnlySpan<int> order, Matrix4x4 view, SKCanvas canvas)
    {
        var quads = pass.Quads;
        var patches = pass.Patches;
        var shaders = new SKShader?[Texture.All.Count];
        var (points, uvs, tints) = (new List<SKPoint>(), new List<SKPoint>(), new List<SKColor>());

        for (int from = 0; from < order.Length;)
        {
            // Neighbours in the order that share texture, clip, flash and blending are drawn in one go.
            var state = StateOf(order[from], quads, patches);
            points.Clear();
            uvs.Clear();
            tints.Clear();
            int to = from;
            for (; to < order.Length && StateOf(order[to], quads, patches) == state; to++)
            {
                if (order[to] >= 0)
                {
                    ref readonly var q = ref quads[order[to]];
                    Add(new(q.Corner, new(q.U0, q.V0), q.Tint), new(q.Corner + q.EdgeU, new(q.U1, q.V0), q.Tint),
                        new(q.Corner + q.EdgeU + q.EdgeV, new(q.U1, q.V1), q.Tint), new(q.Corner + q.EdgeV, new(q.U0, q.V1), q.Tint));
                }
                else
                {
                    ref readonly var p = ref patches[~order[to]];
                    Add(p.A, p.B, p.C, p.D);
                }
            }
            from = to;

            var clip = pass.Clips[state.Clip];
            if (clip.Empty || Texture.All[state.Texture] is not { } texture) continue;
            canvas.Save();
            if (state.Clip != 0) canvas.ClipRect(new(clip.Left, Screen.Height - clip.Top, clip.Right, Screen.Height - clip.Bottom));
            using var filter = state.Flash > 0 ? Whiten(state.Flash / 255f) : null;
            using var paint = new SKPaint { BlendMode = state.Additive ? SKBlendMode.Plus : SKBlendMode.SrcOver };
            var shader = shaders[state.Texture] ??= ShaderOf(texture);
            paint.Shader = filter == null ? shader : shader.WithColorFilter(filter);
            using var triangles = SKVertices.CreateCopy(SKVertexMode.Triangles, [.. points], [.. uvs], [.. tints]);
            canvas.DrawVertices(triangles, SKBlendMode.Modulate, paint);
            canvas.Restore();

            void Add(in Patch.Vertex a, in Patch.Vertex b, in Patch.Vertex c, in Patch.Vertex d)
            {
                Corner(a);
                Corner(b);
                Corner(c);
                Corner(a);
                Corner(c);
                Corner(d);
            }

            void Corner(in Patch.Vertex corner)
            {
                var at = Vector4.Transform(new Vector4(corner.At, 1), view);
                points.Add(new((at.X / at.W + 1) / 2 * Screen.Width, (1 - at.Y / at.W) / 2 * Screen.Height));
                var texture = Texture.All[state.Texture];
                uvs.Add(new(corner.UV.X * (texture?.Width ?? 1), corner.UV.Y * (texture?.Height ?? 1)));
                tints.Add(ToSkia(corner.Tint));
            }
        }
        foreach (var shader in shaders) shader?.Dispose();
    }

    static SKColorFilter Whiten(float by) => SKColorFilter.CreateColorMatrix([1 - by, 0, 0, 0, by, 0, 1 - by, 0, 0, by, 0, 0, 1 - by, 0, by, 0, 0, 0, 1, 0]);

    static SKColor ToSkia(uint packed) => new((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));

    static (ushort Texture, ushort Clip, byte Flash, bool Additive) StateOf(int item, ReadOnlySpan<Quad> quads, ReadOnlySpan<Patch> patches) =>
        item >= 0
            ? (quads[item].Texture, quads[item].Clip, quads[item].Flash, quads[item].Additive)
            : (patches[~item].Texture, patches[~item].Clip, patches[~item].Flash, patches[~item].Additive);

    static SKShader ShaderOf(Texture texture)
    {
        using var image = SKImage.FromPixels(texture.Pixels.PeekPixels());
        var tiling = texture.Repeat ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
        return image.ToShader(tiling, tiling, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Bends the picture around the <see cref="ScreenWave"/>, as the window's shader does.</summary>
    static void Bend(SKBitmap picture)
    {
        using var straight = picture.Copy();
        var (width, height) = (picture.Width, picture.Height);
        var center = ScreenWave.Center * new Vector2(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                var way = new Vector2(x, height - 1 - y) - center;
                float away = way.Length() / height;
                float place = Math.Clamp((away - ScreenWave.Radius) / ScreenWave.Breadth, -1, 1);
                float push = ScreenWave.Amplitude * (1 - place * place) * (1 - place * place) * Math.Min(1, away / ScreenWave.Breadth);
                var from = center + way - way.Unit() * push * height;
                picture.SetPixel(x, y, straight.GetPixel(Math.Clamp((int)from.X, 0, width - 1), Math.Clamp(height - 1 - (int)from.Y, 0, height - 1)));
            }
    }
}
