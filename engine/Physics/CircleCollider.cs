using nkast.Aether.Physics2D.Collision.Shapes;

namespace Bravura.Engine;

public sealed class CircleCollider(float radius) : Collider
{
    float radius = radius;
    float scaled;

    public float Radius { get => radius; set { if (radius == value) return; radius = value; Reshape(); } }

    /// <summary>Its radius in the world.</summary>
    internal float Reach => scaled;
    private protected override Vector2 Extent => new(scaled);
    private protected override void Scaled(Vector2 scale) => scaled = MathF.Max(MathF.Abs(radius) * MathF.Max(scale.X, scale.Y), 0.001f);

    public override (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var at = Place.At;
            return (at - new Vector2(scaled), at + new Vector2(scaled));
        }
    }

    public override Vector2 ClosestPoint(Vector2 point)
    {
        var middle = Place.At;
        var way = point - middle;
        return way.LengthSquared() <= scaled * scaled ? point : middle + way.Unit() * scaled;
    }

    private protected override Shape NewShape() => new CircleShape(scaled, 1);

    private protected override void Fill(Shape shape)
    {
        var circle = (CircleShape)shape;
        circle.Radius = scaled;
        circle.Position = Placement.At.ToLib();
    }
}
