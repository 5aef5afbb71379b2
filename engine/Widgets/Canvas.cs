namespace Bravura.Engine;

/// <summary>
/// Carries the widgets of a scene. It stands before the main camera and goes with it, so every widget has a place in the
/// world and effects can be drawn over it. One that stands <see cref="InWorld"/> keeps its own place.
/// </summary>
public sealed class Canvas : Component, IDrawn
{
    public const float Height = 600; // in a window narrower than 4:3 it is higher, so that all widgets find room beside each other
    const float LeastWidth = 800;
    const float Distance = 1; // from the camera, in world units

    static readonly List<Canvas> all = [];
    static Canvas? main;
    long age;
    Matrix4x4? upright; // a sign faces a tilted camera

    /// <summary>For signs that stand in the level: 128 of its units are one cell. It has a Rect of its own, and takes no taps.</summary>
    public bool InWorld { get; init; }
    /// <summary>Lies over the scene's own canvas and gets its taps first. It is never the <see cref="Main"/> one.</summary>
    public bool Overlay { get; init; }
    /// <summary>If false, none of its widgets takes taps.</summary>
    public bool TakesTaps { get; set; } = true;
    /// <summary>So far may a finger stray along either axis, in canvas units, before its tap turns into a pull.</summary>
    public float TapReach { get; set; } = 10;
    /// <summary>One of <see cref="DrawingLayers"/>, and the order in it. Its widgets cover each other as they stand in the tree.</summary>
    public string Layer { get; set; } = "Interface";
    public int Order { get; set; }

    /// <summary>The canvas of the running scene.</summary>
    public static Canvas? Main
    {
        get
        {
            if (main is { InWorld: false } && main.IsAlive() && main.Owner.ActiveInScene) return main;
            main = null;
            foreach (var canvas in Stage.All<Canvas>())
                if (!canvas.InWorld && !canvas.Overlay) return main = canvas;
            return null;
        }
    }

    /// <summary>Width and height in canvas units.</summary>
    public static Vector2 Size => Screen.Aspect < LeastWidth / Height ? new(LeastWidth, LeastWidth / Screen.Aspect) : new(Height * Screen.Aspect, Height);
    /// <summary>Pixels per canvas unit.</summary>
    public static float Scale => Screen.Height / Size.Y;

    internal static IReadOnlyList<Canvas> All => all;

    internal override void Attached()
    {
        if (InWorld) Owner.Scale = 1 / Sprite.UnitsPerWorld;
        else if (Owner.Get<Rect>() == null) Owner.Add(new Rect());
        Fit();
    }

    internal override void Copied() => age = 0;
    protected internal override void Created() => Follow();
    protected internal override void Activated()
    {
        int firstOverlay = all.FindIndex(static canvas => canvas.Overlay);
        all.Insert(Overlay || firstOverlay < 0 ? all.Count : firstOverlay, this);
        if (age == 0) age = Drawing.NextAge();
        Drawing.Add(this, age);
    }

    protected internal override void Deactivated()
    {
        all.Remove(this);
        Drawing.Remove(this, age);
    }

    void Fit()
    {
        if (!InWorld && Owner.Get<Rect>() is { } rect && rect.SizeDelta != Size) rect.SizeDelta = Size;
    }

    /// <summary>Puts it before the camera, as large as the view.</summary>
    void Follow()
    {
        if (InWorld) return;
        Fit();
        var camera = Camera.Main;
        var turned = camera?.Owner.Orientation ?? Quaternion.Identity;
        Owner.Scale = (camera?.OrthoSize ?? 5) * 2 / Size.Y;
        Owner.Orientation = turned;
        Owner.Position = (camera?.Owner.Position ?? default) + Vector3.Transform(Vector3.UnitZ * Distance, turned);
    }

    internal static void FollowCamera()
    {
        for (int i = 0; i < all.Count; i++) all[i].Follow();
    }

    void IDrawn.Record(Pass pass)
    {
        if (!InWorld) Follow();
        upright = InWorld && pass.Tilted ? pass.Upright(Owner.Position2D) : null;
        Record(Owner, pass, new(DrawingLayers.Index(Layer), Order, Color.White));
    }

    void Record(SceneObject at, Pass pass, Look look)
    {
        if (at.Dead || !at.ActiveInScene) return;
        bool clipped = false;
        var components = at.ComponentList;
        foreach (var component in components)
        {
            if (component is Group { Running: true } group) look.Tint = look.Tint.WithAlpha(look.Tint.A * group.Alpha);
            else if (component is Mask { Running: true }) clipped = true;
        }
        if (look.Tint.A <= 0) return;
        if (clipped) Clip(at.Need<Rect>(), pass);
        foreach (var component in components)
        {
            if (component is not Widget { Running: true } widget || widget.Tint.A <= 0) continue;
            var world = at.World * upright ?? at.World;
            world.M43 = Owner.Position.Z; // order counts here, not depth
            if (!Seen(widget, world, pass)) continue;
            widget.Record(pass, world, look with { Tint = look.Tint * widget.Tint }, this);
        }
        foreach (var child in at.ChildList) Record(child, pass, look);
        if (clipped) pass.PopClip();
    }

    static bool Seen(Widget widget, in Matrix4x4 world, Pass pass)
    {
        var (corner, size) = widget.Area;
        var half = size / 2 + new Vector2(20); // what ink and marks reach beyond it
        return pass.Sees(Vector3.Transform((corner + size / 2).AtZ(0), world).XY(),
            new(half.X * MathF.Abs(world.M11) + half.Y * MathF.Abs(world.M21), half.X * MathF.Abs(world.M12) + half.Y * MathF.Abs(world.M22)));
    }

    void Clip(Rect rect, Pass pass)
    {
        rect.GetWorldCorners(corners);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in corners)
        {
            var at = ToScreen(Owner, corner);
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        }
        pass.PushClip(low.X, low.Y, high.X, high.Y);
    }

    static readonly Vector3[] corners = new Vector3[4];

    /// <summary>Pixels from the lower left corner. Through the canvas itself: the camera may have moved on in this frame.</summary>
    internal static Vector2 ToScreen(SceneObject widget, Vector3 point) =>
        widget.GetAbove<Canvas>() is { InWorld: false } canvas
            ? canvas.Owner.ToLocal(point).XY() * Scale + Screen.Size / 2
            : Camera.Main?.WorldToScreen(point) ?? default;

    internal static Vector3 FromScreen(SceneObject widget, Vector2 pixel) =>
        widget.GetAbove<Canvas>() is { InWorld: false } canvas
            ? canvas.FromScreen(pixel)
            : Camera.Main?.ScreenToWorld(pixel) ?? default;

    internal Vector3 FromScreen(Vector2 pixel) => Owner.ToWorld(((pixel - Screen.Size / 2) / Scale).AtZ(0));

    internal static void Reset()
    {
        all.Clear();
        main = null;
    }
}
