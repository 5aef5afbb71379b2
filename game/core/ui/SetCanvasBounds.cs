namespace Bravura.Game;

/// <summary>
/// Keeps every scene's widgets inside the safe part of the screen, away from notches and round corners: all that lies on the
/// canvas moves under one new root, to which every dialog that opens later belongs too.
/// </summary>
public class SetCanvasBounds : Component
{
    const float CoverPerMargin = 1.25f; // so that no gap shows

    /// <summary>False draws bars over the unsafe margins.</summary>
    public static bool RemoveCovers = true;

    Canvas? currentCanvas;
    SceneObject uiRoot = null!;

    /// <summary>Parent of all screens and dialogs.</summary>
    public SceneObject UIRectTransform
    {
        get
        {
            CheckBounds();
            return uiRoot;
        }
    }

    protected override void Created() => Stage.SceneActivated += SceneActivated;
    protected override void Destroyed() => Stage.SceneActivated -= SceneActivated;

    void SceneActivated(string scene) => CheckBounds();

    public void CheckBounds()
    {
        var canvas = Canvas.Main;
        if (currentCanvas.IsAlive() && canvas == currentCanvas) return;
        currentCanvas = canvas;
        if (canvas == null) return;

        var widgets = canvas.Owner.Children.ToArray();
        uiRoot = new SceneObject("BaseRectTransform") { new Rect("all") };
        canvas.Owner.Add(uiRoot);
        foreach (var widget in widgets) widget.SetParent(uiRoot, keepPlace: false);
        ApplySafeArea(canvas);
    }

    void ApplySafeArea(Canvas canvas)
    {
        var (x, y, width, height) = Screen.SafeArea;
        float right = Screen.Width - (x + width), top = Screen.Height - (y + height);
        DebugHelper.Log($"ApplySafeArea: x:{x} y:{y} area.width:{width} area.height:{height}");
        DebugHelper.Log($"ApplySafeArea.toString: {Screen.SafeArea}");
        DebugHelper.Log($"Screen: width:{Screen.Width} height:{Screen.Height}");

        var root = uiRoot.Need<Rect>();
        root.AnchorMin = new(x / Screen.Width, y / Screen.Height);
        root.AnchorMax = new((x + width) / Screen.Width, (y + height) / Screen.Height);

        if (RemoveCovers) return;
        if (y > 0) Cover(new(0.5f, 0), new(Canvas.Size.X, y * CoverPerMargin));
        if (top > 0) Cover(new(0.5f, 1), new(Canvas.Size.X, top * CoverPerMargin));
        if (x > 0) Cover(new(0, 0.5f), new(x * CoverPerMargin, Canvas.Size.Y));
        if (right > 0) Cover(new(1, 0.5f), new(right * CoverPerMargin, Canvas.Size.Y));

        // Outside the middle of one edge of the root, above everything
        void Cover(Vector2 edge, Vector2 size)
        {
            var bar = Templates.VisibleAreaCover.Spawn(uiRoot).Need<Rect>();
            bar.AnchorMin = edge;
            bar.AnchorMax = edge;
            bar.Pivot = Vector2.One - edge;
            (bar.SizeDelta, bar.Position) = (size, Vector2.Zero);
            bar.Owner.SetParent(canvas.Owner);
        }
    }

    [Template("Templates/UI/VisibleAreaCover")]
    static SceneObject VisibleAreaCover() => new("VisibleAreaCover") { new Rect("C", 0, 0, 100, 100), new Picture { Tint = Color.Ink } };
}
