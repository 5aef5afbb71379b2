namespace Bravura.Engine;

/// <summary>
/// Lays an object out on the canvas, in canvas units (see <see cref="Canvas.Height"/>): x right, y up.
/// Anchors are shares of the parent's rectangle, the pivot one of its own; Position is where the pivot stands from the anchor.
/// The object's own place follows from these; whoever moves the object itself changes Position.
/// </summary>
public sealed class Rect : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 position, sizeDelta, size;
    Vector2 anchorPoint; // in the parent's space
    Vector2 laid;        // the place that the object got last

    public Rect() { }

    /// <summary>
    /// Fixed to one point of the parent ("TL", "T", "TR", "L", "C", "R", "BL", "B", "BR"), filling its width or height at one
    /// edge ("top", "bottom", "left", "right"), or filling it ("all"; a size then adds to the parent's).
    /// The pivot is the middle, or the middle of that edge, unless it is named too: "T/L" means anchor T, pivot L.
    /// </summary>
    public Rect(string anchor, float x = 0, float y = 0, float width = 0, float height = 0, string? pivot = null)
    {
        if (anchor.Split('/') is [var first, var second]) (anchor, pivot) = (first, second);
        (anchorMin, anchorMax, this.pivot) = anchor.ToLowerInvariant() switch
        {
            "all" => (Vector2.Zero, Vector2.One, new Vector2(0.5f)),
            "top" => (new(0, 1), Vector2.One, new(0.5f, 1)),
            "bottom" => (Vector2.Zero, new(1, 0), new(0.5f, 0)),
            "left" => (Vector2.Zero, new(0, 1), new(0, 0.5f)),
            "right" => (new(1, 0), Vector2.One, new(1, 0.5f)),
            _ => (Point(anchor), Point(anchor), new(0.5f)),
        };
        if (!string.IsNullOrEmpty(pivot)) this.pivot = Point(pivot);
        position = new(x, y);
        size = sizeDelta = new(width, height);
    }

    static Vector2 Point(string name) => name.ToUpperInvariant() switch
    {
        "TL" => new(0, 1),
        "T" => new(0.5f, 1),
        "TR" => new(1, 1),
        "L" => new(0, 0.5f),
        "C" or "" => new(0.5f),
        "R" => new(1, 0.5f),
        "BL" => new(0, 0),
        "B" => new(0.5f, 0),
        "BR" => new(1, 0),
        _ => throw new ArgumentException($"'{name}' is no place in a rectangle"),
    };

    public Vector2 AnchorMin { get => anchorMin; set { Notice(); anchorMin = value; Arrange(); } }
    public Vector2 AnchorMax { get => anchorMax; set { Notice(); anchorMax = value; Arrange(); } }
    public Vector2 Pivot { get => pivot; set { Notice(); pivot = value; Arrange(resized: true); } }
    /// <summary>Own size; along stretched anchors, what it exceeds the parent by.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set { Notice(); sizeDelta = value; Arrange(); } }

    public Vector2 Position
    {
        get { Notice(); return position; }
        set { position = value; Place(); }
    }

    /// <summary>The size it really has, in canvas units.</summary>
    public Vector2 Size => size;

    /// <summary>Its lower left corner in the object's space.</summary>
    public Vector2 Corner => -pivot * size;

    /// <summary>Makes it so large whatever its anchors are.</summary>
    public void SetSize(Vector2 wanted) => SizeDelta += wanted - size;

    /// <summary>Its corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Vector3[] corners)
    {
        Vector2 low = Corner, high = low + size;
        corners[0] = Owner.ToWorld(low.AtZ(0));
        corners[1] = Owner.ToWorld(new(low.X, high.Y, 0));
        corners[2] = Owner.ToWorld(high.AtZ(0));
        corners[3] = Owner.ToWorld(new(high.X, low.Y, 0));
    }

    /// <summary>Its middle in pixels of the screen.</summary>
    public Vector2 ScreenPosition => Canvas.ToScreen(Owner, Owner.ToWorld((Corner + size / 2).AtZ(0)));

    public bool Contains(Vector2 screenPoint) => ToLocal(screenPoint) is { } point && Holds(point);

    /// <summary>A point of the screen in the object's space, counted from the pivot; none if it is squeezed to nothing.</summary>
    public Vector2? ToLocal(Vector2 screenPoint) => Flatten(Owner, Canvas.FromScreen(Owner, screenPoint).XY());

    internal bool Holds(Vector2 point) => Holds((Corner, size), point);

    internal static bool Holds((Vector2 Corner, Vector2 Size) area, Vector2 point)
    {
        point -= area.Corner;
        return point.X >= 0 && point.Y >= 0 && point.X <= area.Size.X && point.Y <= area.Size.Y;
    }

    /// <summary>From the world's plane to an object's.</summary>
    internal static Vector2? Flatten(SceneObject it, Vector2 world)
    {
        var m = it.World;
        float area = m.M11 * m.M22 - m.M12 * m.M21, x = world.X - m.M41, y = world.Y - m.M42;
        if (MathF.Abs(area) < 1e-12f) return null;
        return new((x * m.M22 - y * m.M21) / area, (y * m.M11 - x * m.M12) / area);
    }

    internal override void Attached() => Arrange(resized: true);

    internal override void Rehung(bool keptPlace)
    {
        bool placed = !Owner.Living && Owner.LocalPosition.XY() != laid; // spawned at a point of the world
        Arrange(keptPlace: keptPlace || placed);
    }

    /// <summary>Takes over the object's own place, in case somebody has moved it.</summary>
    void Notice()
    {
        if (Owner == null || Owner.LocalPosition.XY() is var here && here == laid) return;
        position = here - anchorPoint;
        laid = here;
    }

    void Place()
    {
        if (Owner == null) return;
        laid = anchorPoint + position;
        Owner.LocalPosition = laid.AtZ(Owner.LocalPosition.Z);
    }

    void Arrange(bool resized = false, bool keptPlace = false)
    {
        if (Owner == null) return;
        if (!keptPlace) Notice();
        var (room, roomPivot) = Owner.Parent?.Get<Rect>() is { } above ? (above.size, above.pivot) : (default, default);
        anchorPoint = room * (anchorMin + (anchorMax - anchorMin) * pivot - roomPivot);
        if (keptPlace) position = Owner.LocalPosition.XY() - anchorPoint;
        Place();
        var now = room * (anchorMax - anchorMin) + sizeDelta;
        if (now == size && !resized) return;
        size = now;
        foreach (var child in Owner.ChildList) child.Get<Rect>()?.Arrange();
    }
}
