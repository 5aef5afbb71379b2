namespace Bravura.Engine;

public enum SpriteFit { Stretched, Sliced, Tiled }

public sealed class SpriteRenderer : Renderer
{
    static readonly Color shadow = Color.Ink.WithAlpha(0.3f), side = Color.Parse("#3a2c5e");

    public SpriteRenderer() { }
    public SpriteRenderer(string picture) => Sprite = Sprite.Need(picture);

    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }
    /// <summary>World size; empty for the sprite's own.</summary>
    public Vector2? Size { get; set; }
    public SpriteFit Fit { get; set; }
    /// <summary>Border of a sliced sprite, in picture units.</summary>
    public float Border { get; set; } = 32;
    /// <summary>How far its shadow falls down the screen, in picture units: 8 under standing things, 14 under hulls, 8 under turrets.</summary>
    public float Shadow { get; set; }
    /// <summary>Height of the dark side that is seen below a thing's lower edge, however it turns, in picture units: 5 for hulls, 4 for turrets.</summary>
    public float Side { get; set; }

    /// <summary>A model stands in for it.</summary>
    internal bool Replaced;

    private protected override void Record(Pass pass, in Look look)
    {
        if (Sprite == null || Replaced) return;
        var world = Owner.World;
        var half = (Size ?? Sprite.WorldSize) / 2;
        var reach = new Vector2(
            half.X * MathF.Abs(world.M11) + half.Y * MathF.Abs(world.M21),
            half.X * MathF.Abs(world.M12) + half.Y * MathF.Abs(world.M22) + Shadow / Sprite.UnitsPerWorld);
        if (!pass.Sees(new Vector2(world.M41, world.M42), reach)) return;

        if (Shadow > 0) RecordBelow(pass, look, world, half, Shadow, shadow);
        if (Side > 0) RecordBelow(pass, look, world, half, Side, side);
        float lit = Shadow > 0 ? Lights.LightenAt(new(world.M41, world.M42)) : 0; // what throws a shadow also catches light
        Record(pass, look with { Flash = Math.Max(look.Flash, lit) }, world, half);
    }

    void RecordBelow(Pass pass, Look look, Matrix4x4 world, Vector2 half, float drop, Color color)
    {
        world.M42 -= drop / Sprite.UnitsPerWorld;
        look.Tint = color.WithAlpha(color.A * look.Tint.A);
        look.Flash = 1;
        Record(pass, look, world, half);
    }

    void Record(Pass pass, in Look look, in Matrix4x4 world, Vector2 half)
    {
        float x = FlipX ? -half.X : half.X, y = FlipY ? -half.Y : half.Y;
        if (Fit == SpriteFit.Stretched) pass.Draw(Sprite!, look, world, -x, -y, x, y);
        else if (Fit == SpriteFit.Sliced) pass.DrawSliced(Sprite!, look, world, -half.X, -half.Y, half.X, half.Y, Border, 1 / Sprite.UnitsPerWorld);
        else pass.DrawTiled(Sprite!, look, world, -half.X, -half.Y, half.X, half.Y, Sprite!.WorldSize);
    }
}
