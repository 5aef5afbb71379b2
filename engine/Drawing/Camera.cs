namespace Bravura.Engine;

/// <summary>Looks at the scene along z. Screen points are pixels from the lower left corner, y up.</summary>
public sealed class Camera : Component
{
    const float Margin = 0.4f; // units: a tilted camera also sees things in the air whose place on the floor is just out of view

    static readonly List<Camera> running = [];

    /// <summary>The scene's first running camera.</summary>
    public static Camera? Main => running.Count > 0 ? running[0] : null;

    /// <summary>Half the height of the view in world units.</summary>
    public float OrthoSize { get; set; } = 5;
    /// <summary>Without a tilt the camera looks straight down. With one, <see cref="OrthoSize"/> only sizes the canvas.</summary>
    public Tilt? Tilt { get; set; }
    public Color Background { get; set; } = Color.Ink;

    /// <summary>Width and height of the view in world units.</summary>
    public Vector2 ViewSize => new(OrthoSize * 2 * Screen.Aspect, OrthoSize * 2);
    public float PixelsPerUnit => Screen.Height / (OrthoSize * 2);

    protected internal override void Activated() => running.Add(this);
    protected internal override void Deactivated() => running.Remove(this);

    /// <summary>The point's z counts only with a tilt.</summary>
    public Vector2 WorldToScreen(Vector3 point) => Tilt == null ? FlatToScreen(point) : (Tilt.OnScreen(Owner, point) + Vector2.One) * Screen.Size / 2;

    /// <summary>The point seen there on the floor, or on the horizontal plane at another z, such as <see cref="Tilt.Air"/>. The result's own z is 0.</summary>
    public Vector3 ScreenToWorld(Vector2 point, float z = 0) =>
        Tilt == null ? ScreenToFlat(point) : Tilt.PointAt(Owner, point * 2 / Screen.Size - Vector2.One, z).AtZ(0);

    /// <summary>For widgets and whatever else is drawn in the <see cref="Storey.Screen"/>: no tilt moves those.</summary>
    public Vector2 FlatToScreen(Vector3 point) => (point.XY() - Owner.Position2D).Rotate(-Owner.Rotation) * PixelsPerUnit + Screen.Size / 2;
    public Vector3 ScreenToFlat(Vector2 point) => (((point - Screen.Size / 2) / PixelsPerUnit).Rotate(Owner.Rotation) + Owner.Position2D).AtZ(0);

    /// <summary>The axis-aligned rectangle around all of the floor that is seen.</summary>
    public (Vector2 From, Vector2 To) Reach
    {
        get
        {
            Vector2 from = new(float.MaxValue), to = new(float.MinValue);
            foreach (var corner in (ReadOnlySpan<Vector2>)[default, new(Screen.Width, 0), Screen.Size, new(0, Screen.Height)])
            {
                var seen = ScreenToWorld(corner).XY();
                (from, to) = (Vector2.Min(from, seen), Vector2.Max(to, seen));
            }
            return (from, to);
        }
    }

    /// <summary>Tells a pass what is seen.</summary>
    internal void See(Pass pass)
    {
        var half = ViewSize / 2;
        var center = Owner.Position2D;
        // z is flattened, so nothing is too near or too far to be seen; the order of drawing decides what covers what.
        pass.ViewProjection = Matrix4x4.CreateTranslation(-center.X, -center.Y, 0)
            * Matrix4x4.CreateRotationZ(-Owner.Rotation * Angles.Radians) * Matrix4x4.CreateScale(1 / half.X, 1 / half.Y, 0);
        if (Owner.Rotation != 0) half = new(half.Length());
        (pass.ReachFrom, pass.ReachTo) = (pass.SeenFrom, pass.SeenTo) = (center - half, center + half);
        pass.PixelsPerUnit = PixelsPerUnit;
        pass.Background = Background;
        if (Tilt == null) return;
        var (from, to) = Reach;
        (pass.ReachFrom, pass.ReachTo) = (Vector2.Min(pass.SeenFrom, from - new Vector2(Margin)), Vector2.Max(pass.SeenTo, to + new Vector2(Margin)));
        pass.SeeThrough(Tilt, Owner);
    }
}
