namespace Bravura.Engine;

/// <summary>A picture stuck on a model: a flat polygon, and where its corners lie on the picture (0 to 1).</summary>
/// <param name="Width">Of the whole picture, in the model's units.</param>
/// <param name="Dye">Tints it; none leaves it as drawn.</param>
public sealed record Sticker(Sprite[] Frames, Vector3[] Points, Vector2[] OnPicture, Plane Plane, float Width, Finish? Dye)
{
    /// <summary>Lies face up over a rectangle, cut round if sides are given. The crop is the part of the picture: left, top, width and height.</summary>
    internal static Sticker Over(Vector3 from, Vector2 size, Sprite[] frames, Vector4? crop, int sides, Finish? dye)
    {
        var whole = frames[0].Size;
        var part = crop ?? new(0, 0, whole.X, whole.Y);
        Vector2[] shares = sides == 0
            ? [new(0, 0), new(1, 0), new(1, 1), new(0, 1)]
            : [.. Outlines.Circle(sides).Select(point => point / 2 + new Vector2(0.5f))];
        return new(
            frames,
            [.. shares.Select(share => from + (share * size).AtZ(0))],
            [.. shares.Select(share => new Vector2(part.X + share.X * part.Z, part.Y + (1 - share.Y) * part.W) / whole)],
            new(Vector3.UnitZ, -from.Z),
            size.X * whole.X / part.Z,
            dye);
    }

    public Sticker Moved(Matrix4x4 by) => this with
    {
        Points = [.. Points.Select(point => Vector3.Transform(point, by))],
        Plane = Plane.Transform(Plane, by),
        Width = Width * by.X.Length(),
    };
}
