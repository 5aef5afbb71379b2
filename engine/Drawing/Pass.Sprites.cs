namespace Bravura.Engine;

/// <summary>How a thing is drawn: where in the order, and in what light.</summary>
public struct Look(int layer, int order, Color tint)
{
    public int Layer = layer, Order = order;
    public Color Tint = tint;
    /// <summary>0 leaves the picture as it is, 1 fills it with the tint.</summary>
    public float Flash;
    public bool Additive;
}

public sealed partial class Pass
{
    /// <summary>A plain coloured rectangle of an object's space.</summary>
    public void Fill(in Look look, in Matrix4x4 world, float left, float bottom, float right, float top)
    {
        ref var quad = ref Add(look, world.M43);
        quad.Place(world, left, bottom, right, top);
        quad.Area = TextureArea.White;
    }

    /// <summary>A sprite stretched over a rectangle of an object's space.</summary>
    public void Draw(Sprite sprite, Look look, in Matrix4x4 world, float left, float bottom, float right, float top)
    {
        sprite = Painted(sprite, ref look);
        ref var quad = ref Add(look, world.M43);
        quad.Place(world, left, bottom, right, top);
        quad.Area = sprite.Area(quad.EdgeU.Length() * PixelsPerUnit);
    }

    /// <summary>
    /// A sprite whose corners keep their size and whose sides and middle stretch. The border is in picture units, the scale
    /// tells how large one such unit is in the object's space. A border that leaves no middle between top and bottom
    /// keeps only the left and the right end in shape, as ribbons need it.
    /// </summary>
    public void DrawSliced(Sprite sprite, Look look, in Matrix4x4 world, float left, float bottom, float right, float top, float border, float scale)
    {
        sprite = Painted(sprite, ref look);
        float width = right - left, height = top - bottom;
        bool endsOnly = border * 2 >= sprite.Size.Y;
        float edge = Math.Min(border * scale, (endsOnly ? width : Math.Min(width, height)) / 2);
        float unit = PixelsPerUnitOf(world) * edge / border;
        var area = sprite.Area(sprite.Size.X * unit);
        var share = new Vector2(border) / sprite.Size;
        ReadOnlySpan<float> xs = [left, left + edge, right - edge, right], us = [0, share.X, 1 - share.X, 1];
        ReadOnlySpan<float> ys = endsOnly ? [top, bottom] : [top, top - edge, bottom + edge, bottom], vs = endsOnly ? [0, 1] : [0, share.Y, 1 - share.Y, 1];
        for (int row = 0; row < ys.Length - 1; row++)
            for (int column = 0; column < 3; column++)
            {
                if (xs[column + 1] <= xs[column] || ys[row] <= ys[row + 1]) continue;
                ref var quad = ref Add(look, world.M43);
                quad.Place(world, xs[column], ys[row + 1], xs[column + 1], ys[row]);
                quad.Area = area.Part(us[column], vs[row], us[column + 1], vs[row + 1]);
            }
    }

    /// <summary>A sprite repeated over a rectangle from the upper left corner. The tile is the size of one, in the object's space.</summary>
    public void DrawTiled(Sprite sprite, Look look, in Matrix4x4 world, float left, float bottom, float right, float top, Vector2 tile)
    {
        sprite = Painted(sprite, ref look);
        var area = sprite.Area(PixelsPerUnitOf(world) * tile.X);
        for (float y = top; y > bottom + tile.Y * 1e-3f; y -= tile.Y)
            for (float x = left; x < right - tile.X * 1e-3f; x += tile.X)
            {
                float width = Math.Min(tile.X, right - x), height = Math.Min(tile.Y, y - bottom);
                ref var quad = ref Add(look, world.M43);
                quad.Place(world, x, y - height, x + width, y);
                quad.Area = area.Part(0, 0, width / tile.X, height / tile.Y);
            }
    }

    /// <summary>Pixels of the screen in one unit of an object's space, along its x.</summary>
    internal float PixelsPerUnitOf(in Matrix4x4 world) => new Vector2(world.M11, world.M12).Length() * PixelsPerUnit;

    internal ref Quad Add(in Look look, float depth)
    {
        ref var quad = ref Add(look.Layer, look.Order, depth);
        quad.Tint = look.Tint.Packed;
        quad.Flash = (byte)(look.Flash * 255);
        quad.Additive = look.Additive;
        return ref quad;
    }

    internal ref Patch AddPatch(in Look look, float depth)
    {
        ref var patch = ref AddPatch(look.Layer, look.Order, depth);
        (patch.Flash, patch.Additive) = ((byte)(look.Flash * 255), look.Additive);
        return ref patch;
    }

    /// <summary>Some pictures take the tint as the paint of their greys: then it does not darken the rest.</summary>
    static Sprite Painted(Sprite sprite, ref Look look)
    {
        if (!sprite.TakesColor || look.Flash >= 1 || look.Tint is { R: 1, G: 1, B: 1 }) return sprite;
        sprite = sprite.InColor(look.Tint);
        look.Tint = Color.White.WithAlpha(look.Tint.A);
        return sprite;
    }
}
