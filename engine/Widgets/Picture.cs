namespace Bravura.Engine;

/// <summary>A picture, or a plain area in its tint.</summary>
public sealed class Picture : Widget
{
    public Picture() { }
    public Picture(string picture) => Sprite = Sprite.Need(picture);

    public Sprite? Sprite { get; set; }
    public SpriteFit Fit { get; set; }
    /// <summary>Border of a sliced picture in its own units, and the scale at which it or a tiled one is drawn.</summary>
    public float Border { get; set; } = 32;
    public float BorderScale { get; set; } = 1;
    /// <summary>Shows only this share: clockwise from the top, or from one side.</summary>
    public float Fill { get; set; } = 1;
    public PictureFill FillFrom { get; set; }
    /// <summary>0 leaves the picture as it is, 1 fills its shape with the tint.</summary>
    public float Flash { get; set; }
    /// <summary>Adds its light to what lies below.</summary>
    public bool Additive { get; set; }
    /// <summary>Keeps the picture's proportions, in the middle of the rectangle.</summary>
    public bool KeepShape { get; set; }

    /// <summary>Makes it as large as its picture.</summary>
    public void SetNativeSize()
    {
        if (Sprite == null) return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = Sprite.Size;
    }

    internal override void Record(Pass pass, in Matrix4x4 world, Look look, Canvas canvas)
    {
        Vector2 low = Rect.Corner, size = Rect.Size;
        if (size.X <= 0 || size.Y <= 0 || Fill <= 0) return;
        (look.Flash, look.Additive) = (Flash, Additive);
        if (KeepShape && Sprite != null)
        {
            var kept = Sprite.Size * Math.Min(size.X / Sprite.Size.X, size.Y / Sprite.Size.Y);
            low += (size - kept) / 2;
            size = kept;
        }
        if (Fill < 1 && FillFrom == PictureFill.Radial)
        {
            RecordPie(pass, world, look, low, size);
            return;
        }

        var sprite = Sprite;
        if (Fill < 1)
        {
            var part = size * (FillFrom is PictureFill.Left or PictureFill.Right ? new(Fill, 1) : new Vector2(1, Fill));
            var omitted = Vector2.Zero; // share that is left out at the left and at the bottom
            if (FillFrom == PictureFill.Right) omitted.X = 1 - Fill;
            if (FillFrom == PictureFill.Top) omitted.Y = 1 - Fill;
            if (Fit == SpriteFit.Stretched) sprite = sprite?.Part(omitted.X, 1 - omitted.Y - part.Y / size.Y, omitted.X + part.X / size.X, 1 - omitted.Y);
            low += omitted * size;
            size = part;
        }
        var high = low + size;
        if (sprite == null) pass.Fill(look, world, low.X, low.Y, high.X, high.Y);
        else if (Fit == SpriteFit.Stretched) pass.Draw(sprite, look, world, low.X, low.Y, high.X, high.Y);
        else if (Fit == SpriteFit.Sliced) pass.DrawSliced(sprite, look, world, low.X, low.Y, high.X, high.Y, Border, BorderScale);
        else pass.DrawTiled(sprite, look, world, low.X, low.Y, high.X, high.Y, sprite.Size * BorderScale);
    }

    /// <summary>One patch for each quarter that the pie reaches into.</summary>
    void RecordPie(Pass pass, in Matrix4x4 world, Look look, Vector2 low, Vector2 size)
    {
        var area = Sprite?.Area(size.X * pass.PixelsPerUnitOf(world)) ?? TextureArea.White;
        for (int quarter = 0; quarter * 0.25f < Fill; quarter++)
        {
            float from = quarter * 0.25f, to = Math.Min(Fill, from + 0.25f), corner = from + 0.125f;
            ref var patch = ref pass.AddPatch(look, world.M43);
            patch.A = Vertex(new(0.5f), world, area, low, size, look.Tint);
            patch.B = Vertex(OnEdge(from), world, area, low, size, look.Tint);
            patch.C = Vertex(OnEdge(Math.Min(to, corner)), world, area, low, size, look.Tint);
            patch.D = Vertex(OnEdge(to), world, area, low, size, look.Tint);
            patch.Texture = area.Texture;
        }
    }

    /// <summary>Where a hand that has turned so far around the middle meets the edge, in shares of the rectangle, y down.</summary>
    static Vector2 OnEdge(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * 2 * MathF.PI);
        return new Vector2(0.5f) + new Vector2(sin, -cos) * (0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
    }

    static Patch.Vertex Vertex(Vector2 share, in Matrix4x4 world, in TextureArea area, Vector2 low, Vector2 size, Color tint)
    {
        var at = Vector3.Transform(new Vector3(low.X + share.X * size.X, low.Y + (1 - share.Y) * size.Y, 0), world);
        return new(at, new(area.U0 + (area.U1 - area.U0) * share.X, area.V0 + (area.V1 - area.V0) * share.Y), tint.Packed);
    }
}

public enum PictureFill { Radial, Left, Right, Bottom, Top }
